#include "engine/scene/component.h"

#include "engine/scene/world.h"

void Component::setEnabled(bool wanted) {
    if (on == wanted) return;
    on = wanted;
    if (owner->isActive()) World::the().setRunning(*this, wanted);
}

int Component::start(Routine routine) { return World::the().start(*this, std::move(routine)); }
void Component::stop(int routine) {
    if (routine) World::the().stopRoutines(*this, routine);
}
void Component::stopRoutines() { World::the().stopRoutines(*this, 0); }

void Component::callLater(const std::string& method, Seconds delay) {
    World::the().calls.push_back({this, method, Time::game() + delay});
}

void Component::cancelCalls(const std::string& method) {
    std::erase_if(World::the().calls, [&](auto& call) { return call.target == this && call.method == method; });
}
