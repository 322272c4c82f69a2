#pragma once

#include "engine/scene/object.h"
#include "stall/engine/counter/draggable.h"

class Portion;

// Where the player takes food from: a basket, a utensil, a tray of desserts.
class Source : public CounterPart {
public:
    Draggable* lift() final;

    virtual void used() {}             // what it gave lies on a plate or in a glass
    virtual void wasted() { used(); }  // or in the bin
    virtual void cameBack() {}         // or nobody wanted it

protected:
    virtual void offer() = 0;  // calls give(), if there is something to give
    Portion& give(const Foods& foods, Doneness doneness = Doneness::done);
    bool isOut() const { return static_cast<bool>(given); }  // in the hand, or on its way back

private:
    friend class Portion;
    Ref<Portion> given;
};

// Food in the player's hand. Its source has it back unless somebody uses it, whatever else may happen to it.
class Portion : public Draggable {
public:
    Doneness doneness = Doneness::done;
    Ref<Source> source;

    static Portion* edible(Draggable& thing);  // nullptr: it is raw, burnt, or no portion

    bool canBeServed() const override;
    void use() override { end(&Source::used); }
    bool throwAway(Vec2 bin) override;
    void destroyed() override { tell(&Source::cameBack); }

protected:
    void arrived() override { object().destroy(); }

private:
    void tell(void (Source::*what)());
    void end(void (Source::*what)());
};

// A basket, pot or bottle on the counter, from which food is dragged.
class Supply : public Source {
public:
    std::string food;
    bool whole = false;  // the thing itself is taken, such as a bottle

    void used() override { showItself(true); }
    void cameBack() override { showItself(true); }
    std::vector<Recipe> recipes() const override { return {{.gives = {food}, .written = written}}; }
    bool isSupply() const override { return true; }
    static void describe(Type<Supply>& type);

protected:
    void offer() override;

private:
    void showItself(bool on);
};
