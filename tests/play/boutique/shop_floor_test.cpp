/*
 * Plays the boutique's floor, where customers are let in, get their wishes, try them on in a
 * booth, pay and leave, while the heroine works through a queue of taps. The fixture opens a level
 * and stops its routines, so customers come only when letIn takes one from the pool. Then run
 * queues taps and waits until the heroine is ready, and bring repeats that until a customer is
 * served. The tests at the end keep the routines running to check arrivals, the second chance and
 * the tutorial. Helpers look things up in the open scene, so a Play has to exist first.
 */
#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "engine/core/named.h"
#include "engine/scene/scene_file.h"
#include "hud/gui_manager.h"
#include "hud/inventory_strip.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/boutique/arrivals.h"

#include <gtest/gtest.h>

namespace boutique {
using Names = std::vector<std::string>;

static Heroine& heroine() { return *find<Heroine>(); }
static Booth& booth(const char* name) { return *find(name)->get<Booth>(); }
// Shoes name no place for trying, so whoever gets them goes to pay without using a booth.
static const ItemType clothes{"BajuKurung", Trying::room}, shoes{"Kasut"}, lipstick{"Lipstick", Trying::table};

static Names carried() {
    Names names;
    for (auto* item : heroine().itemList()) names.push_back(item->name);
    return names;
}

static Names shown(const std::vector<Ref<Sprite>>& pictures) {
    Names drawings;
    for (auto& picture : pictures)
        if (picture->visible) drawings.push_back(picture->drawing);
    return drawings;
}

// Changes a row of the table for one test.
struct OtherRow {
    LevelScoring& row;
    // Copied through the reference above, so row must stay declared before it. The destructor
    // writes the copy back even if the test stops early.
    LevelScoring before = row;
    explicit OtherRow(int number) : row(StallTable::of("Boutique").levelScoreData.levelScoring[number - 1]) {}
    ~OtherRow() { row = before; }
};

// A shop to which nobody comes but whom the test lets in.
struct BoutiqueFloor : testing::Test {
    std::optional<Play> play;

    void open(int number = 2) {
        play.emplace("BoutiqueScene", Level{number});
        theLevel().stopRoutines();
    }
    Customer& letIn(const char* who, const ItemType& wants) {
        // Nothing here is checked, so the pool must still have a customer to give.
        auto& customer = *find<ObjectPooling>()->getPooledObject("Customer")->get<Customer>();
        customer.setupItem(who, wants);
        play->waitUntil([&] { return customer.takesTap(); }).wait(0.3f);
        return customer;
    }
    // All taps are queued at once. With an empty list it just waits until the heroine has finished
    // what was queued before.
    void run(const Names& taps) {
        for (auto& name : taps) play->tap(name);
        play->waitUntil([] { return heroine().isReady(); });
    }
    void bring(Customer& customer) {
        while (customer.takesTap()) run({customer.openItems()[0]->name, customer.object().name()});
    }
    void waitForBubble(Customer& customer) {
        play->waitUntil([&] { return customer.bubble->object().isOn(); });
    }
};

TEST_F(BoutiqueFloor, ACustomerTriesHerDressOnLeavesAMessAndPaysWithoutATip) {
    open();
    auto& bride = letIn("bride", clothes);
    run({"Kasut1", "bride"});
    EXPECT_EQ(bride.openItems().size(), 1) << "shoes are not what she wants";
    bring(bride);
    // The shoes she refused are still in the heroine's hands.
    EXPECT_EQ(carried(), Names{"Kasut1"});
    waitForBubble(bride);
    EXPECT_EQ(shown(bride.bubble->icons), Names{"boutique-money"});
    EXPECT_EQ(booth("CRoom1").state(), Booth::State::cantUse);

    run({"Cashier", "CRoom1"});
    EXPECT_EQ(OtherData::moneyCollect(), theLevel().table().price("BajuKurung1"));
    EXPECT_EQ(booth("CRoom1").state(), Booth::State::canUse);
    EXPECT_EQ(theLevel().table().save().customerserve, 1);
    play->wait(8);
    EXPECT_FALSE(find("bride"));
}

TEST_F(BoutiqueFloor, WishesStandOneBelowTheOtherWithinTheirBubble) {
    open();
    WishBubble& bubble = *letIn("clerk", shoes).bubble;
    bubble.show({"boutique-baju-6", "boutique-baju-4", "boutique-baju-1"});  // the tallest
    play->wait(0.5f);
    auto corner = [](const Sprite& one, float part) {  // 0: the upper left, 1: the lower right
        Rect box = one.bounds();
        // Boxes count downwards in pixels and the world upwards in units, hence the minus sign and
        // the division.
        return one.object().matrix()(Vec2{box.x + box.w * part, -box.y - box.h * part} / pixelsPerUnit);
    };
    // Holds the lowest height not yet covered, starting at the paper's lower edge. Each wish must
    // begin above it and then raises it to its own upper edge, so the pictures are checked from
    // the bottom up.
    float free = corner(*bubble.paper, 1).y;
    for (auto& wish : bubble.icons) {
        EXPECT_FLOAT_EQ(wish->object().position.x, 0);
        EXPECT_GT(corner(*wish, 1).y, free) << wish->drawing;
        free = corner(*wish, 0).y;
    }
    EXPECT_LT(free, corner(*bubble.paper, 0).y);
}

TEST_F(BoutiqueFloor, WhoFindsNoCleanTableAsksForOneAndGetsItWhenItIsWiped) {
    open(20);
    bring(letIn("bride", lipstick));
    auto& clerk = letIn("clerk", lipstick);
    bring(clerk);
    waitForBubble(clerk);
    EXPECT_EQ(shown(clerk.bubble->icons), Names{"boutique-clean-table"}) << "the second table is locked";
    play->waitUntil([] { return booth("MakeupTable1").looksDirty(); });
    run({"MakeupTable1"});
    // The table never stands free for long: the waiting clerk takes it as soon as it is wiped.
    EXPECT_EQ(booth("MakeupTable1").state(), Booth::State::inUse);
    EXPECT_TRUE(ShopFloor::the().waitingTable.empty());
}

TEST_F(BoutiqueFloor, NineTapsWaitTheirTurnAndFourThingsAreCarried) {
    open();
    play->tap("BajuKurung1").tap("CRoom2");
    // The dress and the room are taps 1 and 2, and seven on the shoes make nine. The cashier would
    // be the tenth and gets no badge.
    for (int i = 0; i < 7; ++i) play->tap("Kasut1");
    play->tap("Cashier");
    EXPECT_EQ(Play::words("CRoom2/badge"), "2");
    EXPECT_EQ(Play::words("Kasut1/badge"), "9");
    EXPECT_EQ(Play::words("Cashier/badge"), "");
    run({});
    // One dress and three pairs of shoes fill the four places; the other four taps on the shoes
    // bring nothing.
    EXPECT_EQ(carried(), (Names{"BajuKurung1", "Kasut1", "Kasut1", "Kasut1"}));
    EXPECT_EQ(Play::words("Kasut1/badge"), "");
}

TEST_F(BoutiqueFloor, SlotsAreDeafWhileAnItemFlies) {
    open();
    auto& clerk = letIn("clerk", shoes);
    run({"BajuKurung1", "Kasut1"});
    // The wish begins to fade when its item is on the way, which is the moment at which the slots
    // must not react.
    play->tap("clerk").waitUntil([&] { return clerk.bubble->icons[0]->colour.a < 255; });
    play->tap("Slot 1").tap("Slot 1");
    run({});
    // The two taps would otherwise have thrown the dress away.
    EXPECT_EQ(carried(), Names{"BajuKurung1"});
    EXPECT_EQ(find("Slot 1")->child("item")->getBelow<Sprite>()->drawing, "boutique-baju-1");
    EXPECT_FALSE(find("Slot 2")->child("item")->getBelow<Sprite>()->visible);
}

TEST_F(BoutiqueFloor, ADoubleTapThrowsOneThingAway) {
    open();
    run({"BajuKurung1", "Kasut1"});
    play->tap("Slot 1").tap("Slot 1");
    // The shoes have moved up into the first slot, where the next tap finds them.
    EXPECT_EQ(carried(), Names{"Kasut1"});
    play->wait(0.3f).tap("Slot 1");
    EXPECT_EQ(carried(), Names{});
}

TEST_F(BoutiqueFloor, TheHeroineDoesNotFollowWhoHasLeftSinceTheTap) {
    open();
    auto& clerk = letIn("clerk", shoes);
    // Kept from before she leaves, since her own place changes as she walks out.
    Vec2 tapped = clerk.standPoint();
    // Two errands come first, so the clerk is gone by the time the heroine turns to the third tap.
    play->tap("BajuKurung1").tap("BajuKurung1").tap("clerk");
    clerk.walkOut();
    run({});
    EXPECT_LT((heroine().object().worldPosition() - tapped).length(), 0.25f);
}

TEST_F(BoutiqueFloor, EachVisitToTheCashierTakesOnePaymentInTheOrderOfTheQueue) {
    open();
    auto& clerk = letIn("clerk", shoes);
    bring(clerk);
    auto& mother = letIn("mother", shoes);
    bring(mother);
    // Both customers are waiting to pay, but one visit serves only the first in the queue.
    run({"Cashier"});
    EXPECT_TRUE(clerk.hasPaid());
    EXPECT_FALSE(mother.hasPaid());

    play->tap("Cashier").wait(0.5f);
    // She goes while the heroine is on this errand, so the money must stay at the price of one
    // pair.
    mother.walkOut();
    run({});
    EXPECT_EQ(OtherData::moneyCollect(), theLevel().table().price("Kasut1")) << "she left before it was rung up";
}

TEST_F(BoutiqueFloor, ACustomerOfThePoolComesBackWithNothingOfHerLastVisit) {
    open(30);
    for (int visit = 1; visit <= 3; ++visit) {
        auto& mother = letIn("mother", clothes);
        // More pictures than wishes would mean that some were left from her last visit.
        EXPECT_EQ(shown(mother.bubble->icons).size(), mother.openItems().size());
        EXPECT_LE(mother.openItems().size(), 3);
        // Patience is a fraction here, 1 being full.
        EXPECT_GT(mother.patienceLeft(), 0.95f);
        // Nobody serves her, so she leaves by herself and adds one to the lost customers on each
        // visit.
        play->waitUntil([] { return !find("mother"); }, 90);
        EXPECT_EQ(theLevel().lost, visit);
    }
    EXPECT_TRUE(ShopFloor::the().allCustomers().empty());
}

TEST_F(BoutiqueFloor, PatienceThatEndsDuringTheLastHandoverIsFullAgain) {
    open();
    auto& bride = letIn("bride", clothes);
    run({"BajuKurung1"});
    // The heroine is put beside the bride so that no walk uses up the last moments.
    heroine().object().setWorldPosition(bride.standPoint());
    // The fraction times the level's patience gives seconds, so the handover starts with less than
    // 0.3 of them left.
    play->waitUntil([&] { return bride.patienceLeft() * theLevel().patience < 0.3f; });
    run({"bride"});
    waitForBubble(bride);
    EXPECT_EQ(bride.state(), Customer::State::paying);
    EXPECT_EQ(theLevel().lost, 0);
}

TEST_F(BoutiqueFloor, WhoLeavesOnHerWayToARoomFreesIt) {
    open();
    auto& bride = letIn("bride", clothes);
    bring(bride);
    // The room is already held while she is still walking to it, so leaving has to give it back.
    EXPECT_EQ(booth("CRoom1").state(), Booth::State::inUse);
    bride.walkOut();
    EXPECT_EQ(ShopFloor::the().freeBooth(Trying::room), &booth("CRoom1"));
}

TEST_F(BoutiqueFloor, WhenAllWaitingPointsAreTakenTheQueueGrowsUpwardsOnTheFloor) {
    open();
    auto& shop = ShopFloor::the();
    auto& anybody = letIn("bride", shoes);
    for (int i = 0; i < 9; ++i) {
        // The queue is new in every round, so its first entry is the place just given.
        ShopFloor::Queue own;
        Vec2 spot = shop.join(own, anybody, *shop.atCashier);
        EXPECT_TRUE(find<WalkableFloor>()->isWalkable(spot));
        EXPECT_GE(spot.y, shop.atCashier->object().worldPosition().y);
        for (auto& held : shop.allCustomers()) EXPECT_GE((held.spot - spot).length(), 1);
        // Handing the place to the shop makes it count as taken for the next round, which must
        // then keep a distance of at least 1 from it.
        shop.waitingCounter.push_back(own[0]);
    }
}

TEST(BoutiqueLevel, NobodyComesWhileAllCustomersOfThePoolAreInTheShop) {
    Play play{"BoutiqueScene", Level{30}};
    auto& pool = *find<ObjectPooling>();
    // A second kind of object in the pool must not count as customers, so the capacity is read
    // from the first entry alone.
    pool.itemsToPool.push_back({.amountToPool = 5, .objectToPool = find("Carpet")});
    int capacity = pool.itemsToPool[0].amountToPool;
    // Long enough that nobody gives up during the 80 seconds and makes room for another.
    theLevel().patience = 100;
    play.wait(80);
    auto* arrivals = find<BoutiqueArrivals>();
    EXPECT_EQ(arrivals->toCome(), theLevel().row().noOfCustomer - capacity);
    find<Customer>()->walkOut();
    play.wait(14);
    // One customer left, so exactly one more has come in.
    EXPECT_EQ(arrivals->toCome(), theLevel().row().noOfCustomer - capacity - 1);
    theLevel().timeLimit = 0;
    EXPECT_EQ(arrivals->toCome(), 0) << "nobody comes once the time is over";
}

TEST(BoutiqueLevel, ASecondChanceBringsTwoCustomers) {
    Play play{"BoutiqueScene", Level{2}};
    play.waitUntil([] { return find("Yes"); }, 300).wait(1);
    int lost = theLevel().lost;
    // The tap on the shoes shows that the heroine takes orders again after the break.
    play.tap("Yes").waitUntil([] { return !find("Continue"); }).wait(4).tap("Kasut1");
    EXPECT_FALSE(heroine().route().empty());
    play.waitUntil([] { return find("Continue"); }, 300);
    // Nobody is served, so both extra customers are lost as well.
    EXPECT_EQ(theLevel().lost, lost + 2);
}

TEST(BoutiqueLevel, TheTutorialCantBeLeftBehindByEarlyTaps) {
    OtherRow first(1);
    // The row allows three wishes, yet the loop below expects no more than one during the
    // tutorial. It is changed before the scene is opened.
    first.row.maxDishOrdered = 3;
    Play play{"BoutiqueScene", Level{1}};
    std::vector<int> keys;
    // The bound ends the loop after 2000 rounds of 0.1 seconds if the tutorial never finishes.
    for (int i = 0; i < 2000 && TutorialCore::tutorial; ++i) {
        if (auto* customer = find<Customer>(); customer && !find("Next")) {
            EXPECT_LE(customer->openItems().size(), 1);
            // Tapping the customer in every round, whatever the tutorial asks for, provides the
            // early taps.
            play.tap(customer->object().name());
        }
        if (auto act = tutorialAct()) perform(play, *act);
        play.wait(0.1f);
        int key = GameDataPlayerPrefs::getInt("BoutiqueTutorial", 0);
        // Only changes are noted, so the list shows the order of the stored steps and not how long
        // each lasted.
        if (keys.empty() || keys.back() != key) keys.push_back(key);
    }
    EXPECT_EQ(keys, (std::vector{0, 1, 2, 3, 5, 6, 7, 16}));
    EXPECT_EQ(theLevel().served, 1);

    for (int stored : {16, 15}) {
        GameDataPlayerPrefs::setInt("BoutiqueTutorial", stored);
        scenes::open("BoutiqueScene");
        play.wait(0.1f);
        EXPECT_TRUE(TutorialCore::tutorial) << "the first level always has it";
        // Opening the level again removes the stored step, be it the final 16 or the 15 before it.
        EXPECT_FALSE(GameDataPlayerPrefs::hasKey("BoutiqueTutorial"));
    }
}

TEST(BoutiqueLevel, ForgetsThatAnotherStallsTutorialWasLeftInItsLastWords) {
    GameDataPlayerPrefs::setInt("BandungTutorial", 4);
    SaveData::gameData().curTutorial = "bandung";
    Play play{"BoutiqueScene", Level{2}};
    EXPECT_EQ(SaveData::gameData().curTutorial, "");
    // Only the mark of the current tutorial is cleared; the other stall's stored step stays as it
    // was.
    EXPECT_EQ(GameDataPlayerPrefs::getInt("BandungTutorial", 0), 4);
}
}  // namespace boutique
