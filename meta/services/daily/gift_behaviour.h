#pragma once

#include "engine/core/event.h"
#include "meta/services/reward_item.h"

// The present that a happy guest leaves on the seat: assets/templates/gift-box.xml. A prize looks out of it.
class GiftBehaviour : public Component {
public:
    Event<> collected;  // it is gone: the seat is free

    Ref<Object> giftBoxTop;
    Ref<Sprite> prize;
    std::vector<RewardItem> gift;  // in the order of the pool's keys

    void openGift();  // when it is touched; pays once

    void created() override;
    std::string problem() const;
    static void describe(Type<GiftBehaviour>& type);

private:
    Routine opening();

    const RewardItem* selectedGift = nullptr;  // nullptr: paid
};
