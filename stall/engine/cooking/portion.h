#pragma once

#include "engine/scene/object.h"
#include "stall/engine/cooking/draggable.h"
#include "stall/engine/cooking/food.h"

class Portion;

// Where the player takes food from: a basket, a utensil, a bowl in the steamer.
class Source : public CounterPart {
public:
    virtual void used() {}                           // what it gave lies on a plate or in a glass
    virtual void wasted() { used(); }                // or in the bin
    virtual void cameBack() {}                       // or nobody wanted it
    virtual bool isSupply() const { return false; }  // gives as much as one likes, for nothing

protected:
    // Puts a portion into the player's hand.
    Portion& give(const std::string& food, Doneness doneness = Doneness::done);
    Ref<Portion> given;  // in the hand, or on its way back
};

// Food in the player's hand. Its source has it back unless somebody uses it, whatever else may happen to it.
class Portion : public Draggable {
public:
    std::string food;  // a name from the stall's foods
    Doneness doneness = Doneness::done;
    Ref<Source> source;

    void use();
    bool throwAway() override;
    void destroyed() override;

protected:
    void arrived() override { object().destroy(); }
};

// A basket or pot on the counter.
class Supply : public Source {
public:
    std::string food;
    bool whole = false;  // the thing itself is taken, such as a bottle

    void started() override;
    void tapped() override;
    void used() override;
    void cameBack() override { used(); }
    bool isSupply() const override { return true; }
    static void describe(Type<Supply>& type);
};
