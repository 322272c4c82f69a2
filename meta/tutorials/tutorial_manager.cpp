#include "meta/tutorials/tutorial_manager.h"

#include "engine/core/log.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/motion/animator.h"
#include "engine/scene/world.h"
#include "engine/ui/touch.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/tutorials/darkness.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/save_data.h"

static Object* findNamedOrTagged(const std::string& name) {
    if (name.empty()) return nullptr;
    Object* named = find(name);
    return named ? named : World::the().findTagged(name);
}

static bool isPartOf(const Object* thing, const Object& whole) {
    while (thing && thing != &whole) thing = thing->parent();
    return thing;
}

static Vec2 placeOf(const Object& thing) { return view::toWorld(picking::placeOf(thing)); }

void TutorialManager::created() {
    TutorialCore::goesOnEvent.add(this, &TutorialManager::goOn);
    TutorialCore::foodDoneEvent.add(this, [this] {
        foodIsDone = true;
        if (tutorial && tutorial->line[index].cooks && !overlay->isOn()) showHand();
    });
    TutorialCore::endEvent.add(this, &TutorialManager::finish);
    GUIManager::leavingSceneEvent.add(this, &TutorialManager::leaveScene);
    btnNext->onClick.add(this, &TutorialManager::next);
    finger::touched.add(
        this, &TutorialManager::follow);  // before the counters and the map, which are to hear of the same touch
}

void TutorialManager::started() { GUIManager::the().tutorialPanel = overlay; }

void TutorialManager::goOn(const std::string& name) {
    hideHand();
    foodIsDone = false;
    if (!tutorial || tutorial->name != name) {
        tutorial = Tutorial::find(name);
        index = 0;
    } else {
        ++index;
    }
    if (tutorial && index < tutorial->line.size()) return showLine();
    if (!tutorial) report("tutorials.xml has no tutorial \"" + name + "\"");
    finish();
}

void TutorialManager::showLine() {
    auto& line = tutorial->line[index];
    overlay->setActive(true);
    overlay->scale = {1, 1};  // the HUD may have closed it like one of its panels
    dialogPanel->showDialog(LocalizationManager::localize(tutorial->name + "_" + std::to_string(index + 1)),
                            line.speaker.empty() ? tutorial->speaker : line.speaker, line.dockAnchor);
    Vec2& button = btnNext->object().position;  // across from the speaker
    button.x = std::copysign(button.x, line.dockAnchor == DialogPanelDockAnchor::Right ? -1.f : 1.f);
    if (!line.touch.empty()) TutorialCore::touchable = line.touch;
    Object* thing = findNamedOrTagged(line.touch.empty() ? line.show : line.touch[0]);
    bright = line.touch.empty() ? nullptr : thing;
    moveAside(overlay->getBelow<Darkness>()->spare(thing, !line.touch.empty()));
    auto* map = find<PanWithMouse>();
    if (thing && map && !thing->isOnCanvas() && !map->sees(*thing)) map->glideTo(thing->worldPosition().x);
}

// The speaker stands at the top of the screen, or at its bottom where the bright thing would be covered.
void TutorialManager::moveAside(Rect hole) {
    constexpr float speaker = 250, way = 828;  // pixels
    bool low = hole.y + hole.h > view::canvasSize().y / 2 - speaker;
    if (low == std::exchange(standsLow, low)) return;
    for (Object* part : {&dialogPanel->object(), &btnNext->object()}) part->position.y += low ? -way : way;
}

void TutorialManager::next() {
    if (!tutorial || !dialogPanel->isDialogFinish()) return;
    if (!tutorial->line[index].touch.empty()) return letPlay();
    if (++index < tutorial->line.size())
        showLine();
    else
        finish();
}

void TutorialManager::follow() {
    auto phase = finger::phase();
    if (phase == finger::Phase::began) {
        Object* touched = ui::raycast(finger::screen());
        darkTouched = touched && touched->getAbove<Darkness>();
        if (overlay->isActive() && bright && (!touched || isPartOf(touched, *bright))) letPlay();
    } else if (phase == finger::Phase::ended && std::exchange(darkTouched, false)) {
        next();
    }
}

void TutorialManager::letPlay() {
    TutorialCore::canTouch = true;
    overlay->setActive(false);
    if (!tutorial->line[index].cooks || !TutorialCore::handWaits || foodIsDone) showHand();
}

void TutorialManager::showHand() {
    hideHand();
    auto& line = tutorial->line[index];
    Object* to = findNamedOrTagged(line.to);
    Object* tray = !to && line.to == "Plate" ? findNamedOrTagged("TrayPlate") : nullptr;
    isPlateMissing = tray;
    Object* from = tray ? tray : findNamedOrTagged(line.touch[0]);
    if (!from) return;
    hand->setActive(true);
    hand->setWorldPosition(placeOf(*from));
    if (to)
        motion::moveWorld(*hand, placeOf(*to), 1.2f).ease(Ease::inOutQuad).loop(Tween::endless, false);
    else
        pointedAt = from;
    hand->getBelow<Animator>()->setEnabled(!to);
}

// The map can be moved while it points.
void TutorialManager::lateUpdate() {
    if (isPlateMissing && pointedAt && findNamedOrTagged("Plate")) showHand();
    if (pointedAt) hand->setWorldPosition(placeOf(*pointedAt));
}

void TutorialManager::hideHand() {
    pointedAt = nullptr;
    motion::kill(*hand);
    hand->setActive(false);
}

// The next level starts it over. Those of menus are told once; they must not take the place of a level's.
void TutorialManager::leaveScene() {
    if (!TutorialCore::tutorial) return;
    if (tutorial && !tutorial->key.empty()) SaveData::gameData().curTutorial = tutorial->name;
    finish();
}

void TutorialManager::finish() {
    tutorial = nullptr;
    TutorialCore::tutorial = false;
    TutorialCore::canTouch = true;
    TutorialCore::touchable.clear();
    hideHand();
    overlay->setActive(false);
    dialogPanel->close();
    auto& hud = GUIManager::the();
    if (hud.menuBtn) hud.menuBtn->interactable = true;
    if (hud.currentPanel == overlay) hud.removeCurrent();
    SaveData::save();
}

void TutorialManager::describe(Type<TutorialManager>& type) {
    type.field("overlay", &TutorialManager::overlay)
        .field("hand", &TutorialManager::hand)
        .field("btnNext", &TutorialManager::btnNext)
        .field("dialogPanel", &TutorialManager::dialogPanel);
}
