#include "stall/engine/types.h"

#include "stall/engine/level/dish_plan.h"

void addStallTypes() {
    Types::add<DishSetupController>();
}
