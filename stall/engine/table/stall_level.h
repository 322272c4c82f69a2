#pragma once

#include "engine/scene/component.h"
#include "tables/stall_table.h"

// Prepares a classic stall for the level that was chosen, when its play scene opens. The level's driver calls the three
// steps in this order, once it has loaded the plan.
class StallLevel : public Component {
public:
    void created() override;

    virtual void resetEquipment();
    void initializeLevelData();
    void unlockable();  // gives the player what the level brings, and puts away what he doesn't have yet

    Seconds calculateWaitTimeCustomer();  // patience that the interior adds
    void updateSprite(const std::string& object, const std::string& drawing);
    void checkUpgradeItem(const std::string& name);  // from now on the player has it
    void unlocking();

    static void describe(Type<StallLevel>&) {}

protected:
    explicit StallLevel(const std::string& stall) : stall(StallTable::of(stall)) {}
    Seconds cookingTime(std::size_t row) const;
    virtual void setCookingTimes() = 0;

    StallTable& stall;

private:
    bool teaches();  // a tutorial that has yet to be played to its end
};

// Utensils look better with each of the first two steps: "pot-kari-done", "pot-kari-done-2", "pot-kari-done-3".
std::string drawingAfter(int steps, const std::string& drawing);
