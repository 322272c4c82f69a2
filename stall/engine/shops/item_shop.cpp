#include "stall/engine/shops/item_shop.h"

#include "engine/core/named.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "tables/stalls.h"

void UpgradeManager::started() {
    // Whoever was here before the level list has today's prices.
    GameDataPlayerPrefs::setInt("PriceReset" + stallHere().name, 1);
    auto& lists = StallTable::here().shops.tabs;
    for (auto& list : lists)
        tabs->child(list)->get<Button>()->onClick.add(this, std::function<void()>([this, list] { changeList(list); }));
    changeList(lists.empty() ? "" : lists[0]);
}

void UpgradeManager::changeList(std::string tab) {
    listState = tab;
    showTabs();
    item = nullptr;
    for (auto& entry : spacer->children()) entry->destroy();
    fillList();
    scroll->scrollTo(0);
}

// Each shows what its list begins with.
void UpgradeManager::showTabs() {
    auto& table = StallTable::here();
    for (auto& list : table.shops.tabs) {
        Object& tab = *tabs->child(list);
        bool isOpen = list == listState;
        tab.get<Sprite>()->drawing = isOpen ? "tab-on" : "tab-off";
        auto* words = tab.child("words")->get<Text>();
        words->colour = isOpen ? Colour{75, 42, 32} : Colour{255, 255, 255};
        words->outlineWidth = isOpen ? 0 : 5;
        for (auto& item : table.upgradeItem)
            if (item.category == list && std::ranges::count(table.shops.chosen, item.name))
                fit(*tab.child("place/picture")->get<Sprite>(), item.upgradeStat[0].sprite, {90, 74});
    }
}

void UpgradeManager::fillList() {
    auto& rules = StallTable::here().shops;
    std::vector<const UpgradeItem*> goods;
    for (auto& one : StallTable::here().upgradeItem) {
        if (std::ranges::count(rules.unsold, one.name) || (!listState.empty() && one.category != listState)) continue;
        // Behind the first one, so that what came last is near the top; what is locked waits at the end.
        goods.insert(one.unlock() && !goods.empty() ? goods.begin() + 1 : goods.end(), &one);
    }
    auto first =
        std::ranges::find_if(goods, [&](auto* one) { return std::ranges::count(rules.chosen, one->name) > 0; });
    if (first != goods.end()) std::rotate(goods.begin(), first, first + 1);

    for (auto* one : goods) {
        Object& entry = World::the().copy(*itemButton, spacer.get());
        entry.rename(one->name);
        auto& button = *entry.get<ItemButton>();
        button.show(*one);
        if (!one->unlock()) button.showLocked();
        entry.get<Button>()->onClick.add(this,
                                         std::function<void()>([this, one, &button] { upgradeInfo(*one, button); }));
        entry.setActive(true);
        if (one == goods[0] && first != goods.end()) entry.get<Button>()->fire();
    }
}

void UpgradeManager::upgradeInfo(const UpgradeItem& chosen, ItemButton& button) {
    item = &chosen;
    itembuttons = button;
    // While a tutorial speaks of the first item, the others answer but don't get the light.
    if (!TutorialCore::tutorial || std::ranges::count(StallTable::here().shops.chosen, item->name)) {
        if (item->unlock()) highlight.put(*button.object().get<Sprite>());
        bool isFood = item->category == "Food";
        icon->drawing = isFood ? moneyIcon : timeIcon;
        descriptionTitle->words = LocalizationManager::localize(isFood ? "Item Price" : "Preparation Time");
    }
    upgradeInfoDependLevel();
    selected();
}

const PriceData* UpgradeManager::priceRow() const {
    return findNamed(StallTable::here().priceData, item->descriptionName);
}
const MaxCookTime* UpgradeManager::timeRow() const {
    return findNamed(StallTable::here().maxCookTime, item->descriptionName);
}

void UpgradeManager::repairPrice(const PriceData& row) const {
    if (item->level() == 0)
        row.price() = row.originalPrice;
    else if (StallTable::here().shops.resetsBoughtPrices && std::floor(row.originalPrice) >= std::floor(row.price()))
        row.price() = row.originalPrice + item->level();
}

void UpgradeManager::upgradeInfoDependLevel() {
    auto* step = item->nextStep();
    float benefit = step ? step->benefit : 0;
    if (auto* row = priceRow()) {
        repairPrice(*row);
        infoItem2->words = toText(row->price());
        infoItem->words = toText(row->price() + benefit);
    } else if (auto* row = timeRow()) {
        infoItem2->words = toText(row->maxTime());
        infoItem->words = toText(row->maxTime() - benefit);
    }
    itemImage->show(*item);
    itembuttons->showSteps(*item);
    exp->object().parent()->setActive(step);
    showOffer(*upgradeButtonMoney, step);
    showOffer(*upgradeButtonGems, step);
    if (!item->unlock()) upgradeButtonMoney->interactable = upgradeButtonGems->interactable = false;
    if (!step) return;
    exp->words = "+" + std::to_string(step->exp);
    priceMoney->words = toText(step->price);
    gemsText->words = std::to_string(step->gems);
}

void UpgradeManager::buyUpgrade() {
    auto* step = item ? item->nextStep() : nullptr;
    if (!step || (!mayBeUnpaid() && showNotEnough(*text, step->playerLevelNeeded, step->price))) return;
    // The first step is a present while a tutorial speaks of it.
    if (!TutorialCore::tutorial || item->level() > 0) GUIManager::the().updatePlayerTotalMoney(step->price, false);
    applyUpgrade();
}

void UpgradeManager::upgradeUsingGems() {
    auto* step = item ? item->nextStep() : nullptr;
    if (!step || showNotEnough(*text, step->playerLevelNeeded)) return;
    if (GUIManager::the().buyWithGems(step->gems)) applyUpgrade();
}

void UpgradeManager::applyUpgrade() {
    const UpgradeStat& step = item->upgradeStat[item->level()++];
    purchased();
    if (auto* row = priceRow())
        row->price() += step.benefit;
    else if (auto* row = timeRow())
        row->maxTime() -= step.benefit;
    else
        return;
    GUIManager::the().updatePlayerExpLevel(step.exp);
    ++item->save().numberupgradeItem;
    SoundHandler::playSound(Sound::upgrade);
    celebrate(*sparking);
    upgradeInfo(*item, *itembuttons);
}

void UpgradeManager::changeScene(std::string name) { GUIManager::the().openScene(sceneHere(name)); }

void UpgradeManager::describe(Type<UpgradeManager>& type) {
    type.field("text", &UpgradeManager::text, "why something can't be bought")
        .field("sparking", &UpgradeManager::sparking, "after a purchase")
        .field("itemButton", &UpgradeManager::itemButton, "an entry to copy")
        .field("spacer", &UpgradeManager::spacer, "where the copies go")
        .field("scroll", &UpgradeManager::scroll)
        .field("tabs", &UpgradeManager::tabs, "a button for each list, by its category")
        .field("itemImage", &UpgradeManager::itemImage, "the chosen item")
        .field("icon", &UpgradeManager::icon, "of what gets better")
        .field("descriptionTitle", &UpgradeManager::descriptionTitle, "what gets better")
        .field("infoItem", &UpgradeManager::infoItem, "its value after the step")
        .field("infoItem2", &UpgradeManager::infoItem2, "its value now")
        .field("priceMoney", &UpgradeManager::priceMoney)
        .field("gemsText", &UpgradeManager::gemsText)
        .field("exp", &UpgradeManager::exp, "experience for the purchase")
        .field("upgradeButtonMoney", &UpgradeManager::upgradeButtonMoney,
               "its first part is the caption, the second the price")
        .field("upgradeButtonGems", &UpgradeManager::upgradeButtonGems)
        .method("ChangeList", &UpgradeManager::changeList)
        .method("BuyUpgrade", &UpgradeManager::buyUpgrade)
        .method("UpgradeUsingGems", &UpgradeManager::upgradeUsingGems)
        .method("ChangeScene", &UpgradeManager::changeScene);
}
