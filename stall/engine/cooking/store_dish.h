#pragma once

#include "stall/engine/cooking/draggable.h"
#include "stall/engine/cooking/food.h"

// A plate or bowl on the tray, and what lies on it.
class StoreDish : public Draggable {
public:
    std::string kind = "plate";         // or "bowl", as foods want it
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
    bool fits(const Food& food) const;
};
