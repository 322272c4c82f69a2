#include "hud/types.h"

#include "hud/experience_bar.h"
#include "hud/gui_manager.h"
#include "hud/language_button.h"
#include "hud/shown_in.h"
#include "hud/stall_buttons.h"
#include "hud/volume_setting.h"

void addHudTypes() {
    Types::add<GUIManager>();
    Types::add<LanguageButtonTag>();
    Types::add<ShownIn>();
    Types::add<StallButtons>();
    Types::add<VolumeSetting>();
    Types::add<XPStatController>();
}
