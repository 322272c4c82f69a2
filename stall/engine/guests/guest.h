#pragma once

#include "engine/motion/tween.h"
#include "foundation/people/figure.h"
#include "stall/engine/counter/counter_part.h"
#include "stall/engine/guests/dessert_wish.h"
#include "stall/engine/guests/order_bubble.h"
#include "stall/engine/level/rising_number.h"

class SeatedArrivals;

// Hops in, sits down, waits, takes what was ordered, pays with a pile of coins and leaves.
// In a scene it is called "Guest 1" to "Guest 3", by its seat, and its coins "Money 1" to "Money 3".
class Guest : public CounterPart {
public:
    Ref<Figure> figure;
    Ref<OrderBubble> bubble;
    Ref<DessertWish> dessert;

    void comeIn(SeatedArrivals& arrivals, int seat, const std::vector<Foods>& order);

    bool isWaiting() const { return isSeated; }
    const std::vector<Dish>& order() const { return dishes; }  // what is still to be served
    Seconds patienceLeft() const { return patience; }

    bool take(Draggable& thing) override;  // a plate, a glass or a dessert; what fits is paid for and gone
    void update() override;
    static void describe(Type<Guest>& type);

protected:
    // For guests of another kind.
    virtual const std::vector<Look>& looks() const;
    virtual void sitDown();
    virtual void dishServed() {}
    virtual void showEarned(Rising what, float coins, Vec2 offset) const;
    virtual bool isFinished() const { return dishes.empty() || patience <= 0; }
    virtual void settle();  // pays, and sees to the seat

    Ref<SeatedArrivals> arrivals;
    int seat = 0;
    Seconds patience = 0, fullPatience = 0;

private:
    void chooseLook();
    Routine walkIn();
    void wait();
    void showMood();
    bool takeDessert(const Foods& foods);
    bool takeDish(const Foods& foods);
    void earn(float price, int tip);
    void rejoice(const Foods& foods);
    Mood mood() const;
    Routine leave();
    Tween hopTo(Vec2 place, int lane, int hops, Seconds hopTime);

    std::vector<Dish> dishes;
    bool isSeated = false, isDoubled = false;
    Mood lastMood = Mood::content;
    double beamsUntil = 0;  // game time
    Ref<Object> inHands;
    float bill = 0;  // earned so far
};
