/*
 * Plays the breakfast stall by taps and drags, then reads back dishes, drawings, readiness and the
 * money lost in the bin. The fixture opens the breakfast scene with an improved egg boiler, and
 * its tests follow food from toaster, wok, boiler and tea dispensers to bowl, plate or bin. The
 * last two tests build their own Play, because they are about a stock and a lesson that live in
 * the preferences and outlast a scene. What a scene takes from the table or the preferences must
 * be written before that scene is opened again.
 */
#include "tests/play/counter.h"
#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"

using Prefs = GameDataPlayerPrefs;

struct Breakfast : Counter {
    // The base is built first, so the table is looked up after Counter has been given the scene.
    // The name must be in that table, as the result of the search is used unchecked.
    Breakfast() : Counter("BreakfastScene") { findNamed(StallTable::here().upgradeItem, "EggCooker")->level() = 1; }
    // Ten seconds finish a batch: TheBoilerGivesOneEggAfterTheOther finds the eggs undone after 2
    // and takes one out after 8 more.
    void boilEggs() { play.tap("TelurSepara").wait(10); }
};

TEST_F(Breakfast, BowlsAndPlatesTakeWhatBelongsThere) {
    play.tap("BowlCounter").tap("PlateCounter").tap("Tray 3");
    // Six drags leave three foods: the second Ayam is a duplicate, Kicap lacks its egg and Kaya
    // does not go into a bowl.
    for (auto* food : {"Ayam", "Bubur", "Ayam", "Ikan", "Kicap", "Kaya"}) play.drag(food, "Bowl 1").wait(0.5f);
    EXPECT_EQ(dish("Bowl 1"), (Foods{"ayam", "bubur", "ikan"})) << "chicken can be first, soy sauce needs an egg";
    // A refused food must not add to the worth either, so this is the sum of just three prices.
    EXPECT_EQ(worth("Bowl 1"), price("Ayam") + price("Bubur") + price("Ikan"));
    EXPECT_TRUE(find("Kicap")->get<Sprite>()->visible) << "its bottle is back";

    play.drag("Kaya", "Plate 2").drag("Bubur", "Plate 2").wait(0.5f);
    EXPECT_EQ(dish("Plate 2"), Foods{}) << "kaya needs toast";
    play.tap("RotiBakar").wait(8);
    // Now the toast comes first, so the kaya that was refused above is taken. The second Kaya is a
    // duplicate, which leaves three foods from four drags.
    for (auto* food : {"Toaster", "Kaya", "Butter", "Kaya"}) play.drag(food, "Plate 2").wait(0.5f);
    EXPECT_EQ(dish("Plate 2"), (Foods{"rotiBakar", "kaya", "butter"}));

    boilEggs();
    play.drag("EggCooker", "Bowl 1").wait(0.5f);
    EXPECT_EQ(dish("Bowl 1"), (Foods{"ayam", "bubur", "ikan"})) << "porridge or egg, never both";
}

TEST_F(Breakfast, PilesFillTheFirstFreePlace) {
    // Bowls come at 0, 2 and 4, plates at 1 and 3. Both piles share four places, so the fifth tap
    // adds nothing.
    for (int i = 0; i < 5; ++i) play.tap(i % 2 ? "PlateCounter" : "BowlCounter");
    EXPECT_EQ(World::the().all<Serving>().size(), 4u);
    // The number in a name is that of the place: with Plate 2 gone, the next bowl stands there and
    // is called Bowl 2, though Bowl 3 is already on the counter.
    play.drag("Plate 2", "trash bin").tap("BowlCounter");
    EXPECT_EQ(drawing("Bowl 2"), "bowl-2");
    EXPECT_EQ(lost, 0) << "there was nothing on it";
}

TEST_F(Breakfast, ToastAndCakoiBurnButEggsCall) {
    play.tap("RotiBakar").tap("TelurSepara").tap("Cakoi").wait(30);
    EXPECT_EQ(drawing("Toaster"), "toaster-roti-burnt");
    EXPECT_EQ(drawing("FriedWok"), "cakoi-wok-burnt");
    EXPECT_EQ(state("Toaster"), Readiness::spoilt);
    EXPECT_EQ(state("EggCooker"), Readiness::ready);
    // A plate refuses burnt toast, which stays in the toaster until the bin takes it. Only then is
    // its price lost.
    play.tap("PlateCounter").drag("Toaster", "Plate 1").wait(1);
    EXPECT_EQ(drawing("Toaster"), "toaster-roti-burnt") << "nobody eats that";
    play.drag("Toaster", "trash bin").wait(0.1f);
    EXPECT_EQ(lost, price("Roti Bakar"));
}

TEST_F(Breakfast, TheBoilerGivesOneEggAfterTheOther) {
    play.tap("TelurSepara").wait(2);
    play.drag("EggCooker", "Tray 1");
    EXPECT_EQ(drawing("EggCooker"), "egg-cooker-two-2") << "they are not done";
    play.wait(8).tap("BowlCounter").tap("BowlCounter");
    // The egg is held and not yet released, so the boiler must be drawn with one egg before any
    // bowl has taken the other.
    play.hold("EggCooker").moveTo("Bowl 1");
    EXPECT_EQ(drawing("EggCooker"), "egg-cooker-one-2") << "the other one is in the hand";
    play.release().wait(0.1f);
    EXPECT_EQ(dish("Bowl 1"), Foods{"telurSepara"});
    EXPECT_EQ(state("EggCooker"), Readiness::ready);
    play.drag("EggCooker", "Bowl 2").wait(0.1f);
    EXPECT_EQ(drawing("EggCooker"), "egg-cooker-empty-2");

    boilEggs();
    // A single drag to the bin empties the boiler, yet only the price of one egg is lost.
    play.drag("EggCooker", "Bowl 1").wait(1).drag("EggCooker", "trash bin").wait(0.1f);
    EXPECT_EQ(lost, price("Telur Separa"));
    EXPECT_EQ(drawing("EggCooker"), "egg-cooker-empty-2") << "one in the bin, all of them gone";

    boilEggs();
    // Of this batch one egg goes into the third bowl and one into the bin. The batch started right
    // after it is drawn with one egg instead of two.
    play.tap("BowlCounter")
        .drag("EggCooker", "Bowl 3")
        .wait(1)
        .drag("EggCooker", "trash bin")
        .tap("TelurSepara")
        .wait(1);
    EXPECT_EQ(drawing("EggCooker"), "egg-cooker-one-2") << "an egg thrown away is missing in the next batch";
}

TEST_F(Breakfast, PowerUpsTogetherBoilEggsAtOnce) {
    // These flags are static and outlive the test, so the last line puts them back. The checks in
    // between are EXPECT, which go on after a failure and so still reach it.
    RunningBoosts::instaCookBoost = RunningBoosts::superBurnerBoost = true;
    // The height at rest is taken before anything boils, as the jumps are measured against it.
    float rest = find("EggCooker")->position.y;
    play.tap("TelurSepara").wait(0.5f);
    EXPECT_EQ(state("EggCooker"), Readiness::ready);
    auto jumps = [&] { return find("EggCooker")->position.y > rest + 0.02f; };
    play.wait(20).waitUntil(jumps, 5);
    EXPECT_TRUE(jumps()) << "they call until they are taken";
    RunningBoosts::instaCookBoost = RunningBoosts::superBurnerBoost = false;
}

TEST_F(Breakfast, TeaIsPouredThenPulled) {
    EXPECT_FALSE(find("TehDispenser2")) << "comes with the second upgrade";
    // The level only shows after the scene has been opened again, since the second dispenser is
    // put there with the scene.
    findNamed(StallTable::of("Breakfast").upgradeItem, "Dispenser")->level() = 2;
    scenes::open("BreakfastScene");
    play.wait(0.1f);
    for (auto* dispenser : {"TehDispenser", "TehDispenser2"}) play.tap(dispenser).tap(dispenser);
    play.wait(3);
    EXPECT_EQ(state("TehDispenser"), Readiness::needsTap);
    // A glass that needs a tap treats the drag as that tap. Nothing is charged here: the loss at
    // the end of the test is the price of one tea, not two.
    play.drag("TehDispenser glass", "trash bin").wait(1);
    EXPECT_FALSE(find("TehDispenser glass")) << "that was a tap: the jugs have it now";
    EXPECT_TRUE(find("TehTarikCanvas"));
    // The jugs are still busy with the first glass, so this tap leaves the second one standing,
    // with nothing finished inside. The same tap works further down, once the canvas is gone.
    play.tap("TehDispenser2").wait(0.1f);
    EXPECT_EQ(find("TehDispenser2 glass")->get<CounterPart>()->inside(), Foods{}) << "there is one pair of jugs";
    play.wait(2);
    EXPECT_EQ(dish("TehDispenser glass"), Foods{"tehTarik"});
    EXPECT_FALSE(find("TehTarikCanvas"));
    play.tap("TehDispenser2 glass").wait(3).drag("TehDispenser2 glass", "trash bin");
    EXPECT_EQ(lost, price("Teh Tarik"));
    EXPECT_FALSE(find("TehDispenser2 glass"));
}

TEST_F(Breakfast, APullThatWasLeftDoesNotStopTheNext) {
    play.tap("TehDispenser").tap("TehDispenser").wait(3).tap("TehDispenser").wait(0.5f);
    // The pull is half a second old when a second Play opens the scene. Anything a pull kept
    // outside its scene would show here as a glass that never fills.
    Play next{"BreakfastScene", Level{30}};
    next.tap("TehDispenser").tap("TehDispenser").wait(4).tap("TehDispenser").wait(4);
    EXPECT_EQ(dish("TehDispenser glass"), Foods{"tehTarik"});
}

TEST_F(Breakfast, ThePowerUpFillsTheFirstGlassWithOneTap) {
    play.tap("TehDispenser").tap("TehDispenser").wait(3).tap("TehDispenser").wait(0.5f);
    RunningBoosts::instaCookBoost = true;
    // With the boost one tap finishes the tea, first in the middle of a pull and then, further
    // down, from an empty dispenser.
    play.tap("TehDispenser").wait(0.2f);
    EXPECT_EQ(dish("TehDispenser glass"), Foods{"tehTarik"}) << "even while it is pulled";
    play.drag("TehDispenser glass", "trash bin");
    EXPECT_EQ(lost, price("Teh Tarik"));
    play.tap("TehDispenser").wait(0.1f);
    EXPECT_EQ(dish("TehDispenser glass"), Foods{"tehTarik"});
    RunningBoosts::instaCookBoost = false;
}

// The tray of kuih.
TEST_F(Breakfast, KuihIsBoughtForGemsAndKept) {
    EXPECT_EQ(drawing("KuihLapis"), "kuih-tray-0");
    // Two gems are just the price of one refill, so the purse must be empty afterwards.
    GUIManager::the().setPlayerGems(2);
    play.tap("KuihLapis").tap("KuihLapis").wait(1);
    EXPECT_EQ(play.words("price"), "2") << "a double click doesn't close the panel again";
    play.tap("Refill").wait(1);
    EXPECT_EQ(OtherData::gems(), 0);
    // A tray does not take kuih, so the stock stays at six. The bin takes one, and the next Play
    // finds the five that are left.
    play.drag("KuihLapis", "Tray 1").wait(1);
    EXPECT_EQ(drawing("KuihLapis"), "kuih-tray-6") << "nobody took it";
    play.drag("KuihLapis", "trash bin").wait(1);
    EXPECT_EQ(lost, price("Kuih Lapis"));
    Play again{"BreakfastScene", Level{30}};
    EXPECT_EQ(drawing("KuihLapis"), "kuih-tray-5");
    for (int i = 0; i < 5; ++i) again.drag("KuihLapis", "trash bin").wait(0.5f);
    EXPECT_TRUE(find("buy"));
    // The purse is empty since the first refill, so this one must fail and leave the stock at 0.
    again.tap("KuihLapis").wait(1).tap("Refill").wait(1);
    EXPECT_EQ(drawing("KuihLapis"), "kuih-tray-0") << "no gems, no kuih";
    EXPECT_TRUE(find("dessert panel")) << "it stays open, below the panel that says why";
    GUIManager::the().closePanel();
    again.wait(1).tap("wallet").wait(1);
    EXPECT_TRUE(find("GemShop"));
    GUIManager::the().purchaseGems(20);
    EXPECT_EQ(again.words("wallet/gems"), "20");
}

// Nothing but what it speaks of can be touched: without its panel the player would be stuck.
TEST(DessertStock, ItsLessonCannotBeClosed) {
    StallTable::of("Breakfast").setLevel(9);
    Play play{"BreakfastScene"};
    play.waitUntil([] { return TutorialCore::tutorial && find("Next"); }, 20);
    auto next = [&] { play.wait(3).tap("Next"); };
    next();
    play.tap("KuihLapis").wait(1);
    // Each way out is tapped only where it can be found. Whatever the tap does, the refill below
    // must still work: six pieces less the one for the guest are drawn as 5.
    for (auto* way : {"wallet", "Cancel"})
        if (find(way)) play.tap(way).wait(1);
    play.tap("Refill").wait(1);
    play.drag("KuihLapis", "Guest 1").wait(2);
    next();
    EXPECT_FALSE(TutorialCore::tutorial);
    EXPECT_EQ(Prefs::getInt("KuihTutorial", 0), 4);
    EXPECT_EQ(find("KuihLapis")->get<Sprite>()->drawing, "kuih-tray-5");
}

TEST(DessertStock, StartsWithWhatTheSaveKnows) {
    struct Case {
        const char* what;
        int lesson, stock, old, shown;
    };
    // An old value of -1 means that the old key is not written. The first case takes 4 from the
    // old key, the second cuts 99 down to 6, and the third drops a stock of 6 because lesson 3 is
    // not the finished 4.
    for (auto& [what, lesson, stock, old, shown] :
         std::vector<Case>{{"an older save kept it elsewhere", 4, 0, 4, 4},
                           {"a broken number", 4, 99, -1, 6},
                           {"the lesson was left half-way: it begins with an empty tray", 3, 6, -1, 0}}) {
        Play play{"BreakfastScene", Level{12}};
        Prefs::setInt("KuihTutorial", lesson);
        Prefs::setInt("KuihAmountKuihLapis", stock);
        if (old >= 0) Prefs::setInt("KuihLapisAmount", old);
        StallTable::of("Breakfast").setLevel(9);
        // The scene is opened again after the preferences were written, since the tray takes its
        // stock from them when it is set up.
        scenes::open("BreakfastScene");
        play.wait(0.1f);
        EXPECT_EQ(find("KuihLapis")->get<Sprite>()->drawing, "kuih-tray-" + std::to_string(shown)) << what;
        // The old key must be gone in each case, else a later start could bring the old stock
        // back.
        EXPECT_FALSE(Prefs::hasKey("KuihLapisAmount")) << what;
    }
}
