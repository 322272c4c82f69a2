#pragma once

#include "engine/core/event.h"
#include "meta/services/reward_item.h"

// The present that a happy guest leaves on the seat: assets/templates/gift-box.xml. A prize looks out of it.
// It holds the seat until it has opened and gone.
class GiftBehaviour : public Component {
public:
    Event<int> seatCleared;  // with the number given to setSeatIndex; comes before `collected`
    Event<> collected;       // the box is gone

    Ref<Sprite> giftBoxTop, giftBoxBottom;
    Ref<Sprite> prize;
    std::vector<RewardItem> gift;  // in the order of the pool's keys

    void setSeatIndex(int seat) { currentSeat = seat; }  // 1 to 3; 0: none
    void clearSeats();
    void openGift();  // for the stall's finger; pays once
    void randomGift();
    void reset();  // closed again, with a new prize
    void resetColor();

    void created() override;
    std::string problem() const;
    static void describe(Type<GiftBehaviour>& type);

private:
    Routine opening();

    const RewardItem* selectedGift = nullptr;  // nullptr: paid
    int currentSeat = 0;
    Vec2 closedScale, closedTop, closedPrize;
};
