#pragma once

#include "engine/core/event.h"
#include "engine/draw/particles.h"
#include "engine/motion/animator.h"
#include "engine/scene/object.h"

// Tells its listeners that its object is gone.
class OnDestroySceneObject : public Component {
public:
    Event<> onDestroyObject;

    void cancelObjectFunction() { onDestroyObject.clear(); }
    void destroyed() override { onDestroyObject(); }
};

// Destroys its object once its particles have flown.
class AutoDestroyParticleSystem : public Component {
public:
    Ref<Particles> targetParticleSystem;  // none: those of its own object

    void created() override;
    static void describe(Type<AutoDestroyParticleSystem>& type);
};

// Destroys its object once its clips have nothing more to show.
class DestroyObjectOnAnimationEnd : public Component {
public:
    Ref<Animator> animationTarget;  // none: that of its own object

    void created() override;
    void update() override;
    static void describe(Type<DestroyObjectOnAnimationEnd>& type);
};

// Makes a copy of something at a place, for a button or a clip to call.
class CreateObject : public Component {
public:
    Ref<Object> original, spawnPoint;

    void create();
    static void describe(Type<CreateObject>& type);
};
