#pragma once

#include "stall/boutique/stop.h"
#include "stall/boutique/walking_figure.h"
#include "tables/rows.h"

namespace boutique {
// What the shop has from the start is there, whatever a save says.
void unlockBasics();

// Holds the item of the table that has its object's name.
class Shelf : public Stop {
public:
    Ref<Sprite> furniture, goods;
    bool isLow = false;  // the heroine stands behind it

    const UpgradeItem& item() const;
    Routine serve(Heroine* heroine) override;

    void started() override;
    static void describe(Type<Shelf>& type);
};

// Shows a thing of the interior as it was bought. It isn't there while that is locked.
class Furnishing : public Component {
public:
    std::string item;
    Ref<Sprite> picture;

    const UpgradeItem& bought() const;
    void show(const std::string& state = "");  // "-dirty": so its drawing ends

    void started() override;
    static void describe(Type<Furnishing>& type);
};

// Seconds that cleaning it takes, or a payment there, with so many steps bought.
Seconds workTime(const UpgradeItem& furnishing, int level);

// Where a customer goes with her things before she pays.
enum class Trying { nothing, room, table };
const Names& namesOf(Trying);

// A fitting room or a make-up table. Each customer leaves it dirty.
class Booth : public Stop {
public:
    enum class State {
        canUse,
        cantUse,  // dirty, or somebody is behind the curtain
        inUse,    // claimed
    };
    Trying kind = Trying::room;
    Vec2 entrance;  // where its customer stands: pixels from its place, y up

    State state() const { return now; }
    Vec2 entrancePoint() const;
    bool looksDirty() const { return isDirty; }
    void claim() { now = State::inUse; }
    void release();  // she will not come after all
    void enter();
    void leave();

    bool isReady() const override { return isDirty; }
    Routine serve(Heroine* heroine) override;
    static void describe(Type<Booth>& type);

private:
    Furnishing& furnishing() const { return *object().get<Furnishing>(); }

    State now = State::canUse;
    bool isDirty = false;
};

// Takes the payment of whoever was sent to queue first.
class Cashier : public Stop {
public:
    Routine serve(Heroine* heroine) override;
    static void describe(Type<Cashier>& type) { type.base<Stop>(); }
};
}  // namespace boutique
