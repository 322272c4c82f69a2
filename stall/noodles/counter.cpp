#include "stall/noodles/counter.h"

#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "stall/engine/counter/food_pictures.h"

namespace noodles {
void unlockCoffeePots() {
    const StallTable& table = StallTable::of("Noodles");
    for (auto& line : table.item)
        for (auto& next : line.second)
            if (auto* pot = findNamed(table.upgradeItem, next); pot && table.steps(line.name) >= 2)
                pot->unlock() = true;
}

void NoodlesPantry::created() {
    Pantry::created();
    unlockCoffeePots();
}

// The player's file counts from 0, though the items of the first level are the player's from the start.
void NoodlesPantry::started() {
    const StallTable& table = StallTable::of("Noodles");
    table.save().unlockItem = std::ranges::count_if(table.upgradeItem, [](auto& item) { return item.unlock(); });
}

bool NoodlesPantry::checkUnlock(const std::string& partOfName) {
    return std::ranges::any_of(StallTable::of("Noodles").upgradeItem, [&](auto& item) {
        return item.name.find(partOfName) != std::string::npos && item.unlock();
    });
}
}  // namespace noodles
