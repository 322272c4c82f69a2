#pragma once

#include "devtools/robot/robot.h"
#include "engine/core/clock.h"

class Play;

// Goes from the map through all levels of the running event and back to its leaderboard, with whatever servers `play`
// has. `pace` is the time from one act to the next; 0: it doesn't cook. It prints how each level went.
RobotScore playCarnival(Play& play, Seconds pace);
