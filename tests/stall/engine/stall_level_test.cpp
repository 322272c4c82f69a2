#include "app/types.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "stall/breakfast/level_breakfast.h"
#include "stall/engine/blackboard.h"
#include "stall/kitchen/level_kitchen.h"

#include <gtest/gtest.h>

namespace {
// A stall's level set-up, without its scene.
struct Stall {
    StallTable& table;
    StallLevel& level;

    template <class Level>
    static Stall with(const std::string& name) {
        addAllTypes();
        World::the().clear();
        return {StallTable::of(name), World::the().add("level").add<Level>()};
    }
    static Stall kitchen() { return with<LevelKitchen>("Kitchen"); }
    static Stall breakfast() { return with<LevelBreakfast>("Breakfast"); }

    void play(int index) {
        table.setLevel(index);
        level.resetEquipment();
        level.initializeLevelData();
        level.unlockable();
    }
    UpgradeItem& item(const std::string& name) {
        auto& items = name == "TableChair" ? table.upgradeInteriorItem : table.upgradeItem;
        return *std::ranges::find(items, name, &UpgradeItem::name);
    }
};
Object& object(const std::string& name, const std::string& drawing) {
    auto& made = World::the().add(name);
    made.add<Sprite>().drawing = drawing;
    return made;
}
}  // namespace

TEST(LevelKitchen, StaysWithinTheThirtyLevels) {
    LevelKitchen::setKitchenLevel(-1);
    EXPECT_EQ(LevelKitchen::kitchenLevel(), 0);
    LevelKitchen::setKitchenLevel(30);
    EXPECT_EQ(LevelKitchen::kitchenLevel(), 29);
}

TEST(LevelKitchen, PutsAwayWhatIsLockedAndBringsWhatTheLevelUnlocks) {
    Stall stall = Stall::kitchen();
    Object &pot = object("kariPot", "pot-kari-empty"), &pack = object("KariPack", "pack-kari"),
           &rice = object("NasiLemak", "");
    int& owned = SaveData::gameData().kitchenData.unlockItem;
    stall.play(9);
    EXPECT_FALSE(pot.isOn() || pack.isOn());
    EXPECT_TRUE(rice.isOn());
    pot.setActive(true), pack.setActive(true);
    int before = owned;
    stall.play(10);
    stall.play(10);
    EXPECT_TRUE(pot.isOn() && pack.isOn());
    EXPECT_EQ(owned, before + 2) << "kari and steamer, counted once";
}

TEST(LevelKitchen, UpgradesAreSeenAndFelt) {
    Stall stall = Stall::kitchen();
    Object &pot = object("dalcaPot", "pot-dalca-empty"), &stove = object("StovePan", "stove-1");
    stall.play(5);
    EXPECT_EQ(pot.get<Sprite>()->drawing, "pot-dalca-empty");
    Seconds cooking = GameplayData::maxCookPot, patience = GameplayData::waitTime;

    stall.item("Pot").level() = 3;
    stall.item("Stove").level() = 1;
    stall.item("TableChair").level() = 5;       // more than there are: an old file
    stall.table.maxCookTime[3].maxTime() -= 1;  // the stove's, which all food needs
    stall.play(5);
    EXPECT_EQ(pot.get<Sprite>()->drawing, "pot-dalca-empty-3");
    EXPECT_EQ(stove.get<Sprite>()->drawing, "stove-2");
    EXPECT_EQ(GameplayData::maxCookPot, cooking - 1);
    EXPECT_EQ(GameplayData::waitTime, patience + 10);
    EXPECT_EQ(stall.item("TableChair").level(), 3);
}

TEST(LevelBreakfast, TheSecondDispenserAndTheSecondEggAreBought) {
    Stall stall = Stall::breakfast();
    Object &first = object("TehDispenser", ""), &second = object("TehDispenser2", ""),
           &plates = object("PlateCounter", "");
    stall.play(4);
    EXPECT_TRUE(first.isOn());
    EXPECT_FALSE(second.isOn() || plates.isOn());
    EXPECT_EQ(GameplayData::maxEggSlots, 1);

    second.setActive(true), plates.setActive(true);
    stall.item("Dispenser").level() = 2;
    stall.item("EggCooker").level() = 1;
    stall.play(10);
    EXPECT_TRUE(second.isOn() && plates.isOn());
    EXPECT_EQ(GameplayData::maxEggSlots, 2);
    stall.item("EggCooker").level() = 0;  // the player begins anew
    stall.play(10);
    EXPECT_EQ(GameplayData::maxEggSlots, 1);
}

TEST(StallLevel, TeachesWhatIsNewOnceAndTheFirstLevelAlways) {
    struct Case {
        Stall (*stall)();
        int level;
        const char* key;
        int step;
        bool teaches;
    };
    auto kitchen = Stall::kitchen, breakfast = Stall::breakfast;
    for (auto& [open, level, key, step, teaches] : {Case{kitchen, 0, "DraggingTutorial", 6, true},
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
        Stall stall = open();
        GameDataPlayerPrefs::setInt(key, step);
        TutorialCore::canTouch = false;
        stall.play(level);
        EXPECT_EQ(TutorialCore::tutorial, teaches) << level;
        EXPECT_EQ(TutorialCore::canTouch, !teaches) << level;
        if (teaches) {
            EXPECT_FALSE(GameDataPlayerPrefs::hasKey(key)) << "it starts over";
        }
    }
}
