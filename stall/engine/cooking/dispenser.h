#pragma once

#include "stall/engine/cooking/food.h"
#include "stall/engine/cooking/store_other_dish.h"

// A tap puts a glass below it, the next one fills it, and then it gives the full glass.
// Its object has the parts "glass", the place of the glass, and "stream", which is seen while it pours.
class Dispenser : public CounterPart {
public:
    int dispenserNo = 1;                // the place of its glass on the blackboard
    float enableSpeed = 1;              // times the level's time for a drink
    std::string drink, drawing, price;  // "syrup", "sirap" and its row of the prices
    std::string glassName;              // where several give the same drink; else it is "syrupdrink"
    bool isInstant = false;             // the power-up for cooking fills the glass with one tap
    TutorialStep stepGlass, stepPour;   // of a tutorial, done by the first and the second tap

    void tapped() override;
    bool take(Draggable& thing) override { return glass && glass->take(thing); }
    const StoreOtherDish* itsGlass() const { return glass.get(); }
    virtual bool isBusy() const;  // a tap does nothing now
    std::string problem() const;
    static void describe(Type<Dispenser>& type);

protected:
    virtual void poured() { finish(); }
    virtual void finish() { glass->fill(); }  // the drink can be served
    Seconds pourTime() const;
    bool fillsAtOnce() const;
    Ref<StoreOtherDish> glass;

private:
    void putGlass();
    Routine pour();
};
