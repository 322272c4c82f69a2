/*
 * Changes scenes and keeps the list of those visited. goToScene() checks the request and, if there
 * is a transition, shows it and waits for its ready event; onTransitionReady() then calls
 * applicationLoadLevel(), which notes the scene and opens it at once or through load(). Without a
 * manager or a transition, the first step goes straight to the last. When a scene has loaded, the
 * manager closes the cover, and until that is fully closed new requests are dropped.
 */
#include "foundation/scene_history.h"

#include "engine/core/log.h"
#include "engine/scene/scene_file.h"
#include "engine/ui/button.h"
#include "foundation/loading.h"

static std::vector<std::string> history;  // the last one is open

// Called when a manager appears and before each change, so the list also starts properly in a game
// without a manager.
static void noteFirstScene() {
    if (history.empty()) history.push_back(World::the().scene());
}

void GameSceneManager::created() {
    // A scene visited again may bring its manager once more; that one goes, before it can be kept
    // or listen for loaded scenes.
    if (the() && the() != this) return object().destroy();
    becomeTheOneIfNone();
    World::the().keep(object());
    noteFirstScene();
    World::the().sceneLoaded.add(this, [this](const std::string&) {
        if (sceneTransitionController) sceneTransitionController->close();
    });
}

std::string GameSceneManager::getCurrentSceneName() { return history.empty() ? World::the().scene() : history.back(); }
std::string GameSceneManager::getPreviousSceneName() { return history.size() < 2 ? "" : history[history.size() - 2]; }

bool GameSceneManager::isTransitioning() {
    // With a cover, its state decides, from the moment it begins to show until it is closed.
    // Without one, only a running load() counts.
    if (!the()) return false;
    auto& cover = the()->sceneTransitionController;
    return cover ? cover->viewState() != ViewState::Closed : the()->isLoading;
}

void GameSceneManager::goToScene(std::string sceneName, bool ignoreIfSameScene) {
    if (isTransitioning() || (ignoreIfSameScene && sceneName == getCurrentSceneName())) return;
    // Or the transition would wait for good.
    if (!scenes::exists(sceneName)) return report("there is no scene \"" + sceneName + "\"");
    GameSceneManager* one = the();
    if (!one || !one->sceneTransitionController) return applicationLoadLevel(sceneName);
    one->sceneToTransition = sceneName;
    // Added before show(), so that a view that is ready at once isn't missed. The handler removes
    // itself, or it would pile up with every change.
    one->sceneTransitionController->viewReadyEvent.add(one, &GameSceneManager::onTransitionReady);
    one->sceneTransitionController->show();
}

void GameSceneManager::goToScene(int sceneIndex, bool ignoreIfSameScene) {
    // Only index 0 does anything, and it means the scene that is open now.
    if (sceneIndex == 0) goToScene(std::string(World::the().scene()), ignoreIfSameScene);
}

void GameSceneManager::goToPreviousScene() {
    if (isTransitioning() || history.size() < 2) return;
    // From A, B, C this leaves A, B and goes to B. B is then already the last entry, so
    // applicationLoadLevel() doesn't add it again; for the same reason ignoreIfSameScene must stay
    // false here.
    history.pop_back();
    goToScene(getCurrentSceneName());
}

void GameSceneManager::onTransitionReady() {
    sceneTransitionController->viewReadyEvent.remove(this, &GameSceneManager::onTransitionReady);
    applicationLoadLevel(sceneToTransition);
}

void GameSceneManager::applicationLoadLevel(const std::string& sceneName) {
    // Keeps history.back() below from being called on an empty list.
    noteFirstScene();
    if (history.back() != sceneName) history.push_back(sceneName);
    if (the() && the()->loadLevelAsync)
        the()->start(the()->load(sceneName));
    else
        Loading::openAtOnce(sceneName);
}

// A scene is read within a frame, so only the clamp makes this last longer.
Routine GameSceneManager::load(std::string sceneName) {
    isLoading = true;
    for (float progress = 0; progress < 1;) {
        // With a step of 0.3 the wait is about 3.3 real seconds, whatever the game's own clock
        // does. Without the clamp progress is 1 at once and the loop lasts one frame.
        progress =
            clampAsncLoadingProgress ? std::min(progress + asyncLoadingProgressStep * Time::realDelta(), 1.f) : 1;
        if (sceneTransitionController) sceneTransitionController->updateLoadingProgress(progress);
        co_await nextFrame();
    }
    // Without a cover isTransitioning() rests on this alone, and would block every later change if
    // it stayed set.
    isLoading = false;
    Loading::openAtOnce(sceneName);
}

void GameSceneManager::describe(Type<GameSceneManager>& type) {
    type.field("sceneTransitionController", &GameSceneManager::sceneTransitionController, "a part of this object")
        .field("loadLevelAsync", &GameSceneManager::loadLevelAsync, "over several frames")
        .field("clampAsncLoadingProgress", &GameSceneManager::clampAsncLoadingProgress,
               "waits for the progress that is shown")
        .field("asyncLoadingProgressStep", &GameSceneManager::asyncLoadingProgressStep, "its rise in a real second");
}

void GoToSceneOnClick::created() {
    if (auto* button = object().get<Button>())
        button->onClick.add(this, [this] { GameSceneManager::goToScene(sceneName); });
}
void GoToSceneOnClick::describe(Type<GoToSceneOnClick>& type) { type.field("sceneName", &GoToSceneOnClick::sceneName); }

void GoToPreviousSceneOnClick::created() {
    if (auto* button = object().get<Button>()) button->onClick.add(this, [] { GameSceneManager::goToPreviousScene(); });
}
