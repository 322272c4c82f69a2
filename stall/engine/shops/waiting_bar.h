#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "foundation/date_time.h"
#include "tables/stall_table.h"

// How long an upgrade of the dining room still takes. It goes on while nobody looks, and while the game is closed.
struct Waiting {
    double passed = 0, total = 0;  // seconds

    bool over() const { return passed >= total; }
    float part() const { return static_cast<float>(std::abs(passed / total)); }
    std::string left() const { return DateTimeHelper::countdown(total - passed); }  // "01:59:30", without whole days
};

// The bar on a thing that is being built. It is a part of that thing, and off when there is nothing to wait for.
class WaitingBar : public Component {
public:
    Ref<Text> timeText, gemInstantText;
    Ref<Sprite> fill;
    Ref<Button> instant;         // finishes it at once, for gems
    Ref<Button> speedUp;         // waits less, for a video; some stalls have none here
    Ref<Object> done;            // collects it
    float speedPercentage = 50;  // of the whole wait

    void enabled() override;
    void update() override;
    void instantUpgrade();
    void speedupUpgrade();
    static void describe(Type<WaitingBar>& type);

private:
    const UpgradeStat& step() const;
    Waiting waiting() const;
    bool canSpeedUp() const;  // in the first half of the wait, and once for each step
    double startTime() const;
    void setStartTime(double unixSeconds) const;

    const UpgradeItem* item = nullptr;  // in the stall's table
    int speededUp = -1;                 // the item's level when a video last took a part of its wait
};
