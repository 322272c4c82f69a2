/*
 * Calls the registration of each layer in turn, engine first and stalls last, then adds the two
 * components that live in app/.
 */
#include "app/types.h"

#include "app/auto_save.h"
#include "app/game_controller.h"
#include "engine/types.h"
#include "foundation/types.h"
#include "hud/types.h"
#include "meta/types.h"
#include "stall/engine/types.h"

void addTypesOfEachStall();  // the build writes it, from the folders in stall/

void addAllTypes() {
    addEngineTypes();
    addFoundationTypes();
    addHudTypes();
    addMetaTypes();
    addStallTypes();
    addTypesOfEachStall();
    Types::add<AutoSave>();
    Types::add<GameController>();
}
