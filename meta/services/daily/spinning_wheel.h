#pragma once

#include "engine/ui/touch.h"
#include "meta/services/reward_item.h"

// A wheel of prizes that a swipe downwards turns: once a day, twice on the seventh. The prizes are shown and paid after
// the last turn.
class SpinningWheel : public Component, public TakesDrag {
public:
    Ref<Object> fields;  // their parts are the prizes, in the order of the pool's keys, clockwise from the pointer
    Ref<Object> hint;    // how to turn it
    Ref<Text> spinAmountText;
    Ref<Object> days;           // seven parts, each with a "tick"
    Ref<Object> rewardDisplay;  // what was won, and the way out
    Ref<Object> content;        // prizes become parts of it
    float spinDuration = 4;     // seconds
    int extraSpin = 1;          // whole turns before it comes to the prize

    void close();                        // the prizes shrink, the parts of the panel slide out
    static Object* objectUnderFinger();  // in the world, behind the panel; nullptr: none

    void created() override;
    void enabled() override;
    void disabled() override { payAll(); }
    void dragged(const Contact& contact) override { lastMove = contact.moved.y; }
    void dragEnded(const Contact& contact) override;
    std::string problem() const;
    static void describe(Type<SpinningWheel>& type);

private:
    Routine spin();
    Routine closing();
    void payAll();
    void showState();

    float lastMove = 0;
    int spinsLeft = 0;
    bool isTurning = false, isPaid = false, isClosing = false;
    std::vector<RewardItem> won;
};
