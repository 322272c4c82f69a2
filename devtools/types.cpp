#include "devtools/types.h"

#include "engine/types.h"

void addAllTypes() { addEngineTypes(); }
