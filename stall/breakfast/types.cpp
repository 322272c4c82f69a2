#include "stall/breakfast/types.h"

#include "stall/breakfast/level_breakfast.h"

void addBreakfastTypes() {
    Types::add<LevelBreakfast>();
}
