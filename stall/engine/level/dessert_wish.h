#pragma once

#include "engine/draw/sprite.h"

// When a stall's guests want a dessert beside what they order.
struct DessertRule {
    std::string food;  // "kuihLapis"; none: the stall has no dessert
    int from = 1;      // level
    int chance = 80;   // percent, tried for each thing ordered until it comes true
    int latest = 2;    // seconds after sitting down
    Seconds time = 8;  // then it is too late to serve it
    static void describe(Type<DessertRule>& type);
};

// A small bubble with the dessert that a customer would like, for a short time.
class DessertWish : public Component {
public:
    Ref<Object> bubble;
    Ref<Sprite> picture, filling;

    void roll(const DessertRule& rule, int thingsOrdered);
    void wait(Seconds waited);  // since the customer sat down
    bool take(const std::string& food);
    bool isOpen() const;
    float price() const;  // of what was served
    void close();
    static void describe(Type<DessertWish>& type);

private:
    std::string food;  // none: not wanted
    Seconds opens = 0, closes = 0;
    bool isServed = false;
};
