#pragma once

#include "engine/scene/object.h"

// Wide screens show more than a stall's own 1920 pixels: its drawing goes on to the left and to the right.
class Neighbours : public Component {
public:
    void created() override;
    static void describe(Type<Neighbours>&) {}
};

// The day moves on with the levels: its parts, such as three skies, are shown one after the other.
class TimeOfDay : public Component {
public:
    void started() override;
    static void describe(Type<TimeOfDay>&) {}
};

// A cloth or basket over a place whose utensil the player doesn't have yet.
class Cover : public Component {
public:
    Ref<Object> of;

    void started() override { object().setActive(!of->isOn()); }
    std::string problem() const { return of ? "" : "it needs something to cover"; }
    static void describe(Type<Cover>& type) { type.field("of", &Cover::of).check(&Cover::problem); }
};
