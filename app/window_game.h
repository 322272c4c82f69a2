#pragma once

#include "engine/game.h"

#include <functional>
#include <string>

// Opens the window and plays from that scene on, until the player leaves. Gives the program's exit code.
// The bench brings a loop of its own.
int playInWindow(const std::string& firstScene = "FirstScene", const std::function<void(Window&)>& loop = game::play);
