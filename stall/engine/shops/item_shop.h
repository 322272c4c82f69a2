#pragma once

#include "engine/ui/scroll_view.h"
#include "stall/engine/shops/feedback.h"
#include "stall/engine/shops/item_button.h"
#include "stall/engine/shops/payment_panel.h"

// Sells better dishes, which bring more coins, and better utensils, which cook faster.
class ItemShop : public Component {
public:
    Ref<Text> reason;        // why something can't be bought
    Ref<Object> sparking;    // after a purchase
    Ref<Object> itemButton;  // an entry to copy
    Ref<Object> spacer;      // where the copies go
    Ref<ScrollView> scroll;
    Ref<Object> tabs;         // a button for each list, by its category
    bool chosenFirst = true;  // where the newest items stand first, the one on which the list opens stands before them

    // The next step of the chosen item.
    Ref<ItemButton> offer;
    Ref<Sprite> icon;
    Ref<Text> valueName, valueNow, valueAfter, experience;
    std::vector<Ref<Object>> better;  // arrows and what they point at; not shown once the item can't get better
    Ref<PaymentPanel> payment;

    void started() override;
    void changeList(std::string tab);
    void changeScene(std::string name);
    static void describe(Type<ItemShop>& type);

protected:
    // For a stall with ways of its own.
    virtual bool isGift() const { return false; }  // the chosen step costs nothing, and needs no player level
    virtual void addEntry(const UpgradeItem& item);
    virtual void showOffer();
    virtual void buy(UpgradeMethod method);
    virtual void purchased() {}
    void fillList();  // anew; the chosen item stays chosen

    const UpgradeItem* item = nullptr;  // chosen; in the stall's table
    Ref<ItemButton> entry;              // its place in the list
    std::string openTab;

private:
    void showTabs();
    std::vector<const UpgradeItem*> goods() const;
    const UpgradeItem* opensOn() const;
    void choose(const UpgradeItem& chosen, ItemButton& button);
    void scrollToChosen();
    void repairPrice() const;

    Highlight highlight;
};
