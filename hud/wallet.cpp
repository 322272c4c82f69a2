/*
 * Changes coins, gems, experience and the money of the running level, and lets the HUD's numbers
 * count from the old value to the new. Where an event is raised, the data has already changed, so
 * listeners can read the new state. Spending goes through buy(), which checks both currencies
 * before it takes either.
 */
#include "engine/ui/touch.h"
#include "foundation/moves.h"
#include "hud/counting_text.h"
#include "hud/gui_manager.h"
#include "save/other_data.h"

static void count(const Ref<Object>& counter, double from, double to) {
    // Only a rise makes the counter move; a loss just counts down.
    if (counter && to > from) moves::tap(*counter);
    if (auto* text = counter ? counter->getBelow<Text>() : nullptr) countText(*text, from, to);
}

// A damaged save may hold more coins than an int can.
static int wholeCoins(float money) { return static_cast<int>(std::clamp(money, -2e9f, 2e9f)); }

void GUIManager::updatePlayerTotalMoney(float money, bool add) {
    auto& data = SaveData::gameData();
    const float change = add ? money : -money;
    data.totalMoney += change;
    // The old value is worked back from the change: paying 50 out of 120 gives a change of -50 and
    // a total of 70, so the text counts from 70 + 50 = 120 to 70.
    count(moneyGeneral, data.totalMoney - change, data.totalMoney);
    // Spending does not lower what counts for the achievement.
    if (add) data.moneyCountAchievement += wholeCoins(money);
    moneyChangedEvent();
    totalMoneyEvent(wholeCoins(data.totalMoney));
}

void GUIManager::setPlayerTotalMoney(float money) {
    auto& data = SaveData::gameData();
    float before = data.totalMoney;
    data.totalMoney = money;
    count(moneyGeneral, before, data.totalMoney);
    data.moneyCountAchievement += wholeCoins(data.totalMoney);
    moneyChangedEvent();
}

void GUIManager::updatePlayerGems(int gems, bool add) {
    auto& data = SaveData::gameData();
    const int change = add ? gems : -gems;
    data.gems += change;
    // The cast makes the subtraction run in double, where it can't overflow an int.
    count(gemGeneral, data.gems - static_cast<double>(change), data.gems);
    totalGemsEvent(data.gems);
}

void GUIManager::setPlayerGems(int gems) {
    auto& data = SaveData::gameData();
    int before = data.gems;
    data.gems = gems;
    count(gemGeneral, before, data.gems);
}

bool GUIManager::hasJustBought() const { return Time::real() < boughtAt + ui::tapPause; }

bool GUIManager::buy(float coins, int gems) {
    // A second tap within ui::tapPause of a purchase is refused without opening a panel.
    if (hasJustBought()) return false;
    bool lacksCoins = OtherData::totalMoney() < coins;
    if (lacksCoins || OtherData::gems() < gems) {
        // If both currencies fall short, the panel for coins is the one that opens.
        changePanel(lacksCoins ? areyouSureCoins : gemPanel);
        return false;
    }
    // Noted only after the checks, so a refused attempt does not hold up the next one.
    boughtAt = Time::real();
    if (coins > 0) updatePlayerTotalMoney(coins, false);
    if (gems > 0) updatePlayerGems(gems, false);
    return true;
}

void GUIManager::updatePlayerExpLevel(int exp) {
    auto& data = SaveData::gameData();
    auto isTop = [&] { return data.playerLevel >= OtherData::totalPlayerLevel(); };
    if (!isTop()) data.playerExp += exp;
    // The player rises only with more experience than the level asks for.
    while (!isTop() && data.playerExp > OtherData::maxPlayerExp()) {
        // Taken off before the level rises, so it is the old level's demand that is paid. If that
        // is 100, then 130 leaves 30 for the next level, while exactly 100 does not rise yet.
        data.playerExp -= OtherData::maxPlayerExp();
        ++data.playerLevel;
    }
    // Both events come even if no level was gained or the player is at the top.
    updatingPlayerExpEvent(exp);
    playerLevelChangedEvent();
}

void GUIManager::updatePlayerCurrentMoney(float money, bool reset) {
    if (reset) OtherData::moneyCollect() = 0;
    OtherData::moneyCollect() += money;
    updatingPlayerInGameMoney(money, reset);
    moneyChangedEvent();
}

void GUIManager::purchaseGems(int gems) {
    updatePlayerGems(gems, true);
    gemPackBoughtEvent(gems);
    SaveData::saveChangesInBackground();  // paid with real money: not to be lost by a crash
}

void GUIManager::purchaseCoins(int coins) {
    updatePlayerTotalMoney(static_cast<float>(coins), true);
    coinPackBoughtEvent(coins);
    SaveData::saveChangesInBackground();
}

void GUIManager::purchaseCoinsWithGems(Ref<Object> button) {
    // The offer is read from the button's own texts: child 0 holds the coins, child 1 the gems.
    // Whatever is absent, unreadable or not above zero becomes 0, which ends the purchase before
    // gems are spent.
    auto number = [&](std::size_t part) {
        int value = 0;
        auto* text = button && button->child(part) ? button->child(part)->getBelow<Text>() : nullptr;
        return text && valueType<int>().parse(text->words, &value) && value > 0 ? value : 0;
    };
    int coins = number(0), gems = number(1);
    if (!coins || !gems || !buyWithGems(gems)) return;
    updatePlayerTotalMoney(static_cast<float>(coins), true);
    coinsForGemsEvent(coins);
}
