#pragma once

#include "engine/motion/tween.h"
#include "stall/engine/cooking/counter_part.h"
#include "stall/engine/level/customer_face.h"
#include "stall/engine/level/dessert_wish.h"
#include "stall/engine/level/order_bubble.h"

class Portion;
class SpawnCustomerManager;

// Walks in, sits down, waits, takes what was ordered, pays with a pile of coins and leaves.
// In a scene it is called "Customer 1" to "Customer 3", by its seat.
class CustomerCore : public CounterPart {
public:
    Ref<CustomerFace> face;
    Ref<OrderBubble> bubble;
    Ref<DessertWish> dessert;

    Tween comeIn(SpawnCustomerManager& driver, int seat, const std::vector<DishType>& order);
    void sitDown();  // from now on it can be served

    bool isWaiting() const { return readyOrder; }
    const std::vector<Dish>& order() const { return dish; }  // what is still to be served
    Seconds patienceLeft() const { return waitDuration; }

    bool take(Draggable& thing) override;  // a plate, a glass or a dessert; what fits is paid for and gone
    void update() override;
    static void describe(Type<CustomerCore>& type);

private:
    void wait();
    bool accept(Draggable& thing);
    bool serve(std::vector<Dish>::iterator wanted, float price);
    std::vector<Dish>::iterator wantedByHand(const Portion& portion);
    void cheerUp();
    void payAll();
    void giveUp();
    void leaveCoins(float coins, int seat, bool many);
    Routine leave();
    Tween walkTo(Vec2 place, int leastHops, Seconds hopTime);

    Ref<SpawnCustomerManager> driver;
    std::vector<Dish> dish;
    int noSeat = 0;
    bool readyOrder = false;
    Seconds waitDuration = 0, totalWaitDuration = 0;  // of patience: left, and in all
    double satDown = 0;                               // when, in game time
    float moneyPay = 0;                               // earned so far
};
