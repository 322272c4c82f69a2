/*
 * Resumes a routine once its inner routine or its wait is over.
 */
#include "engine/core/routine.h"

bool Routine::step() {
    auto& state = handle.promise();
    if (state.inner) {
        if (state.inner->step()) return true;
        state.inner.reset();
    } else if (state.wait.over && !state.wait.over()) {
        return true;
    }
    // Cleared before resuming, because the routine sets its next wait while it runs; left empty,
    // it means the next frame.
    state.wait = {};
    handle.resume();
    return !handle.done();
}

Routine::Wait seconds(Seconds time) {
    return {[end = Time::game() + time] { return Time::game() >= end; }};
}

Routine::Wait realSeconds(Seconds time) {
    return {[end = Time::real() + time] { return Time::real() >= end; }};
}
