/*
 * Shows the wait for an interior upgrade and lets the player shorten it. No countdown is kept:
 * update works out the time passed from the recorded start and the clock in each frame. Both
 * shortcuts therefore just move the start back, and the bar follows. enabled has to find the item
 * first, by the name of the parent object; without one the bar does nothing.
 */
#include "stall/engine/shops/waiting_bar.h"

#include "engine/core/named.h"
#include "hud/gui_manager.h"
#include "meta/services/rewarded_video.h"
#include "meta/services/statistics.h"
#include "meta/tutorials/tutorial_core.h"
#include "tables/stalls.h"

const UpgradeStat& WaitingBar::step() const {
    auto* next = item->nextStep();
    // With every step bought, the last one stands in, so the item needs at least one step.
    return next ? *next : item->upgradeStat.back();
}

double WaitingBar::startTime() const {
    const StallTable& table = StallTable::here();
    double start = table.timers().getUpgradeTimeRecords(table.timerName(*item)), now = DateTimeHelper::unixNow();
    if (start <= now) return start;
    // Otherwise a start of 1000 at time 900 would give -100 seconds passed, which part() would
    // show as progress, since it drops the sign.
    setStartTime(now);  // the device's clock was ahead when the wait began
    return now;
}

void WaitingBar::setStartTime(double unixSeconds) const {
    const StallTable& table = StallTable::here();
    table.timers().setUpgradeTimeRecords(table.timerName(*item), unixSeconds);
}

Waiting WaitingBar::waiting() const { return {DateTimeHelper::unixNow() - startTime(), step().timeToFinishUpgrade}; }

bool WaitingBar::canSpeedUp() const {
    // Exactly half still counts: a wait of 3600 seconds can be shortened up to 1800. With half
    // taken away by the video, it is then over at once.
    bool isHalfOver = waiting().passed > waiting().total / 2;
    return StallTable::here().shops.videos && item->upgrading() && !isHalfOver && speededUp != item->level();
}

void WaitingBar::enabled() {
    item = findNamed(StallTable::here().upgradeInteriorItem, object().parent()->name());
    if (item) gemInstantText->words = std::to_string(TutorialCore::tutorial ? 0 : step().gems);
}

void WaitingBar::update() {
    if (!item || !item->upgrading()) return;
    Waiting now = waiting();
    bool over = now.over();
    done->setActive(over);
    instant->object().setActive(!over);
    speedUp->object().setActive(canSpeedUp());
    // over comes first, because part() goes past 1 after the end and would divide by zero for a
    // step without a wait.
    fill->amount = over ? 1 : now.part();
    timeText->words = over ? "" : now.left();
}

void WaitingBar::instantUpgrade() {
    if (!item) return;
    int gems = TutorialCore::tutorial ? 0 : step().gems;  // the first time is a present
    if (!GUIManager::the().buyWithGems(gems)) return;
    // Puts the start at 1970, so the wait is over. The level doesn't rise here; the item still has
    // to be collected.
    setStartTime(0);
    AttributionEventTracker::trackStallChoice(stallHere().name, StallChoice::InteriorInstantUpgrade);
    update();
}

void WaitingBar::speedupUpgrade() {
    if (!item || !canSpeedUp()) return;
    watchVideo(*this, [this] {
        if (!item->upgrading()) return;  // collected meanwhile
        speededUp = item->level();
        // For 3600 seconds and 50 percent, the start moves back by 1800.
        setStartTime(startTime() - step().timeToFinishUpgrade * speedPercentage / 100);
    });
}

void WaitingBar::describe(Type<WaitingBar>& type) {
    type.field("timeText", &WaitingBar::timeText, "time left")
        .field("gemInstantText", &WaitingBar::gemInstantText, "gems for finishing now")
        .field("fill", &WaitingBar::fill, "seen as far as the time has passed")
        .field("instant", &WaitingBar::instant, "finishes it at once, for gems")
        .field("speedUp", &WaitingBar::speedUp, "waits less, for a video")
        .field("done", &WaitingBar::done, "collects it")
        .field("speedPercentage", &WaitingBar::speedPercentage, "of the whole wait that a video takes away")
        .method("InstantUpgrade", &WaitingBar::instantUpgrade)
        .method("SpeedupUpgrade", &WaitingBar::speedupUpgrade);
}
