#pragma once

#include "stall/boutique/places.h"

namespace boutique {
class Customer;

// Where customers are sent to wait. Its object's parts are its waiting points.
class WaitingArea : public Component {
public:
    bool growsUp = false;  // when all points are taken, nobody waits below it
    static void describe(Type<WaitingArea>& type) { type.field("growsUp", &WaitingArea::growsUp); }
};

// What all in the shop share: its doors, rooms and tables, and who waits where.
class ShopFloor : public Component {
public:
    struct HoldCustomer {
        Ref<Customer> customer;
        Vec2 spot;  // nobody else is sent there
    };
    using Queue = std::vector<HoldCustomer>;

    std::vector<Ref<Object>> doors;
    std::vector<Ref<Booth>> booths;  // the first free one is taken
    Ref<WaitingArea> atClothes, atOtherThings, atBooths, atCashier;

    // A customer keeps the spot where she browsed until she leaves the shop.
    Queue waitingCloth, waitingMakeup, waitingOtherStuff;
    Queue waitingThing;  // nobody is sent here
    Queue waitingRoom, waitingTable, waitingCounter;

    static ShopFloor& the();
    Queue& queueFor(Trying booth) { return booth == Trying::room ? waitingRoom : waitingTable; }
    Queue& browsingQueue(Trying afterwards);
    Booth* freeBooth(Trying kind) const;  // nullptr: none
    Vec2 anyDoor() const;

    // Gives her a spot. One who is in that queue already keeps her turn.
    Vec2 join(Queue& queue, Customer& customer, const WaitingArea& location);
    static void doneWaiting(Queue& queue, const Customer& customer);
    void doneWaiting(const Customer& customer);  // anywhere
    std::vector<HoldCustomer> allCustomers();

    void created() override;
    static void describe(Type<ShopFloor>& type);

private:
    std::array<Queue*, 7> queues();
    Vec2 findWaitingPosition(const WaitingArea& location);
    void checkWays() const;
    void checkShelves() const;
};
}  // namespace boutique
