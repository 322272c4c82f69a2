#pragma once

#include "stall/boutique/bubble.h"
#include "stall/boutique/shop_floor.h"

namespace boutique {
// A sort of goods. Its items are those of the table whose names begin with its own: "Kasut1", "Kasut2".
struct ItemType {
    std::string name;
    Trying tried = Trying::nothing;

    std::vector<const UpgradeItem*> items() const;
    static void describe(Type<ItemType>& type);
};

// A customer. She browses, waits for her things, tries them on, queues at the cashier and goes home.
// Her patience is full again wherever she begins to wait, and runs only while she stands there.
class Customer : public Stop {
public:
    enum class State { walking, waiting, paying, home };

    Ref<WalkingFigure> figure;
    Ref<WishBubble> bubble;
    Seconds tryingTime = 5;  // in a room, or at a table

    void setupItem(const std::string& who, const ItemType& wanted);  // she comes in, as if for the first time
    void goNextPlace();  // when she has all her things, and again when a room or table that she waits for is free
    void pay();
    void walkOut();  // without paying

    State state() const { return now; }
    const std::vector<const UpgradeItem*>& openItems() const { return item; }
    float totalPrice() const { return price; }
    bool hasPaid() const { return paid; }
    float patienceLeft() const;  // from 0 to 1

    bool takesTap() const override { return !item.empty(); }
    bool isReady() const override { return takesTap(); }
    Routine serve(Heroine* heroine) override;

    void update() override;
    static void describe(Type<Customer>& type);

private:
    Routine browse();
    void chooseThings();
    void showOrder();
    Routine askForBooth();
    Routine useBooth();
    Routine queueToPay();
    void leave();
    Routine goHome();
    Routine waitIn(ShopFloor::Queue* queue, const WaitingArea* location);
    Routine::Wait arrival() const;
    void showPatience();
    PathFollower& follower() const { return *object().get<PathFollower>(); }

    ItemType type;
    State now = State::walking;
    std::vector<const UpgradeItem*> item;  // that she still waits for
    float price = 0;                       // of all that she has ordered
    Seconds waitTime = 0;                  // left
    bool isWaiting = false;                // in a queue, or on her way there
    bool checkingItem = false;             // she doesn't leave while she is handed something
    bool paid = false;
    Ref<Booth> booth;  // that she has claimed
};
}  // namespace boutique
