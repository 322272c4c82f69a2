/*
 * Plays the map scene as a player would, by tapping and dragging named objects, and then checks
 * the scene, the message box, the open board and the save. A test that needs special progress
 * writes scores, gems or lock flags into the save, in many cases before it builds a Play, since
 * the scene is built from them. After a step that changes the scene, waitUntil with isIn holds the
 * test back until loading has ended. A lock flag that is true means that the stall is closed, so
 * opening one turns its flag false.
 */
#include "devtools/known_stalls.h"
#include "devtools/play.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "foundation/loading.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/map/shop_requirements.h"
#include "meta/map/stall_entrance.h"
#include "meta/map/stall_icon.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

namespace {
// The name alone is not enough: a tap sent while loading still runs could miss the new scene's
// objects, so both conditions must hold.
bool isIn(const char* scene) { return World::the().scene() == scene && !Loading::isLoading(); }
// An absent box and a closed one both give an empty string. A test that expects "" therefore
// accepts either, and one that expects words needs an open box.
std::string message() {
    auto* box = find<MessageBox>();
    return box && box->viewState() != ViewState::Closed ? box->textMessage->words : "";
}

// Stops as soon as no "Next" is left. The limit of 20 taps lets a tutorial that never ends fail at
// a later check instead of hanging the run.
void hearOut(Play& play) {
    for (int taps = 0; taps < 20 && find("Next"); ++taps) play.tap("Next").wait(0.2f);
}

// Overwrites the scores of levels 1 to the given number with the exact threshold for three stars
// or for one, and leaves later levels as they were. Thirty levels with allStars make 30 x 3 = 90
// stars, the number that the closed stalls ask for.
void winLevels(const char* stall, int levels, bool allStars) {
    for (auto& row : StallTable::of(stall).levelScoreData.levelScoring)
        if (row.level <= levels) row.playerHighScore() = allStars ? row.scoreStar3 : row.scoreStar1;
}
}  // namespace

TEST(Map, LeadsANewPlayerIntoTheFirstLevel) {
    Play play{"FirstScene"};
    play.wait(2).tap("English").waitUntil([] { return isIn("MainMenu"); }).wait(1);
    EXPECT_EQ(GameDataPlayerPrefs::getString("EventCountdown", ""), "SnackLaunch")
        << "every save that has seen the map has it";
    hearOut(play);
    EXPECT_FALSE(TutorialCore::tutorial);
    ASSERT_TRUE(find("PlayArrow"));
    // The place is looked at five times, 0.1 seconds apart, so that a pointing finger that moves
    // is checked at several points of its way. What lies first under it must be the Kitchen, or a
    // player who obeys it would press something else.
    for (int looks = 0; looks < 5; ++looks) {
        play.wait(0.1f);
        EXPECT_EQ(picking::first(find("PlayArrow")->child("finger")->worldPosition()), find("Kitchen"));
    }
    play.tap("Kitchen").wait(1);
    EXPECT_TRUE(find("StallBoard")->child("hand")->isActive());
    EXPECT_FALSE(find("Items")->get<Button>()->isInteractable());
    play.tap("Play").waitUntil([] { return isIn("LevelSelect"); }).wait(1);
    hearOut(play);
    play.tap("Level 1").wait(1).tap("Understood").wait(1).tap("Start").waitUntil([] { return isIn("CookingScene"); });
    EXPECT_TRUE(isIn("CookingScene"));
    EXPECT_EQ(GameDataPlayerPrefs::getInt("FirstTimeLevel", 0), 1) << "the list says it once";
}

TEST(Map, CanBePlayedAfterALeftTutorial) {
    knowTheNewStalls();
    GameDataPlayerPrefs::setString("Language", "English");
    Play play{"FirstScene"};
    play.waitUntil([] { return isIn("MainMenu"); }).wait(1).tap("Next");
    ASSERT_TRUE(TutorialCore::tutorial);
    // Going back in the tutorial brings a question, and "Stay" must return to the same step.
    play.back().wait(1).tap("Stay").wait(1);
    EXPECT_TRUE(find("Next")) << "it goes on where it was";
    // Leaves the tutorial halfway by opening the scene anew, without tapping through to its end.
    GUIManager::the().openScene("MainMenu");
    play.waitUntil([] { return isIn("MainMenu"); }).wait(1);
    EXPECT_TRUE(find("Next")) << "it comes again, since it was not heard to the end";
    hearOut(play);
    play.tap("Kitchen").wait(1).tap("Play").waitUntil([] { return isIn("LevelSelect"); });
    EXPECT_TRUE(isIn("LevelSelect"));
}

TEST(Map, ADoubleClickThatClosesAPanelOpensNoStallBehindIt) {
    Play play{"MainMenu"};
    play.wait(1);
    Object& panels = World::the().add("panels");
    panels.add<Canvas>().layer = Layer::panels;
    Object& cross = World::the().add("cross", &panels);
    // The cross lies exactly over the Kitchen on the screen, so that both taps of the double click
    // land on one point.
    cross.setWorldPosition(view::toWorld(picking::placeOf(*find("Kitchen"))));
    cross.add<Sprite>().size = {100, 100};
    cross.add<Button>().onClick.add([&] { cross.setActive(false); });
    // The first tap hides the cross, which bares the Kitchen. The second follows after 0.2 seconds
    // and must be ignored; the same tap a full second later, further down, has to open the board.
    play.tap("cross").wait(0.2f).tap("Kitchen").wait(1);
    EXPECT_FALSE(find("StallBoard"));
    play.tap("Kitchen").wait(1);
    EXPECT_TRUE(find("StallBoard"));
}

TEST(Map, AStallsBoardSpeaksOfWhatIsSoldThere) {
    // The won level goes with the cleared flag: a stall marked open whose condition is not met can
    // be locked again when it is tapped, as the Dimsum shows in SaysWhyAStallIsClosed.
    winLevels("Kitchen", 1, false);
    SaveData::gameData().isBoutiqueLock = false;
    Play play{"MainMenu"};
    play.wait(1).tap("Boutique").wait(1);
    EXPECT_EQ(Play::words("food/words"), "Things ordered");
    EXPECT_EQ(Play::words("Interior/words"), "Furniture");
    EXPECT_EQ(find("food")->child("icon")->get<Sprite>()->drawing, "icon-dish-boutique");
    play.tap("Close").wait(1).tap("Kitchen").wait(1);
    EXPECT_EQ(Play::words("food/words"), "Dishes served");
    EXPECT_EQ(find("food")->child("icon")->get<Sprite>()->drawing, "icon-dish");
}

TEST(Map, CanBePlayedAfterTheGameWasClosedInATutorial) {
    knowTheNewStalls();
    GameDataPlayerPrefs::setString("Language", "English");
    {
        Play play{"FirstScene"};
        play.waitUntil([] { return isIn("MainMenu"); }).wait(1).tap("Next");
        game::leaving();
    }
    // World, loaded save and tutorial flag outlive a Play within one process. All three are reset
    // here, so that the second start has nothing but the stored data to go by.
    World::the().clear();
    SaveData::forget();
    TutorialCore::tutorial = false;  // as in every new run
    Play play{"FirstScene"};
    play.waitUntil([] { return isIn("MainMenu"); }).wait(1);
    EXPECT_TRUE(find("Next")) << "nobody else would show the way to the Kitchen";
    hearOut(play);
    EXPECT_TRUE(find("PlayArrow"));
    play.tap("Kitchen").wait(1);
    EXPECT_TRUE(find("Play"));
}

TEST(Map, SaysWhyAStallIsClosed) {
    Play play{"MainMenu"};
    // Reads the words before "Ok" closes the box, and waits afterwards so that the next stall can
    // be tapped on a free map.
    auto reasonOf = [&](const char* stall) {
        play.tap(stall).wait(1);
        std::string reason = message();
        play.tap("Ok").wait(1);
        return reason;
    };
    // The Boutique asks for a single Kitchen level, while the stalls below ask for all levels of
    // the one before them. Noodles names no stars, as gems are its one way in.
    EXPECT_EQ(reasonOf("Boutique"),
              "Complete a Kitchen level to play the Boutique. "
              "After that, open it with all 90 stars of the Kitchen stall or 5 gems.");
    EXPECT_EQ(reasonOf("Noodles"), "Complete all Grill levels to play Noodles. After that, open it with 12 gems.");
    EXPECT_EQ(reasonOf("NewNasiLemak"),
              "Complete all Sarawak levels to play Nasi Lemak. "
              "After that, open it with all 90 stars of the Sarawak stall or 12 gems.");
    EXPECT_EQ(reasonOf("Carnival"), "The Carnival can't be reached just now. Please try again later.");
    // One won level is enough for the Boutique but not for Breakfast, which must still give its
    // reason.
    winLevels("Kitchen", 1, false);
    EXPECT_EQ(reasonOf("Breakfast"),
              "Complete all Kitchen levels to play Breakfast. "
              "After that, open it with all 90 stars of the Kitchen stall or 8 gems.");

    // Both flags say open, yet no Burger level has been won. Tapping the Dimsum sets its lock
    // again, while the Boutique, whose one Kitchen level is won, stays open.
    SaveData::gameData().isDimsumLock = SaveData::gameData().isBoutiqueLock = false;
    reasonOf("Dimsum");
    EXPECT_TRUE(SaveData::gameData().isDimsumLock) << "the later stalls close again";
    EXPECT_FALSE(SaveData::gameData().isBoutiqueLock);
}

TEST(Map, StandsStillBehindAMessage) {
    Play play{"MainMenu"};
    play.tap("Boutique").wait(1);
    ASSERT_NE(message(), "");
    const Vec2 place = picking::placeOf(*find("Kitchen"));
    // The drag starts and ends on the box, so a map that listened through it would shift the
    // Kitchen on the screen. The drag after "Ok" shows that the map does move once the box is
    // gone.
    play.drag("Close", "Message").wait(0.2f);
    EXPECT_EQ(picking::placeOf(*find("Kitchen")), place);
    play.tap("Ok").wait(1).drag("Boutique", "Kitchen");
    EXPECT_NE(picking::placeOf(*find("Kitchen")), place);
}

// The server's news and the day's wheel come in their own time.
TEST(Map, APanelMayComeWhileItIsPulled) {
    Play play{"MainMenu"};
    // Opens the gem panel at the first movement of the finger, in the middle of the pull that
    // brings Pizza into reach. The check for an open panel keeps later movements from opening it
    // again.
    finger::touched.add([] {
        auto& hud = GUIManager::the();
        if (finger::phase() == finger::Phase::moved && !hud.panelOpened()) hud.changePanel(hud.gemPanel);
    });
    play.tap("Pizza").wait(1);
    EXPECT_FALSE(Play::missed);
    EXPECT_EQ(GUIManager::the().currentPanel, GUIManager::the().gemPanel) << "and the finger touched nothing";
}

TEST(Map, AFingerThatMovesItTapsNothing) {
    Play play{"MainMenu"};
    // Both stalls serve as start and as end of a drag, so neither pressing down on one nor letting
    // go over one may count as a tap.
    play.drag("Kitchen", "Boutique").wait(1).drag("Boutique", "Kitchen").wait(1);
    EXPECT_FALSE(GUIManager::the().panelOpened());
    EXPECT_EQ(message(), "");
}

TEST(Map, GemsOpenAStall) {
    winLevels("Kitchen", 1, false);
    // One gem short of the price of 5: the purchase must fail and take nothing.
    SaveData::gameData().gems = 4;
    Play play{"MainMenu"};
    EXPECT_TRUE(find("Boutique")->child("shutters")->isActive());
    play.tap("Boutique").wait(1);
    EXPECT_EQ(play.words("Open/number"), "5");
    play.tap("Open").wait(1);
    EXPECT_TRUE(SaveData::gameData().isBoutiqueLock);
    EXPECT_EQ(SaveData::gameData().gems, 4);
    GUIManager::the().closePanel();

    // Exactly the price, so the border case must succeed and leave 0.
    SaveData::gameData().gems = 5;
    play.wait(1).tap("Boutique").wait(1).tap("Open").wait(1);
    EXPECT_FALSE(SaveData::gameData().isBoutiqueLock);
    EXPECT_EQ(SaveData::gameData().gems, 0);
    EXPECT_FALSE(find("Boutique")->child("shutters")->isActive());
    play.tap("Play").waitUntil([] { return isIn("BoutiqueLevelSelect"); });
    EXPECT_TRUE(isIn("BoutiqueLevelSelect"));
}

TEST(Map, AllStarsOfAStallOpenTheNext) {
    winLevels("Kitchen", 30, true);
    auto& first = StallTable::of("Kitchen").levelScoreData.levelScoring[0];
    // One point below the three-star threshold leaves 89 of 90 stars, which must not be enough.
    --first.playerHighScore();
    EXPECT_FALSE(ShopRequirements::checkUnlockRequirement()) << "one star is missing";
    first.playerHighScore() = first.scoreStar3;
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    Play play{"MainMenu"};
    // The scene is already called MainMenu when it is opened again, so isIn could be true before
    // loading starts. The wait of a second comes first for that reason.
    auto comeAgain = [&] {
        GUIManager::the().openScene("MainMenu");
        play.wait(1).waitUntil([] { return isIn("MainMenu"); }).wait(1);
    };
    comeAgain();
    EXPECT_EQ(message(), "") << "not at the first visit of a run";
    // The news is told at this visit and not repeated at the next. It opens the two stalls that
    // follow the Kitchen, and Sarawak, further down the chain, stays closed.
    comeAgain();
    EXPECT_EQ(message(), "You collected every star of the Kitchen. The Boutique and Breakfast are open!");
    EXPECT_FALSE(find("Boutique")->child("shutters")->isActive());
    EXPECT_FALSE(SaveData::gameData().isBreakfastLock);
    EXPECT_TRUE(SaveData::gameData().isSarawakLock);
    comeAgain();
    EXPECT_EQ(message(), "");
}

TEST(Map, EachStallFollowsItsOwnNeighbour) {
    // Pairs of a stall and one that depends on it. Noodles is left out because stars do not open
    // it.
    const std::pair<const char*, const char*> chain[] = {
        {"Kitchen", "Boutique"},     {"Kitchen", "Breakfast"}, {"Breakfast", "MalaySnack"}, {"Breakfast", "Grill"},
        {"MalaySnack", "Burger"},    {"Burger", "Dimsum"},     {"Burger", "Sarawak"},       {"Sarawak", "Indian"},
        {"Sarawak", "NewNasiLemak"}, {"Indian", "LokLok"},     {"LokLok", "Bakery"},        {"Bakery", "Pizza"}};
    Play play{"MainMenu"};
    for (auto [before, name] : chain) {
        SCOPED_TRACE(name);
        auto& levels = StallTable::of(before).levelScoreData.levelScoring;
        // With no level unlocked and no points, tapping the follower must bring a message instead
        // of its board.
        for (auto& level : levels) level.unlock() = level.playerHighScore() = 0;
        play.tap(name).wait(1);
        EXPECT_NE(message(), "");
        play.tap("Ok").wait(1);

        for (auto& level : levels) level.unlock() = 1;
        winLevels(before, 30, true);
        // All levels are now unlocked but the last is one point short of three stars, so the board
        // offers the stall for gems.
        --levels.back().playerHighScore();
        play.tap(name).wait(1);
        EXPECT_EQ(play.words("Open/number"), std::to_string(stallNamed(name).gems));
        GUIManager::the().closePanel();

        // Giving the point back completes the stars, and the next tap alone must open the stall
        // without any gems being spent.
        ++levels.back().playerHighScore();
        play.wait(1).tap(name).wait(1);
        EXPECT_FALSE(stallNamed(name).isLocked());
        EXPECT_TRUE(find("Play"));
        GUIManager::the().closePanel();
        play.wait(1);
    }
}

TEST(Map, OnlyGemsOpenTheNoodles) {
    winLevels("Grill", 30, true);
    // The gems equal the price, so 0 must remain. The lock is checked before "Open" to show that
    // full Grill stars did not lift it by themselves.
    SaveData::gameData().gems = stallNamed("Noodles").gems;
    Play play{"MainMenu"};
    play.tap("Noodles").wait(1);
    EXPECT_TRUE(SaveData::gameData().isNoodlesLock);
    play.tap("Open").wait(1);
    EXPECT_FALSE(SaveData::gameData().isNoodlesLock);
    EXPECT_EQ(SaveData::gameData().gems, 0);
}

TEST(Map, TheBakeryCanBeKeptFromPlayers) {
    for (auto& level : StallTable::of("LokLok").levelScoreData.levelScoring) level.unlock() = 1;
    SaveData::gameData().isBakeryLock = false;
    Play play{"MainMenu"};
    // With debugBuild off, "Play" leaves the player on the map although the Bakery's flag says
    // open. The second half shows that the switch alone made the difference.
    find<StallEntrance>()->debugBuild = false;
    play.tap("Bakery").wait(1).tap("Play").wait(1);
    EXPECT_TRUE(isIn("MainMenu"));
    find<StallEntrance>()->debugBuild = true;
    play.tap("Play").waitUntil([] { return isIn("BakeryLevelSelect"); });
    EXPECT_TRUE(isIn("BakeryLevelSelect"));
}

TEST(Map, EveryStallCanBeReachedOnEveryScreen) {
    // Pairs of a screen size and the type it must be sorted into. The first is spelled out as a
    // std::pair so that the braces after it can be deduced.
    for (auto [screen, type] : {std::pair{Vec2{1920, 1080}, 0}, {{1024, 768}, 1}, {{2340, 1080}, 5}}) {
        World::the().clear();
        // The size is set before the Play is built, so that the map starts on a screen of that
        // size.
        view::resize(screen);
        Play play{"MainMenu"};
        EXPECT_EQ(PanWithMouse::screenType(), type);
        for (auto& stall : allStalls()) {
            play.tap(stall.name).wait(1);
            // An open stall shows its board and a closed one its message. Either proves that the
            // tap arrived, and "Close" ends both.
            EXPECT_TRUE(find("Play") || !message().empty()) << stall.name << " at " << screen.x;
            play.tap("Close").wait(1);
        }
    }
}

TEST(Map, OpensAtTheNewestStallWithNoHouseUnderTheButtons) {
    view::resize({1024, 768});
    SaveData::gameData().isBreakfastLock = false;
    Play play{"MainMenu"};
    Object& newest = *find("Breakfast");
    for (auto& stall : allStalls()) {  // Breakfast tries the place of each
        // Moves Breakfast to the other stall's place and started() then chooses the view again.
        // When the stall is Breakfast itself, the swap changes nothing.
        std::swap(newest.position, find(stall.name)->position);
        find<StallEntrance>()->started();
        play.wait(0.1f);
        EXPECT_TRUE(find<PanWithMouse>()->sees(newest)) << stall.name;
        for (auto button : {"TasksButton", "Presents", "NewsButton"}) {
            Vec2 place = picking::placeOf(*find(button));
            // No stall icon may touch a square of 60 by 60 around the button's centre: for a
            // button at (100, 100) it begins at (70, 70).
            for (auto* icon : World::the().all<StallIcon>())
                EXPECT_FALSE(touch(icon->onScreen(), {place.x - 30, place.y - 30, 60, 60})) << stall.name;
        }
        // Swapped back, so that each round starts from the map's own layout and the moves do not
        // add up.
        std::swap(newest.position, find(stall.name)->position);
    }
}
