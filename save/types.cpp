#include "save/types.h"

#include "save/hud/gui_manager.h"
#include "save/hud/pan_with_mouse.h"
#include "save/hud/volume_setting.h"

void addSaveTypes() {
    Types::add<GUIManager>();
    Types::add<PanWithMouse>();
    Types::add<VolumeSetting>();
}
