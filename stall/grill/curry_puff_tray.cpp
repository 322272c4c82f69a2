/*
 * Starts like a DessertTray, then sets the spare tray's saved count to 0 if the running level
 * teaches this tray's food.
 */
#include "stall/grill/curry_puff_tray.h"

#include "save/game_data_player_prefs.h"
#include "stall/engine/level/running_level.h"

namespace grill {
void CurryPuffTray::started() {
    DessertTray::started();
    if (auto* level = RunningLevel::the(); level && level->teaches(food)) GameDataPlayerPrefs::setInt(spareKey, 0);
}

void CurryPuffTray::describe(Type<CurryPuffTray>& type) {
    type.base<DessertTray>().field("spareKey", &CurryPuffTray::spareKey);
}
}  // namespace grill
