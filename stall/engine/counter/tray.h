#pragma once

#include "stall/engine/counter/plate.h"

// One of the tray's places for plates and bowls.
class TrayPlace : public CounterPart {
public:
    int number = 1;
    float dishSize = 1.08f;
    std::string gives;  // "plate": a tap on a free place puts one on the first of them; none: piles do that
    std::string sound;  // of a dish put here, if it isn't china

    // On the first free place; it slides there from that place of the world. nullptr: the tray is full.
    static Plate* putDish(const std::string& dish, Vec2 from);

    static TrayPlace* firstFree();  // nullptr: the tray is full

    bool tapped() override { return !plate && !gives.empty() && putDish(gives, object().worldPosition()); }
    std::vector<Recipe> recipes() const override;
    Readiness readiness() const override;
    bool isSupply() const override { return true; }
    std::string problem() const;
    static void describe(Type<TrayPlace>& type);

private:
    Ref<Plate> plate;
};

// A pile of plates or bowls. A tap on it puts one on the tray.
class DishPile : public CounterPart {
public:
    std::string dish = "plate";  // a <dish> of the stall's foods
    Foods holding;               // from the start

    bool tapped() override;
    std::vector<Recipe> recipes() const override { return {{.gives = holding, .dish = dish, .written = written}}; }
    Readiness readiness() const override;
    bool isSupply() const override { return true; }
    static void describe(Type<DishPile>& type);
};
