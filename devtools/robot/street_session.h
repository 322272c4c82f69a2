#pragma once

struct StreetDiary;

// Starts the game, goes on where the diary left off, and closes the game when the sitting or a stall is over.
// It needs a process in which the game hasn't run yet, and throws when the robot is stuck.
void playSession(StreetDiary& diary);
