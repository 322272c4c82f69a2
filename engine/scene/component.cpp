/*
 * Hands a component's switch and routines to the World; while the owner is inactive, just the flag
 * changes.
 */
#include "engine/scene/component.h"

#include "engine/scene/world.h"

void Component::setEnabled(bool wanted) {
    if (on == wanted) return;
    on = wanted;
    if (owner->isActive()) World::the().setRunning(*this, wanted);
}

int Component::start(Routine routine) { return World::the().start(*this, std::move(routine)); }
void Component::stop(int routine) {
    // 0 would stop them all.
    if (routine) World::the().stopRoutines(*this, routine);
}
void Component::stopRoutines() { World::the().stopRoutines(*this, 0); }
