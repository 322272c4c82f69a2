#include "engine/motion/moves.h"
#include "hud/counting_text.h"
#include "hud/gui_manager.h"
#include "save/other_data.h"

static void count(const Ref<Object>& counter, float from, float to) {
    if (counter && to > from) moves::tap(*counter);
    if (auto* text = counter ? counter->getBelow<Text>() : nullptr) countText(*text, from, to);
}

void GUIManager::updatePlayerTotalMoney(float money, bool add) {
    auto& data = SaveData::gameData();
    data.totalMoney += add ? money : -money;
    count(moneyGeneral, data.totalMoney + (add ? -money : money), data.totalMoney);
    if (add) data.moneyCountAchievement += static_cast<int>(money);
    moneyChangedEvent();
    totalMoneyEvent(static_cast<int>(data.totalMoney));
}

void GUIManager::setPlayerTotalMoney(float money) {
    auto& data = SaveData::gameData();
    float before = data.totalMoney;
    data.totalMoney = money;
    count(moneyGeneral, before, data.totalMoney);
    data.moneyCountAchievement += static_cast<int>(data.totalMoney);
    moneyChangedEvent();
}

void GUIManager::updatePlayerGems(int gems, bool add) {
    auto& data = SaveData::gameData();
    data.gems += add ? gems : -gems;
    count(gemGeneral, data.gems + (add ? -gems : gems), data.gems);
    totalGemsEvent(data.gems);
}

void GUIManager::setPlayerGems(int gems) {
    auto& data = SaveData::gameData();
    int before = data.gems;
    data.gems = gems;
    count(gemGeneral, before, data.gems);
}

bool GUIManager::buyWithGems(int gems) {
    if (OtherData::gems() < gems) {
        changePanel(gemPanel);
        return false;
    }
    updatePlayerGems(gems, false);
    return true;
}

void GUIManager::updatePlayerExpLevel(int exp) {
    updatingPlayerExpEvent(exp);
    playerLevelChangedEvent();
}

void GUIManager::updatePlayerCurrentMoney(float money, bool reset) {
    updatingPlayerInGameMoney(money, reset);
    moneyChangedEvent();
}

void GUIManager::purchaseGems(int gems) {
    updatePlayerGems(gems, true);
    gemPackBoughtEvent(gems);
    SaveData::save();  // paid with real money: not to be lost by a crash
}

void GUIManager::purchaseCoins(int coins) {
    updatePlayerTotalMoney(static_cast<float>(coins), true);
    coinPackBoughtEvent(coins);
    SaveData::save();
}

void GUIManager::purchaseCoinsWithGems(Ref<Object> button) {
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
