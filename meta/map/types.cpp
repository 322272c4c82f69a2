/*
 * Registers the map's component types with Types in a single call. GUIPanel has no entry of its
 * own, for it is no Component but a plain part of NewGUIManager, which describes its two panels as
 * fields. A new map component needs its line here.
 */
#include "meta/map/types.h"

#include "meta/map/announcements.h"
#include "meta/map/gem_trip.h"
#include "meta/map/map_button.h"
#include "meta/map/map_characters.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/map/sliding_panels.h"
#include "meta/map/stall_entrance.h"
#include "meta/map/stall_icon.h"
#include "meta/map/unlock_level_boutique.h"

void addMapTypes() {
    Types::add<Announcements>();
    Types::add<BoardInformation>();
    Types::add<BusMovement>();
    Types::add<MapWalker>();
    Types::add<WalkerSpawner>();
    Types::add<GemTrip>();
    Types::add<StallEntrance>();
    Types::add<MapButton>();
    Types::add<RoadPoint>();
    Types::add<NewGUIManager>();
    Types::add<StallIcon>();
    Types::add<UnlockLevelBoutique>();
    Types::add<UnlockingStallsByGem>();
    Types::add<PanWithMouse>();
}
