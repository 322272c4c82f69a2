/*
 * Keeps the calls sorted by due time, so that a pump just cuts off the front and runs it.
 */
#include "engine/core/later.h"

#include <algorithm>
#include <iterator>

void Later::in(double seconds, std::function<void()> call) {
    double due = now + std::max(0.0, seconds);
    // Behind those due at the same time, so that equals run in the order they were asked for.
    calls.insert(std::ranges::upper_bound(calls, due, {}, &Call::due), {due, std::move(call)});
}

void Later::pump(double time) {
    now = time;
    auto waiting = std::ranges::upper_bound(calls, now, {}, &Call::due);
    std::vector<Call> due(std::move_iterator(calls.begin()), std::move_iterator(waiting));
    calls.erase(calls.begin(), waiting);
    for (auto& call : due) call.run();  // what these ask for waits for the next pump
}
