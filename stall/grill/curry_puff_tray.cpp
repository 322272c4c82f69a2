#include "stall/grill/curry_puff_tray.h"

#include "engine/core/log.h"
#include "save/game_data_player_prefs.h"
#include "stall/engine/level/running_level.h"

namespace grill {
void CurryPuffTray::started() {
    DessertTray::started();
    inform("Cib");
    if (auto* level = RunningLevel::the(); level && level->teaches(food)) GameDataPlayerPrefs::setInt(spareKey, 0);
}

void CurryPuffTray::refill() {
    DessertTray::refill();
    if (TutorialCore::tutorial) inform("Lol karipap");
}

void CurryPuffTray::describe(Type<CurryPuffTray>& type) {
    type.base<DessertTray>().field("spareKey", &CurryPuffTray::spareKey);
}
}  // namespace grill
