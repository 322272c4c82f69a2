#pragma once

#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "stall/engine/shops/feedback.h"
#include "stall/engine/shops/item_button.h"
#include "tables/stall_table.h"

// Sells better dishes, which bring more coins, and better utensils, which cook faster.
class UpgradeManager : public Component {
public:
    Ref<Text> text;          // why something can't be bought
    Ref<Object> sparking;    // after a purchase
    Ref<Object> itemButton;  // an entry to copy
    Ref<Object> spacer;      // where the copies go
    Ref<ScrollView> scroll;
    Ref<Object> tabs;  // a button for each list, by its category

    // The next step of the chosen item.
    Ref<ItemButton> itemImage;
    Ref<Sprite> icon;
    Ref<Text> descriptionTitle, infoItem, infoItem2;  // what gets better, after the step and now
    Ref<Text> priceMoney, gemsText, exp;
    Ref<Button> upgradeButtonMoney, upgradeButtonGems;  // their first part is the caption, the second the price
    std::string moneyIcon = "coin", timeIcon = "clock";

    void started() override;
    void changeList(std::string tab);
    void buyUpgrade();
    void upgradeUsingGems();
    void changeScene(std::string name);
    static void describe(Type<UpgradeManager>& type);

protected:
    // For a stall whose shop teaches how to buy.
    virtual bool mayBeUnpaid() const { return false; }  // this purchase needs neither coins nor a player level
    virtual void selected() {}
    virtual void purchased() {}

private:
    void showTabs();
    void fillList();
    void upgradeInfo(const UpgradeItem& item, ItemButton& button);
    void upgradeInfoDependLevel();
    void applyUpgrade();
    const PriceData* priceRow() const;
    const MaxCookTime* timeRow() const;
    void repairPrice(const PriceData& row) const;

    std::string listState;              // the open tab
    const UpgradeItem* item = nullptr;  // chosen; in the stall's table
    Ref<ItemButton> itembuttons;        // its entry
    Highlight highlight;
};
