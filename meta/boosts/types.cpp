/*
 * Registers the component types of the boosts with Types.
 */
#include "meta/boosts/types.h"

#include "meta/boosts/power_up_manager.h"

void addBoostTypes() {
    Types::add<PowerUpActivateButton>();
    Types::add<PowerUpManager>();
    Types::add<PowerUpSelectionButton>();
}
