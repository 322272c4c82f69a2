#pragma once

#include "devtools/robot/robot.h"

class Visitor;

// Goes from the map through all levels of the running event and back to its leaderboard, with whatever servers the
// visitor's phone has. `tells`: it prints how each level went.
RobotScore playCarnival(Visitor& visitor, bool tells = true);
