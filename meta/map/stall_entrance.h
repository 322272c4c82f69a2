#pragma once

#include "meta/map/board_information.h"
#include "meta/map/unlocking_stalls_by_gem.h"

// What a tapped stall on the map does.
class StallEntrance : public Component {
public:
    Ref<BoardInformation> board;
    Ref<UnlockingStallsByGem> gemPanel;
    // Whether the boards of Bakery and Pizza lead anywhere. For players they do too, whatever the name says; it stays,
    // since scene files may hold it.
    bool debugBuild = true;

    static bool isFree();      // the player is on the map, and nothing lies over it
    void icon(ShopName shop);  // opens its board or offers its lock; or says why not
    bool leadsInto(ShopName shop) const;
    void started() override;
    static void describe(Type<StallEntrance>& type);
};
