#include "tests/play/counter.h"
#include "engine/input/finger.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "stall/engine/cooking/utensils.h"
#include "stall/engine/counter/glass.h"

using Drink = GameplayData::DrinkState;

struct Kitchen : Counter {
    Kitchen() : Counter("CookingScene") {
        GameplayData::maxCookAyam = 7;
        GameplayData::maxCookRoti = GameplayData::maxCookPot = GameplayData::maxCookOther = 5;
        GameplayData::maxRefillDrink = 2;
    }
    void pourKopi() { play.tap("KopiDispenser").tap("KopiDispenser").wait(3); }
};

TEST_F(Kitchen, ChickenFriesIsDoneAndBurns) {
    play.tap("Ayam").wait(0.5f);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw");
    play.wait(7);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done");
    EXPECT_EQ(DeepFriedWok::deepFriedWokState, DeepFriedWokState::WellDone);
    play.wait(8);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-burnt");
    EXPECT_EQ(find("DeepFriedWok")->child("timer")->get<Sprite>()->drawing, "timer-bin") << "says where it belongs now";
}

TEST_F(Kitchen, BurntChickenIsRefused) {
    play.tap("Tray 1").tap("Ayam").wait(16);  // done after 7 s, burnt 8 s later
    play.drag("DeepFriedWok", "Plate 1").wait(1);
    EXPECT_EQ(dish("Plate 1"), OnDish{});
}

TEST_F(Kitchen, RawChickenGoesBackIntoTheOilAndFriesOn) {
    play.tap("Tray 1").tap("Ayam").wait(4);
    play.hold("DeepFriedWok").moveTo("Plate 1").wait(10).release().wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), OnDish{});
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw") << "its clock stood still in the hand";
    play.wait(3);
    play.drag("DeepFriedWok", "Plate 1").wait(1);
    EXPECT_EQ(dish("Plate 1"), OnDish{"ayam"});
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-empty");
    play.tap("Ayam").wait(1);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw") << "the next batch starts anew";
}

TEST_F(Kitchen, FoodStaysOnAPlateThatIsTakenAtOnce) {
    play.tap("Tray 1").drag("NasiPutih", "Plate 1").hold("Plate 1").moveTo("Pan").wait(1);
    auto& plate = *find("Plate 1");
    EXPECT_LT((plate.child("nasiputih")->worldPosition() - plate.worldPosition()).length(), 0.5f);
}

TEST_F(Kitchen, APlateTakesOneRiceOneCurryAndOneOfEachSide) {
    play.tap("Tray 1").tap("KariPack").tap("DalcaPack").wait(6);
    for (auto* dragged : {"NasiPutih", "NasiLemak", "Sambal", "Sambal", "kariPot", "dalcaPot", "Timun"})
        play.drag(dragged, "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), (OnDish{"nasiputih", "sambal", "kari", "timun"}));
    EXPECT_EQ(find("Plate 1")->get<Plate>()->priceOnPlate,
              price("Nasi Putih") + price("Sambal") + price("Kari") + price("Timun"));
    EXPECT_EQ(drawing("dalcaPot"), "pot-dalca-done") << "the second curry went back into its pot";
}

TEST_F(Kitchen, SomeBetterFoodsPayTheirLastStepOnceMore) {
    for (auto& item : StallTable::of("Kitchen").upgradeItem) item.level() = 2;
    play.tap("Tray 1").drag("NasiLemak", "Plate 1").drag("Sambal", "Plate 1");
    EXPECT_EQ(find("Plate 1")->get<Plate>()->priceOnPlate, price("Nasi Lemak") + price("Sambal") + 1);
}

TEST_F(Kitchen, PlatesFillTheFirstFreePlace) {
    for (int i = 0; i < 5; ++i) play.tap("Tray 4");
    EXPECT_EQ(World::the().all<Plate>().size(), 4u);
    play.drag("Plate 2", "trash bin").wait(0.1f);
    EXPECT_EQ(dish("Plate 2"), OnDish{"no dish"});
    play.tap("Tray 2");
    EXPECT_EQ(dish("Plate 2"), OnDish{});
}

TEST_F(Kitchen, AQuickHandLeavesNoPlateSquashed) {
    play.tap("Tray 1").drag("Plate 1", "Tray 3").wait(1);
    Vec2 scale = find("Plate 1")->scale;
    EXPECT_EQ(scale.x, scale.y);
}

TEST_F(Kitchen, KueyTeowWaitsForItsSauce) {
    play.tap("KueyTeow").wait(20);
    EXPECT_EQ(drawing("FriedWok"), "wok-kueyteow-raw");
    play.drag("Sos", "FriedWok").wait(1);
    EXPECT_EQ(drawing("FriedWok"), "wok-kueyteow-sos");
    EXPECT_TRUE(find("Sos")->get<Sprite>()->visible);
    play.wait(5);
    EXPECT_EQ(drawing("FriedWok"), "wok-kueyteow-done");
}

TEST_F(Kitchen, CurryKeepsWarmInTheSteamer) {
    for (int bowl = 1; bowl <= 4; ++bowl) {
        play.tap("KariPack").wait(6);
        play.drag("kariPot", "Steamer").wait(0.5f);
    }
    EXPECT_EQ(drawing("Bowl3"), "steamer-bowl-kari");
    EXPECT_FALSE(find("Bowl4")) << "comes with the upgrade";
    EXPECT_EQ(drawing("kariPot"), "pot-kari-done") << "no room: back into the pot";

    play.drag("Bowl2", "KueyTeow").wait(0.5f);
    EXPECT_EQ(drawing("Bowl2"), "steamer-bowl-kari");
    play.tap("Tray 1").drag("Bowl2", "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), OnDish{"kari"});
    EXPECT_EQ(drawing("Bowl2"), "steamer-bowl-empty");
}

TEST_F(Kitchen, ADrinkIsPouredOnceAndMixed) {
    play.tap("KopiDispenser").drag("Ice", "KopiDispenser");
    EXPECT_EQ(GameplayData::cawan2, Drink::ready) << "ice in an empty glass is used up";
    play.tap("kopidrink").tap("KopiDispenser").wait(3);
    EXPECT_EQ(GameplayData::cawan2, Drink::kopi);
    auto* glass = find("kopidrink")->get<Glass>();
    EXPECT_EQ(glass->priceOnGlass, price("Kopi O"));
    play.drag("Milk", "kopidrink").drag("Ice", "KopiDispenser").drag("Ice", "kopidrink");
    EXPECT_EQ(glass->dish, "kopisusuaisdrink");
    EXPECT_EQ(GameplayData::cawan2, Drink::kopisusuais);
    EXPECT_EQ(drawing("kopidrink"), "kopi-susu-ais");
}

TEST_F(Kitchen, TheBinChargesWhatIsLostButNotWhatNobodyCooked) {
    play.tap("Tray 1").drag("NasiLemak", "Plate 1").drag("Sambal", "Plate 1").drag("Plate 1", "trash bin");
    EXPECT_EQ(lost, price("Nasi Lemak") + price("Sambal"));
    lost = 0;
    play.drag("Timun", "trash bin").wait(1);
    EXPECT_EQ(lost, 0);
    play.tap("Ayam").wait(20);
    play.drag("DeepFriedWok", "trash bin").wait(0.1f);
    EXPECT_EQ(lost, price("Ayam"));
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-empty");
    lost = 0;
    pourKopi();
    play.drag("kopidrink", "trash bin");
    EXPECT_EQ(lost, price("Kopi O"));
    EXPECT_EQ(GameplayData::cawan2, Drink::empty);
}

TEST_F(Kitchen, PowerUpsCookAtOnceAndKeepFromBurning) {
    play.tap("Ayam").wait(1);
    RunningBoosts::instaCookBoost = true;
    play.tap("RotiPrata").wait(0.5f);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done");
    EXPECT_EQ(drawing("Pan"), "pan-roti-done");
    RunningBoosts::superBurnerBoost = true;
    play.wait(20);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done");
    EXPECT_EQ(drawing("Pan"), "pan-roti-done");
    RunningBoosts::instaCookBoost = RunningBoosts::superBurnerBoost = false;
    play.wait(9);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-burnt");
}

// Whatever ends a drag early, nothing is lost.
TEST_F(Kitchen, ABrokenOffDragBringsTheFoodBack) {
    auto checkBack = [&](const char* why) {
        play.wait(1);
        EXPECT_FALSE(GameplayData::obj) << why;
        EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done") << why;
    };
    play.tap("Ayam").wait(7.5f);
    play.hold("DeepFriedWok").moveTo("Tray 3");
    finger::cancel();
    checkBack("a call came in");

    play.hold("DeepFriedWok").moveTo("Tray 3");
    Time::setScale(0);
    play.wait(1);
    Time::setScale(1);
    play.release();
    checkBack("the game was paused");

    play.hold("DeepFriedWok").moveTo("Tray 3");
    find("TouchManager")->setActive(false);
    checkBack("the level ended");
}

TEST_F(Kitchen, ATutorialHoldsBackWhatItHasNotTaughtYet) {
    TutorialCore::tutorial = true;
    GameDataPlayerPrefs::setInt("PotTutorial", 2);
    play.tap("RotiPrata").wait(0.5f);
    EXPECT_EQ(drawing("Pan"), "pan-empty");
    GameDataPlayerPrefs::setInt("PotTutorial", 3);
    play.tap("RotiPrata").wait(20);
    EXPECT_EQ(GameDataPlayerPrefs::getInt("PotTutorial", 0), 4);
    EXPECT_EQ(drawing("Pan"), "pan-roti-done") << "nothing burns in a tutorial";
    play.drag("Pan", "trash bin").wait(0.5f);
    EXPECT_EQ(lost, 0);
    TutorialCore::tutorial = false;
    play.wait(0.1f);
    EXPECT_EQ(drawing("Pan"), "pan-roti-burnt");
}
