#include "stall/carnival/data_manager.h"
#include "stall/carnival/level.h"
#include "stall/carnival/level_list.h"
#include "stall/carnival/map_icon.h"
#include "stall/carnival/panels.h"

namespace carnival {
void addTypes() {
    Types::add<CarnivalButton>();
    Types::add<Customer_Carnival>();
    Types::add<CustomerSpawner_Carnival>();
    Types::add<DataManager_Carnival>();
    Types::add<InformationPanel_Carnival>();
    Types::add<LeaderboardPanel_Carnival>();
    Types::add<LevelManager_Carnival>();
    Types::add<LevelScore_Carnival>();
    Types::add<SummaryPanel_Carnival>();
    Types::add<TableManager_Carnival>();
    Types::add<UserRankUI_Carnival>();
}
}  // namespace carnival
