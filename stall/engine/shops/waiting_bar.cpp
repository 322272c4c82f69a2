#include "stall/engine/shops/waiting_bar.h"

#include "engine/platform/services/services.h"
#include "foundation/date_time.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/hud/gui_manager.h"
#include "save/profile/other_data.h"

std::string Waiting::left() const {
    auto seconds = static_cast<long long>(total - passed);
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", int(seconds / 3600 % 24), int(seconds / 60 % 60), int(seconds % 60));
    return text;
}

const UpgradeStat& InteriorWaitTime::step() const {
    return item->upgradeStat[std::clamp<int>(item->level(), 0, item->upgradeStat.size() - 1)];
}

void InteriorWaitTime::enabled() {
    auto& items = StallTable::of(stallName).upgradeInteriorItem;
    auto found = std::ranges::find(items, object().parent()->name(), &UpgradeItem::name);
    item = found == items.end() ? nullptr : &*found;
    if (item) gemInstantText->words = std::to_string(step().gems);
}

void InteriorWaitTime::update() {
    if (!item || !item->upgrading()) return;
    double passed = DateTimeHelper::unixNow() - item->save().getUpgradeTimeRecords(item->name);
    Waiting waiting{passed, step().timeToFinishUpgrade};
    bool over = waiting.over();
    done->setActive(over);
    instant->object().setActive(!over);
    if (speedUp) speedUp->object().setActive(!over && waiting.passed <= waiting.total / 2);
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
    auto& video = services().ads.video;
    video.completed.add(this, &InteriorWaitTime::onChanceVideoCompleted);
    video.closed.add(this, &InteriorWaitTime::forgetVideo);
    video.failedToShow.add(this, &InteriorWaitTime::forgetVideo);
    if (!services().ads.show(AdKind::RewardedVideo)) forgetVideo();
}

void InteriorWaitTime::onChanceVideoCompleted() {
    forgetVideo();
    double start = item->save().getUpgradeTimeRecords(item->name);
    if (start > 0) item->save().setUpgradeTimeRecords(item->name, start - step().timeToFinishUpgrade * speedPercentage / 100);
}

void InteriorWaitTime::forgetVideo() {
    auto& video = services().ads.video;
    for (auto* event : {&video.completed, &video.closed, &video.failedToShow}) event->removeAllOf(this);
}

void InteriorWaitTime::describe(Type<InteriorWaitTime>& type) {
    type.field("stallName", &InteriorWaitTime::stallName, "its table in assets/stalls")
        .field("timeText", &InteriorWaitTime::timeText, "time left")
        .field("gemInstantText", &InteriorWaitTime::gemInstantText, "gems for finishing now")
        .field("fill", &InteriorWaitTime::fill, "seen as far as the time has passed")
        .field("instant", &InteriorWaitTime::instant, "finishes it at once, for gems")
        .field("speedUp", &InteriorWaitTime::speedUp, "waits less, for a video")
        .field("done", &InteriorWaitTime::done, "collects it")
        .field("speedPercentage", &InteriorWaitTime::speedPercentage, "of the whole wait that a video takes away")
        .method("InstantUpgrade", &InteriorWaitTime::instantUpgrade)
        .method("SpeedupUpgrade", &InteriorWaitTime::speedupUpgrade);
}
