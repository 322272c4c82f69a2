#pragma once

#include "devtools/robot/street_diary.h"
#include "meta/tasks/goal.h"

class Visitor;

// All of these begin and end on the map, with no panel open.

// The day's present, the free gem with its video, and the gem that the bus has brought. The wheel comes by itself.
void takeGifts(Visitor& visitor, StreetDiary& diary);
void sendBus(Visitor& visitor);  // if it is there, and the wallet holds the fare
void claimGoals(Visitor& visitor, StreetDiary& diary);

// What the first achievement counts that hasn't been claimed yet.
std::optional<AchievementType> missingAchievement(const StreetDiary& diary);
