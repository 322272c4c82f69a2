/*
 * Drives the loading screen and the scene manager through whole scene changes and looks at the
 * world between waits. Loading has a covered phase in which the old scene still stands, a phase in
 * which it is gone and the bar fills, and a fade-out after loading has already ended. A request
 * made while another is loading is dropped, so tests that load several scenes wait for the end of
 * each. The scene manager is checked both for direct changes and for changes behind a transition.
 */
#include "foundation/loading.h"
#include "devtools/play.h"
#include "engine/draw/stage.h"
#include "foundation/scene_history.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "stall/engine/counter/pantry.h"
#include "tables/stalls.h"

class LoadingScreen : public testing::Test {
protected:
    Play play{"CookingScene"};
    std::string loaded;
    LoadingScreen() {
        // Each loaded scene adds its name and a space, so comparing the string checks number and
        // order as well.
        Loading::loadedEvent.add([this](const std::string& scene) { loaded += scene + " "; });
    }
    Object* panel() { return find("Loading")->child("panel"); }
};

TEST_F(LoadingScreen, CoversTheWayToAnotherScene) {
    Object& hud = World::the().add("GUITop");
    Ref<Object> old = find("Counter");
    // Kept, so that it outlives the old scene and can be switched on again at the end.
    World::the().keep(hud);
    Loading::guiPanel = hud;

    Loading::loadingGUI("CookingScene");
    Loading::loadingGUI("Nowhere");  // too late
    EXPECT_TRUE(Loading::isLoading());
    play.wait(0.9f);
    // The same scene is loaded again, so its name would tell nothing; the reference to the old
    // counter shows when the old scene goes.
    EXPECT_TRUE(old);
    EXPECT_FALSE(hud.isActive());
    EXPECT_FALSE(panel()->child("tip")->isActive());
    play.wait(0.9f);
    EXPECT_FALSE(old);
    EXPECT_FALSE(panel()->child("tip")->get<Text>()->words.empty());
    EXPECT_EQ(Play::words("loadingText"), "Loading");
    float part = panel()->child("bar")->get<Sprite>()->amount;
    EXPECT_GT(part, 0.5f);
    EXPECT_LT(part, 0.9f);
    play.wait(0.9f);
    EXPECT_FALSE(Loading::isLoading());
    EXPECT_TRUE(hud.isActive());
    EXPECT_EQ(loaded, "CookingScene ");
    // The panel is still fading when isLoading turns false, so it needs this extra wait.
    play.wait(0.6f);
    EXPECT_FALSE(panel()->isActive());
}

TEST_F(LoadingScreen, EveryTipHasItsTurnWhereItIsTrue) {
    auto tipsOnTheWayTo = [&](const std::string& scene) {
        Loading::loadingGUI(scene);
        std::set<std::string> seen;
        // Draws directly instead of loading 200 times; the set keeps each text once, so its size
        // matches only if every tip came up and no two read the same.
        for (int load = 0; load < 200; ++load) {
            find<Loading>()->randomTips();
            seen.insert(find<Loading>()->tipsText->words);
        }
        // The next request would be dropped if this one were still loading. It also means that the
        // pantry looked up below belongs to the new scene.
        play.waitUntil([] { return !Loading::isLoading(); });
        return seen;
    };
    const auto all = tipsOnTheWayTo("MainMenu");
    EXPECT_EQ(all.size(), find<Loading>()->tip.size());
    for (auto& stall : allStalls()) {
        if (!stall.hasOwnTable()) continue;
        const bool isTold = tipsOnTheWayTo(stall.play).contains(LocalizationManager::localize("Tip_Trash"));
        auto* pantry = find<Pantry>();
        // A scene without a pantry counts like one without bin charges: the trash tip must not
        // appear.
        EXPECT_EQ(isTold, pantry && pantry->binCharges) << stall.name;
    }
}

TEST_F(LoadingScreen, ShowsTheComingStallOrElseTheTitle) {
    GUIManager::the();
    struct Case {
        std::string scene, picture, view;
    };
    for (auto& [scene, picture, view] : {Case{"LevelSelect", "kitchen-loading", "bg-street"},
                                         {"PizzaLevelSelect", "pizza-loading", "pizza-view"},
                                         {"MainMenu", "", ""}}) {
        Loading::loadingGUI(scene);
        play.wait(0.5f);
        EXPECT_EQ(find<Loading>()->scenePicture->drawing, picture);
        EXPECT_EQ(panel()->child("picture")->isActive(), picture.empty());
        std::string seen;
        // Joins the drawings of all streets, so a second visible view would lengthen the string
        // and fail the comparison.
        for (auto& street : find<Loading>()->street->children())
            seen += street->child("houses")->get<Sprite>()->drawing;
        EXPECT_EQ(seen, view);
        play.wait(4);
    }
}

TEST_F(LoadingScreen, APausedGameCanBeLeft) {
    Time::setScale(0);
    Loading::loadingGUI("CookingScene");
    // With a time scale of 0 this passes only if loading runs on unscaled time.
    play.wait(3);
    EXPECT_EQ(loaded, "CookingScene ");
}

TEST_F(LoadingScreen, AnUnknownSceneLeavesThePlayerWhereHeIsAndTheNextRequestWorks) {
    Ref<Object> old = find("Counter");
    Loading::loadingGUI("Nowhere");
    play.waitUntil([] { return !Loading::isLoading(); });
    EXPECT_TRUE(old);
    EXPECT_EQ(loaded, "");

    Loading::loadingGUI("CookingScene");  // while the last one still fades out
    // The fade-out of the failed request must not switch off the panel that the new request has
    // just taken over.
    play.wait(0.7f);
    EXPECT_TRUE(panel()->isActive());
    play.wait(3);
    EXPECT_EQ(loaded, "CookingScene ");
}

TEST_F(LoadingScreen, TheWayBackIsRemembered) {
    GameSceneManager::goToPreviousScene();  // there is none yet
    GameSceneManager::goToScene("MainMenu");
    EXPECT_EQ(World::the().scene(), "MainMenu");
    GameSceneManager::reloadCurrentScene();
    EXPECT_EQ(GameSceneManager::getPreviousSceneName(), "CookingScene");
    // Going back uses up the remembered scene: afterwards there is no previous one, rather than
    // MainMenu.
    GameSceneManager::goToPreviousScene();
    EXPECT_EQ(World::the().scene(), "CookingScene");
    EXPECT_EQ(GameSceneManager::getPreviousSceneName(), "");
}

// Stands in for a real transition and keeps the last progress it was told.
struct Curtain : SceneTransitionController {
    float shown = 0;
    void updateLoadingProgress(float progress) override { shown = progress; }
};

TEST_F(LoadingScreen, ATransitionCoversTheWayInstead) {
    World::the().build([] {
        auto& manager = World::the().add("scenes").add<GameSceneManager>();
        manager.sceneTransitionController = manager.object().add<Curtain>();
        manager.loadLevelAsync = manager.clampAsncLoadingProgress = true;
    });
    // With true as second argument the change happens without the transition.
    GameSceneManager::goToScene("CookingScene", true);
    EXPECT_FALSE(GameSceneManager::isTransitioning());
    GameSceneManager::goToScene("MainMenu");
    GameSceneManager::goToScene("LevelSelect");  // too late
    play.wait(3.2f);
    EXPECT_EQ(World::the().scene(), "CookingScene");
    EXPECT_TRUE(GameSceneManager::isTransitioning());
    // The old scene still stands while the progress shown is already between 0.91 and 0.99; the
    // change itself comes within the next half second.
    EXPECT_NEAR(find<Curtain>()->shown, 0.95f, 0.04f);
    play.wait(0.5f);
    EXPECT_EQ(World::the().scene(), "MainMenu");
    EXPECT_FALSE(GameSceneManager::isTransitioning());
}

TEST_F(LoadingScreen, ThePicturesOfTheNewSceneAreReadMeanwhile) {
    Painter painter({640, 360});
    Stage stage(painter);
    play.stage = &stage;
    Loading::loadingGUI("MainMenu");
    play.wait(4);
    EXPECT_EQ(loaded, "MainMenu ");
    // Nothing is left to read once the scene has arrived, so the reading was done during the wait.
    EXPECT_FALSE(stage.loadNext());
}
