#pragma once

#include "engine/core/clock.h"

#include <optional>
#include <string>

// A tap on a thing, or a drag of it onto another one.
struct Act {
    std::string thing, onto;
};

// Thinks like a sensible player of a classic stall, and sees no more than he does: who waits for what, what cooks, and
// what should come next. None: there is nothing to do but to wait.
std::optional<Act> nextAct(Seconds pace);  // from one act to the next
