/*
 * Picks the robot's next tap in the Boutique, and compares the level's tables and the running shop
 * with what must hold. think() hands out one tap at a time from the queue in errand, and plans a
 * new errand when that queue is empty. Planning looks at the heroine's route first, so that a
 * customer or booth with a stop there isn't chosen again. Taps are kept as names and looked up
 * when their turn comes. troubles() also adds up the takings, so paidInPerson() depends on it
 * being called while those who paid are still in the scene.
 */
#include "devtools/robot/shop_assistant.h"

#include "engine/scene/world.h"
#include "hud/inventory_strip.h"
#include "stall/boutique/arrivals.h"
#include "stall/engine/level/running_level.h"

using boutique::Booth;
using boutique::Customer;
using boutique::ShopFloor;

static boutique::Heroine& heroine() { return *find<boutique::Heroine>(); }
static std::vector<Customer*> customers() { return World::the().all<Customer>(); }
// Gives a number and not a yes or no, because planErrand() weighs the stops at the cashier against
// the customers who are paying.
static int timesOnRoute(const boutique::Stop* stop) {
    return std::ranges::count_if(heroine().route(), [stop](auto& visit) { return visit.stop.get() == stop; });
}

// A quick player thinks of the next errand while the heroine works. The others begin to think when she has finished
// the last one, which takes them as long as a tap, and a slow one also waits for her at every stop.
std::optional<Act> ShopAssistant::think(Seconds pace) {
    // A pace of 0.8 is quick, 1.2 is neither, and 2 is slow.
    bool isQuick = pace<1, isSlow = pace> 1.5f;
    std::size_t stopsAhead = heroine().route().size();
    // Renewed on each call while she has stops, so the difference below is the time that she has
    // been idle.
    if (stopsAhead > 0) lastSeenBusy = Time::game();
    if (isSlow && stopsAhead > 0) return {};
    // A quick robot plans while one stop is still left. At a pace of 1.2, a heroine last seen busy
    // at 10.0 gets her next errand from 11.2 on.
    bool hasThought = isQuick ? stopsAhead <= 1 : Time::game() - lastSeenBusy >= pace;
    if (errand.empty() && hasThought) planErrand();
    if (errand.empty()) return {};
    std::string next = errand.front();
    errand.pop_front();
    // The name has left the queue by now, so a tap on something that can't be found is dropped,
    // and the next call goes on with the one behind it.
    return find(next) ? std::optional(Act{next, ""}) : std::nullopt;
}

// Money first, then the customer who has waited longest. The robot cleans on request, or when idle.
void ShopAssistant::planErrand() {
    bool isAlone = heroine().route().empty();
    // With two customers paying and one stop at the cashier on the route, 2 > 1 asks for another
    // tap. With two stops there the robot turns to other work.
    auto paying = std::ranges::count_if(
        customers(), [](auto* one) { return one->state() == Customer::State::paying && one->bubble->object().isOn(); });
    if (paying > timesOnRoute(find<boutique::Cashier>())) return errand.push_back("Cashier");
    if (planCleaning(true)) return;

    const Customer* first = nullptr;
    // The least patience left wins. The comparison is strict, so on a tie the earlier customer in
    // the list stays.
    for (auto* one : customers())
        if (one->takesTap() && !timesOnRoute(one) && (!first || one->patienceLeft() < first->patienceLeft()))
            first = one;
    // While she still has stops, an order is planned only if she holds one item at most. Otherwise
    // the robot looks for a dirty booth.
    if (first && (isAlone || heroine().itemList().size() <= 1)) return planOrder(*first);
    planCleaning(false);
}

// Queues the items that she lacks, then one tap on the customer for each open item. If an idle
// heroine holds A and the customer wants A and B, the errand becomes B, customer, customer.
void ShopAssistant::planOrder(const Customer& customer) {
    // What she holds while she still has stops is meant for those.
    auto spare = heroine().route().empty() ? heroine().itemList() : std::vector<const UpgradeItem*>{};
    std::size_t toHold = spare.size();
    for (auto* item : customer.openItems()) {
        // Each match uses up one held item, so a customer who wants two of a kind isn't served
        // twice from a single one.
        if (auto held = std::ranges::find(spare, item); held != spare.end()) {
            spare.erase(held);
        } else {
            errand.push_back(item->name);
            ++toHold;
        }
    }
    auto& slots = InventoryStrip::the().slots;
    // toHold is what she has to spare plus what must be fetched: with three slots, two unwanted
    // items and two to fetch make 4 > 3. The fetches queued so far then give way to one tap on the
    // slot of an unwanted item, and the order is planned anew later. This needs the slots to be in
    // the order of itemList().
    if (toHold > slots.size()) {
        auto useless = std::ranges::find(heroine().itemList(), spare.front()) - heroine().itemList().begin();
        errand = {slots[useless]->object().name()};
        return;
    }
    errand.insert(errand.end(), customer.openItems().size(), customer.object().name());
}

bool ShopAssistant::planCleaning(bool onlyAskedFor) {
    for (auto* booth : World::the().all<Booth>()) {
        auto& queue = ShopFloor::the().queueFor(booth->kind);
        bool isAskedFor = std::ranges::any_of(queue, [](auto& one) { return one.customer->bubble->object().isOn(); });
        if (timesOnRoute(booth) || (onlyAskedFor && !isAskedFor)) continue;
        // A booth that doesn't look dirty is still tapped if someone in its queue shows a bubble
        // and its state is canUse.
        if (!booth->looksDirty() && !(isAskedFor && booth->state() == Booth::State::canUse)) continue;
        errand.push_back(booth->object().name());
        return true;
    }
    return false;
}

void ShopAssistant::checkLevel() {
    const StallTable& table = RunningLevel::the()->table();
    const LevelScoring& row = RunningLevel::the()->row();
    auto say = [&](const std::string& what) {
        table.levels.written.complain("level " + std::to_string(row.level) + what);
    };
    for (auto& type : find<boutique::BoutiqueArrivals>()->itemType)
        if (type.items().empty()) say(": no item is called " + type.name);
    float dearest = 0;
    for (auto& item : table.upgradeItem) {
        // Items of later levels need no shelf yet, and mustn't raise the dearest price for the
        // check of the third star.
        if (item.from > row.level) continue;
        dearest = std::max(dearest, table.value(item));
        if (!item.unlock() || !find(item.name)) say(" has no shelf with " + item.name);
    }
    std::size_t icons = find("Customers")->getBelow<boutique::WishBubble>()->icons.size();
    // The smaller of the two is the limit: four icons and three slots allow orders of three.
    if (std::cmp_greater(row.maxDishOrdered, std::min(icons, InventoryStrip::the().slots.size())))
        say(" has orders that are too large for the bubble or the slots");
    if (row.scoreStar1 <= 0 || row.scoreStar1 >= row.scoreStar2 || row.scoreStar2 >= row.scoreStar3)
        say(": each star must ask for more coins than the one before");
    // The most that the level could bring, if each customer ordered the largest number of the
    // dearest item. With a price of 10, two items and 15 customers that is 300, so a third star at
    // 301 is reported.
    if (row.scoreStar3 > dearest * row.maxDishOrdered * row.noOfCustomer) say(": three stars can't be earned");
}

std::vector<std::string> ShopAssistant::troubles() {
    std::vector<std::string> found;
    std::set<const Customer*> leaving;
    for (auto* one : customers()) {
        if (!one->hasPaid()) continue;
        leaving.insert(one);
        // A customer on the way out is seen by several calls, but the price is added on the first
        // one only.
        if (!counted.contains(one)) takings += one->totalPrice();
    }
    // Replaced and not added to, so that the set doesn't keep pointers to customers who have left
    // the scene.
    counted = leaving;

    for (auto& held : ShopFloor::the().allCustomers())
        if (held.customer->state() == Customer::State::home) found.push_back("keeps a spot for who has left");
    for (auto* booth : World::the().all<Booth>())
        if (booth->state() == Booth::State::inUse && customers().empty())
            found.push_back("has a booth claimed by nobody");
    if (heroine().itemList().size() > InventoryStrip::the().slots.size()) found.push_back("has more items than slots");
    return found;
}
