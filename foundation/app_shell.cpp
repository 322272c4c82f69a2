/*
 * Small parts of the app around the game itself: leaving it with the back key, pausing it, and
 * showing its version. Pausing works through the global time scale, so that scale has to be set
 * back before the scene is left.
 */
#include "foundation/app_shell.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/draw/text.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/platform/files.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"

#include <nlohmann/json.hpp>

void AndroidQuitApp::update() {
    if (finger::pressed(Key::back)) game::leave();
}

// Panel and button are each optional and show opposite states. The time scale is set even if both
// are absent.
void PauseSetting::set(bool paused) {
    if (pausePanel) pausePanel->setActive(paused);
    if (pauseButton) pauseButton->setActive(!paused);
    Time::setScale(paused ? 0 : 1);
}

void PauseSetting::goToHome() {
    Time::setScale(1);  // nothing on the map would do it
    Loading::openAtOnce("MainMenu");
}

void PauseSetting::describe(Type<PauseSetting>& type) {
    type.named("pauseSetting")
        .field("pausePanel", &PauseSetting::pausePanel)
        .field("pauseButton", &PauseSetting::pauseButton)
        .method("Pause", &PauseSetting::pause)
        .method("UnPause", &PauseSetting::unPause)
        .method("goToHome", &PauseSetting::goToHome);
}

void VersionUI::created() {
    auto text = files::read(assets::folder() / "BundleData.json");
    if (!text) return report("Unable to load resources");
    // With exceptions off, damaged text gives a discarded value. That is no object either, so the
    // next line catches both cases.
    auto data = nlohmann::json::parse(*text, nullptr, false);
    if (!data.is_object()) return report("Unable to convert json data");
    // Only strings are taken: a build number written as 42 without quotes comes out empty, as does
    // a missing entry.
    auto value = [&](const char* name) {
        auto found = data.find(name);
        return found != data.end() && found->is_string() ? found->get<std::string>() : "";
    };
    // After a failure above, the label keeps the words it had.
    if (auto* label = object().get<Text>())
        label->words = withValues(format, {value("version"), value("bundleVersionCode")});
}

void VersionUI::describe(Type<VersionUI>& type) {
    type.field("format", &VersionUI::format, "{0}: version, {1}: build");
}
