#include "devtools/types.h"

#include "engine/types.h"
#include "save/types.h"
#include "stall/engine/types.h"

void addAllTypes() {
    addEngineTypes();
    addSaveTypes();
    addStallTypes();
}
