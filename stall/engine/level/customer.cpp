/*
 * Takes a customer from the door to the way out. comeIn() stores the driver and the order, so it
 * must come before sitDown(), which sets readyOrder. From then on update() uses up patience, while
 * take() hands things through accept() to serve() or to the dessert. The last dish served leads to
 * payAll(), lost patience to giveUp(). Both start leave(), which clears readyOrder and so ends
 * waiting and serving.
 */
#include "stall/engine/level/customer.h"

#include "engine/core/numbers.h"
#include "engine/input/shape.h"
#include "engine/motion/moves.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/progress.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/portion.h"
#include "stall/engine/cooking/store_dish.h"
#include "stall/engine/cooking/store_other_dish.h"
#include "stall/engine/level/money.h"
#include "stall/engine/level/spawn_customer_manager.h"

Tween CustomerCore::comeIn(SpawnCustomerManager& manager, int seat, const std::vector<DishType>& wanted) {
    driver = manager;
    noSeat = seat;
    object().rename("Customer " + std::to_string(seat));
    waitDuration = totalWaitDuration = GameplayData::waitTime;
    // Things that orderOf() doesn't know are left out, so the dish list can be shorter than what
    // was wanted.
    for (auto& one : wanted)
        if (auto known = orderOf(manager.table(), one)) dish.push_back(std::move(*known));
    bubble->write(dish, manager.table());
    // level() counts from 0 and dessert.from counts from 1: a rule from level 3 begins at level()
    // 2. The roll gets the number of dishes kept, as each one is another chance.
    if (!TutorialCore::tutorial && manager.table().level() + 1 >= manager.dessert.from)
        dessert->roll(manager.dessert, dish.size());
    face->walk(true);
    SoundHandler::playSound("customer-enters");
    return walkTo(manager.seatPlace(seat), 0, 1 / 1.2f);
}

Tween CustomerCore::walkTo(Vec2 place, int leastHops, Seconds hopTime) {
    float way = place.x - object().worldPosition().x;
    // One hop for about 5 units, in either direction: 12 units give 2.4, so 2 hops. With leastHops
    // 0, a way of 2.5 units or less gives no hop and takes no time.
    int hops = std::max<int>(leastHops, std::abs(roundHalfEven(way / 5)));
    return motion::jumpWorld(object(), place, 0.5f, hops, hops * hopTime);
}

void CustomerCore::sitDown() {
    face->walk(false);
    moves::breathe(face->object());
    // Input is taken only while the customer sits; leave() switches it off again.
    object().get<Shape>()->setEnabled(true);
    bubble->open();
    // The dessert's opening and closing times count from here.
    satDown = Time::game();
    readyOrder = true;
}

void CustomerCore::update() {
    if (!readyOrder) return;
    wait();
    if (waitDuration <= 0) giveUp();
}

void CustomerCore::wait() {
    bool isEndless = driver->hasPowerUps && GameplayData::infiniteCustomerTimeBoost;
    // Comparing the total with the plain wait time makes this happen once per customer, even if
    // the boost comes midway. With a wait time of 40, 30 left of 40 become 70 of 80.
    if (driver->hasPowerUps && GameplayData::doubleCustomerTimeBoost && totalWaitDuration == GameplayData::waitTime) {
        waitDuration += GameplayData::waitTime;
        totalWaitDuration += GameplayData::waitTime;
    }
    // An endless wait refills patience each frame; in a tutorial it merely stands still.
    if (isEndless)
        waitDuration = totalWaitDuration;
    else if (!TutorialCore::tutorial)
        waitDuration -= Time::delta();

    Mood mood = moodFor(waitDuration, totalWaitDuration);
    if (mood != face->mood()) face->show(mood);
    // The last step may take patience below zero before update() gives up, and the bar must not
    // follow it.
    bubble->showPatience(std::max(waitDuration / totalWaitDuration, 0.f), mood);
    dessert->wait(Time::game() - satDown);
}

bool CustomerCore::take(Draggable& thing) {
    if (accept(thing)) return true;
    if (readyOrder) moves::tap(bubble->object());  // that is not what it shows
    return false;
}

bool CustomerCore::accept(Draggable& thing) {
    if (auto* plate = dynamic_cast<StoreDish*>(&thing)) {
        auto fits = [&](const Dish& one) { return one.takes(plate->listFood); };
        // When nothing fits, serve() gets end() and refuses. The plate leaves its tray only after
        // it has been paid for.
        if (!serve(std::ranges::find_if(dish, fits), plate->priceOnPlate)) return false;
        plate->leaveTray();
        return true;
    }
    if (auto* glass = dynamic_cast<StoreOtherDish*>(&thing)) {
        // A glass that isn't full is refused before the order is looked at.
        if (!glass->isFull() || !serve(std::ranges::find(dish, glass->dish, &Dish::custDrink), glass->priceOnGlass))
            return false;
        glass->leavePlace();
        return true;
    }
    if (auto* portion = dynamic_cast<Portion*>(&thing)) {
        if (!readyOrder) return false;
        // An open dessert wish goes before the order. It earns nothing yet, as payAll() adds its
        // price, so cheerUp() is called here without serve().
        if (dessert->take(portion->food))
            cheerUp();
        else if (!serve(wantedByHand(*portion),
                        BinController::the().priceOnPlate(BinController::food(portion->food).price)))
            return false;
        portion->use();
        return true;
    }
    return false;
}

// Some orders need no plate.
std::vector<Dish>::iterator CustomerCore::wantedByHand(const Portion& portion) {
    // end() stands for "not wanted", and serve() turns it down.
    if (BinController::food(portion.food).dish != "hand") return dish.end();
    return std::ranges::find(dish, std::vector{portion.food}, &Dish::dishesOrdered);
}

bool CustomerCore::serve(std::vector<Dish>::iterator wanted, float price) {
    if (!readyOrder || wanted == dish.end()) return false;
    // Reckoned before cheerUp() gives patience back, so the tip depends on how long this dish
    // really took.
    int tip = tipFor(waitDuration, totalWaitDuration);
    moneyPay += price + tip;
    driver->totalTips += tip;
    // Must come before the erase, which ends the life of the dish that wanted points to.
    bubble->cross(*wanted);
    dish.erase(wanted);
    cheerUp();
    // A dessert not served by now is lost: payment doesn't wait for it.
    if (dish.empty()) payAll();
    return true;
}

void CustomerCore::cheerUp() {
    driver->table().save().foodserve += 1;
    moves::serve(face->object(), face->head->position);
    waitDuration += driver->patienceForDish;
    // Without the cap, quick serving can lift patience above its full measure.
    if (driver->patienceIsCapped) waitDuration = std::min(waitDuration, totalWaitDuration);
}

void CustomerCore::payAll() {
    SoundHandler::playSound("customer-served");
    moneyPay += dessert->price();
    // The boosts multiply each other and cover dishes, tips and dessert alike: with both, 10 coins
    // become 60.
    if (driver->hasPowerUps && GameplayData::doubleProfitBoost) moneyPay *= 2;
    if (driver->hasPowerUps && GameplayData::tripleProfitBoost) moneyPay *= 3;
    // A pile with seat 0 has no seat to free. Without freesSeatOnPaying the coins get the seat's
    // number, and the seat stays taken after the customer has gone.
    leaveCoins(moneyPay, driver->freesSeatOnPaying ? 0 : noSeat, face->mood() == Mood::happy);
    if (driver->freesSeatOnPaying) GameplayData::seatTaken(noSeat) = false;
    GameplayData::countOfCustomerServed += 1;
    driver->table().save().customerserve += 1;
    start(leave());
}

void CustomerCore::giveUp() {
    SoundHandler::playSound("customer-angry");
    GameplayData::countOfCustomerLost += 1;
    GameplayData::seatTaken(noSeat) = false;
    if (moneyPay > 0) leaveCoins(moneyPay, 0, false);  // these must not free the seat under the next customer
    start(leave());
}

void CustomerCore::leaveCoins(float coins, int seat, bool many) {
    Money::leave(object().worldPosition() + Vec2{0, 0.55f}, coins, seat, many);
}

Routine CustomerCore::leave() {
    readyOrder = false;
    object().get<Shape>()->setEnabled(false);
    bubble->close();
    dessert->close();
    face->walk(true);
    driver->customerLeaves();
    progress::customerLeft();
    // Lessons whose leaving is 0 have no step that waits for this; the others are asked to go from
    // that step to the next.
    for (auto& lesson : Tutorial::all())
        if (lesson.leaving) TutorialCore::advance(lesson.key, lesson.leaving, lesson.leaving + 1, lesson.name);
    // At least one hop, so that even a short way out takes half a second. The object must last
    // until the walk is finished.
    Tween way = walkTo(driver->wayOut(), 1, 0.5f);
    co_await finished(way);
    object().destroy();
}

void CustomerCore::describe(Type<CustomerCore>& type) {
    type.base<CounterPart>()
        .field("face", &CustomerCore::face)
        .field("bubble", &CustomerCore::bubble)
        .field("dessert", &CustomerCore::dessert);
}
