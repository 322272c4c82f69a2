/*
 * Registers seven component types with Types in a single call, which has to come before a scene
 * file that names one of them is read.
 */
#include "save/types.h"

#include "save/game_controller.h"
#include "save/hud/experience_bar.h"
#include "save/hud/gui_manager.h"
#include "save/hud/language_button.h"
#include "save/hud/pan_with_mouse.h"
#include "save/hud/shown_in.h"
#include "save/hud/volume_setting.h"

void addSaveTypes() {
    Types::add<GameController>();
    Types::add<GUIManager>();
    Types::add<LanguageButtonTag>();
    Types::add<PanWithMouse>();
    Types::add<ShownIn>();
    Types::add<VolumeSetting>();
    Types::add<XPStatController>();
}
