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
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

static bool isPartOf(const Object* thing, const Object& whole) {
    while (thing && thing != &whole) thing = thing->parent();
    return thing;
}

static Vec2 placeOf(const Object& thing) { return view::toWorld(picking::placeOf(thing)); }

static bool isReady(const Object* thing) {
    auto* awaited = thing ? thing->get<Awaited>() : nullptr;
    return !awaited || awaited->isReady();
}

static void showOnMap(const Object* thing) {
    auto* map = find<PanWithMouse>();
    if (thing && map && !thing->isOnCanvas() && !map->sees(*thing)) map->glideTo(thing->worldPosition().x);
}

void TutorialManager::created() {
    TutorialCore::beginEvent.add(this, &TutorialManager::begin);
    TutorialCore::turnDoneEvent.add(this, &TutorialManager::stepDone);
    TutorialCore::endEvent.add(this, &TutorialManager::finish);
    GUIManager::leavingSceneEvent.add(this, &TutorialManager::leaveScene);
    btnNext->onClick.add(this, &TutorialManager::next);
    // Before the counters and the map, which are to hear of the same touch.
    finger::touched.add(this, &TutorialManager::follow);
}

void TutorialManager::started() { GUIManager::the().tutorialPanel = overlay; }

void TutorialManager::begin(const std::string& name) {
    tutorial = Tutorial::find(name);
    index = 0;
    if (!tutorial) {
        report("there is no tutorial \"" + name + "\"");
        return finish();
    }
    if (tutorial->done) GameDataPlayerPrefs::setInt(tutorial->key, 1);
    playLine();
}

void TutorialManager::playLine() {
    hideHand();
    if (awaitedButton) awaitedButton->onClick.removeAllOf(this);
    if (index >= tutorial->line.size()) {
        if (!tutorial->key.empty() && !tutorial->isDone()) tutorial->setDone(true);
        return finish();
    }
    TutorialCore::turn = line().touch.empty() ? nullptr : &line();
    TutorialCore::canTouch = false;
    bright = TutorialCore::thingToTouch();
    awaitedButton = bright ? bright->get<Button>() : nullptr;
    if (awaitedButton) awaitedButton->onClick.add(this, &TutorialManager::stepDone);
    speak();
    bool isDark = !line().silent && (line().onlyTalks() || (TutorialCore::turn && tutorial->rules.darkens));
    darken(isDark);
    if (!isDark) letPlay();
}

void TutorialManager::speak() {
    if (line().silent) return dialogPanel->close();
    dialogPanel->showDialog(LocalizationManager::localize(tutorial->textKey(index)),
                            line().speaker.empty() ? tutorial->speaker : line().speaker, line().dockAnchor);
    Object* thing = bright ? bright.get() : TutorialCore::thingCalled(line().show);
    moveAside(overlay->getBelow<Darkness>()->spare(thing, static_cast<bool>(bright)));
    showOnMap(thing);
}

void TutorialManager::darken(bool on) {
    overlay->setActive(on);
    overlay->scale = {1, 1};  // the HUD may have closed it like one of its panels
    btnNext->object().setActive(on);
}

// The speaker stands beside a tutorial's one guest, where nothing of the counter is; in a menu, clear of the bright
// thing.
void TutorialManager::moveAside(Rect hole) {
    const Vec2 high = tutorial->place;
    constexpr Vec2 low{-330, -330}, half{600, 200};  // pixels
    Vec2 apart = hole.middle() - high;
    bool covers = hole.w > 0 && std::abs(apart.x) < half.x + hole.w / 2 && std::abs(apart.y) < half.y + hole.h / 2;
    dialogPanel->object().position = covers && !tutorial->menu.empty() ? low : high;
}

void TutorialManager::next() {
    if (!tutorial || !dialogPanel->isDialogFinish()) return;
    if (TutorialCore::turn) return letPlay();
    ++index;
    playLine();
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
    darken(false);
}

void TutorialManager::stepDone() {
    if (!tutorial) return;
    if (tutorial->done && line().counts)
        GameDataPlayerPrefs::setInt(tutorial->key, GameDataPlayerPrefs::getInt(tutorial->key, 0) + 1);
    if (line().stores) GameDataPlayerPrefs::setInt(tutorial->key, line().stores);
    ++index;
    playLine();
}

void TutorialManager::lateUpdate() {
    if (!tutorial || overlay->isOn()) return;
    if (TutorialCore::turn)
        guide();
    else if (isReady(TutorialCore::thingCalled(line().wait)))
        stepDone();
}

// Things come and go, and the map can be moved while the hand points.
void TutorialManager::guide() {
    Object* from = TutorialCore::thingToTouch();
    Object* to = TutorialCore::targetToDropOn();
    if (!from || (TutorialCore::handWaits && !isReady(from))) return hideHand();
    if (!to) hand->setWorldPosition(placeOf(*from));
    if (hand->isOn() && handFrom == from && handTo == to) return;

    hideHand();
    handFrom = from;
    handTo = to;
    hand->setActive(true);
    hand->setWorldPosition(placeOf(*from));
    hand->getBelow<Animator>()->setEnabled(!to);
    if (to) motion::moveWorld(*hand, placeOf(*to), 1.2f).ease(Ease::inOutQuad).loop(Tween::endless, false);
}

void TutorialManager::hideHand() {
    motion::kill(*hand);
    hand->setActive(false);
}

// The next level starts it over. Those of menus are told once; they must not take the place of a level's.
void TutorialManager::leaveScene() {
    if (!TutorialCore::tutorial) return;
    if (tutorial && tutorial->menu.empty()) SaveData::gameData().curTutorial = tutorial->name;
    finish();
}

void TutorialManager::finish() {
    tutorial = nullptr;
    bright = nullptr;
    if (awaitedButton) awaitedButton->onClick.removeAllOf(this);
    TutorialCore::tutorial = false;
    TutorialCore::canTouch = true;
    TutorialCore::turn = nullptr;
    hideHand();
    darken(false);
    dialogPanel->close();
    auto& hud = GUIManager::the();
    if (hud.menuBtn) hud.menuBtn->interactable = true;
    if (hud.currentPanel == overlay) hud.removeCurrent();
    SaveData::saveChangesInBackground();
}

void TutorialManager::describe(Type<TutorialManager>& type) {
    type.field("overlay", &TutorialManager::overlay)
        .field("hand", &TutorialManager::hand)
        .field("btnNext", &TutorialManager::btnNext)
        .field("dialogPanel", &TutorialManager::dialogPanel);
}
