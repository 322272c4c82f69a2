#include "engine/types.h"

#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/draw/view.h"

void addEngineTypes() {
    Types::add<Anchor>();
    Types::add<Camera>();
    Types::add<Canvas>();
    Types::add<Clip>();
    Types::add<Fade>();
    Types::add<Sprite>();
    Types::add<Text>();
}
