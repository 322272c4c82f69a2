/*
 * Leaves the game on the back key, and holds game time still while a pause panel is shown. The
 * time scale belongs to the whole game, so every way out of the pause has to set it back to 1.
 */
#include "foundation/spare/app_shell.h"

#include "engine/core/clock.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "foundation/loading.h"

void AndroidQuitApp::update() {
    if (finger::pressed(Key::back)) game::leave();
}

void PauseSetting::set(bool paused) {
    // Either object may be unset; time is stopped or started all the same.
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
