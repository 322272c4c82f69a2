#include "save/types.h"

#include "save/hud/gui_manager.h"

void addSaveTypes() { Types::add<GUIManager>(); }
