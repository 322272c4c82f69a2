/*
 * Decides by chance whether a customer wants a dessert, and when. roll() sets the food and its
 * time window, wait() shows or hides the bubble by it, and take() accepts the food only while the
 * bubble is on. An empty food means no wish, and price() stays 0 until something was served.
 */
#include "stall/engine/level/dessert_wish.h"

#include "engine/core/random.h"
#include "engine/motion/moves.h"
#include "engine/scene/object.h"
#include "stall/engine/cooking/bin_controller.h"

void DessertRule::describe(Type<DessertRule>& type) {
    type.field("food", &DessertRule::food, "none: the stall has no dessert")
        .field("from", &DessertRule::from, "level")
        .field("chance", &DessertRule::chance, "percent, tried for each thing ordered until it comes true")
        .field("latest", &DessertRule::latest, "seconds after sitting down")
        .field("time", &DessertRule::time, "seconds, then it is too late to serve it");
}

void DessertWish::roll(const DessertRule& rule, int thingsOrdered) {
    bool wanted = false;
    // The draw is 1 to 100. A chance of 80 needs more than 20, so 80 of 100 draws succeed; two
    // things ordered make it 96 percent.
    for (int i = 0; i < thingsOrdered && !wanted; ++i) wanted = dice::whole(1, 101) > 100 - rule.chance;
    if (rule.food.empty() || !wanted) return;
    food = rule.food;
    // The upper bound is left out, hence the + 1: latest 2 gives 0, 1 or 2. Opened at 2 with a
    // time of 8, the wish closes at 10.
    opens = dice::whole(0, rule.latest + 1);
    closes = opens + rule.time;
    picture->drawing = BinController::food(food).drawing;
}

void DessertWish::wait(Seconds waited) {
    if (food.empty() || isServed) return;
    bool isOpen = waited >= opens && waited < closes;
    if (isOpen && !bubble->isOn()) moves::openPanel(*bubble);
    bubble->setActive(isOpen);
    // Runs from 1 at opening to 0 at closing; outside that window the bubble is hidden.
    filling->amount = (closes - waited) / (closes - opens);
}

bool DessertWish::isOpen() const { return bubble->isOn(); }

bool DessertWish::take(const std::string& offered) {
    if (!isOpen() || offered != food) return false;
    close();
    // Being served also keeps wait() from opening the bubble again within the window.
    return isServed = true;
}

float DessertWish::price() const {
    return isServed ? BinController::the().returnPrice(BinController::food(food).price) : 0;
}
void DessertWish::close() { bubble->setActive(false); }

void DessertWish::describe(Type<DessertWish>& type) {
    type.field("bubble", &DessertWish::bubble)
        .field("picture", &DessertWish::picture)
        .field("filling", &DessertWish::filling);
}
