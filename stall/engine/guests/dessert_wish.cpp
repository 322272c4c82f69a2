/*
 * Decides by dice whether a guest will want a dessert, then opens and closes the bubble that shows
 * it. After roll, wait is to run each frame: it either counts down an open wish or checks whether
 * the coming one is due. The part left also serves as the open state, so close only has to set it
 * to 0.
 */
#include "stall/engine/guests/dessert_wish.h"

#include "engine/core/random.h"
#include "foundation/moves.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/shops/item_button.h"

// With 30 percent, only the rolls 71 to 100 of 1 to 100 count; 0 percent never happens.
static bool happens(int percent) { return percent >= 100 || dice::whole(1, 101) > 100 - percent; }

void DessertWish::roll(const DessertRule& stallsRule, int thingsOrdered) {
    rule = stallsRule;
    // Two things at 80 percent each give a wish in 96 of 100 cases.
    for (int i = 0; i < thingsOrdered && !isComing; ++i) isComing = happens(rule.chance);
    isComing = isComing && happens(rule.showChance);
    if (!isComing) return;
    if (rule.opens == DessertOpens::afterSeconds) opensAt = dice::whole(0, rule.latest + 1);
    if (rule.opens == DessertOpens::atPatience) opensAt = dice::between(rule.patience.x, rule.patience.y);
}

bool DessertWish::isDue(float partOfPatience, bool turnedImpatient) const {
    switch (rule.opens) {
    case DessertOpens::afterSeconds: return waited >= opensAt;
    case DessertOpens::atPatience: return partOfPatience <= opensAt;
    case DessertOpens::eachImpatience: return turnedImpatient;
    }
    return false;
}

void DessertWish::wait(float partOfPatience, bool turnedImpatient) {
    waited += Time::delta();
    if (isOpen()) {
        // With a time of 8, two seconds take a quarter away. With 0 the wish follows the guest's
        // patience.
        left = time > 0 ? left - Time::delta() / time : partOfPatience;
        filling->amount = std::max(left, 0.f);
        if (!isOpen()) close();
    } else if (isComing && !isServed && isDue(partOfPatience, turnedImpatient)) {
        // Only a wish for each impatience may open again after it has closed unserved.
        isComing = rule.opens == DessertOpens::eachImpatience;
        open(rule.food, rule.time);
    }
}

void DessertWish::open(const std::string& food, Seconds itsTime) {
    wanted = food;
    time = itsTime;
    left = 1;
    fit(*picture, Pantry::foods()[food].drawing, Vec2{92, 62});
    filling->amount = 1;
    bubble->setActive(true);
    moves::openPanel(*bubble);
}

bool DessertWish::take(const std::string& offered) {
    if (!isOpen() || offered != wanted) return false;
    close();
    return isServed = true;
}

void DessertWish::close() {
    left = 0;
    bubble->setActive(false);
}

void DessertWish::describe(Type<DessertWish>& type) {
    type.field("bubble", &DessertWish::bubble)
        .field("picture", &DessertWish::picture)
        .field("filling", &DessertWish::filling);
}
