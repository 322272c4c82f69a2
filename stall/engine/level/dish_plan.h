#pragma once

#include "engine/scene/component.h"
#include "tables/menu.h"

// What a level's customers order, one entry for each, in the order in which they come. Plans grow from the stall's
// table. A level that is to be different has a file: assets/Dish/Kitchen/KitchenDish1.xml for the Kitchen's first.

struct SideDish {
    std::string dish;  // "Telur Rebus"
};

// One dish or drink with what goes with it, in the stall's own words.
struct DishType {
    std::string dishType;  // "Nasi Lemak", "Kopi O"
    std::vector<SideDish> sideDish;
};

DishType inPlan(const MenuOrder& order);

struct SetupDish {
    std::vector<DishType> dishType;
    Seconds timeInterval = 0;  // waited before this customer comes and again after
    float maxCustomer = 0;     // guests at once, with this one
};

struct DishInfoPerLevel {
    std::vector<SetupDish> content;
};

// Holds the running level's plan, and the entry whose customer is being sent.
class DishSetupController : public Component {
public:
    static inline Ref<DishSetupController> Instance;

    // getAllInfoFromResource("Kitchen", "KitchenDish1"). A missing or broken plan is reported; it sends nobody.
    void getAllInfoFromResource(const std::string& stallName, const std::string& dishInfoName);
    void setDishInfo(DishInfoPerLevel info);  // a plan from elsewhere

    void getInfoDish(int index);  // makes that entry the current one
    const SetupDish* getSetupDishInfo(int index) const;

    int customerCount() const { return static_cast<int>(dishInfo.content.size()); }
    // Of the current entry.
    const std::vector<DishType>& dishType() const { return current.dishType; }
    Seconds timeInterval() const { return current.timeInterval; }
    float maxCustomer() const { return current.maxCustomer; }

    void created() override;

private:
    DishInfoPerLevel dishInfo;
    SetupDish current;
};
