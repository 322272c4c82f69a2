#include "stall/engine/shops/waiting_bar.h"

#include "engine/core/named.h"
#include "hud/gui_manager.h"
#include "meta/services/rewarded_video.h"
#include "meta/tutorials/tutorial_core.h"

const UpgradeStat& InteriorWaitTime::step() const {
    auto* next = item->nextStep();
    return next ? *next : item->upgradeStat.back();
}

void InteriorWaitTime::enabled() {
    item = findNamed(StallTable::here().upgradeInteriorItem, object().parent()->name());
    if (item) gemInstantText->words = std::to_string(step().gems);
}

void InteriorWaitTime::update() {
    if (!item || !item->upgrading()) return;
    double passed = DateTimeHelper::unixNow() - item->save().getUpgradeTimeRecords(item->name);
    Waiting waiting{passed, step().timeToFinishUpgrade};
    bool over = waiting.over();
    done->setActive(over);
    instant->object().setActive(!over);
    speedUp->object().setActive(StallTable::here().shops.videos && !over && waiting.passed <= waiting.total / 2);
    fill->amount = over ? 1 : waiting.part();
    timeText->words = over ? "" : waiting.left();
}

void InteriorWaitTime::instantUpgrade() {
    if (!item) return;
    int gems = TutorialCore::tutorial ? 0 : step().gems;  // the first time is a present
    if (!GUIManager::the().buyWithGems(gems)) return;
    item->save().setUpgradeTimeRecordAsZero(item->name);
    update();
    TutorialCore::advance("FirstTimeInterior", 4, 5, "UpgradeInterior");
}

void InteriorWaitTime::speedupUpgrade() {
    if (!item || std::exchange(askedForVideo, true)) return;
    watchVideo(*this, [this] {
        if (!item->upgrading()) return;  // collected meanwhile
        double start = item->save().getUpgradeTimeRecords(item->name);
        item->save().setUpgradeTimeRecords(item->name, start - step().timeToFinishUpgrade * speedPercentage / 100);
    });
}

void InteriorWaitTime::describe(Type<InteriorWaitTime>& type) {
    type.field("timeText", &InteriorWaitTime::timeText, "time left")
        .field("gemInstantText", &InteriorWaitTime::gemInstantText, "gems for finishing now")
        .field("fill", &InteriorWaitTime::fill, "seen as far as the time has passed")
        .field("instant", &InteriorWaitTime::instant, "finishes it at once, for gems")
        .field("speedUp", &InteriorWaitTime::speedUp, "waits less, for a video")
        .field("done", &InteriorWaitTime::done, "collects it")
        .field("speedPercentage", &InteriorWaitTime::speedPercentage, "of the whole wait that a video takes away")
        .method("InstantUpgrade", &InteriorWaitTime::instantUpgrade)
        .method("SpeedupUpgrade", &InteriorWaitTime::speedupUpgrade);
}
