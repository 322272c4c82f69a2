#pragma once

#include "engine/core/ref.h"

#include <functional>

// Shows a video, and calls `reward` if the player watches it to its end and `owner` still exists.
// Does nothing while another video runs.
void watchVideo(const Mortal& owner, std::function<void()> reward);
