/*
 * Registers the HUD's component classes, one call for each. A new component that scene files
 * should be able to name needs its own line here.
 */
#include "hud/types.h"

#include "hud/experience_bar.h"
#include "hud/gui_manager.h"
#include "hud/inventory_strip.h"
#include "hud/language_button.h"
#include "hud/setting_binders.h"
#include "hud/shown_in.h"
#include "hud/stall_buttons.h"
#include "hud/volume_setting.h"

void addHudTypes() {
    Types::add<AudioSettingsBinder>();
    Types::add<GUIManager>();
    Types::add<InventoryStrip>();
    Types::add<LanguageButton>();
    Types::add<LocalizationSettingsInitializer>();
    Types::add<ShownIn>();
    Types::add<StallButtons>();
    Types::add<VolumeSetting>();
    Types::add<ExperienceBar>();
}
