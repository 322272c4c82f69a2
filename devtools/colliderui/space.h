#pragma once

#include "engine/input/finger.h"
#include "engine/scene/object.h"

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

namespace colliderui {

// The third axis that this kit needs and the engine lacks: places, boxes, rays and cameras in space.
// z points away from the eye. Places on the screen are device pixels from its top left, as in the engine.
using Vec3 = glm::vec3;

// An object without one lies at the z of its parent.
class ZAxis : public Component {
public:
    float z = 0, scale = 1;
    static void describe(Type<ZAxis>& type);
};

glm::mat4 localToWorld(const Object& object);
Vec3 transformPoint(const Object& object, Vec3 local);
Vec3 localPosition(const Object& object);
Vec3 worldPosition(const Object& object);
Vec3 localScale(const Object& object);
void setLocalPosition(Object& object, Vec3 position);
void setWorldPosition(Object& object, Vec3 place);
void setLocalScale(Object& object, Vec3 scale);

struct Ray {
    Vec3 origin, direction;
};

// A box whose sides follow the world's axes.
struct Bounds {
    Vec3 min, max;

    Vec3 size() const { return max - min; }
    bool overlaps(const Bounds& other) const;
};

// What rays hit of an object. It moves, turns and grows with it.
class BoxCollider : public Component {
public:
    Vec2 size{1, 1};  // in its object's units
    float depth = 0.1f;
    Vec2 center;
    bool isTrigger = false;

    Vec3 extents() const { return Vec3{size.x, size.y, depth} / 2.f; }
    Bounds bounds() const;
    std::optional<float> raycast(const Ray& ray) const;  // the distance; nothing for a miss or a ray from within
    static void describe(Type<BoxCollider>& type);
};

// Masks have one bit for each Object::layer.
constexpr int allLayers = -1, defaultLayers = ~(1 << Object::untouchableLayer);
BoxCollider* raycast(const Ray& ray, int layers = defaultLayers);  // the nearest one

// Looks along z from its object's place. Beside the engine's Camera its flat view is the one that is drawn.
class RayCamera : public Component {
public:
    bool orthographic = true;
    float orthographicSize = 5;  // half the height it sees; only without the engine's Camera
    float fieldOfView = 60;      // degrees, from top to bottom
    float nearClip = 0.3f, farClip = 1000;
    std::optional<glm::mat4> ownProjection;  // holds over all of the above until it is reset

    glm::mat4 projection() const;
    glm::mat4 orthographicMatrix(float size) const;
    glm::mat4 perspectiveMatrix() const;

    Ray screenPointToRay(Vec2 screen) const;
    Vec3 screenToWorldPoint(Vec2 screen, float depth = 0) const;  // depth: in front of the camera
    Vec3 viewportToWorldPoint(Vec2 part, float depth) const;      // 0 0 is the bottom left, 1 1 the top right
    static void describe(Type<RayCamera>& type);
};

struct CameraHelper {
    static constexpr auto mainTag = "MainCamera";

    static RayCamera* findCameraByTag(const std::string& tag, RayCamera* defaultCamera);
    static RayCamera* findCameraByTag(const std::string& tag);       // else the main camera
    static RayCamera* cameraOfTaggedObject(const std::string& tag);  // reports it if there is none
};

// The mouse's button or the first finger, in this frame.
namespace pointer {
inline bool wentDown() { return finger::phase() == finger::Phase::began; }
inline bool isHeld() { return finger::isDown(); }
inline bool cameUp() { return finger::phase() == finger::Phase::ended || finger::phase() == finger::Phase::cancelled; }
BoxCollider* hit(const RayCamera* camera);  // nothing without a camera
}  // namespace pointer

}  // namespace colliderui
