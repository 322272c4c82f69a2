/*
 * Opens stalls in a running game at a chosen level and checks what the player finds there: which
 * objects are in the scene, how upgrades look and work, and whether a tutorial starts. A test
 * first changes the table, its items or the saved tutorial steps, then opens the stall and looks
 * objects up by name. The order matters, because a scene is set up for the level and the steps it
 * finds when it opens.
 */
#include "devtools/play.h"
#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "stall/engine/level/running_level.h"
#include "tables/stalls.h"

#include <gtest/gtest.h>

namespace {
// gtest makes a new one for each test. Members are built in the order written, so the game is up
// before the tables are fetched.
struct StallLevel : testing::Test {
    Play play{"MainMenu"};
    StallTable &kitchen = StallTable::of("Kitchen"), &breakfast = StallTable::of("Breakfast");

    // The index counts from 0, so 9 is level 10. The level is set before the scene opens, and the
    // short wait lets the scene run before a test looks into it.
    void open(StallTable& table, int index) {
        table.setLevel(index);
        scenes::open(table.stall->play);
        play.wait(0.1f);
    }
    // The name must be in the table, as the result is dereferenced at once. The item is const, but
    // its level() can still be assigned: tests set upgrade steps that way.
    static const UpgradeItem& item(StallTable& table, const std::string& name) {
        return *findNamed(table.upgradeItem, name);
    }
    static std::string drawing(const std::string& name) { return find(name)->get<Sprite>()->drawing; }
};
}  // namespace

TEST_F(StallLevel, StaysWithinTheThirtyLevels) {
    // Beyond either end, the nearest level is taken: index 0 or 29.
    kitchen.setLevel(-1);
    EXPECT_EQ(kitchen.level(), 0);
    kitchen.setLevel(30);
    EXPECT_EQ(kitchen.level(), 29);
}

TEST_F(StallLevel, PutsAwayWhatIsLockedAndBringsWhatTheLevelUnlocks) {
    open(kitchen, 9);
    EXPECT_FALSE(find("kariPot") || find("KariPack") || find("StoveKari"));
    EXPECT_TRUE(find("NasiLemak"));
    EXPECT_TRUE(item(kitchen, "KopiO").unlock()) << "an earlier level brings it";
    int before = kitchen.save().unlockItem;
    // The second opening finds both items unlocked already, so the count must rise by 2 and not by
    // 4.
    open(kitchen, 10);
    open(kitchen, 10);
    EXPECT_TRUE(find("kariPot") && find("KariPack"));
    EXPECT_EQ(kitchen.save().unlockItem, before + 2) << "kari and steamer, counted once";
}

TEST_F(StallLevel, UpgradesAreSeenAndFelt) {
    open(kitchen, 5);
    EXPECT_EQ(drawing("dalcaPot"), "pot-dalca-empty");
    // Taken before the upgrades, to compare with the second opening.
    Seconds cooking = kitchen.time({"Pot", "Stove"}), patience = RunningLevel::the()->patience;

    item(kitchen, "Pot").level() = 3;
    kitchen.improve(item(kitchen, "Stove"));
    kitchen.upgradeInteriorItem[0].level() = 5;  // more than there are: an old file
    // Opened again so that drawings and patience are made from the new steps. The level is asked
    // for anew below instead of being kept from before.
    open(kitchen, 5);
    EXPECT_EQ(drawing("dalcaPot"), "pot-dalca-empty-3");
    EXPECT_EQ(drawing("StovePan"), "stove-2");
    EXPECT_EQ(kitchen.time({"Pot", "Stove"}), cooking - 1);
    EXPECT_EQ(RunningLevel::the()->patience, patience + 10);
}

TEST_F(StallLevel, TheSecondDispenserAndTheSecondEggAreBought) {
    open(breakfast, 4);
    EXPECT_TRUE(find("TehDispenser"));
    EXPECT_FALSE(find("TehDispenser2") || find("PlateCounter"));
    item(breakfast, "Dispenser").level() = 2;
    open(breakfast, 10);
    EXPECT_TRUE(find("TehDispenser2") && find("PlateCounter"));

    GameDataPlayerPrefs::setInt("TelurSeparaTutorial", 5);
    // With one step bought a tap cooks two eggs, and with the step taken back just one, so the
    // drawing follows the step in both directions.
    for (auto [steps, eggs] : {std::pair{1, "egg-cooker-two-2"}, {0, "egg-cooker-one"}}) {
        item(breakfast, "EggCooker").level() = steps;
        open(breakfast, 16);
        play.tap("TelurSepara").wait(1);
        EXPECT_EQ(drawing("EggCooker"), eggs);
    }
}

TEST_F(StallLevel, TeachesWhatIsNewOnceAndTheFirstLevelAlways) {
    // The step is what is saved under the key before the stall opens; teaches tells whether a
    // tutorial must then be running.
    struct Case {
        StallTable& stall;
        int level;
        const char* key;
        int step;
        bool teaches;
    };
    // Index 0 teaches even with step 6 saved. Elsewhere the step counts: DrinksTutorial at 2 is
    // taught from its beginning, at 4 it stays quiet. The first row spells out Case so that the
    // list's type can be deduced for the bare braces after it.
    for (auto& [stall, level, key, step, teaches] : {Case{kitchen, 0, "DraggingTutorial", 6, true},
                                                     {kitchen, 1, "DraggingTutorial", 3, false},
                                                     {kitchen, 2, "DrinksTutorial", 2, true},
                                                     {kitchen, 3, "DrinksTutorial", 4, false},
                                                     {kitchen, 15, "AyamTutorial", 0, true},
                                                     {kitchen, 17, "AyamTutorial", 0, false},
                                                     {breakfast, 0, "BuburTutorial", 5, true},
                                                     {breakfast, 4, "TehTarikTutorial", 3, true},
                                                     {breakfast, 6, "TehTarikTutorial", 5, false},
                                                     {breakfast, 9, "KuihTutorial", 3, true},
                                                     {breakfast, 13, "RotiBakarTutorial", 2, false},
                                                     {breakfast, 19, "TelurSeparaTutorial", 0, true}}) {
        GameDataPlayerPrefs::setInt(key, step);
        // Set to false first, so that a true afterwards must come from the opening.
        TutorialCore::canTouch = false;
        open(stall, level);
        EXPECT_EQ(TutorialCore::tutorial, teaches) << level;
        // Touch stays off while a tutorial has just begun, and is on otherwise.
        EXPECT_EQ(TutorialCore::canTouch, !teaches) << level;
        if (teaches) {
            EXPECT_FALSE(GameDataPlayerPrefs::hasKey(key)) << "it starts over";
        }
    }
}
