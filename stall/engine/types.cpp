/*
 * Registers the components that stalls share, so it has to run before a scene file that uses them
 * is read.
 */
#include "stall/engine/types.h"

#include "stall/engine/counter/cooker.h"
#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/dispenser.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/counter/touch.h"
#include "stall/engine/counter/trash_bin.h"
#include "stall/engine/counter/tray.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/guests/money.h"
#include "stall/engine/level/backdrop.h"
#include "stall/engine/level/level_result.h"
#include "stall/engine/level/money_counter.h"
#include "stall/engine/level/stall_game_manager.h"
#include "stall/engine/shops/interior_in_play.h"
#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/item_shop.h"
#include "stall/engine/shops/level_list.h"
#include "stall/engine/shops/waiting_bar.h"

// A new shared component needs its header above and a line here. What belongs to a single stall is
// registered by that stall, as grill::addTypes does with Brazier.
void addStallTypes() {
    Types::add<CashEffect>();
    Types::add<Cooker>();
    Types::add<Cover>();
    Types::add<DessertTray>();
    Types::add<DessertWish>();
    Types::add<DishPile>();
    Types::add<Dispenser>();
    Types::add<EagerArrivals>();
    Types::add<Glass>();
    Types::add<GoalPanel>();
    Types::add<Guest>();
    Types::add<Ingredient>();
    Types::add<InteriorShop>();
    Types::add<InteriorThing>();
    Types::add<WaitingBar>();
    Types::add<ItemButton>();
    Types::add<ItemShop>();
    Types::add<LevelButton>();
    Types::add<LevelList>();
    Types::add<LevelResult>();
    Types::add<Lid>();
    Types::add<Money>();
    Types::add<MoneyCounter>();
    Types::add<Neighbours>();
    Types::add<OrderBubble>();
    Types::add<PacedArrivals>();
    Types::add<Pantry>();
    // No include above bears this name: the class comes in through another header, so removing one
    // that looks unneeded can break this line.
    Types::add<PaymentPanel>();
    Types::add<PlannedArrivals>();
    Types::add<Plate>();
    Types::add<RunningLevel>();
    Types::add<Seats>();
    Types::add<InteriorInPlay>();
    // StallLevel has no line in this list: its setCookingTimes is pure, so only a stall's
    // subclass, such as LevelKitchen, can be created.
    Types::add<StallGameManager>();
    Types::add<Supply>();
    Types::add<TimeOfDay>();
    Types::add<StallTouch>();
    Types::add<TrashBin>();
    Types::add<TrayPlace>();
    Types::add<Workplace>();
}
