#pragma once

#include "engine/core/ref.h"

#include <functional>

// Shows a video. Who sees it to its end gets the reward, unless the owner is gone by then.
// While another one runs, nothing happens.
void watchVideo(const Mortal& owner, std::function<void()> reward);
