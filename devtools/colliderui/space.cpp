/*
 * Adds depth to the engine's flat objects and builds rays, boxes and cameras on it. An object's
 * flat matrix and the z values of its ZAxis chain are joined into one 4x4 matrix, on which world
 * places, bounds and ray tests rest. For a pointer, a camera turns the screen place into a ray by
 * inverting its projection, and raycast finds the nearest box on it. Objects turn only in the
 * plane of x and y, so z can be worked out apart from them.
 */
#include "devtools/colliderui/space.h"

#include "engine/core/log.h"
#include "engine/draw/view.h"
#include "engine/scene/world.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/matrix.hpp>

namespace colliderui {

// As Matrix for the other two axes: where z = 0 of an object lies in the world, and how long its unit is.
struct ZPlace {
    float origin = 0, unit = 1;
};

// Goes up to the root and comes back down: in a parent at z = 5 with a z scale of 2, a child at z
// = 3 lies at 5 + 2 * 3 = 11.
static ZPlace zPlaceOf(const Object* object) {
    if (!object) return {};
    ZPlace outside = zPlaceOf(object->parent());
    return {outside.origin + outside.unit * localPosition(*object).z, outside.unit * localScale(*object).z};
}

static ZAxis& zAxisOf(Object& object) { return object.get<ZAxis>() ? *object.get<ZAxis>() : object.add<ZAxis>(); }

glm::mat4 localToWorld(const Object& object) {
    auto [x, y, origin] = object.matrix();
    ZPlace z = zPlaceOf(&object);
    // These are columns; the last one is the translation, which worldPosition reads back.
    return {{x.x, x.y, 0, 0}, {y.x, y.y, 0, 0}, {0, 0, z.unit, 0}, {origin.x, origin.y, z.origin, 1}};
}

Vec3 transformPoint(const Object& object, Vec3 local) { return localToWorld(object) * glm::vec4(local, 1); }
Vec3 worldPosition(const Object& object) { return localToWorld(object)[3]; }

Vec3 localPosition(const Object& object) {
    auto* axis = object.get<ZAxis>();
    return {object.position.x, object.position.y, axis ? axis->z : 0};
}

Vec3 localScale(const Object& object) {
    auto* axis = object.get<ZAxis>();
    return {object.scale.x, object.scale.y, axis ? axis->scale : 1};
}

void setLocalPosition(Object& object, Vec3 position) {
    object.position = {position.x, position.y};
    // The component is added only for a z that differs from the present one, so flat objects stay
    // without it.
    if (position.z != localPosition(object).z) zAxisOf(object).z = position.z;
}

void setWorldPosition(Object& object, Vec3 place) {
    // The engine works out the local x and y first; the call below reads them back from
    // object.position and adds z.
    object.setWorldPosition({place.x, place.y});
    ZPlace outside = zPlaceOf(object.parent());
    // With a unit of 0 every local z lands on the same place, so none can be solved for and the
    // old one stays.
    if (outside.unit != 0)
        setLocalPosition(object, {object.position.x, object.position.y, (place.z - outside.origin) / outside.unit});
}

void setLocalScale(Object& object, Vec3 scale) {
    object.scale = {scale.x, scale.y};
    if (scale.z != localScale(object).z) zAxisOf(object).scale = scale.z;
}

bool Bounds::overlaps(const Bounds& other) const {
    // Boxes that only touch count as overlapping.
    return glm::all(glm::lessThanEqual(min, other.max)) && glm::all(glm::lessThanEqual(other.min, max));
}

Bounds BoxCollider::bounds() const {
    glm::mat4 toWorld = localToWorld(object());
    Vec3 middle = toWorld * glm::vec4(center.x, center.y, 0, 1), reach{};
    // Each axis of the box adds its absolute share, which gives the smallest upright box around
    // the turned one. A square of 2 by 2 turned by 45 degrees reaches 0.71 + 0.71 = 1.41 to each
    // side.
    for (int axis = 0; axis < 3; ++axis) reach += glm::abs(Vec3(toWorld[axis])) * extents()[axis];
    return {middle - reach, middle + reach};
}

// In the box's own frame the ray must be between each pair of faces at one time.
std::optional<float> BoxCollider::raycast(const Ray& ray) const {
    glm::mat4 toWorld = localToWorld(object());
    // A scale of 0 on some axis leaves a matrix that can't be inverted.
    if (!isEnabled() || !object().isActive() || glm::determinant(toWorld) == 0) return std::nullopt;
    glm::mat4 toBox = glm::inverse(toWorld);
    Vec3 origin = Vec3(toBox * glm::vec4(ray.origin, 1)) - Vec3{center.x, center.y, 0};
    // The 0 keeps the translation out of a direction. It isn't normalized here, so times along the
    // ray mean the same as in the world, and they are distances if ray.direction has length 1.
    Vec3 way = toBox * glm::vec4(ray.direction, 0);
    float enters = -INFINITY, leaves = INFINITY;
    for (int axis = 0; axis < 3; ++axis) {
        float half = extents()[axis];
        // A ray parallel to these faces never crosses them: it is between them all the way or
        // misses the box.
        if (way[axis] == 0) {
            if (std::abs(origin[axis]) > half) return std::nullopt;
            continue;
        }
        // From -5 towards a box with a half size of 1, a step of 1 meets the faces at 4 and 6. A
        // ray going the other way meets them in reverse, hence min and max.
        float one = (-half - origin[axis]) / way[axis], other = (half - origin[axis]) / way[axis];
        enters = std::max(enters, std::min(one, other));
        leaves = std::min(leaves, std::max(one, other));
    }
    // A negative entry means that the box is behind the ray or around its origin.
    return enters >= 0 && enters <= leaves ? std::optional(enters) : std::nullopt;
}

BoxCollider* raycast(const Ray& ray, int layers) {
    BoxCollider* nearest = nullptr;
    float least = INFINITY;
    for (auto* box : World::the().all<BoxCollider>()) {
        // The mask with 31 keeps the shift within the bits of an int.
        if (!(layers >> (box->object().layer & 31) & 1)) continue;
        if (auto distance = box->raycast(ray); distance && *distance < least) {
            least = *distance;
            nearest = box;
        }
    }
    return nearest;
}

static float aspect() { return view::screen().x / view::screen().y; }

glm::mat4 RayCamera::orthographicMatrix(float size) const {
    // The size is half the height, and the clip depth runs from -1 at the near plane to 1, which
    // rayThrough relies on.
    return glm::orthoLH_NO(-aspect() * size, aspect() * size, -size, size, nearClip, farClip);
}

glm::mat4 RayCamera::perspectiveMatrix() const {
    return glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect(), nearClip, farClip);
}

glm::mat4 RayCamera::projection() const {
    if (ownProjection) return *ownProjection;
    if (!orthographic) return perspectiveMatrix();
    // Beside the engine's Camera the size comes from the screen: a height of 1080 and a
    // view::unit() of 100 give 5.4.
    return orthographicMatrix(object().get<Camera>() ? view::screen().y / 2 / view::unit() : orthographicSize);
}

// From the near plane into the scene, as seen from the camera's place.
static Ray rayThrough(const glm::mat4& projection, Vec2 part) {
    glm::mat4 back = glm::inverse(projection);
    // Screen parts from 0 to 1 become clip places from -1 to 1, so 0.75 becomes 0.5. The division
    // by w undoes the perspective.
    auto pointAt = [&](float z) {
        glm::vec4 point = back * glm::vec4(2 * part.x - 1, 2 * part.y - 1, z, 1);
        return Vec3(point) / point.w;
    };
    return {pointAt(-1), glm::normalize(pointAt(0) - pointAt(-1))};
}

static Vec2 partOfScreen(Vec2 screen) { return {screen.x / view::screen().x, 1 - screen.y / view::screen().y}; }

Ray RayCamera::screenPointToRay(Vec2 screen) const {
    Ray ray = rayThrough(projection(), partOfScreen(screen));
    // Only the place of the camera's object counts; its rotation and scale don't.
    return {worldPosition(object()) + ray.origin, ray.direction};
}

Vec3 RayCamera::viewportToWorldPoint(Vec2 part, float depth) const {
    Ray ray = rayThrough(projection(), part);
    // The depth is measured along z and not along the slanted ray, hence the division. With a
    // perspective it must not be 0, where all screen places fall together at the camera.
    return worldPosition(object()) + ray.origin + ray.direction * ((depth - ray.origin.z) / ray.direction.z);
}

Vec3 RayCamera::screenToWorldPoint(Vec2 screen, float depth) const {
    return viewportToWorldPoint(partOfScreen(screen), depth);
}

RayCamera* CameraHelper::findCameraByTag(const std::string& tag, RayCamera* defaultCamera) {
    for (auto* camera : World::the().all<RayCamera>())
        if (camera->isEnabled() && camera->object().tag == tag) return camera;
    return defaultCamera;
}

RayCamera* CameraHelper::findCameraByTag(const std::string& tag) {
    // Can still be null, when no enabled camera carries the main tag either.
    return findCameraByTag(tag, findCameraByTag(mainTag, nullptr));
}

RayCamera* CameraHelper::cameraOfTaggedObject(const std::string& tag) {
    // Unlike findCameraByTag this has no fallback, looks only at the one object found, and takes
    // its camera even if it is disabled.
    Object* tagged = World::the().findTagged(tag);
    auto* camera = tagged ? tagged->get<RayCamera>() : nullptr;
    if (!camera) report("Please specify a Render Camera for the ColliderButton");
    return camera;
}

BoxCollider* pointer::hit(const RayCamera* camera) {
    return camera ? raycast(camera->screenPointToRay(finger::screen())) : nullptr;
}

void ZAxis::describe(Type<ZAxis>& type) { type.field("z", &ZAxis::z).field("scale", &ZAxis::scale); }

void BoxCollider::describe(Type<BoxCollider>& type) {
    using This = BoxCollider;
    type.field("size", &This::size)
        .field("depth", &This::depth)
        .field("center", &This::center)
        .field("isTrigger", &This::isTrigger);
}

void RayCamera::describe(Type<RayCamera>& type) {
    using This = RayCamera;
    type.field("orthographic", &This::orthographic)
        .field("orthographicSize", &This::orthographicSize)
        .field("fieldOfView", &This::fieldOfView)
        .field("nearClip", &This::nearClip)
        .field("farClip", &This::farClip);
}

}  // namespace colliderui
