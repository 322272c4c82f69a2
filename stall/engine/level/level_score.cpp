#include "stall/engine/level/level_score.h"

#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/services/analytics_events.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/services/rate_app_manager.h"
#include "meta/services/rewarded_video.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/progress.h"
#include "stall/engine/level/money.h"
#include "stall/engine/level/spawn_customer_manager.h"
#include "tables/stalls.h"

static std::string text(const std::string& key) { return LocalizationManager::localize(key); }

void LevelScore::started() {
    level = table().level();
    levelStartTime = Time::game();
}

StallTable& LevelScore::table() const { return SpawnCustomerManager::the()->table(); }

int LevelScore::timeBonus() const {
    return secondsUsed < 1 ? 0 : std::max<int>(0, roundHalfEven(GameplayData::timer - secondsUsed));
}

void LevelScore::finalizeScoring(Seconds timeUsed) {
    for (auto* pile : World::the().all<Money>()) pile->collectMoney();
    secondsUsed = roundHalfEven(timeUsed);
    score = roundHalfEven(OtherData::moneyCollect());

    auto& row = table().levelScoreData.levelScoring.at(level);
    GameData& save = SaveData::gameData();
    save.moneyCountDailyTask += score;
    save.customerCountDailyTask += GameplayData::countOfCustomerServed;
    pay();
    GUIManager::the().updatePlayerExpLevel(row.levelEXP);
    row.playerHighScore() = std::max(row.playerHighScore(), score);

    starsWon = row.stars(score);
    progress::levelEnded(
        {stallHere().name, level + 1, score, starsWon, static_cast<float>(Time::game() - levelStartTime)});
    if (starsWon) unlockNext();
    showPanel();

    if (starsWon && RateAppManager::shouldPromptRateApp())
        start(promptRateApp());
    else if (starsWon && MobileAdsManager::the()->hasRewardedVideo())
        start(offerMoreCoins());
    else if (!starsWon && !std::exchange(hadSecondChance, true))
        start(offerSecondChance());
    else
        letPress();
}

void LevelScore::pay() {
    float coins = OtherData::moneyCollect();
    float ofLevel = table().levelScoreData.levelScoring.at(level).Money + timeBonus();
    bool isFirst = collectedMoney <= 0;
    float due = paysAtOnce ? (isFirst ? coins + ofLevel : coins - collectedMoney) : (isFirst ? coins : coins + ofLevel);
    collectedMoney = coins;
    GUIManager::the().updatePlayerTotalMoney(due, true);
}

void LevelScore::unlockNext() {
    SaveData::gameData().kitchenData.totalstar += starsWon;  // of all stalls
    auto& levels = table().levelScoreData.levelScoring;
    if (std::size_t next = level + 1; next < levels.size()) {
        levels[next].unlock() = 1;
        if (float& won = table().save().level; won < next || countsReplays) won += 1;
    }
    table().setLevel(level + 1);
}

void LevelScore::showPanel() {
    title->words = text("Level") + " " + std::to_string(level + 1) + " " + text(starsWon ? "Complete" : "Failed");
    comment->words = text("Result_" + std::to_string(starsWon));
    cook->drawing = starsWon ? "heroine-happy" : "heroine-impatient";
    earning->words = toText(OtherData::moneyCollect());
    tips->words = toText(SpawnCustomerManager::the()->totalTips);
    timebonus->words = "+" + std::to_string(timeBonus());
    int guests = GameplayData::countOfCustomerServed + GameplayData::countOfCustomerLost;
    served->words = std::to_string(GameplayData::countOfCustomerServed) + "/" + std::to_string(guests);
    for (auto& button : buttons) button->interactable = false;

    constexpr Seconds slide = 0.8f;
    panel->setActive(true);
    panel->position = {0, 1100};
    motion::move(*panel, {}, slide).inRealTime();
    panelBackdrop->object().setActive(true);
    panelBackdrop->colour.a = 0;
    motion::fade(*panelBackdrop, 0.55f, 0.5f).inRealTime();
    for (std::size_t i = 0; i < stars.size(); ++i) stars[i]->setActive(false);
    SoundHandler::playSound(starsWon ? "level-won" : "level-lost");
    motion::after(*panel, slide, [this] {
        for (int i = 0; i < starsWon; ++i) {
            stars[i]->setActive(true);
            moves::winStar(*stars[i], i).then([i] { SoundHandler::playSound("star-" + std::to_string(i + 1)); });
        }
    }).inRealTime();
}

void LevelScore::hidePanel() {
    motion::fade(*panelBackdrop, 0, 0.5f).inRealTime();
    motion::move(*panel, {0, 1100}, 0.8f).inRealTime().then([this] {
        panel->setActive(false);
        panelBackdrop->object().setActive(false);
    });
}

void LevelScore::letPress() {
    bool isGuided = starsWon && !guide.empty() && !GameDataPlayerPrefs::hasKey(guide);
    for (auto& button : buttons) button->interactable = !isGuided || button == buttons[0];
}

Routine LevelScore::promptRateApp() {
    co_await seconds(2);
    letPress();
    RateAppManager::showRatePanel();
}

Routine LevelScore::offerMoreCoins() {
    co_await seconds(2);
    letPress();
    MessageBox::the().show(text("Message_PromptAdsReward"), MessageBoxButtons::YesNo, [this](MessageBoxResult answer) {
        if (answer == MessageBoxResult::Yes) watchVideo(*this, [this] { giveMoreCoins(); });
    });
}

Routine LevelScore::offerSecondChance() {
    co_await seconds(1);
    letPress();
    MessageBox::the().show(text("Message_PromptChance"), MessageBoxButtons::YesNo, [this](MessageBoxResult answer) {
        if (answer == MessageBoxResult::Yes) watchVideo(*this, [this] { goOnWithLevel(); });
    });
}

void LevelScore::giveMoreCoins() {
    auto bonus = roundHalfEven(OtherData::moneyCollect() * adRewardEarningPercent / 100);
    GUIManager::the().updatePlayerTotalMoney(bonus, true);
    earning->words += " + " + std::to_string(bonus);
    AppAnalyticsLogEvent::watchAdsDoubleCoinsEvent();
}

void LevelScore::goOnWithLevel() {
    SpawnCustomerManager::the()->secondChance();
    hidePanel();
}

void LevelScore::continueGame() { table().level() > shopUntil ? GUIManager::the().restart() : openShop(); }
void LevelScore::replay() {
    table().setLevel(level);
    GUIManager::the().restart();
}
void LevelScore::openLevels() { GUIManager::the().openScene(stallHere().levels); }
void LevelScore::openShop() { GUIManager::the().openScene(stallHere().shop); }
void LevelScore::openInterior() { GUIManager::the().openScene(stallHere().interior); }

void LevelScore::describe(Type<LevelScore>& type) {
    type.field("paysAtOnce", &LevelScore::paysAtOnce,
               "the level's own coins with its first result; else only after a second chance")
        .field("countsReplays", &LevelScore::countsReplays, "a level won again raises the stall's level too")
        .field("shopUntil", &LevelScore::shopUntil, "up to that level index, going on leads to the item shop")
        .field("adRewardEarningPercent", &LevelScore::adRewardEarningPercent, "of the coins, for a video")
        .field("guide", &LevelScore::guide, "a key of the save: until it is there, a winner can only go on")
        .field("panel", &LevelScore::panel)
        .field("panelBackdrop", &LevelScore::panelBackdrop)
        .field("cook", &LevelScore::cook)
        .field("title", &LevelScore::title)
        .field("comment", &LevelScore::comment)
        .field("earning", &LevelScore::earning)
        .field("tips", &LevelScore::tips)
        .field("timebonus", &LevelScore::timebonus)
        .field("served", &LevelScore::served)
        .field("stars", &LevelScore::stars, "three")
        .field("buttons", &LevelScore::buttons, "the first one goes on")
        .method("Continue", &LevelScore::continueGame)
        .method("Replay", &LevelScore::replay)
        .method("OpenLevels", &LevelScore::openLevels)
        .method("OpenShop", &LevelScore::openShop)
        .method("OpenInterior", &LevelScore::openInterior);
}
