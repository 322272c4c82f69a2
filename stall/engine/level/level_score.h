#pragma once
#include "engine/scene/component.h"
struct LevelScore : Component { void finalizeScoring(Seconds) {} static void describe(Type<LevelScore>&) {} };
