#pragma once

#include <string>

// Opens the window and plays from that scene on, until the player leaves. Gives the program's exit code.
int playInWindow(const std::string& firstScene = "FirstScene");
