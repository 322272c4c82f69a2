#pragma once

#include "stall/engine/cooking/draggable.h"
#include "stall/engine/cooking/food.h"

// A plate on the tray, and what lies on it.
class StoreDish : public Draggable {
public:
    std::vector<std::string> listFood;  // names from the stall's foods
    float priceOnPlate = 0;             // coins for all of them
    int plateNo = 0;                    // its place on the tray, from 1

    bool has(const std::string& food) const;
    // Served or thrown away: its place on the tray is free again.
    void leaveTray();

    void tapped() override;
    bool take(Draggable& thing) override;
    bool throwAway() override;

private:
    bool hasKind(const std::string& kind) const;
};

// One of the tray's places. A tap on any of them puts a plate on the first free one.
class TrayPlace : public CounterPart {
public:
    int number = 1;
    TutorialStep step;  // done by a plate here

    void tapped() override;
    static void describe(Type<TrayPlace>& type);

private:
    bool isFree() const;
    void addPlate();
};
