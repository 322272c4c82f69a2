/*
 * Plays the Sarawak stall by dropping ingredients into its bamboo, bowl and pans, and checks what
 * each takes, when it is done and what the bin charges. The fixture's cook prepares a dish and
 * returns the place where it lies ready, which a test then drops on the plate or into the bin.
 * Several tests run a table of cases on one counter, so each pass has to empty what it filled. The
 * last test needs no cooking: it checks which tutorial a level picks.
 */
#include "tests/play/counter.h"
#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorials.h"
#include "stall/engine/level/running_level.h"
#include "stall/sarawak/stove_slot.h"

struct Sarawak : Counter {
    Sarawak() : Counter("SarawakScene") {}
    static constexpr auto bamboo = "HalfBamboo", pan1 = "FryingPan1", pan2 = "FryingPan2", bowl = "MixBowl",
                          bin = "TrashBin", plate = "Plate 1";

    // The order counts, because a utensil may refuse a thing for what already lies in it.
    void fill(const std::string& utensil, const Foods& things) {
        for (auto& thing : things) drop(thing, utensil);
    }
    void fillBamboo() { fill(bamboo, {"TapiocaLeaves", "ChickenSlice"}); }
    // Stops as soon as the food is ready, which leaves the caller the time until it spoils.
    void waitFor(const std::string& utensil) {
        play.waitUntil([&] { return state(utensil) == Readiness::ready; });
    }

    // Where that food can be taken from, once it is done.
    std::string cook(const std::string& food) {
        // Rice, Beef and other plain goods are taken from where they stand, so their own name is
        // the answer. The branches below change it for what has to be cooked.
        std::string place = food;
        if (food == "pansuh") {
            fillBamboo();
            drop(bamboo, place = "Slot3");
        }
        if (food == "umai") fill(place = bowl, {"Chili", "SliceFish", "Onion"});
        if (food == "pancake") fill(place = pan1, {"SoySauce", "Oyster", "Egg"});
        if (food == "kompia") fill(place = pan1, {"Bun"});
        if (food.ends_with("midin")) {
            // A tap sends midin to FryingPan2 while that is empty. The other pan dishes use
            // FryingPan1, so they don't get in its way.
            play.tap("Midin").wait(0.5f);
            place = pan2;
        }
        // The chili goes in while the midin is raw, which adds no time; on done midin it would
        // start the frying again.
        if (food == "hot midin") drop("Chili", place);
        waitFor(place);
        return place;
    }
    // An empty list gives 0, which is how a case says that the bin charges nothing.
    static float sum(const Foods& rows) {
        float coins = 0;
        for (auto& row : rows) coins += price(row);
        return coins;
    }
};

TEST_F(Sarawak, APlateTakesWhatGoesTogether) {
    struct Case {
        Foods offered, taken, rows;
    };
    // In the first case the second Rice, the plain midin and the second umai find their like on
    // the plate, and Beef doesn't go with the rest. The bin charges by ingredient, so Chili is
    // listed twice: once from the umai and once from the hot midin.
    for (auto& [offered, taken, rows] : std::vector<Case>{
             {{"umai", "Rice", "hot midin", "pansuh", "Rice", "midin", "umai", "Beef"},
              {"umai", "rice", "midin", "chili", "pansuh"},
              {"Chili", "SliceFish", "Onion", "Rice", "Midin", "Chili", "ChickenSlice", "TapiocaLeaves"}},
             {{"midin", "Chili", "hot midin", "kompia", "pancake"}, {"midin"}, {"Midin"}},
             {{"Beef", "kompia", "Rice", "pansuh", "pancake", "Beef", "Beef"}, {"kompia", "beef"}, {"Bun", "Beef"}},
             {{"pancake", "Rice", "umai", "midin", "kompia", "Beef"}, {"pancake"}, {"Oyster", "Egg", "SoySauce"}},
         }) {
        play.tap("PlateTray").wait(0.5f);
        for (auto& food : offered) {
            std::string place = cook(food);
            drop(place, plate);
            // A refused dish is back in its utensil and would be in the way of the next one cooked
            // there.
            drop(place, bin);
        }
        EXPECT_EQ(dish(plate), taken);
        // Refused dishes thrown away above may have been charged, so the count begins anew for the
        // plate alone.
        lost = 0;
        drop(plate, bin);
        EXPECT_EQ(lost, sum(rows)) << listed(taken);
    }
}

TEST_F(Sarawak, AnyTwoDishesShareAPlateOrTheSecondGoesBack) {
    const Foods offered{"pansuh", "midin", "hot midin", "umai", "Rice", "pancake", "kompia", "Beef"};
    // A row for what lies on the plate, a column for what comes, both in the order above.
    const std::string taken[] = {
        ".xxxx...",  // pansuh
        "x..xx...",  // midin
        "x..xx...",  // hot midin
        "xxx.x...",  // umai
        "xxxx....",  // rice
        "........",  // pancake
        ".......x",  // kompia
    };
    // Beef has a column but no row, because an empty plate refuses it. As an example, taken[0][1]
    // is an x, so midin joins pansuh, while taken[1][2] is a dot, so hot midin doesn't join midin.
    for (std::size_t first = 0; first < std::size(taken); ++first)
        for (std::size_t second = 0; second < offered.size(); ++second) {
            SCOPED_TRACE(offered[second] + " onto " + offered[first]);
            play.tap("PlateTray").wait(0.5f);
            drop(cook(offered[first]), plate);
            Foods before = dish(plate);
            std::string place = cook(offered[second]);
            drop(place, plate);
            bool isTaken = dish(plate) != before;
            EXPECT_EQ(isTaken, taken[first][second] == 'x');
            // A dish that was taken has left its place, so only a refused one is looked for there,
            // and it must not have spoilt.
            EXPECT_TRUE(isTaken || state(place) == Readiness::ready);
            drop(place, bin);
            drop(plate, bin);
        }
}

TEST_F(Sarawak, EachUtensilTakesItsOwnIngredientsOnce) {
    struct Case {
        std::string utensil;
        Foods offered, taken, rows;  // the rows that the bin charges
    };
    // A Bun dropped on an unfinished pancake takes its place, and the bin then charges the Bun
    // alone. Once Egg, SoySauce and Oyster are all in, the Bun is refused. Raw bamboo and an
    // unfinished bowl are thrown away for nothing, while a pan's content is charged even when
    // incomplete.
    for (auto& [utensil, offered, taken, rows] : std::vector<Case>{
             {bamboo, {"Chili", "ChickenSlice", "ChickenSlice", "TapiocaLeaves"}, {"chicken", "leaves"}, {}},
             {"Slot1", {"ChickenSlice", "Bun"}, {}, {}},
             {bowl, {"Onion", "Onion", "Egg", "Chili"}, {"onion", "chili"}, {}},
             {pan1, {"Chili", "Egg", "Egg", "Onion", "Oyster"}, {"egg", "oyster"}, {"Egg", "Oyster"}},
             {pan1, {"Egg", "SoySauce", "Bun", "Oyster", "Chili"}, {"bun"}, {"Bun"}},
             {pan2, {"Egg", "SoySauce", "Oyster", "Bun"}, {"egg", "soySauce", "oyster"}, {"Egg", "SoySauce", "Oyster"}},
         }) {
        lost = 0;
        fill(utensil, offered);
        EXPECT_EQ(inside(utensil), taken) << utensil;
        drop(utensil, bin);
        EXPECT_EQ(lost, sum(rows)) << listed(taken);
    }
}

TEST_F(Sarawak, ChiliFriesDoneMidinAgainButDoesNotDelayRawMidin) {
    Seconds frying = StallTable::here().time({"Stove"});
    // Two taps fill both pans. The chili goes into the first while it is raw; the second stays
    // plain for comparison.
    play.tap("Midin").tap("Midin").wait(0.5f);
    drop("Chili", pan1);
    waitFor(pan2);
    play.wait(0.5f);
    EXPECT_EQ(state(pan1), Readiness::ready);

    play.wait(frying);
    // Both pans have now been ready for the same time. The chili sends the second back to work, so
    // seven seconds later it is ready while the untouched first one has spoilt.
    drop("Chili", pan2);
    EXPECT_EQ(state(pan2), Readiness::working);
    play.wait(7);
    EXPECT_EQ(state(pan2), Readiness::ready) << "it has all its time again";
    EXPECT_EQ(state(pan1), Readiness::spoilt);
}

TEST_F(Sarawak, UmaiIsStirredAndNeverSpoils) {
    fill(bowl, {"SliceFish", "Onion", "Chili"});
    EXPECT_TRUE(find("spoon"));
    drop(bowl, bin);
    play.wait(60);
    EXPECT_FALSE(find("spoon"));
    // Lifts the finished bowl and lets it go over itself, which must not change the dish.
    drop(bowl, bowl);
    EXPECT_EQ(state(bowl), Readiness::ready);
    EXPECT_EQ(lost, 0) << "it can't be lifted while it is stirred";
}

TEST_F(Sarawak, ATapOnTheBinThrowsNothingAway) {
    play.tap("PlateTray").wait(0.5f);
    drop("Rice", plate);
    // The plate is carried and let go away from the bin first, so that the tap follows directly on
    // a finished drag.
    drop(plate, "cloud");
    play.tap(bin).wait(0.5f);
    EXPECT_EQ(dish(plate), Foods{"rice"});
    EXPECT_EQ(lost, 0);
}

TEST_F(Sarawak, ATakenSlotRefusesBambooEvenWithInstantCooking) {
    RunningBoosts::instaCookBoost = true;
    // The first bamboo is cooked in Slot1 at once and stays there, so the second one comes back
    // still filled.
    for (int i = 0; i < 2; ++i) {
        fillBamboo();
        drop(bamboo, "Slot1");
    }
    EXPECT_EQ(state("Slot1"), Readiness::ready);
    EXPECT_EQ(state(bamboo), Readiness::ready);
    EXPECT_TRUE(find(bamboo)->child("content/sarawak-pansuh-raw")) << "it looks full again";

    // After the refusal the bamboo has to work as before: the bin empties it and it takes a new
    // slice.
    drop(bamboo, bin);
    EXPECT_EQ(inside(bamboo), Foods{});
    drop("ChickenSlice", bamboo);
    EXPECT_EQ(inside(bamboo), Foods{"chicken"});
}

TEST_F(Sarawak, ARawSliceIsNeverTakenForTheDish) {
    play.tap("PlateTray");
    // The finished dish is carried to the bamboo, which refuses it, and then a raw slice of the
    // same dish goes to plate and bin. Neither drop may move the dish in place of the slice.
    for (auto [food, slice] : {std::pair{"pansuh", "ChickenSlice"}, {"umai", "SliceFish"}}) {
        std::string place = cook(food);
        drop(place, bamboo);
        drop(slice, plate);
        drop(slice, bin);
        EXPECT_EQ(dish(plate), Foods{}) << slice;
        EXPECT_EQ(state(place), Readiness::ready) << slice;
    }
    EXPECT_EQ(inside(bamboo), Foods{});
    EXPECT_EQ(lost, 0);
}

TEST_F(Sarawak, ARefusedDishGoesBackToItsOwnPan) {
    fill(pan2, {"Bun"});
    drop(pan2, pan1);
    EXPECT_EQ(inside(pan1), Foods{});
    // FryingPan2 still has the bun, so the midin lands in the pan that refused the bun a moment
    // ago. The next drag must bring the bun home and not there.
    play.tap("Midin").wait(0.5f);
    drop(pan2, "cloud");
    EXPECT_EQ(inside(pan1), Foods{"midin"});
    EXPECT_EQ(inside(pan2), Foods{"bun"});
}

TEST_F(Sarawak, APanForgetsTheLastLevel) {
    fill(pan1, {"Bun"});
    // The bun is still in the pan when the scene opens anew. If anything of it were kept, the pan
    // would refuse the egg.
    scenes::open("SarawakScene");
    play.wait(0.1f);
    find("Level")->setActive(false);
    fill(pan1, {"Egg"});
    EXPECT_EQ(inside(pan1), Foods{"egg"});
    drop(pan1, bin);
    EXPECT_EQ(inside(pan1), Foods{});
}

TEST_F(Sarawak, TheBestStoveTiesItsBambooAndNoneShakes) {
    auto& stove = *findNamed(StallTable::here().upgradeItem, "BrickStove");
    // The slot number is also the stove's level, so slot 1 is tried without a band and slots 2 and
    // 3 with one. The slots stay filled, so whichSlot() counts up and ends at 0 when none is free.
    for (int slot : {1, 2, 3}) {
        EXPECT_EQ(sarawak::StoveSlot::whichSlot(), slot);
        std::string name = "Slot" + std::to_string(slot);
        stove.level() = slot;
        fillBamboo();
        drop(bamboo, name);
        EXPECT_EQ(find(name)->child("band")->isOn(), slot >= 2);
        waitFor(name);
        play.wait(0.1f);
        EXPECT_EQ(find(name)->rotation, 0);
    }
    EXPECT_EQ(sarawak::StoveSlot::whichSlot(), 0);
}

TEST_F(Sarawak, TheSparePanTakesItsTimeAndBurnsWhenTheBoostEnds) {
    Object& spare = scenes::make("sarawak/spare-pan");
    spare.rename("Spare");
    spare.setWorldPosition({0, 2});
    RunningBoosts::instaCookBoost = RunningBoosts::superBurnerBoost = true;
    drop("Bun", "Spare");
    EXPECT_EQ(state("Spare"), Readiness::working);
    play.wait(20);
    EXPECT_EQ(state("Spare"), Readiness::ready);
    // The boosts kept the bun from burning although its time ran out long ago, so it spoils as
    // soon as they end.
    RunningBoosts::stopAll();
    play.wait(0.1f);
    EXPECT_EQ(state("Spare"), Readiness::spoilt);
}

TEST(SarawakTutorial, TheOldestMissedOneIsPlayedWhenAnyIsDue) {
    struct Case {
        int level;
        Foods missed;
        std::string played;
    };
    // At level 10 it is umai that makes a lesson due. With it missing, the older kompia is played
    // first; without it, kompia and midinDish stay missed and nothing is played.
    for (auto& [level, missed, played] : std::vector<Case>{
             {20, {"umai", "friedOysterPancake"}, "umai"},
             {10, {"kompia", "umai", "midinDish"}, "kompia"},
             {10, {"kompia", "midinDish"}, "none"},
             {10, {"ayamPansuh", "umai"}, "umai"},  // the first was left in a replay
         }) {
        Play play{"SarawakScene", Level{level}};
        for (auto& name : missed) Tutorial::find(name)->setDone(false);
        // The level was already running when the tutorials were marked as missed, so it has to
        // open again to choose.
        scenes::open("SarawakScene");
        play.wait(0.1f);
        auto* order = RunningLevel::the()->lesson;
        EXPECT_EQ(order ? order->lesson : "none", played) << level;
    }
}
