#pragma once

#include "engine/ui/button.h"
#include "tables/stalls.h"

// The ways into the two shops of the stall whose scene runs. On the map they are the Kitchen's.
class StallButtons : public Component {
public:
    Ref<Button> upgradeButton, interiorButton;

    static bool shopsAreOpen(const Stall& stall);  // the Kitchen's wait until its first level is won

    void enabled() override { changeStallButtons(); }
    void openItems();
    void openInterior();
    static void describe(Type<StallButtons>& type);

private:
    void changeStallButtons();

    const Stall* stall = nullptr;
};
