#pragma once

#include "foundation/singleton.h"
#include "foundation/views/view_controller.h"

// Covers the screen while GameSceneManager changes the scene.
class SceneTransitionController : public ViewController {
public:
    virtual void updateLoadingProgress(float) {}  // 0 to 1, for a view that shows it
    static void describe(Type<SceneTransitionController>& type) { type.base<ViewController>(); }
};

// Changes scenes without the loading screen, and remembers the way back.
// It needs no object; one in a scene lives on through all scenes, and adds a transition or a wait.
// No scene of the game uses it: they change through Loading. The message box only asks whether it is at work.
class GameSceneManager : public Singleton<GameSceneManager> {
public:
    Ref<SceneTransitionController> sceneTransitionController;
    bool loadLevelAsync = false;            // over several frames, telling the transition how far it is
    bool clampAsncLoadingProgress = false;  // the scene waits until the progress that is shown has reached 1
    float asyncLoadingProgressStep = 0.3f;  // by how much that rises in a real second

    // All are ignored during a transition.
    static void goToScene(std::string sceneName, bool ignoreIfSameScene = false);
    static void goToScene(int sceneIndex, bool ignoreIfSameScene = false);  // among the open scenes; there is one
    static void reloadCurrentScene() { goToScene(getCurrentSceneName()); }
    static void goToPreviousScene();

    static void applicationLoadLevel(const std::string& sceneName);  // without the transition
    static bool isTransitioning();
    static std::string getCurrentSceneName();
    static std::string getPreviousSceneName();  // empty: there is none

    void created() override;
    static void describe(Type<GameSceneManager>& type);

private:
    void onTransitionReady();
    Routine load(std::string sceneName);

    std::string sceneToTransition;
    bool isLoading = false;
};

class GoToSceneOnClick : public Component {
public:
    std::string sceneName;

    void created() override;
    static void describe(Type<GoToSceneOnClick>& type);
};

class GoToPreviousSceneOnClick : public Component {
public:
    void created() override;
};
