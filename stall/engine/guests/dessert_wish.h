#pragma once

#include "engine/draw/sprite.h"
#include "stall/engine/guests/guest_rules.h"

// A small bubble with the dessert that a guest would like, for a short time.
class DessertWish : public Component {
public:
    Ref<Object> bubble;
    Ref<Sprite> picture, filling;

    void roll(const DessertRule& rule, int thingsOrdered);  // whether the guest will want one
    void wait(float partOfPatience, bool turnedImpatient);  // each frame, while the guest sits
    void open(const std::string& food, Seconds time);       // 0: as long as the guest's patience lasts
    void close();

    bool isOpen() const { return left > 0; }
    const std::string& food() const { return wanted; }
    bool take(const std::string& offered);
    bool wasServed() const { return isServed; }
    static void describe(Type<DessertWish>& type);

private:
    bool isDue(float partOfPatience, bool turnedImpatient) const;

    DessertRule rule;
    std::string wanted;
    bool isComing = false, isServed = false;
    float opensAt = 0;  // seconds, or a part of the patience
    Seconds waited = 0, time = 0;
    float left = 0;  // part of that time, or of the patience
};
