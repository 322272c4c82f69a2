/*
 * Finds what lies under or near a world point: each listed shape is measured, the hits are sorted,
 * and repeats of an object are dropped. Shapes enter and leave the shared list as they are enabled
 * and disabled, so nothing here has to search the scene.
 */
#include "engine/input/picking.h"

#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/input/depth.h"

namespace picking {
std::vector<Shape*> shapes;

std::vector<Ref<Object>> all(Vec2 world, float radius) {
    struct Hit {
        float distance;
        Depth depth;
        Object* object;
    };
    std::vector<Hit> hits;
    for (Shape* shape : shapes) {
        Object& object = shape->object();
        if (shape->isGone() || object.isOnCanvas() || object.layer == Object::untouchableLayer) continue;
        if (float distance = shape->distance(world); distance <= radius)
            hits.push_back({distance, Depth(object), &object});
    }
    std::ranges::sort(hits, [](const Hit& a, const Hit& b) {
        // Shapes that contain the point all have distance 0, so depth decides among them; hits at
        // 0.05 and 0.1 are ordered by distance, whatever their depth.
        return a.distance != b.distance ? a.distance < b.distance : a.depth > b.depth;
    });
    std::vector<Ref<Object>> objects;
    // An object hit more than once keeps its best place, as the list is sorted by now.
    for (const Hit& hit : hits)
        if (std::ranges::find(objects, hit.object, &Ref<Object>::get) == objects.end()) objects.push_back(hit.object);
    return objects;
}

Object* first(Vec2 world) {
    auto hits = all(world);
    return hits.empty() ? nullptr : hits.front().get();
}

Vec2 placeOf(const Object& object) {
    Vec2 middle;
    if (auto* shape = object.get<Shape>()) {
        auto corners = shape->corners();
        for (Vec2 corner : corners) middle += corner / corners.size();
    } else {
        auto* sprite = object.get<Sprite>();
        middle = object.matrix()((sprite ? sprite->bounds().middle() * Vec2{1, -1} : Vec2{}) * object.pixel());
    }
    return view::toScreen(middle);
}
}  // namespace picking
