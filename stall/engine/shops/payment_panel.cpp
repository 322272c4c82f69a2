/*
 * Shows the price of the next step and announces, through buyEvent, how the player wants to pay.
 * offer fills both layouts, the two direct buttons and the choice with its single button, and
 * shows the one that the table names. It ends in choose, which sets the method that the single
 * button will send. Announcing takes no money: that is left to pay, which keeps no state and works
 * from the step and method passed to it.
 */
#include "stall/engine/shops/payment_panel.h"

#include "engine/draw/group.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "save/other_data.h"

// The part and its Text must exist, as neither is checked. "price/words" is a path through two
// levels of children.
static void write(const Button& button, const char* part, const std::string& words) {
    button.object().child(part)->get<Text>()->words = words;
}

void PaymentPanel::created() {
    auto on = [this](Button& button, std::function<void()> act) { button.onClick.add(this, std::move(act)); };
    on(*forCoins, [this] { buyEvent(UpgradeMethod::Coin); });
    on(*forGems, [this] { buyEvent(UpgradeMethod::Gem); });
    on(*coinMethod, [this] { choose(UpgradeMethod::Coin); });
    on(*gemMethod, [this] { choose(UpgradeMethod::Gem); });
    // method is read at the tap, not here, so the latest choice is sent.
    on(*buy, [this] { buyEvent(method); });
}

void PaymentPanel::offer(const UpgradeStat* step, bool isPossible, bool isGift) {
    bool hasChoice = StallTable::here().shops.payment == Payment::choice;
    choice->setActive(hasChoice);
    forCoins->object().setActive(!hasChoice);
    forGems->object().setActive(!hasChoice);

    // A step that needs a higher player level looks flat, but answers a tap with the reason.
    bool isTooEarly = step && !isGift && OtherData::playerLevel() < step->playerLevelNeeded;
    sign(isTooEarly
             ? LocalizationManager::localize("Require Player Level") + " " + std::to_string(step->playerLevelNeeded)
             : "");
    for (auto& button : {forCoins, forGems, buy}) {
        button->interactable = step && isPossible;
        button->object().get<Fade>()->alpha = isTooEarly ? 0.4f : 1;
        write(*button, "caption", LocalizationManager::localize(step ? "Upgrade" : "Max"));
        // The single button has no price of its own, because the two methods above it show theirs.
        button->object().child("price")->setActive(button != buy);
    }

    // Comes after the loop, which would switch the button on again.
    if (isGift) forGems->interactable = false;  // the tutorial that gives it waits for the other button
    // These words stand when no step is left; a step replaces both below.
    std::string coins = hasChoice || dashesAtMax ? "-" : LocalizationManager::localize("Max"), gems = coins;
    if (step) {
        coins = isGift ? LocalizationManager::localize("Shop_Present") : toText(step->price);
        gems = std::to_string(step->gems);
    }
    write(*forCoins, "price/words", coins);
    write(*forGems, "price/words", gems);
    write(*coinMethod, "words", coins);
    write(*gemMethod, "words", gems);
    bool takesBoth = step && step->both;
    // A step that takes coins and gems together leaves nothing to choose, so neither method can be
    // tapped.
    coinMethod->interactable = gemMethod->interactable = step && !takesBoth;
    // Each offer starts afresh, so gems chosen for the item before don't carry over.
    choose(takesBoth ? UpgradeMethod::CoinGem : UpgradeMethod::Coin);
}

void PaymentPanel::sign(const std::string& words) {
    obstacle->words = words;
    obstacle->object().parent()->setActive(!words.empty());
}

void PaymentPanel::choose(UpgradeMethod chosen) {
    method = chosen;
    // Each mark is off only for the other method, so CoinGem lights both.
    coinMethod->object().child("chosen")->setActive(method != UpgradeMethod::Gem);
    gemMethod->object().child("chosen")->setActive(method != UpgradeMethod::Coin);
    between->words = LocalizationManager::localize(method == UpgradeMethod::CoinGem ? "Shop_And" : "Shop_Or");
}

bool PaymentPanel::pay(const UpgradeStat& step, UpgradeMethod method) {
    // For a step of 500 coins and 3 gems, Coin asks for 500 and 0, Gem for 0 and 3, and CoinGem
    // for 500 and 3.
    bool takesCoins = method != UpgradeMethod::Gem, takesGems = method != UpgradeMethod::Coin;
    return GUIManager::the().buy(takesCoins ? step.price : 0, takesGems ? step.gems : 0);
}

void PaymentPanel::describe(Type<PaymentPanel>& type) {
    type.field("forCoins", &PaymentPanel::forCoins)
        .field("forGems", &PaymentPanel::forGems)
        .field("choice", &PaymentPanel::choice)
        .field("coinMethod", &PaymentPanel::coinMethod)
        .field("gemMethod", &PaymentPanel::gemMethod)
        .field("buy", &PaymentPanel::buy)
        .field("between", &PaymentPanel::between)
        .field("dashesAtMax", &PaymentPanel::dashesAtMax)
        .field("obstacle", &PaymentPanel::obstacle);
}
