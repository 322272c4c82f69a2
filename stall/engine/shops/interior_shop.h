#pragma once

#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "stall/engine/shops/feedback.h"
#include "stall/engine/shops/item_button.h"
#include "stall/engine/shops/payment_panel.h"

// A thing of the dining room that can be bought and improved; its object has the item's name.
class InteriorThing : public Component {
public:
    Ref<Sprite> image;               // as it stands there; faint until it is bought
    std::vector<std::string> looks;  // after each step; none: as in the list
    Ref<Object> panel;               // what a tap shows
    Ref<Button> info;                // in that panel: opens the list
    Ref<Button> upgradeButton;       // in that panel; its first part is the price, the second the coin
    Ref<Object> waitingBar;
    Ref<Button> collect;  // in that bar
    Ref<Object> sparking;
    Ref<Object> more;    // says that it can be better, or which level brings it
    Ref<Object> guests;  // who come for it

    static void describe(Type<InteriorThing>& type);
};

// The dining room: each thing in it makes the guests more patient, and takes a while to be built.
class InteriorShop : public Component {
public:
    Ref<Object> info;          // the window with the list
    Ref<ItemButton> infoItem;  // the chosen item there
    Ref<Text> infoText;        // what its next step does
    Ref<PaymentPanel> payment;
    Ref<Object> itemButton;  // an entry to copy
    Ref<Object> spacer;      // where the copies go
    Ref<ScrollView> scroll;
    Ref<Object> sparkle;       // to copy
    Ref<Text> patienceText;    // what all things do together
    bool coinsAtOnce = false;  // the button on a thing buys for coins, even where the list offers a choice
    bool keepsOrder = false;   // in the list; else the chosen thing comes first
    std::string gainText;      // key of the words before the seconds that a step adds; none: a whole sentence

    void started() override;
    void close();
    void changeScene(std::string name);
    static void describe(Type<InteriorShop>& type);

protected:
    // For a stall with ways of its own.
    virtual bool isForSale(const UpgradeItem&) const { return true; }
    virtual std::string promise(const UpgradeItem& thing) const;  // what its next step does, in the player's words
    virtual void build(const UpgradeItem& thing) { ++thing.level(); }
    virtual void collected() {}

private:
    void listen(InteriorThing& thing);
    void showTexts();  // in another language
    void detectImage(InteriorThing& thing);
    void btnInfo();
    bool sellsAtOnce() const;
    void buyAtOnce();  // from the thing itself
    void finishUpgrade(InteriorThing& thing);
    void initializeUpgrade(bool effect);
    void showMore(Object& sign, const UpgradeItem& thing) const;
    void leaveThing();
    void showInfo();
    void closeInfo();
    void inputInfo(const UpgradeItem& item, ItemButton& button);
    void buy(UpgradeMethod method);

    const UpgradeItem* item = nullptr;  // chosen; in the stall's table
    Ref<InteriorThing> chosenThing;     // where it stands
    Highlight highlight;
};
