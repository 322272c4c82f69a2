/*
 * Keeps the record of who waits where, and finds customers a spot, a free booth or a door. Outside
 * a tutorial, join gives a customer a spot that findWaitingPosition seeks clear of those held in
 * all the queues, and it counts as hers until doneWaiting removes her. She can be in several
 * queues at once, so leaving one doesn't take her out of the others. On creation the floor plan is
 * checked for missing ways and shelves.
 */
#include "stall/boutique/shop_floor.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "stall/boutique/customer.h"
#include "tables/stall_table.h"

namespace boutique {
ShopFloor& ShopFloor::the() { return *find<ShopFloor>(); }

// Every queue has to be in here: the spots of one left out would count as free, and doneWaiting
// without a queue would miss it.
std::array<ShopFloor::Queue*, 7> ShopFloor::queues() {
    return {&waitingCloth,   &waitingThing,  &waitingRoom,      &waitingTable,
            &waitingCounter, &waitingMakeup, &waitingOtherStuff};
}

ShopFloor::Queue& ShopFloor::browsingQueue(Trying afterwards) {
    if (afterwards == Trying::room) return waitingCloth;
    return afterwards == Trying::table ? waitingMakeup : waitingOtherStuff;
}

// Furnishing makes a locked booth inactive, so it is passed over. The caller has to claim what it
// gets, or the next call returns the same booth.
Booth* ShopFloor::freeBooth(Trying kind) const {
    for (auto& booth : booths)
        if (booth->kind == kind && booth->object().isActive() && booth->state() == Booth::State::canUse)
            return booth.get();
    return nullptr;
}

Vec2 ShopFloor::anyDoor() const { return doors[dice::whole(0, std::ssize(doors))]->worldPosition(); }

std::vector<ShopFloor::HoldCustomer> ShopFloor::allCustomers() {
    std::vector<HoldCustomer> all;
    for (auto* queue : queues()) all.insert(all.end(), queue->begin(), queue->end());
    return all;
}

// In a tutorial the spot is the area's own position, taken or not. Otherwise it is sought while
// her old one still counts as held, so joining again looks for a different one.
Vec2 ShopFloor::join(Queue& queue, Customer& customer, const WaitingArea& location) {
    Vec2 spot = TutorialCore::tutorial ? location.object().worldPosition() : findWaitingPosition(location);
    auto hers = std::ranges::find_if(queue, [&](auto& one) { return one.customer == &customer; });
    if (hers == queue.end())
        queue.push_back({customer, spot});
    else
        hers->spot = spot;
    return spot;
}

void ShopFloor::doneWaiting(Queue& queue, const Customer& customer) {
    std::erase_if(queue, [&](auto& one) { return one.customer == &customer; });
}

void ShopFloor::doneWaiting(const Customer& customer) {
    for (auto* queue : queues()) doneWaiting(*queue, customer);
}

// Any free waiting point. When all are taken, a free spot near them, which a random walk finds.
Vec2 ShopFloor::findWaitingPosition(const WaitingArea& location) {
    // The held spots are copied once for the whole search. A spot exactly 1 unit from a held one
    // is free, one at 0.9 is not.
    auto isFree = [held = allCustomers()](Vec2 spot) {
        return std::ranges::none_of(held, [&](auto& one) { return (one.spot - spot).length() < 1; });
    };
    std::vector<Vec2> points;
    for (auto& point : location.object().children()) points.push_back(point->worldPosition());
    dice::shuffle(points);
    if (auto free = std::ranges::find_if(points, isFree); free != points.end()) return *free;

    constexpr int longestStroll = 500;  // steps; only a floor without any room needs them
    const Vec2 start = location.object().worldPosition();
    const auto& floor = *object().get<WalkableFloor>();
    Vec2 spot = start;
    for (int step = 0; step < longestStroll; ++step) {
        // Each step starts from the last walkable spot; one that leaves the floor is dropped but
        // still counted. The walk may cross held spots, as it moves on before asking isFree. When
        // the steps run out, the last spot is returned even if it is held.
        Vec2 next = spot + Vec2{dice::between(-1, 1), dice::between(-1, 1)};
        while (location.growsUp && next.y < start.y) next.y += dice::between(0, 1);
        if (!floor.isWalkable(next)) continue;
        spot = next;
        if (isFree(spot)) break;
    }
    return spot;
}

// Before the level hides what is locked, so that `./run check` hears of every mistake in the floor plan.
void ShopFloor::created() {
    checkWays();
    checkShelves();
}

// Every door is tried, since anyDoor may pick any of them. A booth has two points to reach: where
// the heroine stands and where its customer does.
void ShopFloor::checkWays() const {
    auto need = [this](const Component& place, Vec2 point) {
        for (auto& door : doors)
            if (!object().get<WalkableFloor>()->connects(door->worldPosition(), point))
                place.written.complain("no way leads from \"" + door->name() + "\" to \"" + place.object().name() +
                                       "\"");
    };
    for (auto* stop : World::the().all<Stop>()) need(*stop, stop->standPoint());
    for (auto& booth : booths) need(*booth, booth->entrancePoint());
    for (auto& location : {atClothes, atOtherThings, atBooths, atCashier}) {
        need(*location, location->object().worldPosition());
        for (auto& point : location->object().children()) need(*location, point->worldPosition());
    }
}

// A shelf is seen as soon as its item is unlocked, and only unlocked items are ordered.
void ShopFloor::checkShelves() const {
    // Shelf::item uses the same name the other way round, so a shelf and its item must be renamed
    // together.
    for (auto& item : StallTable::of("Boutique").upgradeItem)
        if (Object* shelf = find(item.name); !shelf || !shelf->get<Shelf>())
            item.written.complain("\"" + item.name + "\" can be ordered, but is on no shelf");
}

void ShopFloor::describe(Type<ShopFloor>& type) {
    type.field("doors", &ShopFloor::doors)
        .field("booths", &ShopFloor::booths)
        .field("atClothes", &ShopFloor::atClothes)
        .field("atOtherThings", &ShopFloor::atOtherThings)
        .field("atBooths", &ShopFloor::atBooths)
        .field("atCashier", &ShopFloor::atCashier);
}
}  // namespace boutique
