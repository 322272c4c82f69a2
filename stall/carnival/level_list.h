#pragma once

#include "stall/engine/shops/level_list.h"

namespace carnival {
// The event's levels. All are open, and none remembers its stars.
class CarnivalLevelList : public LevelList {
public:
    Ref<Text> notice;  // the time left, or what is wrong
    Ref<Object> infoPanel;

    void started() override;
    void openLevel(int level) override;
    static void describe(Type<CarnivalLevelList>& type);

private:
    Routine keepNotice();
    void displayInformation();
};
}  // namespace carnival
