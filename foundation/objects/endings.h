#pragma once

#include "engine/core/event.h"
#include "engine/scene/object.h"

// Tells whoever wants to know that its object is gone.
class OnDestroySceneObject : public Component {
public:
    Event<> onDestroyObject;

    void cancelObjectFunction() { onDestroyObject.clear(); }
    void destroyed() override { onDestroyObject(); }
};

// Destroys its object once its particles have flown.
class AutoDestroyParticleSystem : public Component {
public:
    void created() override;
};

// Destroys its object once its clips have nothing more to show.
class DestroyObjectOnAnimationEnd : public Component {
public:
    void update() override;
};

// Makes a copy of something at a place, for a button or a clip to call.
class CreateObject : public Component {
public:
    Ref<Object> original, spawnPoint;

    void create();
    static void describe(Type<CreateObject>& type);
};
