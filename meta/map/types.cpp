#include "meta/map/types.h"

#include "meta/map/announcements.h"
#include "meta/map/gem_trip.h"
#include "meta/map/main_menu_buttons_controller.h"
#include "meta/map/map_button.h"
#include "meta/map/map_characters.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/map/sliding_panels.h"
#include "meta/map/stall_icon.h"
#include "meta/map/unlock_level_boutique.h"

void addMapTypes() {
    Types::add<Announcements>();
    Types::add<BoardInformation>();
    Types::add<BusMovement>();
    Types::add<CharacterBehaviour_Map>();
    Types::add<CharacterSpawner_Map>();
    Types::add<GemTrip>();
    Types::add<MainMenuButtonsController>();
    Types::add<MapButton>();
    Types::add<MovePoint_Map>();
    Types::add<NewGUIManager>();
    Types::add<StallIcon>();
    Types::add<UnlockLevelBoutique>();
    Types::add<UnlockingStallsByGem>();
    Types::add<PanWithMouse>();
}
