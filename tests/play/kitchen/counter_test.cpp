/*
 * Plays the counter of CookingScene by touch and checks what utensils, plates, glasses and bowls
 * then show, hold or cost. A new Kitchen is made for each test and sets the cook times before the
 * first touch, so the waits can be worked out in seconds. Touches go through play, whose calls
 * chain and run in the order written. Results are read back by object name with drawing, state,
 * dish and worth, while lost tells what the bin charged and is set to 0 between steps that are to
 * be judged alone.
 */
#include "tests/play/counter.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "stall/engine/counter/touch.h"

struct Kitchen : Counter {
    Kitchen() : Counter("CookingScene") {
        // Every row gets 5 s first and three rows are then overwritten by name, so the two loops
        // can't be swapped. The result of findNamed is dereferenced at once, so the three names
        // must exist in the table.
        for (auto& row : StallTable::here().maxCookTime) row.maxTime() = 5;
        for (auto [row, time] : {std::pair{"Stove", 0}, {"Deep Fried Wok", 7}, {"Dispenser", 2}})
            findNamed(StallTable::here().maxCookTime, row)->maxTime() = time;
    }
    // The first tap sets out an empty glass and the second pours; 3 s outlast the 2 s set for the
    // dispenser.
    void pourKopi() { play.tap("KopiDispenser").tap("KopiDispenser").wait(3); }
};

TEST_F(Kitchen, ChickenFriesIsDoneAndBurns) {
    play.tap("Ayam").wait(0.5f);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw");
    // With the 0.5 s from before this makes 7.5 s, just past the 7 s of the deep fried wok. The
    // next 8 s lead to 15.5 s, past the burning point at 15 s.
    play.wait(7);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done");
    EXPECT_EQ(state("DeepFriedWok"), Readiness::ready);
    play.wait(8);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-burnt");
    EXPECT_EQ(find("DeepFriedWok")->child("timer")->get<Sprite>()->drawing, "timer-bin") << "says where it belongs now";
}

TEST_F(Kitchen, BurntChickenIsRefused) {
    play.tap("Tray 1").tap("Ayam").wait(16);  // done after 7 s, burnt 8 s later
    play.drag("DeepFriedWok", "Plate 1").wait(1);
    // An empty list means that the plate is there and holds nothing; a missing plate would give
    // "no dish".
    EXPECT_EQ(dish("Plate 1"), Foods{});
}

TEST_F(Kitchen, RawChickenGoesBackIntoTheOilAndFriesOn) {
    play.tap("Tray 1").tap("Ayam").wait(4);
    // The chicken has 4 s of frying behind it and is then held for 10 s. If those counted, it
    // would be done when it comes back; instead 0.5 s and 3 s more in the oil bring it to 7.5 s,
    // and only then does the plate take it.
    play.hold("DeepFriedWok").moveTo("Plate 1").wait(10).release().wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), Foods{});
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw") << "its clock stood still in the hand";
    play.wait(3);
    play.drag("DeepFriedWok", "Plate 1").wait(1);
    EXPECT_EQ(dish("Plate 1"), Foods{"ayam"});
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-empty");
    // A clock that kept the time of the batch before would show this one as done after a second.
    play.tap("Ayam").wait(1);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw") << "the next batch starts anew";
}

TEST_F(Kitchen, FoodStaysOnAPlateThatIsTakenAtOnce) {
    // There is no wait between dropping the rice and grabbing the plate. The distance between the
    // two is measured, not their places, because both should have moved together.
    play.tap("Tray 1").drag("NasiPutih", "Plate 1").hold("Plate 1").moveTo("Pan").wait(1);
    auto& plate = *find("Plate 1");
    EXPECT_LT((plate.child("nasiputih")->worldPosition() - plate.worldPosition()).length(), 0.5f);
}

TEST_F(Kitchen, APlateTakesOneRiceOneCurryAndOneOfEachSide) {
    play.tap("Tray 1").tap("KariPack").tap("DalcaPack").wait(6);
    // Three of the seven drags are refused: the second rice, the second Sambal and the second
    // curry. What stays is listed in the order in which it arrived.
    for (auto* dragged : {"NasiPutih", "NasiLemak", "Sambal", "Sambal", "kariPot", "dalcaPot", "Timun"})
        play.drag(dragged, "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), (Foods{"nasiputih", "sambal", "kari", "timun"}));
    // The price list goes by the names on the menu, such as "Nasi Putih", while a plate lists
    // foods by keys such as "nasiputih".
    EXPECT_EQ(worth("Plate 1"), price("Nasi Putih") + price("Sambal") + price("Kari") + price("Timun"));
    EXPECT_EQ(drawing("dalcaPot"), "pot-dalca-done") << "the second curry went back into its pot";
}

TEST_F(Kitchen, AnImprovedFoodBringsThePriceThatTheShopShows) {
    // The upgrades come before both the cooking and the calls of price, so the plate and the
    // expected sum are worked out from the same improved table.
    for (auto& item : StallTable::of("Kitchen").upgradeItem) StallTable::of("Kitchen").improve(item);
    play.tap("Tray 1").drag("NasiLemak", "Plate 1").drag("Sambal", "Plate 1");
    EXPECT_EQ(worth("Plate 1"), price("Nasi Lemak") + price("Sambal"));
}

TEST_F(Kitchen, PlatesFillTheFirstFreePlace) {
    // The tapped tray doesn't choose the place: the taps on Tray 4 fill places 1 to 4 in turn, and
    // the fifth finds no room.
    for (int i = 0; i < 5; ++i) play.tap("Tray 4");
    EXPECT_EQ(World::the().all<Serving>().size(), 4u);
    play.drag("Plate 2", "trash bin").wait(0.1f);
    // This makes sure that place 2 is really empty, so that the next tap has a gap to fill between
    // plates 1 and 3.
    EXPECT_EQ(dish("Plate 2"), Foods{"no dish"});
    play.tap("Tray 2");
    EXPECT_EQ(dish("Plate 2"), Foods{});
}

TEST_F(Kitchen, AFingerThatMissesAPlateTakesNoSecondOne) {
    play.tap("Tray 1").wait(1);
    find("Plate 1")->position.x += 3;  // bares its place, as its rim does
    play.tap("Tray 1");
    // Plate 1 still holds its place though it is drawn beside it, so a tap on the taken tray must
    // not set out a plate on the next free one.
    EXPECT_FALSE(find("Plate 2"));
}

TEST_F(Kitchen, AQuickHandLeavesNoPlateSquashed) {
    play.tap("Tray 1").drag("Plate 1", "Tray 3").wait(1);
    // The scale is read a second after the drag, and only its two sides are compared, so the test
    // holds for whatever size a plate has.
    Vec2 scale = find("Plate 1")->scale;
    EXPECT_EQ(scale.x, scale.y);
}

TEST_F(Kitchen, KueyTeowWaitsForItsSauce) {
    // 20 s would be ample for cooking, so a wok that is still raw shows that the clock doesn't
    // start without the sauce. One second after the sauce it is still cooking, and six seconds
    // after it is done.
    play.tap("KueyTeow").wait(20);
    EXPECT_EQ(drawing("FriedWok"), "wok-kueyteow-raw");
    play.drag("Sos", "FriedWok").wait(1);
    EXPECT_EQ(drawing("FriedWok"), "wok-kueyteow-sos");
    // The sauce has been poured but must be back in sight, since a drag doesn't use it up.
    EXPECT_TRUE(find("Sos")->get<Sprite>()->visible);
    play.wait(5);
    EXPECT_EQ(drawing("FriedWok"), "wok-kueyteow-done");
}

TEST_F(Kitchen, CurryKeepsWarmInTheSteamer) {
    // Four curries are cooked for three bowls, so that the last one has to be turned away.
    for (int bowl = 1; bowl <= 4; ++bowl) {
        play.tap("KariPack").wait(6);
        play.drag("kariPot", "Steamer").wait(0.5f);
    }
    EXPECT_EQ(drawing("Bowl3"), "steamer-bowl-kari");
    EXPECT_FALSE(find("Bowl4")) << "comes with the upgrade";
    EXPECT_EQ(drawing("kariPot"), "pot-kari-done") << "no room: back into the pot";

    // Nothing at KueyTeow takes a curry. Bowls 1 and 3 are full at this moment, so it can only
    // return to the bowl it came from.
    play.drag("Bowl2", "KueyTeow").wait(0.5f);
    EXPECT_EQ(drawing("Bowl2"), "steamer-bowl-kari");
    play.tap("Tray 1").drag("Bowl2", "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), Foods{"kari"});
    EXPECT_EQ(drawing("Bowl2"), "steamer-bowl-empty");

    // Plate 1 already holds a curry and refuses this one. Bowl2 was emptied just before and comes
    // ahead of Bowl3, so the curry changes its bowl on the way back.
    play.drag("Bowl3", "Plate 1").wait(1);
    EXPECT_EQ(drawing("Bowl2"), "steamer-bowl-kari") << "a refused curry goes into the first empty bowl";
    EXPECT_EQ(drawing("Bowl3"), "steamer-bowl-empty");
    // The bowl is held and not released when the scene is opened anew. A curry that still found
    // its way back would go into the first empty bowl, which is why Bowl1 of the new level is
    // looked at.
    play.hold("Bowl2").moveTo("Tray 3");
    Play next{"CookingScene", Level{30}};
    EXPECT_EQ(drawing("Bowl1"), "steamer-bowl-empty") << "the level was left with a curry in the hand";
}

TEST_F(Kitchen, AFingerBesideABowlLiftsItsCurry) {
    for (auto* pack : {"KariPack", "DalcaPack", "KurmaPack"}) play.tap(pack);
    play.wait(6);
    for (auto* pot : {"kariPot", "dalcaPot", "kurmaPot"}) drop(pot, "Steamer");
    // In pixels of the reference screen from the bowl's place: 30 beside its picture, or half-way to the next bowl.
    const std::pair<const char*, Vec2> touches[] = {{"Bowl1", {-57, 0}}, {"Bowl1", {29, 0}},  {"Bowl2", {0, -61}},
                                                    {"Bowl2", {0, 49}},  {"Bowl3", {-29, 0}}, {"Bowl3", {57, 0}}};
    for (auto [bowl, aside] : touches) {
        // The offset is given in reference pixels and scaled by view::pixel() to those of the
        // screen in use before it is added to the bowl's place on the screen.
        finger::begin(view::toScreen(find(bowl)->worldPosition()) + aside * view::pixel());
        play.wait(0.1f);
        EXPECT_EQ(drawing(bowl), "steamer-bowl-empty") << bowl << ", " << aside.x << " " << aside.y;
        // Cancelling sends the curry back, and the second of waiting lets it arrive, so each of
        // the six touches finds its bowl full.
        finger::cancel();
        play.wait(1);
    }
}

TEST_F(Kitchen, ADrinkIsPouredOnceAndMixed) {
    play.tap("KopiDispenser").drag("Ice", "KopiDispenser");
    EXPECT_EQ(dish("KopiDispenser glass"), Foods{}) << "ice in an empty glass is used up";
    // The glass and the dispenser are both tapped, yet the glass must end up with a single kopi.
    play.tap("KopiDispenser glass").tap("KopiDispenser").wait(3);
    EXPECT_EQ(dish("KopiDispenser glass"), Foods{"kopi"});
    // Ice dropped on the dispenser and ice dropped on the glass reach the same drink, which takes
    // it once. Neither ice nor milk raises its worth above the price of Kopi O.
    play.drag("Milk", "KopiDispenser glass").drag("Ice", "KopiDispenser").drag("Ice", "KopiDispenser glass");
    EXPECT_EQ(dish("KopiDispenser glass"), (Foods{"kopi", "susu", "ais"}));
    EXPECT_EQ(worth("KopiDispenser glass"), price("Kopi O"));
    EXPECT_EQ(find("KopiDispenser glass")->child("ais")->get<Sprite>()->drawing, "kopi-susu-ais");
}

TEST_F(Kitchen, TheBinChargesWhatIsLostButNotWhatNobodyCooked) {
    play.tap("Tray 1").drag("NasiLemak", "Plate 1").drag("Sambal", "Plate 1").drag("Plate 1", "trash bin");
    EXPECT_EQ(lost, price("Nasi Lemak") + price("Sambal"));
    lost = 0;
    // Timun comes straight from its supply, so putting it into the bin costs nothing. The chicken
    // below was fried and is charged in full even though it is burnt after 20 s.
    play.drag("Timun", "trash bin").wait(1);
    EXPECT_EQ(lost, 0);
    play.tap("Ayam").wait(20);
    play.drag("DeepFriedWok", "trash bin").wait(0.1f);
    EXPECT_EQ(lost, price("Ayam"));
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-empty");
    lost = 0;
    pourKopi();
    play.drag("KopiDispenser glass", "trash bin");
    EXPECT_EQ(lost, price("Kopi O"));
    EXPECT_FALSE(find("KopiDispenser glass"));
    lost = 0;
    StallTable::here().improve(*findNamed(StallTable::here().upgradeItem, "Teh"));
    // Here the dispenser is dragged instead of the glass, and the drink in it is charged just the
    // same.
    play.tap("TehDispenser").tap("TehDispenser").wait(3).drag("TehDispenser", "trash bin");
    EXPECT_EQ(lost, price("Teh"));
}

TEST_F(Kitchen, PowerUpsCookAtOnceAndKeepFromBurning) {
    play.tap("Ayam").wait(1);
    // The boost is switched on when the chicken has fried for 1 of its 7 s, so it has to reach
    // food that is already cooking as well as the roti put on afterwards.
    RunningBoosts::instaCookBoost = true;
    play.tap("RotiPrata").wait(0.5f);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done");
    EXPECT_EQ(drawing("Pan"), "pan-roti-done");
    RunningBoosts::superBurnerBoost = true;
    play.wait(20);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done");
    EXPECT_EQ(drawing("Pan"), "pan-roti-done");
    RunningBoosts::instaCookBoost = RunningBoosts::superBurnerBoost = false;
    // Without the boosts the chicken burns within 9 s, a little more than the 8 s that done
    // chicken lasts.
    play.wait(9);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-burnt");
}

// Whatever ends a drag early, nothing is lost.
TEST_F(Kitchen, ABrokenOffDragBringsTheFoodBack) {
    auto checkBack = [&](const char* why) {
        play.wait(1);
        EXPECT_FALSE(find<StallTouch>()->isHolding()) << why;
        EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done") << why;
    };
    // One chicken serves all three rounds. It has fried for 7.5 s and gains about a second in each
    // check, while time in the hand doesn't count, so it stays well below the 15 s at which it
    // burns.
    play.tap("Ayam").wait(7.5f);
    play.hold("DeepFriedWok").moveTo("Tray 3");
    finger::cancel();
    checkBack("a call came in");

    play.hold("DeepFriedWok").moveTo("Tray 3");
    // The finger stays down through the pause and is lifted only when time runs again; that late
    // release must not upset the return.
    Time::setScale(0);
    play.wait(1);
    Time::setScale(1);
    play.release();
    checkBack("the game was paused");

    play.hold("DeepFriedWok").moveTo("Tray 3");
    // No release or cancel follows here: disabling the touch has to let go of the food by itself.
    find<StallTouch>()->setEnabled(false);
    checkBack("the level ended");
}

TEST_F(Kitchen, ATutorialLetsThePlayerTakeOnePlateEarly) {
    TutorialCore::begin("drinks");
    play.wait(3).tap("Next").wait(3).tap("Next").tap("Tray 1").tap("Tray 2").tap("Tray 1");
    // Three taps on two trays give a single plate, and the stored step stays at 1, so a plate
    // taken early doesn't push the lesson on.
    EXPECT_EQ(World::the().all<Serving>().size(), 1u);
    EXPECT_EQ(GameDataPlayerPrefs::getInt("DrinksTutorial", 0), 1) << "that was no step of it";
}

TEST_F(Kitchen, ATutorialHoldsBackWhatItHasNotTaughtYet) {
    TutorialCore::begin("pot");
    play.wait(3).tap("Next").wait(3).tap("Next").tap("RotiPrata").wait(0.5f);
    EXPECT_EQ(drawing("Pan"), "pan-empty");
    play.tap("DalcaPack").wait(6).tap("Tray 1").wait(1).drag("dalcaPot", "Steamer").wait(1);
    // The steamer would take this curry in normal play; during the lesson a drop that isn't the
    // awaited one sends it back.
    EXPECT_EQ(drawing("dalcaPot"), "pot-dalca-done") << "it is to go on the plate";
    play.drag("dalcaPot", "Plate 1").wait(1).tap("RotiPrata").wait(20);
    EXPECT_EQ(GameDataPlayerPrefs::getInt("PotTutorial", 0), 4);
    EXPECT_EQ(drawing("Pan"), "pan-roti-done") << "nothing burns in a tutorial";
    play.drag("Pan", "trash bin").wait(0.5f);
    EXPECT_EQ(lost, 0);
    TutorialCore::endEvent();
    // A tenth of a second is enough because the roti has been in the pan for over 20 s. The
    // tutorial held back the burning, not the clock, and also kept the roti from the bin.
    play.wait(0.1f);
    EXPECT_EQ(drawing("Pan"), "pan-roti-burnt");
}
