/*
 * Plays the snack stall by taps and drags on named objects, then reads counter, save and tables to
 * see what came of it. Tests on the Snack fixture share its popiah recipe and the loss counted by
 * the counter; others prepare saved state and build a Play of their own. Where a test changes an
 * upgrade level or tutorial key after the scene has been opened, it opens the scene again before
 * looking.
 */
#include "tests/play/counter.h"
#include "devtools/robot/player.h"
#include "devtools/robot/robot.h"
#include "engine/scene/scene_file.h"
#include "foundation/date_time.h"
#include "foundation/loading.h"
#include "save/game_data_player_prefs.h"
#include "stall/engine/guests/arrivals.h"
#include "tables/stalls.h"

#include <span>

using Prefs = GameDataPlayerPrefs;

namespace {
StallTable& table() { return StallTable::of("MalaySnack"); }
bool isShown(const std::string& name) { return find(name)->get<Sprite>()->visible; }
}  // namespace

struct Snack : Counter {
    Snack() : Counter("MalaySnackScene") {}
    static constexpr auto board = "PopiahRollerPlace";
    static constexpr Seconds cooked = 6;

    // Needs an empty pot and a free board. The skin must lie there before the sengkuang and the
    // sengkuang before the paste, so the wait comes ahead of both drops: raw sengkuang would not
    // leave the pot.
    void rollPopiah() {
        play.tap("PopiaRoll").tap("Sengkuang").wait(cooked);
        drop("Pot", board);
        drop("Paste", board);
    }
};

TEST_F(Snack, APlateTakesOneSnackAndOneSauce) {
    play.tap("PlateCounter").tap("Lekor").tap("CucurUdang").wait(1);
    EXPECT_EQ(inside("Wok"), Foods{"lekor"}) << "the wok was taken";
    drop("Wok", "Plate 1");
    EXPECT_EQ(dish("Plate 1"), Foods{}) << "it is raw";
    play.wait(cooked);
    // The sauce goes on first, so order doesn't matter between it and the lekor, and the second
    // bottle must add nothing: the dish below lists chiliSauce once.
    for (auto* thing : {"ChiliSauce", "Wok", "ChiliSauce"}) drop(thing, "Plate 1");
    play.tap("CucurUdang").wait(cooked);
    drop("Wok", "Plate 1");
    EXPECT_EQ(dish("Plate 1"), (Foods{"chiliSauce", "lekor"}));
    EXPECT_EQ(worth("Plate 1"), price("Lekor") + price("Chili Sauce"));
    EXPECT_EQ(state("Wok"), Readiness::ready) << "the cucur went back";
}

TEST_F(Snack, PopiahIsRolledInOrder) {
    play.tap("Sengkuang").wait(1);
    drop("Pot", "Dustbin");
    play.wait(60);
    EXPECT_EQ(state("Pot"), Readiness::ready) << "raw, it stays in the pot; cooked, it never burns";
    // Refused, as no skin lies on the board yet. The cooked sengkuang stays in the pot and is used
    // further down.
    drop("Pot", board);
    play.tap("PopiaRoll").wait(0.5f);
    drop("Paste", board);
    EXPECT_EQ(inside(board), Foods{"popiaSkin"}) << "sengkuang needs the skin, paste the sengkuang";
    drop("Pot", board);
    drop(board, "Dustbin");
    EXPECT_EQ(inside(board), (Foods{"popiaSkin", "sengkuang"})) << "half a roll can't be lifted";
    drop("Paste", board);
    EXPECT_EQ(state(board), Readiness::ready);
    // Refused drops cost nothing, not even the two that ended at the dustbin.
    EXPECT_EQ(lost, 0);
}

TEST_F(Snack, PopiahIsServedFreshOrFried) {
    play.tap("PlateCounter").tap("PlateCounter");
    rollPopiah();
    drop(board, "Plate 1");
    EXPECT_EQ(dish("Plate 1"), Foods{"popia"});

    rollPopiah();
    play.tap("Lekor").wait(0.5f);
    drop(board, "Wok");
    EXPECT_EQ(state(board), Readiness::ready) << "the wok is busy";
    // Unlike raw sengkuang in the pot, lekor can be thrown away half a second after it went in,
    // which frees the wok for the popiah.
    drop("Wok", "Dustbin");
    drop(board, "Wok");
    play.wait(cooked);
    drop("Wok", "Plate 2");
    EXPECT_EQ(dish("Plate 2"), Foods{"friedPopia"});
    EXPECT_EQ(worth("Plate 2"), price("Fried Popia"));
}

TEST_F(Snack, TheBinChargesEachThingByItsOwnRow) {
    auto expectCharge = [&](const char* thing, const char* row) {
        // Starts from zero, so that the sum holds this one thing and not those thrown away before
        // it.
        lost = 0;
        drop(thing, "Dustbin");
        // Without this a row priced at 0 would match a bin that charges nothing.
        EXPECT_GT(lost, 0) << row;
        EXPECT_EQ(lost, price(row)) << row;
    };
    play.tap("Sengkuang").wait(cooked);
    expectCharge("Pot", "Sengkuang");
    rollPopiah();
    expectCharge(board, "Popia Roll");
    rollPopiah();
    drop(board, "Wok");
    expectCharge("Wok", "Fried Popia");
}

TEST_F(Snack, BottleAndPasteComeBackFromAnywhere) {
    for (auto* thing : {"ChiliSauce", "Paste"})
        for (auto* place : {"Dustbin", "Tray 4", "cloud"}) {
            // Held and released in two steps, because the sprite has to be looked at in between,
            // while the thing is in the hand.
            play.hold(thing).moveTo(place);
            EXPECT_FALSE(isShown(thing));
            play.release().wait(0.5f);
            EXPECT_TRUE(isShown(thing)) << thing << " from " << place;
        }
    EXPECT_EQ(lost, 0);
}

TEST_F(Snack, OnlyAFullGlassIsLifted) {
    // The fixture has already opened the scene, so it is opened again for the new level to show in
    // the dispensers.
    findNamed(table().upgradeItem, "Dispenser")->level() = 2;
    scenes::open("MalaySnackScene");
    play.wait(0.1f);
    auto fill = [&](const char* dispenser) { play.tap(dispenser).wait(4); };

    // The first tap only sets an empty glass under each dispenser; the next one, in fill, pours.
    play.tap("SyrupDispenser").tap("SyrupDispenser2");
    fill("SyrupDispenser");
    drop("SyrupDispenser2 glass", "Dustbin");
    ASSERT_TRUE(find("SyrupDispenser2 glass")) << "the full glass beside it doesn't count";

    // Takes the full glass away, so that the second dispenser is now tried beside an empty place
    // instead of a full glass.
    drop("SyrupDispenser glass", "Dustbin");
    fill("SyrupDispenser2");
    drop("SyrupDispenser2 glass", "Dustbin");
    EXPECT_FALSE(find("SyrupDispenser2 glass")) << "nor does the empty place";
}

TEST(SnackLevel, UtensilsLookAsThisPlayerHasBoughtThem) {
    auto looks = [] { return Foods{find("Wok")->get<Sprite>()->drawing, find("Pot")->get<Sprite>()->drawing}; };
    Play play{"MalaySnackScene", Level{30}};
    for (auto* item : {"Wok", "Pot"}) findNamed(table().upgradeItem, item)->level() = 2;
    scenes::open("MalaySnackScene");
    play.wait(0.1f);
    // Levels count from zero while drawings count from one: level 2 shows the drawing ending in 3,
    // and the fresh save below shows the one without a number.
    EXPECT_EQ(looks(), (Foods{"snack-wok-3", "snack-pot-3"}));

    SaveData::gameData() = {};
    Play another{"MalaySnackScene", Level{30}};
    EXPECT_EQ(looks(), (Foods{"snack-wok", "snack-pot"}));
}

TEST(SnackLevel, APlannedKuihIsServedFromTheTrayAndAddsPatienceWithoutLimit) {
    Prefs::setInt("KuihAmountKuihSeriMuka", 6);
    Play play{"MalaySnackScene", Level{8}};
    auto* arrivals = find<PlannedArrivals>();
    // No dessert may come by chance, or the order would not have exactly the two dishes planned
    // below.
    arrivals->dessert.chance = 0;
    arrivals->plan = {SetupDish{{{"Kuih Seri Muka", {}}, {"Lekor", {}}}, 0.5f, 1}};
    play.waitUntil([] { return find("Guest 1") && find("Guest 1")->get<Guest>()->isWaiting(); });
    const Guest& guest = *find("Guest 1")->get<Guest>();

    play.tap("PlateCounter").wait(0.5f).drag("Plate 1", "Guest 1").wait(0.5f);
    EXPECT_EQ(guest.order().size(), 2u) << "an empty plate is no kuih";
    Seconds before = guest.patienceLeft();
    // The kuih goes straight from its tray to the guest, without a plate. Lekor stays on the
    // order, so the guest is still there to be asked about patience.
    play.drag("KuihSeriMuka", "Guest 1");
    EXPECT_EQ(guest.order().size(), 1u);
    EXPECT_NEAR(guest.patienceLeft(), before + 18, 1);
    EXPECT_EQ(Prefs::getInt("KuihAmountKuihSeriMuka", 0), 5);
}

TEST(SnackTutorial, TheNextPopiahCanBeBegunWhileTheFirstOneFries) {
    Play play{"MalaySnackScene", Level{16}};
    // Removed before the scene is opened again, so that the tutorial finds no step already done.
    Prefs::deleteKey("PopiaTutorial");
    scenes::open("MalaySnackScene");
    // Checks the goal before each act, so nothing is done beyond it. At most 200 rounds of 0.3
    // seconds, or 60 seconds of waiting, keep a stuck tutorial from running forever; a round
    // without an act just waits.
    auto followUntil = [&](const std::function<bool()>& over) {
        for (int i = 0; i < 200 && !over(); ++i, play.wait(0.3f))
            if (auto act = tutorialAct()) perform(play, *act);
    };
    play.wait(0.1f);
    followUntil([] { return Counter::inside("Wok") == Foods{"popia"}; });
    // Two taps out of turn: the skin is accepted, the plate is not, and the saved step stays where
    // it was.
    play.tap("PopiaRoll").tap("PlateCounter").wait(0.3f);
    EXPECT_EQ(Counter::inside("PopiahRollerPlace"), Foods{"popiaSkin"});
    EXPECT_FALSE(find("Plate 2"));
    EXPECT_EQ(Prefs::getInt("PopiaTutorial", 0), 6) << "those taps are no steps";
    followUntil([] { return !TutorialCore::tutorial; });
    EXPECT_EQ(RunningLevel::the()->served, 1);
}

// Whoever comes here has played Breakfast, and would be bored by a long run of perfect levels.
TEST(SnackLevel, AnAveragePlayerMissesStarsBeforePopiahComes) {
    playStall(ShopName::Snack, "average");
    // Levels count from 1 and both ends are included: missed(7, 12) takes six rows from index 6. A
    // row counts when the player's best score there earns fewer than three stars.
    auto missed = [](int first, int last) {
        auto rows = std::span(table().levelScoreData.levelScoring).subspan(first - 1, last - first + 1);
        return std::ranges::count_if(rows, [](auto& row) { return row.stars(row.playerHighScore()) < 3; });
    };
    EXPECT_EQ(missed(1, 6), 0);
    EXPECT_GE(missed(7, 12), 1);
    EXPECT_GE(missed(7, 15), 3);
}

TEST(SnackRoom, ItsTimersLieBesideThoseOfBreakfast) {
    Play play{"UpgradeInteriorSnack"};
    GUIManager::the().updatePlayerTotalMoney(1000, true);
    play.tap("Bench").wait(0.5f).tap("buy").wait(0.5f);
    // The snack room's timer is kept in Breakfast's save under the bare item name. Two items of
    // the same name would therefore share one timer, which is why the loop below allows no common
    // names.
    EXPECT_TRUE(stallOf(ShopName::Breakfast).save().checkUpgradeTimeRecord("Bench"));
    EXPECT_FALSE(table().save().checkUpgradeTimeRecord("Bench"));
    for (auto& thing : table().upgradeInteriorItem)
        EXPECT_FALSE(findNamed(StallTable::of("Breakfast").upgradeInteriorItem, thing.name)) << "they would share it";
}

TEST(SnackOnTheMap, OpensForNothingDuringItsLaunch) {
    constexpr double christmas2018 = 1545739200;
    DateTimeHelper::setNow(DateTimeHelper::convertUnixTimestampToDateTime(christmas2018));
    // With no gems in hand, the stall can't be opened by paying them.
    SaveData::gameData().gems = 0;
    Play play{"MainMenu"};
    // The scene is compared again after the wait, as the wait may also end without arriving.
    auto arriveIn = [&](const char* scene) {
        play.waitUntil([&] { return World::the().scene() == scene && !Loading::isLoading(); }).wait(1);
        return World::the().scene() == scene;
    };
    play.tap("MalaySnack").wait(1).tap("Open").wait(1).tap("Play");
    ASSERT_TRUE(arriveIn("MalaySnackLevelSelect"));
    play.tap("Level 1").wait(1);
    if (find("Understood")) play.tap("Understood").wait(1);
    play.tap("Start");
    EXPECT_TRUE(arriveIn("MalaySnackScene"));
}
