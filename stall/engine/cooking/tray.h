#pragma once

#include "stall/engine/cooking/counter_part.h"
#include "stall/engine/cooking/food.h"

// One of the tray's places for plates and bowls.
class TrayPlace : public CounterPart {
public:
    int number = 1;
    std::string gives;               // "plate": a tap on any place puts one on the first free one; none: piles do that
    std::vector<TutorialStep> step;  // done by a tap that filled this place

    static TrayPlace* firstFree();  // nullptr: the tray is full
    void put(const std::string& dish);

    void tapped() override;
    static void describe(Type<TrayPlace>& type);

private:
    bool isFree() const;
};

// A pile of plates or bowls. A tap on it puts one on the tray.
class DishPile : public CounterPart {
public:
    std::string dish = "plate";      // also the name of its template and drawings
    std::vector<TutorialStep> step;  // done by this

    void tapped() override;
    static void describe(Type<DishPile>& type);
};
