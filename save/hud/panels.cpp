/*
 * Opens and closes the HUD's panels, at most one being current, and stops the game's time
 * meanwhile in play scenes. The tweens run in real time, so they still move while the time scale
 * is 0.
 */
#include "engine/input/finger.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "save/hud/gui_manager.h"
#include "save/profile/stalls.h"

void GUIManager::pause(bool on) {
    if (isPlayScene(World::the().scene())) Time::setScale(on ? 0 : 1);
}

void GUIManager::changePanel(Ref<Object> panel) {
    if (!panel) return;
    if (currentPanel && currentPanel != panel) currentPanel->setActive(false);
    currentPanel = panel;
    panel->setActive(true);
    // A closing tween that is still running would switch the panel off when it ends, so it is
    // stopped before the panel grows from nothing.
    motion::kill(*panel, &panel->scale);
    panel->scale = {};
    motion::scale(*panel, {1, 1}, 0.4f).ease(Ease::outBack).inRealTime();
    pause(true);
}

// It is current until it has gone: meanwhile a finger on the map doesn't pan it.
void GUIManager::hide(Object& panel) {
    motion::kill(panel, &panel.scale);
    motion::scale(panel, {}, 0.4f).ease(Ease::inBack).inRealTime().then([this, &panel] {
        panel.setActive(false);
        // Another panel may have been opened during the 0.4 s; that one must stay current.
        if (currentPanel == &panel) currentPanel = nullptr;
    });
}

void GUIManager::closePanel() {
    if (!currentPanel) return;
    hide(*currentPanel);
    pause(false);
}

void GUIManager::leaveScene() {
    // pause() looks at the open scene, so this has to run before the scene changes, or time would
    // stay stopped.
    pause(false);
    if (currentPanel) hide(*currentPanel);
    leavingSceneEvent();
}

void GUIManager::openScene(const std::string& scene) {
    leaveScene();
    // The name is captured by value, because the caller's string may be gone when this runs.
    motion::after(*this, 0, [scene] { scenes::open(scene); });
}

void GUIManager::restart() {
    leaveScene();
    restartingEvent();
    motion::after(*this, 0, [] { scenes::open(World::the().scene()); });
}

void GUIManager::update() {
    if (finger::pressed(Key::back)) changePanel(exitPanel);
}
