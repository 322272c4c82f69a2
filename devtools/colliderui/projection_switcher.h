#pragma once

#include "devtools/colliderui/space.h"

namespace colliderui {

// Blends a camera from one projection to another; start the routines on any component. The last matrix stays in force.
// firstHalfAdjust is the speed of the first half of the time: 1 is an even blend, 0.2 covers a tenth of the way in it.
struct CameraProjectionSwitcher {
    static glm::mat4 matrixLerp(const glm::mat4& from, const glm::mat4& to, float time, float firstHalfAdjust) {
        float shaped =
            time <= 0.5f ? time * firstHalfAdjust : firstHalfAdjust / 2 + (time - 0.5f) * (2 - firstHalfAdjust);
        return from + (to - from) * std::clamp(shaped, 0.f, 1.f);
    }

    static Routine lerpProjection(Ref<RayCamera> camera, glm::mat4 dest, Seconds duration, float firstHalfAdjust) {
        if (!camera) co_return;
        const glm::mat4 source = camera->projection();
        for (double began = Time::game(); camera && Time::game() - began < duration;) {
            camera->ownProjection = matrixLerp(source, dest, float(Time::game() - began) / duration, firstHalfAdjust);
            co_await nextFrame();
        }
        if (camera) camera->ownProjection = dest;
    }

    static Routine switchOrthographic(RayCamera& camera, int size, Seconds duration, float firstHalfAdjust) {
        return lerpProjection(camera, camera.orthographicMatrix(float(size)), duration, firstHalfAdjust);
    }

    static Routine switchPerspective(RayCamera& camera, Seconds duration, float firstHalfAdjust) {
        return lerpProjection(camera, camera.perspectiveMatrix(), duration, firstHalfAdjust);
    }
};

}  // namespace colliderui
