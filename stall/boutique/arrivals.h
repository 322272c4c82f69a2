#pragma once

#include "foundation/object_pooling.h"
#include "stall/boutique/customer.h"
#include "stall/boutique/heroine.h"
#include "stall/engine/level/running_level.h"

namespace boutique {
// Sends the customers of the pool through the doors, one after the other, while the shop has room for them.
class BoutiqueArrivals : public Arrivals {
public:
    std::vector<std::string> people;  // no two in the shop are the same one
    std::vector<ItemType> itemType;   // each is asked for from the level that brings its first item
    Seconds interval = 6;
    int secondChanceCustomers = 2;
    std::string tutorial;  // of the first level, each time it is played
    Ref<ObjectPooling> pool;
    Ref<BoutiqueTouch> touch;

    void created() override;
    void prepare() override;
    Routine send() override;
    void planMore() override;
    int toCome() const override { return theLevel().isTimeOver() ? 0 : due; }
    static void describe(Type<BoutiqueArrivals>& type);

private:
    int inShop() const;
    bool hasRoom() const;
    void sendNext();
    std::string somebodyNew() const;
    const ItemType& anyType() const;

    int due = 0;
};
}  // namespace boutique
