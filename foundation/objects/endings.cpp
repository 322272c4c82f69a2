/*
 * Small components that end an object's life by its particles or its clips, and one that copies an
 * object to a marked place.
 */
#include "foundation/objects/endings.h"

#include "engine/draw/particles.h"
#include "engine/motion/animator.h"
#include "engine/scene/world.h"

void AutoDestroyParticleSystem::created() {
    // The delay is the particles' own life; without Particles the object simply stays.
    if (auto* particles = object().get<Particles>()) object().destroy(particles->life);
}

void DestroyObjectOnAnimationEnd::update() {
    // An object without an Animator goes at its first update.
    if (auto* animator = object().get<Animator>(); !animator || animator->isOver()) object().destroy();
}

void CreateObject::create() {
    if (!original || !spawnPoint) return;
    Object& copy = World::the().copy(*original);
    copy.setWorldPosition(spawnPoint->worldPosition());
    copy.rotation = spawnPoint->rotation;
}

void CreateObject::describe(Type<CreateObject>& type) {
    type.field("template", &CreateObject::original, "what is copied")
        .field("SpawnPoint", &CreateObject::spawnPoint, "where the copy goes")
        .method("Create", &CreateObject::create);
}
