#include "stall/engine/types.h"

#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/buy_kuih.h"
#include "stall/engine/cooking/dispenser.h"
#include "stall/engine/cooking/generic_cooking.h"
#include "stall/engine/cooking/store_dish.h"
#include "stall/engine/cooking/touch_manager.h"
#include "stall/engine/cooking/trash_bin.h"
#include "stall/engine/cooking/tray.h"
#include "stall/engine/level/dish_plan.h"
#include "stall/engine/level/level_score.h"
#include "stall/engine/level/money.h"
#include "stall/engine/level/money_counter.h"
#include "stall/engine/level/spawn_customer_manager.h"
#include "stall/engine/neighbours.h"
#include "stall/engine/shops/interior_in_play.h"
#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/item_shop.h"
#include "stall/engine/shops/level_list.h"
#include "stall/engine/shops/payment_panel.h"
#include "stall/engine/shops/waiting_bar.h"

void addStallTypes() {
    Types::add<BinController>();
    Types::add<BuyKuih>();
    Types::add<CustomerCore>();
    Types::add<CustomerFace>();
    Types::add<DessertWish>();
    Types::add<DishPile>();
    Types::add<DishSetupController>();
    Types::add<Dispenser>();
    Types::add<GoalPanel>();
    Types::add<Ingredient>();
    Types::add<InteriorUpgradeButton>();
    Types::add<InteriorWaitTime>();
    Types::add<ItemButton>();
    Types::add<ItemInfoPanelManager>();
    Types::add<LevelButton>();
    Types::add<LevelManager_Old>();
    Types::add<LevelScore>();
    Types::add<Lid>();
    Types::add<Money>();
    Types::add<MoneyStatInGameController>();
    Types::add<Neighbours>();
    Types::add<OrderBubble>();
    Types::add<SpawnCustomerManager>();
    Types::add<SetupInteriorUpgrade>();
    Types::add<StallGameManager>();
    Types::add<StoreDish>();
    Types::add<StoreOtherDish>();
    Types::add<Supply>();
    Types::add<TouchManager>();
    Types::add<TrashBin>();
    Types::add<TrayPlace>();
    Types::add<UpgradeInfoPanel>();
    Types::add<UpgradeInteriorManager>();
    Types::add<UpgradeManager>();
}
