/*
 * Opens, swaps and closes the panels, and leaves scenes. currentPanel is the one on show,
 * closingPanel the one that was last told to shrink, and underQuestion the one waiting beneath the
 * exit panel. Tweens run in real time here, because an open panel sets the time scale of a play
 * scene to 0.
 */
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/motion/tween.h"
#include "foundation/loading.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "save/save_data.h"
#include "tables/stalls.h"

void GUIManager::pause(bool on) {
    if (isPlayScene(World::the().scene())) Time::setScale(on ? 0 : 1);
}

void GUIManager::changePanel(Ref<Object> panel) {
    if (!panel) return;
    SoundHandler::playSound(Sound::click);
    if (currentPanel && currentPanel != panel) currentPanel->setActive(false);
    closeUnderQuestion();
    currentPanel = panel;
    closingPanel = nullptr;
    panel->setActive(true);
    // The panel may still be shrinking, and the end of that tween would switch it off again.
    motion::kill(*panel, &panel->scale);
    panel->scale = {};
    motion::scale(*panel, {1, 1}, 0.4f).ease(Ease::outBack).inRealTime();
    darken(true);
    pause(true);
}

// It is current until it has gone: meanwhile a finger on the map doesn't pan it.
void GUIManager::hide(Object& panel) {
    closeUnderQuestion();
    closingPanel = panel;
    motion::kill(panel, &panel.scale);
    motion::scale(panel, {}, 0.4f).ease(Ease::inBack).inRealTime().then([this, &panel] {
        panel.setActive(false);
        // Another panel may have become current during the shrinking; that one must stay.
        if (currentPanel == &panel) currentPanel = nullptr;
    });
    darken(false);
}

void GUIManager::darken(bool on) {
    if (!darkness) return;
    motion::kill(*darkness);
    // Has to be on for the fade to be seen, and goes off only after fading out.
    darkness->object().setActive(true);
    motion::fade(*darkness, on ? 0.55f : 0, 0.2f).inRealTime().then([this, on] { darkness->object().setActive(on); });
}

void GUIManager::closePanel() {
    if (!currentPanel) return;
    SoundHandler::playSound(Sound::click);
    hide(*currentPanel);
    pause(false);
}

void GUIManager::leaveScene() {
    SoundHandler::playSound(Sound::click);
    pause(false);
    if (currentPanel) hide(*currentPanel);
    leavingSceneEvent();
}

void GUIManager::openScene(const std::string& scene) {
    leaveScene();
    Loading::loadingGUI(scene);
}

void GUIManager::restart() {
    leaveScene();
    // Comes after leavingSceneEvent, so listeners to both are told of leaving first.
    restartingEvent();
    Loading::loadingGUI(World::the().scene());
}

void GUIManager::update() {
    // A panel opened now would pause the game under the loading screen.
    if (finger::pressed(Key::back) && !Loading::isLoading()) askToLeave();
}

void GUIManager::askToLeave() {
    Ref<Object> open;
    // A panel that is on its way out counts as closed, so it won't be brought back by stay().
    if (currentPanel != closingPanel) open = currentPanel;
    if (open == exitPanel) return;
    // Forgotten first, or changePanel() would switch it off.
    if (open) removeCurrent();
    changePanel(exitPanel);
    // Set only now, since changePanel() clears it.
    underQuestion = open;
}

void GUIManager::stay() {
    // With nothing left beneath, staying just closes the exit panel.
    if (!underQuestion || !underQuestion->isOn()) return closePanel();
    SoundHandler::playSound(Sound::click);
    exitPanel->setActive(false);
    // The old panel is current again without a new opening; darkness and pause have stayed on for
    // it.
    currentPanel = std::exchange(underQuestion, nullptr);
}

void GUIManager::closeUnderQuestion() {
    if (underQuestion) underQuestion->setActive(false);
    underQuestion = nullptr;
}

void GUIManager::exitGame() {
    closeUnderQuestion();  // a wheel that is still turning pays its prize as it closes
    game::leave();
}

void GUIManager::resetSave() {
    SaveData::reset();
    closePanel();
}
