#include "stall/boutique/shop_floor.h"

#include "engine/scene/world.h"
#include "foundation/helpers/chance.h"
#include "stall/boutique/customer.h"
#include "tables/stall_table.h"

namespace boutique {
BoutiqeData& BoutiqeData::the() { return *find<BoutiqeData>(); }

std::array<BoutiqeData::Queue*, 7> BoutiqeData::queues() {
    return {&waitingCloth,   &waitingThing,  &waitingRoom,      &waitingTable,
            &waitingCounter, &waitingMakeup, &waitingOtherStuff};
}

BoutiqeData::Queue& BoutiqeData::browsingQueue(Trying afterwards) {
    if (afterwards == Trying::room) return waitingCloth;
    return afterwards == Trying::table ? waitingMakeup : waitingOtherStuff;
}

Booth* BoutiqeData::freeBooth(Trying kind) const {
    for (auto& booth : booths)
        if (booth->kind == kind && booth->object().isActive() && booth->state() == Booth::State::canUse)
            return booth.get();
    return nullptr;
}

Vec2 BoutiqeData::anyDoor() const { return doors[dice::whole(0, std::ssize(doors))]->worldPosition(); }

std::vector<BoutiqeData::HoldCustomer> BoutiqeData::allCustomers() {
    std::vector<HoldCustomer> all;
    for (auto* queue : queues()) all.insert(all.end(), queue->begin(), queue->end());
    return all;
}

Vec2 BoutiqeData::join(Queue& queue, CustomerStuff& customer, const BoutiqueLocation& location) {
    Vec2 spot = TutorialCore::tutorial ? location.object().worldPosition() : findWaitingPosition(location);
    auto hers = std::ranges::find_if(queue, [&](auto& one) { return one.customer == &customer; });
    if (hers == queue.end())
        queue.push_back({customer, spot});
    else
        hers->spot = spot;
    return spot;
}

void BoutiqeData::doneWaiting(Queue& queue, const CustomerStuff& customer) {
    std::erase_if(queue, [&](auto& one) { return one.customer == &customer; });
}

void BoutiqeData::doneWaiting(const CustomerStuff& customer) {
    for (auto* queue : queues()) doneWaiting(*queue, customer);
}

// Any free waiting point. When all are taken, the first free spot of a stroll from the location.
Vec2 BoutiqeData::findWaitingPosition(const BoutiqueLocation& location) {
    auto isFree = [held = allCustomers()](Vec2 spot) {
        return std::ranges::none_of(held, [&](auto& one) { return (one.spot - spot).length() < 1; });
    };
    std::vector<Vec2> points;
    for (auto& point : location.object().children()) points.push_back(point->worldPosition());
    shuffle(points);
    if (auto free = std::ranges::find_if(points, isFree); free != points.end()) return *free;

    constexpr int longestStroll = 500;  // steps; only a floor without any room needs them
    const Vec2 start = location.object().worldPosition();
    const auto& floor = *object().get<WalkableFloor>();
    Vec2 spot = start;
    for (int step = 0; step < longestStroll; ++step) {
        Vec2 next = spot + Vec2{dice::between(-1, 1), dice::between(-1, 1)};
        while (location.growsUp && next.y < start.y) next.y += dice::between(0, 1);
        if (!floor.isWalkable(next)) continue;
        spot = next;
        if (isFree(spot)) break;
    }
    return spot;
}

// Before the level hides what is locked, so that `./run check` hears of every mistake in the floor plan.
void BoutiqeData::created() {
    checkWays();
    checkShelves();
}

void BoutiqeData::checkWays() const {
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
void BoutiqeData::checkShelves() const {
    for (auto& item : StallTable::of("Boutique").upgradeItem)
        if (Object* shelf = find(item.name); !shelf || !shelf->get<Shelf>())
            item.written.complain("\"" + item.name + "\" can be ordered, but is on no shelf");
}

void BoutiqeData::describe(Type<BoutiqeData>& type) {
    type.field("doors", &BoutiqeData::doors)
        .field("booths", &BoutiqeData::booths)
        .field("atClothes", &BoutiqeData::atClothes)
        .field("atOtherThings", &BoutiqeData::atOtherThings)
        .field("atBooths", &BoutiqeData::atBooths)
        .field("atCashier", &BoutiqeData::atCashier);
}
}  // namespace boutique
