#include "foundation/loading.h"
#include "devtools/play.h"
#include "engine/draw/stage.h"
#include "foundation/scene_history.h"

class LoadingScreen : public testing::Test {
protected:
    Play play{"CookingScene"};
    std::string loaded;
    LoadingScreen() {
        Loading::loadedEvent.add([this](const std::string& scene) { loaded += scene + " "; });
    }
    Object* panel() { return find("Loading")->child("panel"); }
};

TEST_F(LoadingScreen, CoversTheWayToAnotherScene) {
    Object& hud = World::the().add("GUITop");
    Ref<Object> old = find("Counter");
    World::the().keep(hud);
    Loading::guiPanel = hud;

    Loading::loadingGUI("CookingScene");
    Loading::loadingGUI("Nowhere");  // too late
    EXPECT_TRUE(Loading::isLoading());
    play.wait(0.9f);
    EXPECT_TRUE(old);
    EXPECT_FALSE(hud.isActive());
    EXPECT_FALSE(panel()->child("tip")->isActive());
    play.wait(0.9f);
    EXPECT_FALSE(old);
    EXPECT_FALSE(panel()->child("tip")->get<Text>()->words.empty());
    float part = panel()->child("bar")->get<Sprite>()->amount;
    EXPECT_GT(part, 0.5f);
    EXPECT_LT(part, 0.9f);
    play.wait(0.9f);
    EXPECT_FALSE(Loading::isLoading());
    EXPECT_TRUE(hud.isActive());
    EXPECT_EQ(loaded, "CookingScene ");
    play.wait(0.6f);
    EXPECT_FALSE(panel()->isActive());
}

TEST_F(LoadingScreen, NeverGivesTheSameTipTwiceRunning) {
    Loading::loadingGUI("CookingScene");
    Text& tip = *panel()->child("tip")->get<Text>();
    std::set<std::string> seen;
    for (int load = 0; load < 200; ++load) {
        std::string last = tip.words;
        find<Loading>()->randomTips();
        EXPECT_NE(tip.words, last);
        seen.insert(tip.words);
    }
    EXPECT_EQ(seen.size(), find<Loading>()->tips.size());
}

TEST_F(LoadingScreen, APausedGameCanBeLeft) {
    Time::setScale(0);
    Loading::loadingGUI("CookingScene");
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
    play.wait(0.7f);
    EXPECT_TRUE(panel()->isActive());
    play.wait(3);
    EXPECT_EQ(loaded, "CookingScene ");
}

TEST_F(LoadingScreen, TheWayBackIsRemembered) {
    GameSceneManager::goToPreviousScene();
    EXPECT_FALSE(Loading::isLoading());  // there is none yet
    GameSceneManager::goToScene("MainMenu");
    GameSceneManager::goToPreviousScene();  // too early
    play.wait(4);
    EXPECT_EQ(World::the().scene(), "MainMenu");
    GameSceneManager::goToPreviousScene();
    play.wait(4);
    EXPECT_EQ(World::the().scene(), "CookingScene");
}

TEST_F(LoadingScreen, ThePicturesOfTheNewSceneAreReadMeanwhile) {
    Painter painter({640, 360});
    Stage stage(painter);
    play.stage = &stage;
    Loading::loadingGUI("MainMenu");
    play.wait(4);
    EXPECT_EQ(loaded, "MainMenu ");
    EXPECT_FALSE(stage.loadNext());
}
