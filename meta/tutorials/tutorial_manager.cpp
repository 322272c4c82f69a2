#include "meta/tutorials/tutorial_manager.h"

#include "engine/core/log.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/motion/animator.h"
#include "engine/scene/world.h"
#include "engine/ui/touch.h"
#include "foundation/loading.h"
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

// The hand presses, drags, lets go, and begins again. The speed is in world units a second.
static Vec2 onTheWay(Vec2 from, Vec2 to, float speed, Seconds time) {
    constexpr Seconds rest = 0.35f;  // at each end
    const Vec2 way = to - from;
    Seconds dragging = std::max(std::hypot(way.x, way.y) / speed, 0.01f);
    return from + way * std::clamp((std::fmod(time, dragging + 2 * rest) - rest) / dragging, 0.f, 1.f);
}

// The hand's arm lies below and to the right of its finger. Where the screen ends there, it comes from the other side.
static Vec2 handTurnedFor(Vec2 from, Vec2 to) {
    constexpr float arm = 1.3f;  // world units
    const Vec2 corner = view::toWorld(view::screen());
    return {std::min(from.x, to.x) + arm > corner.x ? -1.f : 1.f, std::max(from.y, to.y) - arm < corner.y ? -1.f : 1.f};
}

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
    // A guest who sits down behind the loading screen may still begin one.
    Loading::unloadingEvent.add(this, &TutorialManager::leaveScene);
    btnNext->onClick.add(this, &TutorialManager::next);
    // Before the counters and the map, which are to hear of the same touch.
    finger::touched.add(this, &TutorialManager::follow);
}

void TutorialManager::started() { GUIManager::the().tutorialPanel = overlay; }

void TutorialManager::begin(const std::string& name) {
    tutorial = Tutorial::find(name);
    index = 0;
    passedOver = false;
    if (!dialogPanel) {
        report("The tutorials have no panel for their words.");
        dialogPanel = find<DialogPanelController>();
    }
    if (!tutorial) {
        report("there is no tutorial \"" + name + "\"");
        return finish();
    }
    if (tutorial->done) GameDataPlayerPrefs::setInt(tutorial->key, 1);
    playLine();
}

void TutorialManager::playLine() {
    hideHand();
    if (index >= tutorial->line.size()) {
        heard();
        return finish();
    }
    TutorialCore::turn = line().touch.empty() ? nullptr : &line();
    TutorialCore::meanwhile = line().meanwhile;
    TutorialCore::canTouch = false;
    stuckSince = Time::game();
    bright = TutorialCore::thingToTouch();
    listenTo(bright.get());
    bool speaks = !line().silent && speak();
    if (!speaks && line().onlyTalks()) {
        ++index;
        return playLine();
    }
    if (!speaks && dialogPanel) dialogPanel->close();
    if (!line().wait.empty() && !TutorialCore::thingCalled(line().wait))
        line().written.complain("there is no \"" + line().wait + "\" to wait for");
    bool darkensTurn = TutorialCore::turn && (tutorial->rules.darkens || line().darkens);
    bool isDark = speaks && (line().onlyTalks() || darkensTurn);
    darken(isDark);
    if (!isDark) letPlay();
}

// The counter tells of its touches; a button has to be listened to.
void TutorialManager::listenTo(Object* thing) {
    Button* button = thing ? thing->get<Button>() : nullptr;
    if (button == awaitedButton.get()) return;
    if (awaitedButton) awaitedButton->onClick.removeAllOf(this);
    awaitedButton = button;
    if (button) button->onClick.add(this, &TutorialManager::stepDone);
}

bool TutorialManager::speak() {
    const DialogSpeech speech = tutorial->speech(index);
    if (!dialogPanel || speech.text.empty()) {
        line().written.complain(dialogPanel ? "Message is empty" : "Dialog Panel Controller not found!");
        return false;
    }
    dialogPanel->showDialog(speech.text, speech.character, speech.dockAnchor);
    Object* thing = bright ? bright.get() : TutorialCore::thingCalled(line().show);
    moveAside(overlay->getBelow<Darkness>()->spare(thing, static_cast<bool>(bright)));
    showOnMap(thing);
    return true;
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
    if (!tutorial || (dialogPanel && !dialogPanel->isDialogFinish())) return;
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
    stuckSince = Time::game();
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
    if (!TutorialCore::turn && isReady(TutorialCore::thingCalled(line().wait))) return stepDone();
    if (!isStuck()) stuckSince = Time::game();
    if (Time::game() - stuckSince > patience) return passOver();
    if (TutorialCore::turn) guide();
}

// The player can do nothing to go on. After a line was passed over, the turns that build on it may be impossible.
bool TutorialManager::isStuck() const {
    if (!TutorialCore::turn || passedOver || !TutorialCore::thingToTouch()) return true;
    return !line().to.empty() && line().first.empty() && !TutorialCore::targetToDropOn();
}

void TutorialManager::passOver() {
    line().written.complain("what this line waits for did not come");
    passedOver = true;
    stepDone();
}

// Things come and go, and the map can be moved while the hand points.
void TutorialManager::guide() {
    Object* from = TutorialCore::thingToTouch();
    Object* to = TutorialCore::targetToDropOn();
    if (from) listenTo(from);
    if (!from || (TutorialCore::handWaits && !isReady(from))) return hideHand();
    if (!hand->isOn() || handFrom != from || handTo != to) {
        handFrom = from;
        handTo = to;
        handSince = Time::game();
        hand->setActive(true);
        hand->scale = handTurnedFor(placeOf(*from), placeOf(to ? *to : *from));
        hand->getBelow<Sprite>()->drawing = line().hand.empty() ? "hand-point" : line().hand;
        hand->getBelow<Animator>()->setEnabled(!to);
    }
    float speed = movePercentagePerFrame / 100 * 60;
    hand->setWorldPosition(to ? onTheWay(placeOf(*from), placeOf(*to), speed, Time::game() - handSince)
                              : placeOf(*from));
}

void TutorialManager::hideHand() { hand->setActive(false); }

// The next level starts it over. A menu's own must not take the place of a level's: it comes again with its menu,
// unless this was its last turn, which may lead out of the scene.
void TutorialManager::leaveScene() {
    if (!TutorialCore::tutorial) return;
    if (tutorial && tutorial->menu.empty())
        SaveData::gameData().curTutorial = tutorial->name;
    else if (TutorialCore::turn && &line() == &tutorial->line.back())
        heard();
    finish();
}

void TutorialManager::heard() {
    if (!tutorial->key.empty() && !tutorial->isDone()) tutorial->setDone(true);
    TutorialCore::heardEvent(tutorial->name);
}

void TutorialManager::finish() {
    tutorial = nullptr;
    bright = nullptr;
    listenTo(nullptr);
    TutorialCore::tutorial = false;
    TutorialCore::canTouch = true;
    TutorialCore::turn = nullptr;
    TutorialCore::meanwhile.clear();
    hideHand();
    darken(false);
    if (dialogPanel) dialogPanel->close();
    auto& hud = GUIManager::the();
    if (hud.menuBtn) hud.menuBtn->interactable = true;
    if (hud.currentPanel == overlay) hud.removeCurrent();
    SaveData::saveChangesInBackground();
}

void TutorialManager::describe(Type<TutorialManager>& type) {
    type.field("overlay", &TutorialManager::overlay)
        .field("hand", &TutorialManager::hand)
        .field("btnNext", &TutorialManager::btnNext)
        .field("dialogPanel", &TutorialManager::dialogPanel)
        .field("movePercentagePerFrame", &TutorialManager::movePercentagePerFrame)
        .field("patience", &TutorialManager::patience);
}
