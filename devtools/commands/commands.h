#pragma once

#include <string>
#include <vector>

// What ./run offers beside playing. Each gives the program's exit code.
namespace commands {
using Words = std::vector<std::string>;

int shot(const Words& words);   // a picture of a scene, without a screen
int check(const Words& words);  // mistakes in scenes, tables, texts, pictures and sounds
int debug(const Words& words);  // the game with the debug panel, or one scene
int serve(const Words& words);  // the game's web services, on this machine
int robot(const Words& words);  // a player of some speed plays a whole stall
int bench(const Words& words);  // speed and memory; its lines are: name, ours, the other side, ratio
}  // namespace commands
