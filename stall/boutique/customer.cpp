/*
 * Leads a customer through her visit as a chain of routines: she browses, is served, tries her
 * things in a booth if their type asks for it, queues to pay and goes home. serve and goNextPlace
 * move her on from one part to the next, and each place she waits at goes through waitIn, which
 * refills her patience. update lets that patience run and sends her out when it is used up. Both
 * pay and walkOut end in leave, which gives back whatever she holds and starts the way home.
 */
#include "stall/boutique/customer.h"

#include "engine/core/random.h"
#include "engine/draw/group.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "stall/boutique/heroine.h"
#include "stall/engine/level/rising_number.h"
#include "stall/engine/level/running_level.h"

namespace boutique {
static ShopFloor& shop() { return ShopFloor::the(); }
static constexpr Seconds fading = 0.4f;  // outside the door, where tall screens still see her

// Gives pointers into the table's own list, in its order, so they hold as long as that list is not
// changed. The first one counts as the plainest.
std::vector<const UpgradeItem*> ItemType::items() const {
    std::vector<const UpgradeItem*> found;
    for (auto& item : StallTable::here().upgradeItem)
        if (item.name.starts_with(name)) found.push_back(&item);
    return found;
}

void ItemType::describe(Type<ItemType>& type) { type.field("name", &ItemType::name).field("tried", &ItemType::tried); }

// The object has served other customers before, so what a visit changes is set back here. The open
// items and the booth are missing from this, as leave has emptied them.
void Customer::setupItem(const std::string& who, const ItemType& wanted) {
    type = wanted;
    price = 0;
    paid = false;
    checkingItem = false;
    now = State::walking;
    object().rename(who);
    object().scale = {1, 1};
    object().setWorldPosition(shop().anyDoor());
    object().get<Fade>()->alpha = 0;
    motion::fade(*object().get<Fade>(), 1, fading);
    follower().replans = true;
    figure->dress(who);
    figure->carry("");
    SoundHandler::playSound("boutique-door");
    start(browse());
}

Routine::Wait Customer::arrival() const {
    return until([this] { return follower().isAtEnd(); });
}

// Ends when she stands there.
Routine Customer::waitIn(ShopFloor::Queue* queue, const WaitingArea* location) {
    isWaiting = true;
    waitTime = theLevel().patience;
    showPatience();
    follower().walkTo(shop().join(*queue, *this, *location));
    co_await arrival();
    // A customer who queues to pay keeps the state paying, which was set before the call; just a
    // walking one turns into a waiting one.
    if (now == State::walking) now = State::waiting;
}

Routine Customer::browse() {
    auto& location = type.tried == Trying::room ? shop().atClothes : shop().atOtherThings;
    co_await waitIn(&shop().browsingQueue(type.tried), location.get());
    chooseThings();
    showOrder();
}

// A tutorial teaches to hand over one thing, and the plainest.
void Customer::chooseThings() {
    auto choices = type.items();
    // Locked items drop out first. If none is left, at throws below.
    std::erase_if(choices, [](auto* one) { return !one->unlock(); });
    bool isTaught = TutorialCore::tutorial;
    int count = isTaught ? 1 : 1 + dice::whole(0, theLevel().row().maxDishOrdered);
    theLevel().table().save().foodserve += count;
    // The draws don't depend on each other, so the same thing can be ordered twice, and is then
    // paid for twice.
    for (int i = 0; i < count; ++i) {
        item.push_back(choices.at(isTaught ? 0 : dice::whole(0, std::ssize(choices))));
        price += theLevel().table().value(*item.back());
    }
}

void Customer::showOrder() {
    std::vector<std::string> drawings;
    for (auto* one : item) drawings.push_back(one->upgradeStat.front().sprite);
    bubble->show(drawings);
}

// One thing changes hands at each visit.
Routine Customer::serve(Heroine* heroine) {
    // Takes the first of her open things that the heroine carries, in the order of the wishes and
    // not of the heroine's hands.
    auto wanted = std::ranges::find_first_of(item, heroine->itemList());
    if (wanted == item.end()) {
        if (!item.empty()) bubble->shake();
        co_return heroine->shrug();
    }
    // Handing over takes time, and wanted is an iterator that must outlive it. The flag keeps
    // update from calling walkOut, which would empty the list meanwhile. Her patience still runs,
    // so if it has dropped below zero and things are still open, she goes once the flag is
    // cleared.
    checkingItem = true;
    bubble->dim(wanted - item.begin());
    figure->turn(Facing::left);
    co_await heroine->give(*wanted, object().worldPosition());
    figure->rest();
    figure->carry((*wanted)->upgradeStat.front().sprite, 0.45f);
    item.erase(wanted);
    showOrder();
    checkingItem = false;
    SoundHandler::playSound(item.empty() ? "customer-served" : "food-down");
    // Comes in the same step as the clearing of the flag, so her patience is refilled before
    // update can look at it.
    if (item.empty()) goNextPlace();
}

void Customer::goNextPlace() {
    // She may still be on her way to the queue for a booth when one becomes free, so that walk is
    // ended before the next routine starts.
    stopRoutines();
    isWaiting = false;
    waitTime = theLevel().patience;
    showPatience();
    bubble->show({});
    now = State::walking;
    if (type.tried == Trying::nothing) {
        start(queueToPay());
        return;
    }
    // With no booth free this stays null, and she queues until goNextPlace is called again.
    booth = shop().freeBooth(type.tried);
    start(booth ? useBooth() : askForBooth());
}

Routine Customer::askForBooth() {
    co_await waitIn(&shop().queueFor(type.tried), shop().atBooths.get());
    bubble->show({type.tried == Trying::room ? "boutique-clean-room" : "boutique-clean-table"});
}

Routine Customer::useBooth() {
    booth->claim();
    // She also gets here without having queued, when a booth was free at once.
    ShopFloor::doneWaiting(shop().queueFor(type.tried), *this);
    follower().walkTo(booth->entrancePoint());
    co_await seconds(1);
    co_await arrival();
    booth->enter();
    // In a room she is out of sight, at a table she stays visible. The figure is switched on again
    // below in both cases.
    figure->object().setActive(type.tried != Trying::room);
    figure->work(Facing::up, "boutique-puff");
    co_await seconds(tryingTime);
    figure->rest();
    figure->object().setActive(true);
    // Empties the member as she goes out, so that leave, later on, doesn't release a booth that is
    // no longer hers.
    std::exchange(booth, nullptr)->leave();
    co_await queueToPay();
}

Routine Customer::queueToPay() {
    // Has to precede waitIn, which would otherwise make her a waiting customer on arrival.
    now = State::paying;
    co_await waitIn(&shop().waitingCounter, shop().atCashier.get());
    bubble->show({"boutique-money"});
}

void Customer::pay() {
    Vec2 hands = object().worldPosition() + Vec2{0, 0.8f};
    flyCoins(hands, "MoneyPoint");
    showRising(Rising::price, price, hands + Vec2{0, 1});
    SoundHandler::playSound("boutique-till");
    GUIManager::the().updatePlayerCurrentMoney(price, false);
    GUIManager::the().updatePlayerExpLevel(dice::whole(0, 10));
    theLevel().guestLeaves(true);
    paid = true;
    figure->feel("happy");
    figure->carry("boutique-parcel");
    leave();
}

void Customer::walkOut() {
    SoundHandler::playSound("customer-angry");
    theLevel().guestLeaves(false);
    showNumber(0);
    figure->feel("angry");
    figure->carry("");
    leave();
}

void Customer::leave() {
    // Stops whatever she was doing before goHome starts; the other way round, the way home would
    // be stopped too.
    stopRoutines();
    now = State::home;
    isWaiting = false;
    item.clear();
    bubble->show({});
    // Concerns a customer who leaves while a booth is still hers; after a normal try the member is
    // null.
    if (booth) std::exchange(booth, nullptr)->release();
    shop().doneWaiting(*this);
    start(goHome());
}

Routine Customer::goHome() {
    follower().replans = false;
    follower().walkTo(shop().anyDoor());
    co_await arrival();
    co_await finished(motion::fade(*object().get<Fade>(), 0, fading));
    object().setActive(false);  // back in the pool
}

void Customer::update() {
    // Patience runs while she stands in a queue, not on the way there, and stops along with the
    // level.
    if (!isWaiting || !follower().isAtEnd() || theLevel().standsStill()) return;
    waitTime -= Time::delta();
    showPatience();
    if (waitTime < 0 && !checkingItem) walkOut();
}

// The time left can fall below zero while she is being handed something, hence the lower bound.
float Customer::patienceLeft() const { return std::max(waitTime / theLevel().patience, 0.f); }

void Customer::showPatience() {
    struct Mood {
        float from;  // part of her patience
        const char *face, *filling;
    };
    static constexpr Mood moods[] = {{0.5f, "happy", "patience-fill-good"},
                                     {0.2f, "impatient", "patience-fill-wait"},
                                     {0, "angry", "patience-fill-bad"}};
    float left = patienceLeft();
    // The moods go from high to low and the first that fits counts: with 5 of 20 seconds left,
    // 0.25 misses 0.5 but reaches 0.2, so she is impatient. The last starts at 0 and patienceLeft
    // is never below that, so one is found.
    const Mood& mood = *std::ranges::find_if(moods, [left](auto& one) { return left >= one.from; });
    figure->feel(mood.face);
    bubble->showPatience(left, mood.filling);
}

void Customer::describe(Type<Customer>& type) {
    type.base<Stop>()
        .field("figure", &Customer::figure)
        .field("bubble", &Customer::bubble)
        .field("tryingTime", &Customer::tryingTime);
}
}  // namespace boutique
