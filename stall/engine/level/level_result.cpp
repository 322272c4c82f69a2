#include "stall/engine/level/level_result.h"

#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/services/analytics_events.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/services/rate_app_manager.h"
#include "meta/services/rewarded_video.h"
#include "meta/services/statistics.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/progress.h"
#include "stall/engine/guests/money.h"
#include "stall/engine/level/running_level.h"
#include "tables/stalls.h"

void LevelResult::started() {
    levelStartTime = Time::game();
    theLevel().endEvent.add(this, &LevelResult::finalizeScoring);
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) {
        if (panel->isActive()) showTexts();
    });
}

void LevelResult::finalizeScoring() {
    for (auto* pile : World::the().all<Money>()) pile->collect();
    score = roundHalfEven(OtherData::moneyCollect());
    starsWon = theLevel().row().stars(score);
    countForTasks();
    payOut();
    GUIManager::the().updatePlayerExpLevel(theLevel().row().levelEXP);
    SaveData::gameData().kitchenData.totalstar += starsWon;  // of all stalls
    keepResult();
    progress::levelEnded(
        {stallHere().name, theLevel().index() + 1, score, starsWon, static_cast<float>(Time::game() - levelStartTime)});
    if (starsWon) theLevel().table().setLevel(theLevel().index() + 1);
    showPanel();

    if (starsWon && asksForRating && RateAppManager::shouldPromptRateApp())
        start(promptRateApp());
    else if (starsWon && MobileAdsManager::the()->hasRewardedVideo())
        start(offerMoreCoins());
    else if (!starsWon && theLevel().hasSecondChance() && !std::exchange(hadSecondChance, true))
        start(offerSecondChance());
    else
        letPress();
}

void LevelResult::countForTasks() {
    bool onlyNew = pay == Pay::onlyCoins;
    GameData& save = SaveData::gameData();
    save.moneyCountDailyTask += score - (onlyNew ? roundHalfEven(coinsBefore) : 0);
    save.customerCountDailyTask += theLevel().served - (onlyNew ? servedBefore : 0);
    servedBefore = theLevel().served;
}

int LevelResult::secondsLeft() const {
    int secondsUsed = roundHalfEven(theLevel().timeUsed());
    return secondsUsed < 1 ? 0 : std::max<int>(0, roundHalfEven(theLevel().timeLimit - secondsUsed));
}

void LevelResult::payOut() {
    float coins = OtherData::moneyCollect();
    bool paysAllAgain = pay == Pay::bonusAfterSecondChance && coinsBefore > 0;
    bool isFirst = !std::exchange(hasPaid, true);  // also of a level that has brought no coins yet
    paid = {.coins = paysAllAgain ? coins : std::max(coins - coinsBefore, 0.f)};
    coinsBefore = coins;
    if (paysAllAgain || (pay == Pay::bonusAtOnce && isFirst)) {
        const StallTable& table = bonusOf.empty() ? theLevel().table() : StallTable::of(bonusOf);
        paid.level = table.levelScoreData.levelScoring.at(theLevel().index()).Money;
        paid.time = secondsLeft();
    }
    GUIManager::the().updatePlayerTotalMoney(paid.total(), true);
}

void LevelResult::keepResult() {
    StallTable& table = theLevel().table();
    int& best = theLevel().row().playerHighScore();
    best = std::max(best, score);
    if (!starsWon) return;

    auto& levels = table.levelScoreData.levelScoring;
    if (std::size_t next = theLevel().index() + 1; next < levels.size()) {
        levels[next].unlock() = 1;
        float& won = table.save().level;
        if (counting == Counting::everyWin || (counting == Counting::newLevels && won < next)) won += 1;
    }
}

// A line for all that went into the wallet, and their sum if there are several. Seconds that bring no coins are
// told all the same.
void LevelResult::showPaid() {
    auto show = [this](const char* name, float coins, bool isShown) {
        Object& line = *lines->child(name);
        line.setActive(isShown);
        line.child("value")->get<Text>()->words = toText(coins);
    };
    float earned = OtherData::moneyCollect(), before = earned - paid.coins;
    show("spare", secondsLeft(), secondsLeft() > paid.time);
    show("coins", earned, true);
    show("before", -before, before > 0);
    show("level", paid.level, paid.level > 0);
    show("time", paid.time, paid.time > 0);
    show("video", paid.video, paid.video > 0);
    show("total", paid.total(), paid.total() > paid.coins || before > 0);
}

void LevelResult::showTexts() {
    title->words = LocalizationManager::localize("Level") + " " + std::to_string(theLevel().index() + 1) + " " +
                   LocalizationManager::localize(starsWon ? "Complete" : "Failed");
    std::string nextStar = starsWon < 3 ? std::to_string(theLevel().coinsFor(starsWon + 1)) : "";
    comment->words =
        withValues(LocalizationManager::localize(commentText + "_" + std::to_string(starsWon)), {nextStar});
    tips->words = withValues(LocalizationManager::localize("Result_Tips"), {toText(theLevel().tips)});
}

void LevelResult::showPanel() {
    showTexts();
    cook->drawing = starsWon ? winner : loser;
    served->words = std::to_string(theLevel().served);
    lost->words = std::to_string(theLevel().lost);
    showPaid();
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

void LevelResult::hidePanel() {
    motion::fade(*panelBackdrop, 0, 0.5f).inRealTime();
    motion::move(*panel, {0, 1100}, 0.8f).inRealTime().then([this] {
        panel->setActive(false);
        panelBackdrop->object().setActive(false);
    });
}

void LevelResult::letPress() {
    bool isGuided = starsWon && leadsToShop() && !guide.empty() && !GameDataPlayerPrefs::hasKey(guide);
    for (auto& button : buttons) button->interactable = !isGuided || button == buttons[0];
}

Routine LevelResult::promptRateApp() {
    co_await seconds(2);
    for (auto& button : buttons) button->interactable = true;
    GUIManager::the().rateAppPanel->child("cook")->get<Sprite>()->drawing = cook->drawing;
    cook->visible = false;  // it went over to that panel
    RateAppManager::showRatePanel();
    co_await until([] { return !GUIManager::the().panelOpened(); });
    cook->visible = true;
}

Routine LevelResult::offerMoreCoins() {
    co_await seconds(2);
    letPress();
    ask(withValues(LocalizationManager::localize("Message_PromptAdsReward"), {std::to_string(videoCoins())}),
        &LevelResult::giveMoreCoins);
}

Routine LevelResult::offerSecondChance() {
    co_await seconds(1);
    letPress();
    ask(LocalizationManager::localize(chanceText), &LevelResult::goOnWithLevel);
}

void LevelResult::ask(const std::string& question, void (LevelResult::*afterVideo)()) {
    MessageBox::low().show(question, MessageBoxButtons::YesNo, [this, afterVideo](MessageBoxResult answer) {
        using enum StallChoice;
        auto [yes, no] = starsWon ? std::pair(WatchAdsAddEarning, DeclineWatchAdsAddEarning)
                                  : std::pair(WatchAdsAddCustomers, DeclineWatchAdsAddCustomers);
        AttributionEventTracker::trackStallChoice(stallHere().name, answer == MessageBoxResult::Yes ? yes : no);
        if (answer == MessageBoxResult::Yes) watchVideo(*this, [this, afterVideo] { (this->*afterVideo)(); });
    });
}

int LevelResult::videoCoins() const { return roundHalfEven(OtherData::moneyCollect() * adRewardEarningPercent / 100); }

void LevelResult::giveMoreCoins() {
    paid.video = videoCoins();
    GUIManager::the().updatePlayerTotalMoney(paid.video, true);
    showPaid();
    AppAnalyticsLogEvent::watchAdsDoubleCoinsEvent();
}

void LevelResult::goOnWithLevel() {
    theLevel().secondChance();
    hidePanel();
}

bool LevelResult::leadsToShop() const {
    return theLevel().table().level() <= shopUntil && (!shopOnlyAfterFirst || theLevel().index() == 0);
}

void LevelResult::continueGame() {
    if (leadsToShop())
        openScene("shop");
    else
        GUIManager::the().restart();
}

void LevelResult::replay() {
    theLevel().table().setLevel(theLevel().index());
    GUIManager::the().restart();
}

void LevelResult::openScene(std::string name) { GUIManager::the().openScene(sceneHere(name)); }

const Names& namesOf(Pay) {
    static const Names names{{"bonusAtOnce", 0}, {"bonusAfterSecondChance", 1}, {"onlyCoins", 2}};
    return names;
}

const Names& namesOf(Counting) {
    static const Names names{{"newLevels", 0}, {"everyWin", 1}, {"never", 2}};
    return names;
}

void LevelResult::describe(Type<LevelResult>& type) {
    type.field("pay", &LevelResult::pay)
        .field("bonusOf", &LevelResult::bonusOf, {.missing = missingStall})
        .field("counting", &LevelResult::counting)
        .field("shopUntil", &LevelResult::shopUntil)
        .field("shopOnlyAfterFirst", &LevelResult::shopOnlyAfterFirst)
        .field("asksForRating", &LevelResult::asksForRating)
        .field("chanceText", &LevelResult::chanceText)
        .field("commentText", &LevelResult::commentText)
        .field("winner", &LevelResult::winner, {.missing = missingDrawing})
        .field("loser", &LevelResult::loser, {.missing = missingDrawing})
        .field("adRewardEarningPercent", &LevelResult::adRewardEarningPercent)
        .field("guide", &LevelResult::guide)
        .field("panel", &LevelResult::panel)
        .field("lines", &LevelResult::lines)
        .field("panelBackdrop", &LevelResult::panelBackdrop)
        .field("cook", &LevelResult::cook)
        .field("title", &LevelResult::title)
        .field("comment", &LevelResult::comment)
        .field("tips", &LevelResult::tips)
        .field("served", &LevelResult::served)
        .field("lost", &LevelResult::lost)
        .field("stars", &LevelResult::stars)
        .field("buttons", &LevelResult::buttons)
        .method("Continue", &LevelResult::continueGame)
        .method("Replay", &LevelResult::replay)
        .method("OpenScene", &LevelResult::openScene);
}
