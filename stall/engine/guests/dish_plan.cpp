/*
 * Makes the list of guests for a level, from its XML file if there is one and otherwise from the
 * stall's table, and later turns the words of an order into foods. Faults in the data are reported
 * and lead to an empty plan or a shorter order, so callers have to cope with both.
 */
#include "stall/engine/guests/dish_plan.h"

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/xml.h"
#include "tables/stalls.h"

// <DishInfoPerLevel><content><SetupDish>
//   <dishType><DishType>
//     <dishType>Nasi Putih</dishType><sideDish><SideDish><dish>Kari</dish></SideDish></sideDish>
//   </DishType></dishType>
//   <timeInterval>2.5</timeInterval><maxCustomer>3</maxCustomer>
// </SetupDish></content></DishInfoPerLevel>
DishPlan readPlan(const XmlFile& file) {
    DishPlan plan;
    bool isBroken = false;
    auto number = [&](pugi::xml_node entry, const char* name) {
        auto node = entry.child(name);
        // A missing element counts as 0 without complaint; only text that is no number breaks the
        // plan.
        auto value = node ? toNumber(node.text().get()) : 0;
        if (!value) file.complain(node, std::string(name) + " must be a number, not \"" + node.text().get() + "\"");
        isBroken |= !value;
        return static_cast<float>(value.value_or(0));
    };
    for (auto entry : file.root().child("content").children("SetupDish")) {
        SetupDish& guest = plan.emplace_back();
        for (auto dish : entry.child("dishType").children("DishType")) {
            DishType& ordered = guest.dishType.emplace_back(DishType{dish.child("dishType").text().get(), {}});
            for (auto side : dish.child("sideDish").children("SideDish"))
                ordered.sideDish.push_back(side.child("dish").text().get());
        }
        guest.timeInterval = number(entry, "timeInterval");
        guest.maxCustomer = number(entry, "maxCustomer");
    }
    // One bad number discards all guests, not just its own entry.
    return isBroken ? DishPlan{} : plan;
}

static DishPlan growPlan(const StallTable& stall, int level) {
    DishPlan plan;
    for (auto& orders : stall.guests(level)) {
        SetupDish& guest = plan.emplace_back();
        for (auto* order : orders) guest.dishType.push_back({order->dish, order->sides});
        // Grown plans give all guests of a level the same interval and the same limit.
        guest.timeInterval = stall.interval(level);
        guest.maxCustomer = stall.guestsAtOnce(level);
    }
    return plan;
}

DishPlan planOf(const StallTable& stall, int level) {
    const std::string& name = stall.stall->name;
    std::string path = "Dish/" + name + "/" + name + "Dish" + std::to_string(level + 1) + ".xml";
    // A file that exists but is broken is not replaced by a grown plan.
    DishPlan plan = std::filesystem::exists(assets::folder() / path) ? readPlan(XmlFile(path)) : growPlan(stall, level);
    if (plan.empty()) report(path + ": no guests in this plan");
    return plan;
}

// In such a stall an order with an unknown dish is not lost: its guest gets the sides.
static bool servesSidesAlone(const StallTable& stall) {
    return std::ranges::any_of(stall.order, [](auto& one) { return one.dish.empty(); });
}

std::vector<Foods> orderOf(const StallTable& stall, const std::vector<DishType>& wanted) {
    std::vector<Foods> order;
    for (auto& one : wanted) {
        // Each side is looked up alone first, so that the report can name the one that is unknown.
        // The lookup of the whole order below would fail without telling which word was at fault.
        for (auto& side : one.sideDish)
            if (!stall.foodsOf(side, {})) report("this stall has no side dish \"" + side + "\"");
        auto foods = stall.foodsOf(one.dishType, one.sideDish);
        if (!foods) report("this stall has no dish \"" + one.dishType + "\"");
        if (!foods && servesSidesAlone(stall)) foods = stall.foodsOf("", one.sideDish);
        // What is still unknown is skipped, so the order may end up empty. Guest::comeIn gives
        // such a guest a dish that can't be served.
        if (foods) order.push_back(*foods);
    }
    return order;
}
