#pragma once

#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "tables/stall_table.h"

enum class UpgradeMethod { Coin, Gem, CoinGem };

// The foot of an offer in both shops: what the next step costs, and the buttons that buy it. As the stall's table says,
// there is one button for coins and one for gems, or a choice between the two and one button.
class PaymentPanel : public Component {
public:
    Ref<Button> forCoins, forGems;
    Ref<Object> choice;
    Ref<Button> coinMethod, gemMethod, buy;  // in the choice; each method has the parts "chosen" and "words"
    Ref<Text> between;                       // "or", "and"
    Ref<Text> obstacle;                      // on a sign below the buttons

    bool dashesAtMax = false;  // in place of the two buttons' prices; else these read "Max"
    Event<UpgradeMethod> buyEvent;

    // nullptr: nothing is left to buy.
    void offer(const UpgradeStat* step, bool isPossible, bool isGift);
    void sign(const std::string& words);  // why the offer has to wait; none: it doesn't
    // Takes the price. False: it has told the player what is missing.
    static bool pay(const UpgradeStat& step, UpgradeMethod method);

    void created() override;
    static void describe(Type<PaymentPanel>& type);

private:
    void choose(UpgradeMethod chosen);
    UpgradeMethod method = UpgradeMethod::Coin;
};
