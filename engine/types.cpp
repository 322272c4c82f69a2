#include "engine/types.h"

#include "engine/draw/view.h"

void addEngineTypes() {
    Types::add<Anchor>();
    Types::add<Camera>();
    Types::add<Canvas>();
}
