/*
 * Takes objects out of the world when their effect is over, and puts copies of others into it. The
 * two that destroy look for their particles or animator on their own object when none was set. One
 * sets a delay at creation, the other asks again in each update.
 */
#include "foundation/spare/objects/endings.h"

#include "engine/scene/world.h"

void AutoDestroyParticleSystem::created() {
    if (!targetParticleSystem) targetParticleSystem = object().get<Particles>();
    // The life is read once, here: a later change to it does not move the end.
    if (targetParticleSystem) object().destroy(targetParticleSystem->life);
}

void AutoDestroyParticleSystem::describe(Type<AutoDestroyParticleSystem>& type) {
    type.field("targetParticleSystem", &AutoDestroyParticleSystem::targetParticleSystem,
               "else those of its own object");
}

void DestroyObjectOnAnimationEnd::created() {
    if (!animationTarget) animationTarget = object().get<Animator>();
}

void DestroyObjectOnAnimationEnd::update() {
    // No animator counts as over, so such an object goes at its first update.
    if (!animationTarget || animationTarget->isOver()) object().destroy();
}

void DestroyObjectOnAnimationEnd::describe(Type<DestroyObjectOnAnimationEnd>& type) {
    type.field("animationTarget", &DestroyObjectOnAnimationEnd::animationTarget, "else that of its own object");
}

void CreateObject::create() {
    if (!original || !spawnPoint) return;
    // The copy takes its place and turn from spawnPoint, but keeps the scale of the original.
    Object& copy = World::the().copy(*original);
    copy.setWorldPosition(spawnPoint->worldPosition());
    copy.rotation = spawnPoint->rotation;
}

void CreateObject::describe(Type<CreateObject>& type) {
    type.field("template", &CreateObject::original, "what is copied")
        .field("SpawnPoint", &CreateObject::spawnPoint, "where the copy goes")
        .method("Create", &CreateObject::create);
}
