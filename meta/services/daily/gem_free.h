#pragma once

#include "engine/draw/text.h"
#include "foundation/date_time.h"

// A gem for watching a video, once every six hours. It counts in Greenwich time, so travelling changes nothing.
class GemFree : public Component {
public:
    Ref<Text> gemFreeText;  // how long to wait, or "Free"

    void addFreeGem();  // asks whether to watch

    void created() override;
    void started() override { updateNextGemAvailableTime(); }
    void update() override;
    static void describe(Type<GemFree>& type);

private:
    void updateNextGemAvailableTime();
    void onGemVideoCompleted();
    double secondsLeft() const;

    DateTime nextGemAvailableTime;
};
