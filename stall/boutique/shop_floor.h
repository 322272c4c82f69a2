#pragma once

#include "stall/boutique/places.h"

namespace boutique {
class CustomerStuff;

// Where customers are sent to wait. Its object's parts are its waiting points.
class BoutiqueLocation : public Component {
public:
    bool growsUp = false;  // when all points are taken, nobody waits below it
    static void describe(Type<BoutiqueLocation>& type) { type.field("growsUp", &BoutiqueLocation::growsUp); }
};

// What all in the shop share: its doors, rooms and tables, and who waits where.
class BoutiqeData : public Component {
public:
    struct HoldCustomer {
        Ref<CustomerStuff> customer;
        Vec2 spot;  // nobody else is sent there
    };
    using Queue = std::vector<HoldCustomer>;

    std::vector<Ref<Object>> doors;
    std::vector<Ref<Booth>> booths;  // the first free one is taken
    Ref<BoutiqueLocation> atClothes, atOtherThings, atBooths, atCashier;

    // A customer keeps the spot where she browsed until she leaves the shop.
    Queue waitingCloth, waitingMakeup, waitingOtherStuff;
    Queue waitingThing;  // nobody is sent here
    Queue waitingRoom, waitingTable, waitingCounter;

    static BoutiqeData& the();
    Queue& queueFor(Trying booth) { return booth == Trying::room ? waitingRoom : waitingTable; }
    Queue& browsingQueue(Trying afterwards);
    Booth* freeBooth(Trying kind) const;  // nullptr: none
    Vec2 anyDoor() const;

    // Gives her a spot. One who is in that queue already keeps her turn.
    Vec2 join(Queue& queue, CustomerStuff& customer, const BoutiqueLocation& location);
    static void doneWaiting(Queue& queue, const CustomerStuff& customer);
    void doneWaiting(const CustomerStuff& customer);  // anywhere
    std::vector<HoldCustomer> allCustomers();

    void created() override;
    static void describe(Type<BoutiqeData>& type);

private:
    std::array<Queue*, 7> queues();
    Vec2 findWaitingPosition(const BoutiqueLocation& location);
    void checkWays() const;
    void checkShelves() const;
};
}  // namespace boutique
