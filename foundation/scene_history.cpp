#include "foundation/scene_history.h"

#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "foundation/loading.h"

static std::vector<std::string> history;  // the last one is open

void GameSceneManager::goToScene(const std::string& sceneName) {
    if (Loading::isLoading()) return;
    if (history.empty()) history.push_back(World::the().scene());
    if (history.back() != sceneName) history.push_back(sceneName);
    Loading::loadingGUI(sceneName);
}

void GameSceneManager::goToPreviousScene() {
    if (Loading::isLoading() || history.size() < 2) return;
    history.pop_back();
    Loading::loadingGUI(history.back());
}

void GoToSceneOnClick::created() {
    if (auto* button = object().get<Button>())
        button->onClick.add(this, [this] { GameSceneManager::goToScene(sceneName); });
}
void GoToSceneOnClick::describe(Type<GoToSceneOnClick>& type) { type.field("sceneName", &GoToSceneOnClick::sceneName); }

void GoToPreviousSceneOnClick::created() {
    if (auto* button = object().get<Button>()) button->onClick.add(this, [] { GameSceneManager::goToPreviousScene(); });
}
