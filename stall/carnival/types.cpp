/*
 * Registers the Carnival's components with Types, from the map's button and the client to the
 * parts of a level. A new component of the Carnival needs its own line in addTypes().
 */
#include "stall/carnival/client.h"
#include "stall/carnival/level.h"
#include "stall/carnival/level_list.h"
#include "stall/carnival/map_icon.h"
#include "stall/carnival/panels.h"

namespace carnival {
void addTypes() {
    Types::add<CarnivalButton>();
    Types::add<CarnivalGuest>();
    Types::add<CarnivalArrivals>();
    Types::add<CarnivalClient>();
    Types::add<InformationPanel>();
    Types::add<LeaderboardPanel>();
    Types::add<CarnivalLevelList>();
    Types::add<CarnivalResult>();
    Types::add<CarnivalBoard>();
    Types::add<CarnivalSetUp>();
    Types::add<RankRow>();
}
}  // namespace carnival
