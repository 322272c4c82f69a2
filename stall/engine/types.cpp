#include "stall/engine/types.h"

#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/dispenser.h"
#include "stall/engine/cooking/generic_cooking.h"
#include "stall/engine/cooking/store_dish.h"
#include "stall/engine/cooking/touch_manager.h"
#include "stall/engine/cooking/trash_bin.h"
#include "stall/engine/level/dish_plan.h"

void addStallTypes() {
    Types::add<BinController>();
    Types::add<DishSetupController>();
    Types::add<Dispenser>();
    Types::add<Ingredient>();
    Types::add<Lid>();
    Types::add<StoreDish>();
    Types::add<StoreOtherDish>();
    Types::add<Supply>();
    Types::add<TouchManager>();
    Types::add<TrashBin>();
    Types::add<TrayPlace>();
}
