/*
 * Covers the screen, swaps the scene behind the cover and uncovers it again. `loadingGUI` picks
 * picture and tip for the coming place, fades in and starts `loadLevel`, a routine that spans many
 * frames and tells listeners before the old scene goes and after the new one is ready. One
 * instance is kept through scene changes, and its `busy` flag turns further requests away until
 * the routine is through.
 */
#include "foundation/loading.h"

#include "engine/core/random.h"
#include "engine/data/files.h"
#include "engine/draw/stage.h"
#include "engine/game.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"

void Loading::created() {
    if (live) return object().destroy();
    live = this;
    World::the().keep(object());
}

void Loading::loadingGUI(const std::string& sceneName) {
    // Making the template is expected to run `created`, which sets `live`; if it is still unset,
    // the request is dropped.
    if (!live) scenes::make("loading");
    if (!live || live->busy) return;
    live->busy = true;
    // Set before the picture and the tip are chosen, as both depend on it.
    live->place = placeOf ? placeOf(sceneName) : "";
    live->choosePicture();
    live->fadeIn();
    live->start(live->loadLevel(sceneName));
}

void Loading::openAtOnce(const std::string& sceneName) {
    if (scenes::open(sceneName) && game::stage()) game::stage()->prepare();
}

bool Loading::isLoading() { return live && live->busy; }

void Loading::randomTips() {
    std::vector<std::string> trueHere;
    for (auto& one : tip)
        if (!std::ranges::count(one.untrueIn, place)) trueHere.push_back(one.text);
    // If no tip suits the place, the last words stay.
    if (trueHere.empty()) return;
    tipsText->words = LocalizationManager::localize(trueHere[dice::whole(0, static_cast<int>(trueHere.size()))]);
}

void Loading::fillTo(float part) {
    filledLogo->amount = part;
    Rect bar = filledLogo->bounds();
    // The rider is placed in the same coordinates as the bar, so both need the same parent. With a
    // logo at 0 in scale 1 and a bar from -200 that is 400 wide, a quarter puts it at -100.
    rider->position.x = filledLogo->object().position.x + (bar.x + bar.w * part) * filledLogo->object().scale.x;
}

void Loading::choosePicture() {
    // Whether this drawing exists decides everything below: street and scene picture, or the
    // title.
    const Drawing* drawing = Atlas::game().find(place + "-loading");
    for (auto& last : street->children()) last->destroy();
    if (drawing) scenes::make(place + "/street", street.get());
    for (auto& part : withScenePicture) part->setActive(drawing);
    for (auto& part : withTitle) part->setActive(!drawing);
    scenePicture->drawing = drawing ? drawing->name : "";
    // Read only after the drawing is set, as the bounds depend on it. A middle of (30, 10) gives
    // the position (-30, 10).
    scenePicture->object().position = scenePicture->bounds().middle() * Vec2{-1, 1};
}

// All in real time: whatever paused the old scene must not keep the new one away.
void Loading::fadeIn() {
    tipsText->object().setActive(false);
    randomTips();
    fillTo(0);
    motion::kill(*loadingPanel);  // the last load may still be fading out
    motion::kill(*loadingLogo);
    // A panel still on from the last load lets the logo grow from its present size instead of
    // jumping to half.
    if (!loadingPanel->object().isOn()) loadingLogo->scale = {0.5f, 0.5f};
    loadingPanel->object().setActive(true);
    motion::fade(*loadingPanel, 1, 1).inRealTime();
    motion::scale(*loadingLogo, {1, 1}, 1).ease(Ease::outBack).inRealTime();
}

void Loading::fadeOut() {
    // This end switches the panel off, so `fadeIn` has to kill the fade before it shows the panel
    // again.
    motion::fade(*loadingPanel, 0, 0.5f).inRealTime().then([this] { loadingPanel->object().setActive(false); });
    motion::scale(*loadingLogo, {1.2f, 1.2f}, 0.7f).ease(Ease::outBack).inRealTime();
}

void Loading::started() {
    // A load that is already running has its own cover.
    if (busy) return;
    initialFader->object().setActive(true);
    initialFader->colour.a = 255;
    motion::fade(*initialFader, 0, 0.4f).inRealTime().then([this] { initialFader->object().setActive(false); });
}

// Takes the name by value: the routine goes on after the caller's string may be gone.
Routine Loading::loadLevel(std::string sceneName) {
    if (sceneName == "BeginningScene") {
        sceneName = "MainMenu";
        beginningEvent();
    }
    if (guiPanel) guiPanel->setActive(false);
    if (sideBtn) sideBtn->setActive(false);
    // As long as the fade-in takes, so the old scene is covered before it is replaced.
    co_await realSeconds(1);
    tipsText->object().setActive(true);
    bool exists = scenes::exists(sceneName);
    if (exists) {
        unloadingEvent();
        openAtOnce(sceneName);
        for (bool ready = false; filledLogo->amount < 1;) {
            // Once `loadNext` has nothing left, `ready` stays true and it isn't called again.
            // Without a stage there is nothing to wait for.
            ready = ready || !game::stage() || !game::stage()->loadNext();
            // Fills in one second at the fastest and waits at 0.9 for the scene. From 0.88 with a
            // frame of 0.05 it goes to 0.9, and on to 0.95 once the scene is ready.
            fillTo(std::min(filledLogo->amount + Time::realDelta(), ready ? 1 : 0.9f));
            co_await nextFrame();
        }
    } else {
        // The old scene stays: the screen fades out over it and `loadedEvent` isn't sent.
        assets::broken("scenes/" + sceneName + ".xml: there is no such scene");
    }
    if (guiPanel) guiPanel->setActive(true);
    co_await realSeconds(0.5f);
    fadeOut();
    // Cleared before the event, so a listener can already ask for the next scene.
    busy = false;
    if (exists) loadedEvent(sceneName);
}

static std::string missingPlace(const std::string& place) { return missingDrawing(place + "-loading"); }

void LoadingTip::describe(Type<LoadingTip>& type) {
    type.field("text", &LoadingTip::text, "its key", {.needed = true, .missing = missingText})
        .field("untrueIn", &LoadingTip::untrueIn, "places; it isn't shown on the way there", {.missing = missingPlace});
}

void Loading::describe(Type<Loading>& type) {
    type.field("initialFader", &Loading::initialFader, "a plain sheet that fades when the game opens")
        .field("loadingPanel", &Loading::loadingPanel)
        .field("scenePicture", &Loading::scenePicture, "stands in the middle of its parent")
        .field("withScenePicture", &Loading::withScenePicture, "on if the coming scene has a picture")
        .field("withTitle", &Loading::withTitle, "on if it has none")
        .field("street", &Loading::street, "holds that of the coming place")
        .field("loadingLogo", &Loading::loadingLogo, "pops up")
        .field("filledLogo", &Loading::filledLogo, "the bar, seen as far as the scene has loaded")
        .field("rider", &Loading::rider, "sits on the bar's end")
        .field("tip", &Loading::tip, "one is shown each time")
        .field("tipsText", &Loading::tipsText);
}
