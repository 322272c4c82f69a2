#include "devtools/types.h"

#include "engine/types.h"
#include "foundation/types.h"
#include "meta/types.h"
#include "save/types.h"
#include "stall/breakfast/types.h"
#include "stall/engine/types.h"
#include "stall/kitchen/types.h"

void addAllTypes() {
    addEngineTypes();
    addFoundationTypes();
    addSaveTypes();
    addMetaTypes();
    addStallTypes();
    addKitchenTypes();
    addBreakfastTypes();
}
