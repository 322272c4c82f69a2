#pragma once

#include "stall/engine/counter/glass.h"

// A tap puts a glass below it, the next one fills it, and then it gives the full glass.
// Its object has the parts "glass", whose Sprite shows how the empty glass looks and stands, and "stream".
class Dispenser : public CounterPart {
public:
    std::string drink;              // a food
    std::string pouring;            // the drawing that rises in the glass, if not the drink's own
    std::vector<std::string> time;  // rows of the table's cooking times, added up
    Seconds fixedTime = 0;          // instead of those
    std::string streamItem;         // of the shop: with each step the tap is lower, and the stream shorter
    float tilt = 0;                 // degrees by which it leans while it pours: a teapot
    Vec2 raise;                     // world units by which it is moved meanwhile
    bool isInstant = false;         // the boost for cooking fills the glass with one tap
    bool liftsEmpty = false;        // its glass can be carried off before it is full

    std::vector<float> streamLengths{1, 0.833f, 0.467f};  // by the steps of `streamItem`; the last one stays

    void started() override;
    Draggable* lift() override { return glass && glass->isFull() ? glass->lift() : nullptr; }
    bool tapped() override;
    bool take(Draggable& thing) override { return glass && glass->take(thing); }

    std::vector<Recipe> recipes() const override { return {{.gives = {drink}, .dish = "glass", .written = written}}; }
    Foods inside() const override { return glass ? Foods{drink} : Foods{}; }
    Readiness readiness() const override;
    std::string problem() const;
    static void describe(Type<Dispenser>& type);

protected:
    virtual void poured() { glass->fill({drink}); }
    Seconds pourTime() const;
    bool fillsAtOnce() const;
    Ref<Glass> glass;

private:
    void putGlass();
    Routine pour();
    void showPouring(bool on);
    bool isPouring = false;
    Vec2 foot, glassPlace;  // while it stands upright; the latter in the world
};
