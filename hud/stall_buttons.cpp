/*
 * Finds the stall behind the running scene whenever the component is enabled and lets its two shop
 * buttons be tapped or not. The stall is kept, so a later tap opens the scenes of the one found
 * then.
 */
#include "hud/stall_buttons.h"

#include "engine/scene/scene_file.h"
#include "hud/gui_manager.h"
#include "tables/stall_table.h"

bool StallButtons::shopsAreOpen(const Stall& stall) {
    // The Kitchen is known by its address, so a copy of its entry would count as another stall.
    return &stall != &stallOf(ShopName::Kitchen) || StallTable::of(stall.name).levelScoreData.levelScoring[1].unlock();
}

void StallButtons::changeStallButtons() {
    stall = stallOwning(World::the().scene());
    const bool isOpen = stall || shopsAreOpen(stallOf(ShopName::Kitchen));  // on the map, as on the Kitchen's board
    // Only after isOpen is worked out, which needs to see the null.
    if (!stall) stall = &stallOf(ShopName::Kitchen);
    upgradeButton->interactable = isOpen && !stall->shop.empty();
    interiorButton->interactable = isOpen && scenes::exists(stall->interior);
}

void StallButtons::openItems() { GUIManager::the().openScene(stall->shop); }
void StallButtons::openInterior() { GUIManager::the().openScene(stall->interior); }

void StallButtons::describe(Type<StallButtons>& type) {
    type.field("upgradeButton", &StallButtons::upgradeButton)
        .field("interiorButton", &StallButtons::interiorButton)
        .method("OpenItems", &StallButtons::openItems)
        .method("OpenInterior", &StallButtons::openInterior);
}
