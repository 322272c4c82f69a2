/*
 * Keeps a list of copied objects at a wanted length, and blends one drawing into another with a
 * second sprite laid over the first.
 */
#include "foundation/spare/helpers/copies.h"

#include "engine/scene/world.h"
#include "foundation/spare/sprites/multi_sprite.h"

void fillElementsList(const Object& original, std::vector<Ref<Object>>& elements, std::size_t count, Object* parent) {
    while (elements.size() < count) elements.emplace_back(World::the().copy(original, parent));
    // An object that is already gone leaves an empty Ref, which is just taken off the list.
    for (; elements.size() > count; elements.pop_back())
        if (elements.back()) elements.back()->destroy();
}

Tween crossfade(Sprite& sprite, const std::string& drawing, Seconds duration) {
    Sprite& cover = *addPart(sprite.object(), {}, drawing).get<Sprite>();
    cover.size = sprite.size;
    cover.colour = sprite.colour.faded(0);
    return motion::fade(cover, sprite.colour.a / 255.f, duration)
        .ease(Ease::linear)
        .then([below = Ref(sprite), &cover] {
            // The sprite may have gone during the fade, hence the Ref. Its drawing must be taken
            // over before the cover is destroyed.
            if (below) below->drawing = cover.drawing;
            cover.object().destroy();
        });
}
