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
    if (instance) return object().destroy();
    instance = this;
    World::the().keep(object());
}

void Loading::loadingGUI(const std::string& sceneName) {
    if (!instance) scenes::make("loading");
    if (!instance || instance->busy) return;
    instance->busy = true;
    instance->show();
    instance->start(instance->loadLevel(sceneName));
}

bool Loading::isLoading() { return instance && instance->busy; }

void Loading::randomTips() {
    tipsText->words = tips.empty() ? "" : LocalizationManager::localize(tips[dice::whole(0, static_cast<int>(tips.size()))]);
}

void Loading::fillTo(float part) {
    filledLogo->amount = part;
    Rect bar = filledLogo->bounds();
    rider->position.x = filledLogo->object().position.x + (bar.x + bar.w * part) * filledLogo->object().scale.x;
}

// All in real time: whatever paused the old scene must not keep the new one away.
void Loading::show() {
    Object& panel = loadingPanel->object();
    motion::kill(*loadingPanel);  // the last load may still be fading out
    motion::kill(*loadingLogo);
    if (!panel.isActive()) {
        panel.setActive(true);
        loadingPanel->alpha = 0;
        loadingLogo->scale = {0.5f, 0.5f};
    }
    motion::fade(*loadingPanel, 1, 1).inRealTime();
    motion::scale(*loadingLogo, {1, 1}, 1).ease(Ease::outBack).inRealTime();
    tipsText->object().setActive(false);
    randomTips();
    fillTo(0);
}

void Loading::hide() {
    motion::fade(*loadingPanel, 0, 0.5f).inRealTime().then([this] { loadingPanel->object().setActive(false); });
    motion::scale(*loadingLogo, {1.2f, 1.2f}, 0.7f).ease(Ease::outBack).inRealTime();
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
    hide();
    busy = false;
    if (exists) loadedEvent(sceneName);
}

void Loading::describe(Type<Loading>& type) {
    type.field("loadingPanel", &Loading::loadingPanel, "all of the screen")
        .field("loadingLogo", &Loading::loadingLogo, "pops up")
        .field("filledLogo", &Loading::filledLogo, "the bar, seen as far as the scene has loaded")
        .field("rider", &Loading::rider, "sits on the bar's end")
        .field("tips", &Loading::tips, "keys of texts; one is shown each time")
        .field("tipsText", &Loading::tipsText);
}
