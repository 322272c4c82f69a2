/*
 * Moves two panels between their shown and hidden states, covering a part of the remaining way in
 * each frame. started() puts both into the hidden state. From then on update() takes the request
 * in `toggles`, flips the chosen panels and moves both on; a panel that has arrived ignores
 * further steps until it is toggled again.
 */
#include "meta/map/sliding_panels.h"

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"

void GUIPanel::init() {
    if (!panel) return;
    panel->setActive(true);
    shown = false;
    moving = true;
    // A part of 1 jumps straight to the hidden end.
    moveOn(1);
}

void GUIPanel::toggle() {
    shown = !shown;
    moving = true;
}

void GUIPanel::moveOn(float part) {
    if (!moving || !panel) return;
    if (transition == Transition::Slide) {
        Vec2 end = shown ? Vec2{} : position, left = end - panel->position;
        // Steps shrink with the way left: of 100 units a part of 0.1 takes 10, then 9. That alone
        // would never arrive, so the last tenth of a pixel is skipped.
        moving = part < 1 && left.length() > 0.1f * panel->pixel();
        panel->position = moving ? panel->position + left * part : end;
    } else if (auto* picture = panel->get<Sprite>(); picture && transition == Transition::Fade) {
        float end = shown ? alpha : 0, left = end - alphaNow;
        moving = part < 1 && std::abs(left) > 0.001f;
        alphaNow = moving ? alphaNow + left * part : end;
        picture->colour.a = Colour{}.faded(alphaNow).a;
    }
}

void GUIPanel::describe(Type<GUIPanel>& type) {
    type.field("panel", &GUIPanel::panel)
        .field("transition", &GUIPanel::transition)
        .field("position", &GUIPanel::position, "while hidden, if it slides")
        .field("alpha", &GUIPanel::alpha, "of its picture while shown, if it fades");
}

void NewGUIManager::started() {
    blockPanel.init();
    levelSelectPanel.init();
}

void NewGUIManager::update() {
    // Clearing the flag while reading it makes one request flip the panels once.
    if (std::exchange(toggles, false)) {
        if (block) blockPanel.toggle();
        if (levelSelect) levelSelectPanel.toggle();
    }
    // At speed 5 a frame of 0.02 s gives 0.1; from 0.2 s on it is 1, which lands without
    // overshooting.
    float part = std::clamp(speed * Time::delta(), 0.f, 1.f);
    blockPanel.moveOn(part);
    levelSelectPanel.moveOn(part);
}

void NewGUIManager::describe(Type<NewGUIManager>& type) {
    type.field("blockPanel", &NewGUIManager::blockPanel, "what lies behind the levels")
        .field("levelSelectPanel", &NewGUIManager::levelSelectPanel)
        .field("start", &NewGUIManager::toggles, "shows or hides the chosen ones, once")
        .field("levelSelect", &NewGUIManager::levelSelect, "chooses that panel")
        .field("block", &NewGUIManager::block, "chooses that panel")
        .field("speed", &NewGUIManager::speed, "parts of the way that is left, in a second");
}
