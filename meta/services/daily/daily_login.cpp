/*
 * Keeps a list of daily presents whose progress lives in the save as two flags for each day. A new
 * day marks the next entry as reached, claiming pays one that is reached but unpaid, and both then
 * rebuild the rows from the flags. The rows hold no state of their own, so a change to a record
 * shows after setupListDailyListGUI().
 */
#include "meta/services/daily/daily_login.h"

#include "engine/core/numbers.h"
#include "engine/data/xml.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene_file.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "meta/map/shop_requirements.h"
#include "meta/services/analytics_events.h"
#include "meta/services/daily/daily_refresh.h"
#include "save/save_data.h"

struct DailyLoginList {
    std::vector<DailyLogins> day;
    static void describe(Type<DailyLoginList>& type) { type.field("day", &DailyLoginList::day); }
};

const std::vector<DailyLogins>& DailyLogin::list() {
    // Read at the first call and kept until the program ends, so the pointers that claimReward()
    // returns stay valid.
    static const DailyLoginList read = [] {
        DailyLoginList list;
        readXml("player/daily-login.xml", list);
        return list;
    }();
    return read.day;
}

DailyLoginRecord& DailyLogins::record() const { return SaveData::gameData().getDailyLoginRecord(achieveName); }

void DailyLogins::describe(Type<DailyLogins>& type) {
    type.noNegatives()
        .field("name", &DailyLogins::achieveName, "key of its text and of its record in the save",
               {.isName = true, .missing = missingText})
        .field("coins", &DailyLogins::rewardMoney, {.needed = true});
}

void DailyLogin::created() {
    DailyRefresh::newDayEvent.add(this, &DailyLogin::checkTheReward);
    // A loaded save brings other records, so rows drawn before it would be out of date.
    SaveData::loadCompletedEvent.add(this, &DailyLogin::setupListDailyListGUI);
}

void DailyLogin::checkTheReward() {
    auto reached = [](const DailyLogins& day) { return day.record().hadAchieve; };
    // The restart and the first day of the new round happen in the same call. With three days,
    // flags 1 1 0 become 1 1 1; the next new day clears them and gives 1 0 0. Unclaimed presents
    // of the old round lapse. An empty list passes through unharmed, since there is nothing to
    // clear and nothing to find.
    if (std::ranges::all_of(list(), reached))
        for (auto& day : list()) day.record().hadAchieve = day.record().hadClaim = false;
    auto next = std::ranges::find_if_not(list(), reached);
    if (next != list().end()) next->record().hadAchieve = true;
    setupListDailyListGUI();
}

const DailyLogins* DailyLogin::claimReward() const {
    const DailyLogins* latest = nullptr;
    // Runs to the end instead of stopping at the first match, so the last one wins. If days 1 and
    // 2 both wait, day 2 is paid first and day 1 at the next claim.
    for (auto& day : list())
        if (auto& record = day.record(); record.hadAchieve && !record.hadClaim) latest = &day;
    return latest;
}

void DailyLogin::setupListDailyListGUI() {
    for (auto& old : spacer->children()) old->destroy();
    auto* today = claimReward();
    bool tomorrow = false;  // the first day not reached yet
    for (auto& day : list()) {
        bool reached = day.record().hadAchieve;
        Object& row = scenes::make(&day == &list().back() ? "daily/login-day-last" : "daily/login-day", spacer.get());
        // pay() finds the row again by this name.
        row.rename(day.achieveName);
        if (reached) row.get<Sprite>()->drawing = &day == today ? "card-item-on" : "card-item-off";
        row.child("tick")->setActive(day.record().hadClaim);
        // Reached rows don't touch the flag. The first unreached row finds it false and sets it,
        // so later rows stay without the mark.
        row.child("Tomorrow")->setActive(!reached && std::exchange(tomorrow, true) == false);
        row.child("coins")->get<Text>()->words = toText(day.rewardMoney);
        auto* label = row.child("tag/day")->get<UITextLocalizer>();
        label->key = day.achieveName;
        label->updateText();
        if (&day == today) moves::breathe(row);
    }
    claimButton->interactable = today;
    hint->key = today ? "Login_Hint" : "Login_Tomorrow";
    hint->updateText();
    badge->setActive(today);
}

void DailyLogin::claim() {
    if (auto* day = claimReward()) pay(*day);
    ShopRequirements::checkUnlockRequirement();  // the first visit of the map in a run does not announce new stalls
}

void DailyLogin::pay(const DailyLogins& day) {
    // Must come before the rebuild at the end, or claimReward() would offer this day again.
    day.record().hadClaim = true;
    GUIManager::the().updatePlayerTotalMoney(day.rewardMoney, true);
    // The coins start from the row, so this has to happen before the rebuild destroys it.
    if (auto* row = spacer->child(day.achieveName)) flyCoins(row->worldPosition(), "MoneyPoints");
    SoundHandler::playSound(Sound::coins);
    AppAnalyticsLogEvent::dailyLoginEvent();
    setupListDailyListGUI();
}

void DailyLogin::describe(Type<DailyLogin>& type) {
    type.field("spacer", &DailyLogin::spacer, "the days become parts of it")
        .field("claimButton", &DailyLogin::claimButton)
        .field("hint", &DailyLogin::hint)
        .field("badge", &DailyLogin::badge, "there while a present waits")
        .method("Claim", &DailyLogin::claim);
}
