/*
 * Runs the shop for dishes and utensils. changeList() picks an item for the open tab and
 * fillList() builds a card for each of the goods; while the card of the picked item is made,
 * addEntry() calls choose(), which sets entry and shows the offer. A tap on a card takes the same
 * way through choose(). buy() then pays for the next step of item, improves it in the stall's
 * table and shows the following step. item outlives the cards, while entry has to be set anew
 * whenever the list is rebuilt.
 */
#include "stall/engine/shops/item_shop.h"

#include "engine/core/named.h"
#include "engine/draw/group.h"
#include "engine/scene/world.h"
#include "engine/ui/layout.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/services/statistics.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "tables/stalls.h"

void ItemShop::started() {
    // The level list resets old prices once, which would undo what is bought here before that: so it counts as done.
    // Where the stall has a key of its own for this, the reset still comes, and spares improved dishes.
    if (StallTable::here().shops.values == Values::stored)
        GameDataPlayerPrefs::setInt("PriceReset" + stallHere().name, 1);
    payment->buyEvent.add(this, &ItemShop::buy);
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { fillList(); });
    auto& lists = StallTable::here().shops.tabs;
    for (auto& list : lists)
        tabs->child(list)->get<Button>()->onClick.add(this, std::function<void()>([this, list] { changeList(list); }));
    // A stall without tabs opens the empty tab name, for which goods() leaves no category out.
    changeList(lists.empty() ? "" : lists[0]);
}

void ItemShop::changeList(std::string tab) {
    openTab = tab;
    showTabs();
    // The order matters: goods() reads openTab, fillList needs item to find the card to choose,
    // and scrollToChosen needs the entry that this sets.
    item = opensOn();
    fillList();
    scrollToChosen();
}

void ItemShop::fillList() {
    for (auto& old : spacer->children()) old->destroy();
    for (auto* one : goods()) addEntry(*one);
}

// A list that doesn't begin with the chosen item may hold it below its window.
void ItemShop::scrollToChosen() {
    int cards = 0, chosen = 0;
    for (auto& card : spacer->children()) {
        // Cards that fillList has just destroyed can still be among the children. Counting them
        // would push the chosen card to a wrong row.
        if (card->isGone()) continue;
        if (entry && card.get() == &entry->object()) chosen = cards;
        ++cards;
    }
    Layout& grid = *spacer->get<Layout>();
    grid.arrange();
    // With 12 cards in 3 columns, card 7 is in row 2 and the last row is 3. If the window holds 2
    // rows, the list scrolls to 2/3; a card in row 0 or 1 is seen without scrolling, so the list
    // stays at its top.
    int row = chosen / grid.columns, lastRow = (cards - 1) / grid.columns;
    int rowsInWindow = static_cast<int>(scroll->object().get<Clip>()->size.y / grid.every.y);
    scroll->scrollTo(row < rowsInWindow ? 0 : static_cast<float>(row) / lastRow);
}

// Each shows the thing that its stall has chosen for it.
void ItemShop::showTabs() {
    auto& table = StallTable::here();
    for (auto& list : table.shops.tabs) {
        Object& tab = *tabs->child(list);
        bool isOpen = list == openTab;
        tab.get<Sprite>()->drawing = isOpen ? "tab-on" : "tab-off";
        auto* words = tab.child("words")->get<Text>();
        words->colour = isOpen ? Colour{75, 42, 32} : Colour{255, 255, 255};
        words->outlineWidth = isOpen ? 0 : 5;
        for (auto& item : table.upgradeItem)
            if (item.category == list && std::ranges::count(table.shops.chosen, item.name))
                fit(*tab.child("place/picture")->get<Sprite>(), item.upgradeStat[0].sprite, {90, 74});
    }
}

// A stall's choice counts only once it is unlocked, so a locked favourite neither moves to the
// front nor opens the list.
static bool isOwnedChoice(const UpgradeItem* one) {
    return one->unlock() && has(StallTable::here().shops.chosen, one->name);
}

// What is locked waits at the end.
std::vector<const UpgradeItem*> ItemShop::goods() const {
    auto& rules = StallTable::here().shops;
    std::vector<const UpgradeItem*> goods;
    for (auto& one : StallTable::here().upgradeItem) {
        if (has(rules.unsold, one.name) || (!openTab.empty() && one.category != openTab)) continue;
        // An item can go to the second place only if there is a first, hence the test for an empty
        // list. With A, B and C unlocked, newestFirst and B the stall's choice, the list grows as
        // A, then B A, then B C A.
        bool goesNearTop = rules.listing == Listing::newestFirst && one.unlock() && !goods.empty();
        int place = chosenFirst && has(rules.chosen, one.name) ? 0 : 1;
        goods.insert(goesNearTop ? goods.begin() + place : goods.end(), &one);
    }
    // Stable, so both groups keep the order made above. The search for the owned choice comes
    // after it, since moving the pointers would leave an earlier result at another item.
    std::ranges::stable_partition(goods, [](auto* one) { return one->unlock(); });
    auto first = std::ranges::find_if(goods, isOwnedChoice);
    // Moves this one item to the front and keeps the order of those it passes.
    if (chosenFirst && first != goods.end() && rules.listing == Listing::newestFirst)
        std::rotate(goods.begin(), first, first + 1);
    return goods;
}

// What the stall has chosen for this list, if the player has it; else the first thing that he has.
const UpgradeItem* ItemShop::opensOn() const {
    auto list = goods();
    auto chosen = std::ranges::find_if(list, isOwnedChoice);
    if (chosen != list.end()) return *chosen;
    // goods() puts unlocked items first, so the front is locked only if the whole list is. An
    // empty list gives null.
    return list.empty() ? nullptr : list.front();
}

void ItemShop::addEntry(const UpgradeItem& one) {
    Object& made = World::the().copy(*itemButton, spacer.get());
    made.rename(one.name);
    auto& button = *made.get<ItemButton>();
    button.show(one);
    if (!one.unlock()) button.showLocked(one);
    made.get<Button>()->onClick.add(this, std::function<void()>([this, &one, &button] { choose(one, button); }));
    made.setActive(true);
    // This is how a rebuilt list, after a change of language for example, gets its entry,
    // highlight and offer back.
    if (item == &one) choose(one, button);
}

void ItemShop::choose(const UpgradeItem& chosen, ItemButton& button) {
    if (TutorialCore::tutorial && item != &chosen) return;  // it speaks of the first item only
    item = &chosen;
    entry = button;
    // showLocked has made a locked card not interactable. It keeps its own drawing, as the
    // highlight would add "-on" to the name of the locked one.
    if (button.object().get<Button>()->interactable) highlight.put(*button.object().get<Sprite>());
    // Comes before showOffer, which reads the item's value.
    repairPrice();
    showOffer();
}

// Older games sold dishes at other prices.
void ItemShop::repairPrice() const {
    const StallTable& table = StallTable::here();
    // Items without a row in priceData have no price to repair and end at the next line.
    auto* row = findNamed(table.priceData, item->descriptionName);
    if (!row || table.shops.values != Values::stored) return;
    if (item->level() == 0)
        row->price() = row->originalPrice;
    else if (table.shops.resetsBoughtPrices && std::floor(row->originalPrice) >= std::floor(row->price()))
        row->price() = row->originalPrice + item->level();
}

static const char* textOf(Improves what) {
    switch (what) {
    case Improves::time: return "Preparation Time";
    case Improves::burnTime: return "Increase Overcook Time";
    case Improves::amount: return "Equipment Amount";
    default: return "Item Price";
    }
}

// What a step changes; in words of the item's own, if there is a text such as "Stove/Preparation Time".
static std::string valueOf(const UpgradeItem& item) {
    std::string usual = textOf(item.improves), own = StallTable::here().textKey(item) + "/" + usual;
    return LocalizationManager::localize(LocalizationManager::hasKey(own) ? own : usual);
}

// Times change by parts of a second, which a sum of floats misses by a hair: 0.8000001.
static std::string toHundredths(float value) { return toText(roundHalfEven(value * 100.) / 100.); }

static bool offersChoice() { return StallTable::here().shops.payment == Payment::choice; }

void ItemShop::showOffer() {
    auto* step = item->nextStep();
    // The value now comes from the table, while the step holds just the difference.
    float now = StallTable::here().value(*item);
    float change = step ? step->benefit : 0;
    bool changesNothing = now == 0 && change == 0;  // ice, for one
    icon->drawing = item->improves == Improves::price ? "coin" : "clock";
    valueName->words = valueOf(*item);
    valueNow->words = toHundredths(now);
    // A better preparation time is a shorter one: 5 with a benefit of 0.5 becomes 4.5. The other
    // kinds, the overcook time among them, grow.
    valueAfter->words = toHundredths(item->improves == Improves::time ? now - change : now + change);
    for (auto& one : better) one->setActive(step);
    valueName->object().parent()->setActive(!changesNothing);
    // If the value stays at zero its row is hidden, and this sign says what the step still brings.
    offer->object().child("only experience")->setActive(changesNothing && step);
    offer->show(*item);
    // Renews picture and marks on the card in the list, so a purchase doesn't need to rebuild it.
    // entry must be set by now, which choose() sees to.
    entry->showSteps(*item);
    // Where the way to pay is a choice, the experience keeps its place after the last step and
    // shows "-".
    experience->object().parent()->setActive(step || offersChoice());
    experience->words = step ? "+" + std::to_string(step->exp) : "-";
    payment->offer(step, item->unlock(), isGift());
    // Follows offer() so that the sign with the level is set last. An item that no level brings
    // gets no such sign.
    if (!item->unlock() && item->from > 1)
        payment->sign(withValues(LocalizationManager::localize("Shop_ComesAt"), {std::to_string(item->from)}));
}

void ItemShop::buy(UpgradeMethod method) {
    // Gives null if nothing is chosen, or if the item is locked or has no step left.
    auto* step = item && item->unlock() ? item->nextStep() : nullptr;
    if (!step || GUIManager::the().hasJustBought()) return;
    // Asked before pay(), so a player whose level is too low loses nothing. A gift skips this
    // question.
    if (!isGift() && OtherData::playerLevel() < step->playerLevelNeeded)
        return showReason(*reason, LocalizationManager::localize("Require Player Level") + " " +
                                       std::to_string(step->playerLevelNeeded));
    if (!PaymentPanel::pay(isGift() ? UpgradeStat{} : *step, method)) return;

    // step was taken before the item improves, so the experience added below is that of the step
    // just bought and not of the next one.
    StallTable::here().improve(*item);
    GUIManager::the().updatePlayerExpLevel(step->exp);
    purchased();
    // CoinGem counts as a purchase with gems too.
    if (method != UpgradeMethod::Coin)
        AttributionEventTracker::trackStallChoice(stallHere().name, StallChoice::KitchenUpgradeUsingGems);
    SoundHandler::playSound(Sound::upgrade);
    celebrate(*sparking);
    // Comes after improve(), so price, values and marks already belong to the new level.
    showOffer();
}

void ItemShop::changeScene(std::string name) { GUIManager::the().openScene(sceneHere(name)); }

// ChangeList is registered by name here, apart from the clicks that started() adds to the tabs;
// both ways end in changeList().
void ItemShop::describe(Type<ItemShop>& type) {
    type.field("reason", &ItemShop::reason)
        .field("sparking", &ItemShop::sparking)
        .field("itemButton", &ItemShop::itemButton)
        .field("spacer", &ItemShop::spacer)
        .field("scroll", &ItemShop::scroll)
        .field("tabs", &ItemShop::tabs)
        .field("chosenFirst", &ItemShop::chosenFirst)
        .field("offer", &ItemShop::offer)
        .field("icon", &ItemShop::icon)
        .field("valueName", &ItemShop::valueName)
        .field("valueNow", &ItemShop::valueNow)
        .field("valueAfter", &ItemShop::valueAfter)
        .field("better", &ItemShop::better)
        .field("experience", &ItemShop::experience)
        .field("payment", &ItemShop::payment)
        .method("ChangeList", &ItemShop::changeList)
        .method("ChangeScene", &ItemShop::changeScene);
}
