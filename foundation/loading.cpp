#include "foundation/loading.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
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
    if (!live) scenes::make("loading");
    if (!live || live->busy) return;
    live->busy = true;
    live->show();
    live->start(live->loadLevel(sceneName));
}

bool Loading::isLoading() { return live && live->busy; }

void Loading::randomTips() {
    if (tips.empty()) return;
    std::string last = tipsText->words;
    do tipsText->words = LocalizationManager::localize(tips[dice::whole(0, static_cast<int>(tips.size()))]);
    while (tipsText->words == last && tips.size() > 1);
}

void Loading::fillTo(float part) {
    filledLogo->amount = part;
    Rect bar = filledLogo->bounds();
    rider->position.x = filledLogo->object().position.x + (bar.x + bar.w * part) * filledLogo->object().scale.x;
}

// All in real time: whatever paused the old scene must not keep the new one away.
void Loading::show() {
    tipsText->object().setActive(false);
    randomTips();
    fillTo(0);
    if (World::the().scene() == "FirstScene") {  // the title has the same picture
        loadingPanel->setActive(true);
    } else {
        change(true);
        loadingLogo->scale = {0.5f, 0.5f};
        motion::scale(*loadingLogo, {1, 1}, 0.6f).delay(0.4f).ease(Ease::outBack).inRealTime();
    }
}

// Things that fade one by one would shine through each other, so the sheet fades in and out instead.
void Loading::change(bool toPanel) {
    Seconds half = toPanel ? 0.4f : 0.25f;
    motion::kill(*initialFader);  // the last load may still be fading out
    initialFader->object().setActive(true);
    motion::fade(*initialFader, 1, half).inRealTime().then([this, toPanel, half] {
        loadingPanel->setActive(toPanel);
        unveil(half);
    });
}

void Loading::unveil(Seconds time) {
    motion::fade(*initialFader, 0, time).inRealTime().then([this] { initialFader->object().setActive(false); });
}

void Loading::started() {
    if (busy) return;
    initialFader->object().setActive(true);
    initialFader->colour.a = 255;
    unveil(0.4f);
}

Routine Loading::loadLevel(std::string sceneName) {
    if (sceneName == "BeginningScene") {
        sceneName = "MainMenu";
        beginningEvent();
    }
    if (guiPanel) guiPanel->setActive(false);
    if (sideBtn) sideBtn->setActive(false);
    co_await realSeconds(1);
    tipsText->object().setActive(true);
    bool exists = scenes::exists(sceneName);
    if (exists) {
        scenes::open(sceneName);
        if (game::stage()) game::stage()->prepare();
        for (bool ready = false; filledLogo->amount < 1;) {
            ready = ready || !game::stage() || !game::stage()->loadNext();
            fillTo(std::min(filledLogo->amount + Time::realDelta(), ready ? 1 : 0.9f));
            co_await nextFrame();
        }
    } else {
        report("there is no scene \"" + sceneName + "\"");
    }
    if (guiPanel) guiPanel->setActive(true);
    co_await realSeconds(0.5f);
    change(false);
    busy = false;
    if (exists) loadedEvent(sceneName);
}

void Loading::describe(Type<Loading>& type) {
    type.field("initialFader", &Loading::initialFader, "a plain sheet before everything while the picture changes")
        .field("loadingPanel", &Loading::loadingPanel)
        .field("loadingLogo", &Loading::loadingLogo, "pops up")
        .field("filledLogo", &Loading::filledLogo, "the bar, seen as far as the scene has loaded")
        .field("rider", &Loading::rider, "sits on the bar's end")
        .field("tips", &Loading::tips, "keys of texts; one is shown each time")
        .field("tipsText", &Loading::tipsText);
}
