/*
 * Decides how many customers come to the boutique, who they are and what they want. prepare sets
 * the number due, and send brings them in one at a time from the pool, waiting for room, for the
 * interval and for a tutorial to end. planMore refills the number for a further run of send.
 */
#include "stall/boutique/arrivals.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "save/save_data.h"

namespace boutique {
static constexpr std::string_view customerTag = "Customer";

// Before the level is set up: another stall's tutorial that was left in its last words does not start over from here.
void BoutiqueArrivals::created() {
    if (auto& interrupted = SaveData::gameData().curTutorial; interrupted != tutorial) interrupted.clear();
}

void BoutiqueArrivals::prepare() {
    unlockBasics();
    const StallTable& table = theLevel().table();
    due = theLevel().row().noOfCustomer;
    table.save().unlockItem = std::ranges::count_if(table.upgradeItem, [](auto& item) { return item.unlock(); });
    // At level 5 this opens the things that come with levels 2 to 5; those from level 1 are left
    // as they are.
    for (auto& thing : table.upgradeInteriorItem)
        if (thing.from > 1 && thing.from <= theLevel().row().level) thing.unlock() = true;
    if (theLevel().index() == 0) {
        SaveData::gameData().boutiqueData.tutorialBoutique.setDone(false);
        TutorialCore::arm();
    }
    theLevel().endEvent.add(this, std::function<void()>([this] { touch->setEnabled(false); }));
}

// Sets the count and turns touch on again, which the end of the level had turned off. The
// customers themselves come from send.
void BoutiqueArrivals::planMore() {
    due = secondChanceCustomers;
    touch->setEnabled(true);
}

Routine BoutiqueArrivals::send() {
    while (due > 0 && !theLevel().isTimeOver()) {
        sendNext();
        co_await until([this] { return hasRoom(); });
        co_await seconds(interval);
        co_await until([] { return !TutorialCore::tutorial; });
    }
    // When time runs out first, those still due are dropped. The routine then lasts until the last
    // customer has gone.
    due = 0;
    co_await until([this] { return inShop() == 0; });
}

int BoutiqueArrivals::inShop() const { return pool->getItemCountActived(customerTag); }

bool BoutiqueArrivals::hasRoom() const {
    int capacity = 0;
    // The pool may hold customers in several entries: with 3 and 2 of them, the next one waits
    // until fewer than 5 are in the shop.
    for (auto& pooled : pool->itemsToPool)
        if (pooled.objectToPool->tag == customerTag) capacity += pooled.amountToPool;
    return inShop() < capacity;
}

void BoutiqueArrivals::sendNext() {
    std::string who = somebodyNew();
    Object* customer = pool->getPooledObject(customerTag);
    // With no customer free, due stays as it is, so send tries again after its waits and nobody is
    // lost.
    if (!customer) return;
    --due;
    customer->get<Customer>()->setupItem(who, TutorialCore::tutorial ? itemType.front() : anyType());
    if (TutorialCore::tutorial) TutorialCore::begin(tutorial);
}

std::string BoutiqueArrivals::somebodyNew() const {
    std::vector<std::string> outside = people;
    // Customers bear the name they were given in setupItem, so a name found in the scene is taken.
    // If all are taken, the whole list serves again.
    std::erase_if(outside, [](auto& who) { return find(who); });
    auto& choices = outside.empty() ? people : outside;
    return choices[dice::whole(0, std::ssize(choices))];
}

const ItemType& BoutiqueArrivals::anyType() const {
    std::vector<const ItemType*> known;
    // At level 3, types whose first items come with levels 1, 3 and 4 leave two to choose from. A
    // type without items makes at throw, and so does a level that knows no type.
    for (auto& one : itemType)
        if (one.items().at(0)->from <= theLevel().row().level) known.push_back(&one);
    return *known.at(dice::whole(0, std::ssize(known)));
}

void BoutiqueArrivals::describe(Type<BoutiqueArrivals>& type) {
    type.base<Arrivals>()
        .field("people", &BoutiqueArrivals::people)
        .field("itemType", &BoutiqueArrivals::itemType)
        .field("interval", &BoutiqueArrivals::interval)
        .field("secondChanceCustomers", &BoutiqueArrivals::secondChanceCustomers)
        .field("tutorial", &BoutiqueArrivals::tutorial)
        .field("pool", &BoutiqueArrivals::pool)
        .field("touch", &BoutiqueArrivals::touch);
}
}  // namespace boutique
