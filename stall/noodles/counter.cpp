#include "stall/noodles/counter.h"

#include "engine/core/log.h"
#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "stall/engine/counter/food_pictures.h"

namespace noodles {
// The stall's record begins at no items, though those of the first level are the player's from the start.
void NoodlesPantry::started() {
    const StallTable& table = StallTable::of("Noodles");
    table.save().unlockItem = std::ranges::count_if(table.upgradeItem, [](auto& item) { return item.unlock(); });
}

bool NoodlesPantry::checkUnlock(const std::string& partOfName) {
    for (auto& item : StallTable::of("Noodles").upgradeItem) {
        if (item.name.find(partOfName) != std::string::npos && item.unlock()) return true;
        inform(partOfName + " no found " + item.name);
    }
    return false;
}

void CoffeeDispenser::created() {
    const StallTable& table = StallTable::of("Noodles");
    auto* item = findNamed(table.upgradeItem, object().name());
    if (item && table.steps(after) >= 2) item->unlock() = true;
}

void CoffeeDispenser::describe(Type<CoffeeDispenser>& type) {
    type.base<Dispenser>().field("after", &CoffeeDispenser::after);
}
}  // namespace noodles
