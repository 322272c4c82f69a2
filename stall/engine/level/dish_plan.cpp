/*
 * Supplies the plan of a level: which customers come, what they order and at what pace.
 * getAllInfoFromResource() takes it from an XML file through readPlan() or builds it from the
 * stall's table through makePlan(), both in the same form. The controller keeps the whole plan in
 * dishInfo and a copy of one entry in current. A plan has to be loaded or set before customers are
 * asked for by index.
 */
#include "stall/engine/level/dish_plan.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/data/files.h"
#include "engine/data/xml.h"
#include "engine/scene/object.h"
#include "tables/stall_table.h"

namespace {
// <DishInfoPerLevel><content><SetupDish>
//   <dishType><DishType><dishType>Nasi
//   Putih</dishType><sideDish><SideDish><dish>Kari</dish></SideDish></sideDish></DishType></dishType>
//   <timeInterval>2.5</timeInterval><maxCustomer>3</maxCustomer>
// </SetupDish></content></DishInfoPerLevel>
DishInfoPerLevel readPlan(const std::string& path) {
    XmlFile file(path);
    DishInfoPerLevel plan;
    // One bad number discards the whole plan at the end, but reading goes on, so that all of them
    // are reported in one run.
    bool isBroken = false;
    auto number = [&](pugi::xml_node entry, const char* name) {
        auto node = entry.child(name);
        // A missing entry counts as 0 without complaint; only text that is there and isn't a
        // number breaks the plan.
        auto value = node ? toNumber(node.text().get()) : 0;
        if (!value)
            file.complain(node, std::string(name) + " must be a number, not \"" + node.text().get() + "\""),
                isBroken = true;
        return static_cast<float>(value.value_or(0));
    };
    for (auto entry : file.root().child("content").children("SetupDish")) {
        SetupDish& customer = plan.content.emplace_back();
        for (auto dish : entry.child("dishType").children("DishType")) {
            DishType& ordered = customer.dishType.emplace_back(DishType{dish.child("dishType").text().get(), {}});
            for (auto side : dish.child("sideDish").children("SideDish"))
                ordered.sideDish.push_back({side.child("dish").text().get()});
        }
        customer.timeInterval = number(entry, "timeInterval");
        customer.maxCustomer = number(entry, "maxCustomer");
    }
    return isBroken ? DishInfoPerLevel{} : plan;
}

// Counts levels from 0. Every customer of the level gets the same interval and the same limit, as
// the table holds them per level.
DishInfoPerLevel makePlan(const StallTable& stall, int level) {
    DishInfoPerLevel plan;
    for (auto& guest : stall.guests(level)) {
        SetupDish& customer = plan.content.emplace_back();
        for (auto* order : guest) customer.dishType.push_back(inPlan(*order));
        customer.timeInterval = stall.interval(level);
        customer.maxCustomer = stall.guestsAtOnce(level);
    }
    return plan;
}
}  // namespace

DishType inPlan(const MenuOrder& order) {
    DishType ordered{order.dish, {}};
    for (auto& side : order.sides) ordered.sideDish.push_back({side});
    return ordered;
}

void DishSetupController::created() {
    // The first controller stays; a later one destroys its own object and leaves Instance alone.
    if (Instance && Instance != this)
        object().destroy();
    else
        Instance = this;
}

void DishSetupController::getAllInfoFromResource(const std::string& stallName, const std::string& dishInfoName) {
    std::string path = "Dish/" + stallName + "/" + dishInfoName + ".xml";
    // Takes the digits at the end of the name: "level12" gives 12. A name of digits only works
    // too, since npos + 1 is 0.
    auto level = toNumber(std::string_view(dishInfoName).substr(dishInfoName.find_last_not_of("0123456789") + 1));
    // A file goes before the table, which is used only when the name ends in a number and no such
    // file exists. Names count from 1 and the table from 0, so 12 asks for level 11.
    dishInfo = level && !std::filesystem::exists(assets::folder() / path)
                   ? makePlan(StallTable::of(stallName), *level - 1)
                   : readPlan(path);
    // Emptied first, so nothing of an earlier plan remains if this one has no customers.
    // Afterwards only pace and limit are filled in; the dishes stay empty until getInfoDish().
    current = {};
    if (dishInfo.content.empty()) return report(path + ": no customers in this plan");
    current.timeInterval = dishInfo.content[0].timeInterval;
    current.maxCustomer = dishInfo.content[0].maxCustomer;
}

void DishSetupController::setDishInfo(DishInfoPerLevel info) { dishInfo = std::move(info); }

void DishSetupController::getInfoDish(int index) {
    // An index outside the plan is reported and leaves current as it was.
    if (auto* entry = getSetupDishInfo(index)) current = *entry;
}

const SetupDish* DishSetupController::getSetupDishInfo(int index) const {
    // Indexes count from 0, the message from 1. The pointer leads into dishInfo, so it must not be
    // kept when another plan is loaded or set.
    if (index >= 0 && index < customerCount()) return &dishInfo.content[index];
    report("The plan has no customer " + std::to_string(index + 1));
    return nullptr;
}
