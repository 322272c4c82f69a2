/*
 * Goes through the menus between levels: level lists, item shops, dining rooms and the tutorial of
 * the first visit. A test usually writes prices, levels and the wallet into the stall tables and
 * the save, opens a menu with Play, taps its buttons and compares the same data with the words on
 * the screen. The writing comes first because a menu also mends and shows what it finds when it
 * opens. Building takes real time, so tests set the clock by hand instead of waiting. Some tests
 * are repeated for each stall.
 */
#include "devtools/play.h"
#include "engine/core/named.h"
#include "engine/core/numbers.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/ui/button.h"
#include "foundation/date_time.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "stall/engine/shops/interior_in_play.h"
#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/payment_panel.h"
#include "stall/engine/shops/waiting_bar.h"
#include "tables/stall_table.h"
#include "tests/play/each_stall.h"

#include <gtest/gtest.h>

namespace {
StallTable& kitchen() { return StallTable::of("Kitchen"); }
StallTable& breakfast() { return StallTable::of("Breakfast"); }
// The result of findNamed is used without a check, so the name has to be in the list.
auto& row(auto& rows, const std::string& name) { return *findNamed(rows, name); }
// The row is const but its level() and unlock() can still be assigned, which is how tests set the
// player's progress.
const UpgradeItem& item(const std::string& name) { return row(kitchen().upgradeItem, name); }
const UpgradeItem& thing(const std::string& name) { return row(kitchen().upgradeInteriorItem, name); }

constexpr auto words = Play::words;
bool canUse(const std::string& button) { return find(button)->get<Button>()->isInteractable(); }

// A player who knows the menus.
void experienced(float coins, int gems = 0) {
    // Two of these keys are overwritten just below, so only FirstTimeItem and FirstTimeInterior
    // keep the 9.
    for (auto key : {"FirstTimePlaying", "FirstTimeLevel", "FirstTimeItem", "FirstTimeInterior"})
        GameDataPlayerPrefs::setInt(key, 9);
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    GameDataPlayerPrefs::setInt("FirstTimeLevel", 1);
    SaveData::gameData().totalMoney = coins;
    SaveData::gameData().gems = gems;
}
}  // namespace

TEST(LevelList, ShowsWhatIsOpenAndWhatWasWon) {
    auto& levels = kitchen().levelScoreData.levelScoring;
    // A score equal to the mark for two stars earns two and not three. Of the unlock values, 1
    // opens level 2, while 2 leaves level 3 shut and without its number.
    levels[0].playerHighScore() = levels[0].scoreStar2;
    levels[1].unlock() = 1;
    levels[2].unlock() = 2;
    experienced(0);
    Play play{"LevelSelect"};
    EXPECT_TRUE(find("Level 1")->child("star 2/won")->isActive());
    EXPECT_FALSE(find("Level 1")->child("star 3/won")->isActive());
    EXPECT_FALSE(find("Level 2")->child("star 1/won")->isActive());
    EXPECT_TRUE(find("Level 2")->child("number")->isActive());
    EXPECT_FALSE(canUse("Level 3"));
    EXPECT_FALSE(find("Level 3")->child("number")->isActive());

    play.tap("Level 2")
        .wait(1)
        .tap("Understood")
        .wait(1)
        .tap("Start")
        .waitUntil([] { return World::the().scene() == "CookingScene"; }, 5);
    EXPECT_EQ(World::the().scene(), "CookingScene");
    // level() counts from 0, so the button of Level 2 gives 1.
    EXPECT_EQ(kitchen().level(), 1);
}

TEST(LevelList, OpensTheFirstLevelOfASaveThatHasItLocked) {
    // Level 2 is checked as well, to show that the list opens the first level alone.
    kitchen().levelScoreData.levelScoring[0].unlock() = 0;
    experienced(0);
    Play play{"LevelSelect"};
    EXPECT_TRUE(canUse("Level 1"));
    EXPECT_FALSE(canUse("Level 2"));
}

TEST(LevelList, MendsOldPricesOnceButNotOfWhatWasBought) {
    auto& nasi = row(kitchen().priceData, "Nasi Lemak");
    auto& sambal = row(kitchen().priceData, "Sambal");
    // Both goods get an old price, but only Sambal has been upgraded. The first visit puts Nasi
    // Lemak back to its original price and leaves Sambal at 50. The second visit leaves even Nasi
    // Lemak at 50, because the mending is done once.
    nasi.price() = sambal.price() = 50;
    item("Sambal").level() = 1;
    experienced(0);
    // The Play is a temporary, so the menu is opened and let go in one statement.
    Play{"LevelSelect"};
    EXPECT_EQ(nasi.price(), nasi.originalPrice);
    EXPECT_EQ(sambal.price(), 50);
    nasi.price() = 50;
    Play{"LevelSelect"};
    EXPECT_EQ(nasi.price(), 50);
}

TEST(ItemShop, CoinsBuyABetterPrice) {
    experienced(100);
    row(kitchen().priceData, "Nasi Lemak").price() = 50;  // an old price; nothing was bought yet
    Play play{"UpgradeKitchen"};
    // Not the 50 written above: the shop has put the old price right while opening.
    EXPECT_EQ(words("value/now"), "6");
    EXPECT_EQ(words("value/after"), "7");
    play.tap("BuyForCoins").wait(1);
    EXPECT_EQ(item("NasiLemak").level(), 1);
    EXPECT_EQ(SaveData::gameData().totalMoney, 100 - item("NasiLemak").upgradeStat[0].price);
    EXPECT_EQ(words("value/now"), "7");
    // The price row has a space in its name and the shop's item has none; the purchase has to
    // reach both.
    EXPECT_EQ(row(kitchen().priceData, "Nasi Lemak").price(), 7);
    EXPECT_EQ(SaveData::gameData().kitchenData.numberupgradeItem, 1);
    EXPECT_GT(SaveData::gameData().playerExp, 0);
}

TEST(ItemShop, AnUtensilCooksFasterUntilItCanNotGetBetter) {
    experienced(10000);
    // High enough that the step isn't refused for the player's level.
    SaveData::gameData().playerLevel = 50;
    item("Pan").unlock() = true;
    // One step is left, so the purchase below takes it and there is nothing more to offer.
    item("Pan").level() = 2;
    Play play{"UpgradeKitchen"};
    auto& time = row(kitchen().maxCookTime, "Pan");
    Seconds before = time.maxTime();
    play.tap("Pan").tap("BuyForCoins").wait(1);
    EXPECT_EQ(time.maxTime(), before - 1);
    EXPECT_EQ(words("BuyForCoins"), "Max");
    EXPECT_FALSE(canUse("BuyForCoins"));
    EXPECT_FALSE(canUse("BuyForGems"));
    EXPECT_EQ(words("value/now"), toText(time.maxTime()));
    EXPECT_FALSE(find("value")->child("after")->isActive()) << "nothing comes after the last step";
    EXPECT_FALSE(find("value")->child("arrow")->isActive());
}

TEST(ItemShop, SaysThatTheStovesSecondsComeOnTopOfThoseOfItsPots) {
    experienced(0);
    item("Pot").unlock() = item("Stove").unlock() = true;
    Play play{"UpgradeKitchen"};
    play.tap("Pot");
    EXPECT_EQ(words("value/words"), "Ready in (s)");
    play.tap("Stove");
    EXPECT_EQ(words("value/words"), "Added to pots and pans (s)");
}

TEST(ItemShop, TellsTimesWithoutTheErrorOfTheirSum) {
    experienced(10000);
    SaveData::gameData().playerLevel = 50;
    item("Dispenser").unlock() = true;
    Play play{"UpgradeKitchen"};
    play.tap("Dispenser");
    // The steps are 0.4 apart, which a binary fraction can't hold exactly, so unrounded text would
    // show stray digits. What is offered as the next value in one round has to be the present
    // value after buying.
    for (auto* time : {"1.6", "1.2", "0.8"}) {
        EXPECT_EQ(words("value/after"), time);
        play.tap("BuyForCoins").wait(1);
        EXPECT_EQ(words("value/now"), time);
    }
}

TEST(Shops, ADoubleClickBuysOnce) {
    auto& step = item("NasiLemak").upgradeStat[0];
    struct Case {
        std::string scene;
        std::vector<std::string> way;
        std::string button;
        float coins;
        int gems;
    };
    // Each case lists the taps that lead to the button and what a single purchase changes. The
    // third, for example, gives 1000 coins for 10 gems, so counting the double click twice would
    // give 2000 for 20.
    for (auto& [scene, way, button, coins, gems] : std::vector<Case>{
             {"UpgradeKitchen", {}, "BuyForCoins", -step.price, 0},
             {"UpgradeKitchen", {}, "BuyForGems", 0, -step.gems},
             {"UpgradeKitchen", {"moneyGeneral"}, "CoinsForGems", 1000, -10},
             {"LevelSelect", {"MenuButton", "BuyBoosts"}, "buy", 0, -2},
         }) {
        experienced(5000, 100);
        item("NasiLemak").level() = 0;  // the next step needs a higher player level
        Play play{scene};
        for (auto& button : way) play.wait(1).tap(button);
        // No wait lies between the two taps. For the shop's items a second purchase would be
        // refused for the player's level, so the empty reason below shows that the second tap
        // wasn't even tried.
        play.wait(1).tap(button).tap(button).wait(1);
        EXPECT_EQ(SaveData::gameData().totalMoney, 5000 + coins) << button;
        EXPECT_EQ(words("reason/words"), "") << "nothing was refused";
        EXPECT_EQ(SaveData::gameData().gems, 100 + gems) << button;
        // A panel may still be open after the purchase and must not get in the way of the next
        // case.
        GUIManager::the().closePanel();
    }
}

TEST(ItemShop, SaysWhatIsMissing) {
    experienced(5, 100);
    Play play{"UpgradeKitchen"};
    // Five coins are too few. The 100 gems are not taken instead; a panel opens and the item stays
    // as it was.
    play.tap("BuyForCoins").wait(1);
    EXPECT_EQ(item("NasiLemak").level(), 0);
    EXPECT_EQ(SaveData::gameData().totalMoney, 5);
    EXPECT_EQ(GUIManager::the().currentPanel, GUIManager::the().areyouSureCoins);
    GUIManager::the().closePanel();
    play.wait(1);

    item("NasiLemak").level() = 1;  // the next step needs player level 2
    play.tap("NasiLemak").tap("BuyForGems").wait(1);
    EXPECT_EQ(words("reason/words"), "Requires player level 2");
    EXPECT_EQ(item("NasiLemak").level(), 1);
    EXPECT_EQ(SaveData::gameData().gems, 100);
    // The refusal goes away by itself: three seconds after the tap it is no longer there.
    play.wait(2);
    EXPECT_EQ(find("reason"), nullptr);
}

TEST(ItemShop, PutsLockedGoodsLast) {
    experienced(0);
    Play play{"UpgradeKitchen"};
    std::vector<std::string> names;
    // The children stand in the order in which they are shown, so this reads the list from the
    // top.
    for (auto& entry : find("goods")->children()) names.push_back(entry->name());
    // If there were fewer than five, empty names would fill the rest and the comparison would
    // fail.
    names.resize(5);
    EXPECT_EQ(names, (std::vector<std::string>{"NasiLemak", "TelurRebus", "Timun", "Sambal", "KopiO"}));
    EXPECT_FALSE(canUse("KopiO"));
    EXPECT_EQ(find("Steamer"), nullptr);
}

// What is locked can be looked at, but must not seem to be for sale.
TEST(ShopsOfLaterStalls, SayWhichLevelBringsWhatIsLocked) {
    experienced(0);
    Play shop{"UpgradeBakery", Level{1}};
    EXPECT_EQ(words("Pretzel/lock/from"), "Level 7");
    Play room{"UpgradeInteriorBoutique", Level{1}};
    EXPECT_EQ(words("Hanger2/more/from"), "Level 20");
    // The level is told in two places, beside the thing in the room and in the list that info
    // opens.
    room.tap("Carpet").tap("info").wait(1);
    EXPECT_EQ(words("Hanger2 entry/lock/from"), "Level 20");
}

TEST(ShopsOfLaterStalls, ShowTheChosenItemEvenWhereItStandsFarDown) {
    experienced(0);
    Play play{"UpgradeNoodles", Level{20}};
    play.wait(1);
    Object& mee = *find("Mee");
    // The ray meets this button only if the list has moved far enough to show it and nothing lies
    // over it.
    EXPECT_EQ(ui::raycast(picking::placeOf(mee))->getAbove<ItemButton>(), mee.get<ItemButton>());
}

TEST(DiningRoom, ATableIsBuiltInRealTimeAndThenCollected) {
    experienced(100);
    auto now = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
    // With the clock held still, the ten minutes don't run down while the test waits in game time.
    DateTimeHelper::setNow(now);
    Play play{"UpgradeInteriorKitchenScene"};
    play.tap("TableChair").tap("buy").wait(1);
    // The table costs 60 of the 100 coins.
    EXPECT_EQ(SaveData::gameData().totalMoney, 40);
    EXPECT_TRUE(thing("TableChair").upgrading());
    EXPECT_EQ(words("time"), "00:10:00");
    EXPECT_EQ(find("speedUp"), nullptr) << "no videos here";
    play.tap("TableChair").wait(1);
    EXPECT_EQ(find("panel"), nullptr);  // nothing to buy meanwhile

    // Exactly at the end, with no second left, the wait has to count as over.
    DateTimeHelper::setNow(now + std::chrono::minutes(10));
    play.wait(1).tap("done").wait(1);
    EXPECT_EQ(thing("TableChair").level(), 1);
    EXPECT_FALSE(thing("TableChair").upgrading());
    // The start time has to go together with the flag, so that nothing of the finished wait is
    // left behind.
    EXPECT_FALSE(SaveData::gameData().kitchenData.checkUpgradeTimeRecord("TableChair"));
    EXPECT_EQ(words("patience of all"), "+3 s");
}

TEST(DiningRoom, GemsFinishAtOnce) {
    experienced(0, 5);
    Play play{"UpgradeInteriorKitchenScene"};
    play.tap("Fan").tap("info").wait(1).tap("BuyForGems").wait(1);
    // The fan costs 4 of the 5 gems, so the one left can't pay for finishing at once.
    EXPECT_EQ(SaveData::gameData().gems, 1);
    EXPECT_TRUE(thing("Fan").upgrading());
    play.tap("instant").wait(1);
    EXPECT_EQ(find("done"), nullptr);  // 4 gems, and there is only one
    GUIManager::the().closePanel();
    play.wait(1);
    // Exactly the price has to be enough, and it leaves nothing.
    SaveData::gameData().gems = 4;
    play.tap("instant").wait(1).tap("done").wait(1);
    EXPECT_EQ(SaveData::gameData().gems, 0);
    EXPECT_EQ(thing("Fan").level(), 1);
    play.tap("Fan");
    EXPECT_EQ(words("buy"), "Max Level");
    EXPECT_FALSE(canUse("buy"));
}

TEST(DiningRoom, ADoubleClickOnThePriceInCoinsTakesNoGems) {
    experienced(100, 5);
    Play play{"UpgradeInteriorKitchenScene"};
    play.tap("TableChair").wait(1);
    Vec2 price = picking::placeOf(*find("buy")) + Vec2{120, 0};  // where "finish now" will lie
    // The finger is moved directly, because the second tap has to hit the same point even though
    // another button lies there by then.
    for (int half = 0; half < 2; ++half) {
        finger::begin(price);
        finger::end(price);
        play.wait(0.2f);
    }
    play.wait(1);
    EXPECT_TRUE(thing("TableChair").upgrading());
    EXPECT_EQ(SaveData::gameData().gems, 5);
}

TEST(DiningRoom, AWaitThatBeganWhileTheClockWasAheadBeginsNow) {
    experienced(100);
    auto now = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
    DateTimeHelper::setNow(now + std::chrono::years(3));
    Play play{"UpgradeInteriorKitchenScene"};
    play.tap("TableChair").tap("buy").wait(1);
    // The build now seems to have begun three years from now. Counted from there it would take
    // three years and ten minutes; instead it starts again with its ten minutes.
    DateTimeHelper::setNow(now);
    play.wait(1);
    EXPECT_EQ(words("time"), "00:10:00");
    DateTimeHelper::setNow(now + std::chrono::minutes(10));
    play.wait(1);
    EXPECT_TRUE(find("done"));
}

TEST(DiningRoom, TellsTheTimeLeft) {
    // The first number is the time gone and the second the whole, in seconds. 100 of 90000 leave
    // 89900, which is 24:58:20 and is told as 00:58:20 without the day. After -60 of 600 there are
    // 660 left, told as 00:11:00, and the part doesn't turn negative.
    const std::vector<std::tuple<Waiting, std::string, float, bool>> cases{
        {{100, 90000}, "00:58:20", 0.0011f, false},  // whole days are not told
        {{1800, 3600}, "00:30:00", 0.5f, false},
        {{-60, 600}, "00:11:00", 0.1f, false},  // the player's clock was put back
        {{600, 600}, "00:00:00", 1, true},
    };
    for (auto& [waiting, left, part, over] : cases) {
        EXPECT_EQ(waiting.left(), left);
        EXPECT_NEAR(waiting.part(), part, 0.001f);
        EXPECT_EQ(waiting.over(), over);
    }
}

TEST(DiningRoom, IsSeenFromTheKitchen) {
    thing("TableChair").level() = 2;
    thing("Fan").level() = 7;  // an old save; there is only one step
    experienced(0);
    Play play{"CookingScene"};
    EXPECT_TRUE(find("left table")->get<Sprite>()->visible);
    EXPECT_EQ(find("right table")->get<Sprite>()->drawing, "interior-table-2");
    EXPECT_TRUE(find("fan")->get<Sprite>()->visible);
    EXPECT_FALSE(find("flower")->get<Sprite>()->visible);
    // Opening the kitchen has brought the level down to the one step that exists.
    EXPECT_EQ(thing("Fan").level(), 1);
    // Two steps of the table and one of the fan, three seconds each. The 7 in the old save must
    // not count.
    EXPECT_EQ(kitchen().morePatience(), 3 + 3 + 3);
}

struct AnyMenu : OfEachStall {};
FOR_EACH_STALL(AnyMenu);

TEST_P(AnyMenu, ChangesItsLanguageWhole) {
    auto texts = [] {
        std::vector<std::string> seen;
        for (auto* text : World::the().all<Text>())
            if (text->object().isOn()) seen.push_back(text->words);
        // Two openings of a scene need not list their texts in the same order, so only the words
        // are compared.
        std::ranges::sort(seen);
        return seen;
    };
    experienced(0);
    for (auto& scene : {stall.levels, stall.shop, stall.interior}) {
        LocalizationManager::changeLanguage("Malay");
        // The temporary Play ends with this statement, but its scene stays in the World, where
        // texts() reads it. This gives the words to expect: those of a menu that was opened in
        // Malay.
        Play{scene}.wait(1);
        auto inMalay = texts();
        // Now the menu opens in English and the language changes while it is shown. A text that
        // keeps its old words makes the two lists differ.
        LocalizationManager::changeLanguage("English");
        Play play{scene};
        play.wait(1);
        LocalizationManager::changeLanguage("Malay");
        play.wait(1);
        EXPECT_EQ(texts(), inMalay) << scene;
    }
}

TEST_P(AnyMenu, ATabOfTheShopOpensOnAThingThatThePlayerHas) {
    auto& table = StallTable::of(stall.name);
    auto tabs = table.shops.tabs;
    // A shop without tabs is checked once under an empty name, which below means no tap and goods
    // of any category.
    if (tabs.empty()) tabs.push_back("");
    experienced(0);
    for (int level : {1, 2, 9}) {
        // The stall itself is opened at that level first, so the shop then finds the goods that
        // the level has brought.
        Play{stall.play, Level{level}}.wait(0.1f);
        Play play{stall.shop};
        for (auto& tab : tabs) {
            if (!tab.empty()) play.tap(tab).wait(0.5f);
            // The chosen item is known only by its title on the screen, so each item's name is put
            // into the present language and compared with that.
            auto isShown = [&](const UpgradeItem& one) {
                return LocalizationManager::localize(table.textKey(one)) == words("Offer/title/words");
            };
            auto shown = std::ranges::find_if(table.upgradeItem, isShown);
            ASSERT_NE(shown, table.upgradeItem.end()) << tab;
            bool hasAny = std::ranges::any_of(
                table.upgradeItem, [&](auto& one) { return one.unlock() && (tab.empty() || one.category == tab); });
            // Where the player has nothing of a tab, a locked item is what has to be shown.
            EXPECT_EQ(shown->unlock(), hasAny) << level << " " << tab << ": " << shown->name;
        }
    }
}

struct AnyDiningRoom : OfEachStall {};
FOR_EACH_STALL(AnyDiningRoom);

TEST_P(AnyDiningRoom, ShowsInPlayAllThatWasBought) {
    auto& things = StallTable::of(stall.name).upgradeInteriorItem;
    // One step is bought of each thing before the stall opens, so every picture has to be that of
    // the first step.
    for (auto& one : things) one.level() = 1;
    Play play{stall.play, Level{30}};
    auto* room = find<InteriorInPlay>();
    if (!room) GTEST_SKIP() << "its furniture is part of the play";
    for (auto& one : things) {
        // Finds the place by the name of its item. A thing that can be bought but has no place in
        // the stall would never be seen.
        auto place = std::ranges::find(room->place, one.name, &InteriorPlace::item);
        ASSERT_NE(place, room->place.end()) << one.name;
        for (auto& sprite : place->sprites) {
            EXPECT_TRUE(sprite->visible) << one.name;
            EXPECT_EQ(sprite->drawing, one.upgradeStat[0].sprite);
        }
    }
}

// A bubble's buttons take gems or start a video without asking, so none may lie where a player aims at something else.
TEST_P(AnyDiningRoom, WhatIsBeingBuiltCoversNoOtherThingAndHasItsButtonsInFront) {
    const Stall& stall = stallOf(GetParam());
    const StallTable& table = StallTable::of(stall.name);
    GameDataPlayerPrefs::setInt("FirstTimeInterior", 1);
    for (auto& built : table.upgradeInteriorItem) {
        built.upgrading() = true;
        // The flag alone is not enough: the wait also needs its start, and one that starts now is
        // still running when the bubble is looked at.
        table.timers().setUpgradeTimeRecords(table.timerName(built), DateTimeHelper::unixNow());
        Play{stall.interior}.wait(1);
        for (auto* thing : World::the().all<InteriorThing>()) {
            Object* hit = ui::raycast(picking::placeOf(thing->object()));
            // The ray may hit a part of a thing, so this climbs to the thing that the part belongs
            // to. No hit gives null, which fails as well.
            auto* owner = hit ? hit->getAbove<InteriorThing>() : nullptr;
            // A thing may lie under its own bubble.
            if (thing->object().name() == built.name) continue;
            EXPECT_TRUE(owner == thing) << thing->object().name() << " lies under " << (hit ? hit->name() : "")
                                        << " while " << built.name << " is built";
        }
        for (auto* name : {"speedUp", "instant"}) {
            Object* button = find(name);
            // Not every dining room offers both ways to shorten the wait.
            if (!button) continue;
            const Rect box = button->get<Sprite>()->bounds();
            for (float along : {0.1f, 0.5f, 0.9f}) {  // its upper edge, where the HUD is near
                // The bounds count downwards and the button's own space upwards, hence the minus
                // signs. The point lies a tenth of the height below the upper edge.
                Vec2 point{box.x + box.w * along, -box.y - box.h * 0.1f};
                // The point goes from the button's own space to the world and then to the screen,
                // where the ray starts.
                Object* hit = ui::raycast(view::toScreen(button->matrix()(point)));
                EXPECT_TRUE(hit && hit->getAbove<Button>() == button->get<Button>())
                    << name << " of " << built.name << " lies under " << (hit ? hit->name() : "nothing");
            }
        }
        // Only one thing is built at a time, so a bubble found in the next round belongs to that
        // round.
        built.upgrading() = false;
    }
}

TEST(BreakfastMenus, ItsShopHasTabsAndMendsPricesOfWhatWasBought) {
    row(breakfast().upgradeItem, "Bubur").level() = 2;
    // Level and price don't agree now. The shop goes by the level, so it shows 7 and not the lower
    // price.
    row(breakfast().priceData, "Bubur").price() = 5.4f;  // as if nothing had been bought
    experienced(500);
    Play play{"UpgradeBreakfast"};
    EXPECT_EQ(words("value/now"), "7");
    play.tap("Equipment").wait(1);
    EXPECT_EQ(find("Bubur"), nullptr);
    EXPECT_EQ(find("goods")->child(0)->name(), "Dispenser");
    EXPECT_EQ(words("value/words"), "Ready in (s)");
    EXPECT_EQ(words("obstacle/words"), "Opens at level 5") << "the player has nothing of this list yet";
    EXPECT_FALSE(canUse("BuyForCoins") || canUse("BuyForGems"));
}

TEST(BreakfastMenus, PlatesShowWhatALevelBringsUntilItIsWon) {
    auto& levels = breakfast().levelScoreData.levelScoring;
    levels[0].playerHighScore() = levels[0].scoreStar1;
    experienced(0);
    Play play{"BreakfastLevelSelect"};
    // An open level and a locked one have separate icons, so both are tried. An empty answer means
    // that neither is shown.
    auto brings = [](int level) -> std::string {
        for (auto* name : {"icon", "locked icon"})
            if (Object* place = find("Level " + std::to_string(level))->child(name); place->isActive())
                return place->child("picture")->get<Sprite>()->drawing;
        return "";
    };
    EXPECT_EQ(brings(1), "");
    EXPECT_EQ(brings(2), "");
    EXPECT_EQ(brings(5), "teh-tarik");
}

TEST(BreakfastMenus, AVideoTakesHalfOfTheWait) {
    auto now = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
    DateTimeHelper::setNow(now);
    experienced(2500);
    Play play{"UpgradeInteriorBreakfast"};
    play.tap("Fan").tap("buy").wait(1);
    DateTimeHelper::setNow(now + std::chrono::seconds(100));
    auto* bar = find("waiting")->get<WaitingBar>();
    play.phone.adNetwork.outcome = LocalAdNetwork::Outcome::Fails;
    play.tap("speedUp").wait(5);
    // Of 600 seconds 100 are gone, which leaves 500 or 8:20. The video that failed has taken
    // nothing off.
    EXPECT_EQ(words("time"), "00:08:20");
    play.phone.adNetwork.outcome = LocalAdNetwork::Outcome::Watched;
    play.tap("speedUp").wait(5);
    EXPECT_EQ(words("time"), "00:03:20");  // of ten minutes, 100 s and five minutes are gone
    EXPECT_FALSE(find("speedUp"));
    // The button is gone, so the bar is asked directly. Another video for the same step must not
    // shorten it again.
    bar->speedupUpgrade();
    play.wait(5);
    EXPECT_EQ(words("time"), "00:03:20") << "one for each step";

    // An hour is more than the wait that is left, so the first step can be collected and the
    // second bought.
    now += std::chrono::hours(1);
    DateTimeHelper::setNow(now);
    play.wait(1).tap("done").wait(2).tap("Fan").tap("buy").wait(1);
    EXPECT_TRUE(find("speedUp")) << "the next step can be shortened too";
}

TEST(StallWays, TheWayToPayIsChosenUnlessAStepTakesBoth) {
    kitchen().shops.payment = Payment::choice;
    auto& steps = row(kitchen().upgradeItem, "NasiLemak").upgradeStat;
    // Each step costs 100 coins or 2 gems, and the last one costs both. Fields not named here go
    // back to their defaults; only the picture is kept.
    for (auto& step : steps) step = {.price = 100, .gems = 2, .both = &step == &steps.back(), .sprite = step.sprite};
    experienced(250, 3);
    Play play{"UpgradeKitchen"};
    auto wallet = [] { return std::pair<float, int>(SaveData::gameData().totalMoney, SaveData::gameData().gems); };
    // The first step takes coins, 250 to 150, and the second gems, 3 to 1. The last asks for 100
    // coins and 2 gems, so it is refused until the gems are set to 2 and then leaves 50 and 0.
    play.tap("Buy").wait(1);
    EXPECT_EQ(wallet(), std::pair(150.f, 3));
    play.tap("WithGems").tap("Buy").wait(1);
    EXPECT_EQ(wallet(), std::pair(150.f, 1));
    // A step that takes both leaves nothing to choose.
    EXPECT_FALSE(canUse("WithCoins"));
    play.tap("Buy").wait(1);
    EXPECT_EQ(wallet(), std::pair(150.f, 1)) << "too few gems: no coins are taken either";
    GUIManager::the().closePanel();
    GUIManager::the().setPlayerGems(2);
    play.wait(1).tap("Buy").wait(1);
    EXPECT_EQ(wallet(), std::pair(50.f, 0));
    EXPECT_EQ(item("NasiLemak").level(), 3);
}

// New players are taken from the shop to the dining room, and can always leave in the end: also those who try to pay
// with gems, and wait until the table is built.
struct FirstVisit : testing::TestWithParam<bool> {};
INSTANTIATE_TEST_SUITE_P(Pays, FirstVisit, testing::Bool(),
                         [](auto& rich) { return rich.param ? "WithGems" : "Nothing"; });

TEST_P(FirstVisit, TeachesToBuyAndToBuild) {
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    SaveData::gameData().gems = GetParam() ? 9 : 0;
    auto now = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
    DateTimeHelper::setNow(now);
    Play{"UpgradeKitchen"}.wait(1);  // the game is closed at the first words, which come again
    Play play{"UpgradeKitchen"};
    auto listen = [&play] {  // until it is the player's turn
        // The limit ends the loop even if the words should never stop.
        for (int i = 0; i < 20 && find("Next"); ++i) play.tap("Next").wait(1);
    };
    // The player with gems tries those first. That must not use up the purchase in coins that the
    // tutorial is waiting for, or the lesson couldn't go on.
    auto buy = [&] {
        listen();
        if (GetParam()) play.tap("BuyForGems").wait(1);
        EXPECT_TRUE(canUse("BuyForCoins")) << "the present is still there";
        play.tap("BuyForCoins").wait(1);
        EXPECT_TRUE(find("Next")) << "the tutorial goes on";
    };
    EXPECT_TRUE(TutorialCore::tutorial);
    // There is no way to the levels while the tutorial runs; the last tap of this test shows that
    // it opens again.
    EXPECT_FALSE(canUse("Levels"));
    listen();
    play.tap("NasiLemak").wait(1);
    buy();
    EXPECT_EQ(item("NasiLemak").level(), 1);
    // The present covers just the price, so nothing is left of it.
    EXPECT_EQ(SaveData::gameData().totalMoney, 0);
    EXPECT_EQ(GameDataPlayerPrefs::getInt("FirstTimeItem", 0), 3);
    listen();
    play.tap("Interior").waitUntil([] { return World::the().scene() == "UpgradeInteriorKitchenScene"; }, 5).wait(3);

    EXPECT_TRUE(TutorialCore::tutorial);
    for (auto name : {"TableChair", "info"}) {
        listen();
        play.tap(name).wait(1);
    }
    buy();
    listen();
    // The player with gems lets an hour pass instead of paying. The one who came without any taps
    // the button, which works only if the tutorial provides for it. The two ways end at 4 and 5
    // below.
    if (GetParam())
        DateTimeHelper::setNow(now + std::chrono::hours(1));
    else
        play.tap("instant");
    play.wait(1);
    listen();
    play.tap("done").wait(1);
    EXPECT_EQ(thing("TableChair").level(), 1);
    EXPECT_FALSE(TutorialCore::tutorial);
    // The lesson in the dining room keeps its own count and leaves that of the shop as it was.
    EXPECT_EQ(GameDataPlayerPrefs::getInt("FirstTimeItem", 0), 3);
    EXPECT_EQ(GameDataPlayerPrefs::getInt("FirstTimeInterior", 0), GetParam() ? 4 : 5) << "5: sped up with gems";
    play.tap("Levels").waitUntil([] { return World::the().scene() == "LevelSelect"; }, 5);
    EXPECT_EQ(World::the().scene(), "LevelSelect");
}
