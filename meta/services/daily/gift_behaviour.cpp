/*
 * Runs a gift box from closed to gone. reset() puts it in its resting state and picks a prize;
 * openGift() pays, then plays the opening, which frees the seat, tells the listeners and destroys
 * the box.
 */
#include "meta/services/daily/gift_behaviour.h"

#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "save/pool_item_database.h"

void GiftBehaviour::created() {
    // Taken before anything moves: reset() returns to these values, and the opening measures its
    // moves from them.
    closedScale = object().scale;
    closedTop = giftBoxTop->object().position;
    closedPrize = prize->object().position;
    reset();
}

void GiftBehaviour::reset() {
    // Routines and motions end first, or they would go on changing the places that are set below.
    stopRoutines();
    for (Object* moving : {&object(), &giftBoxTop->object(), &prize->object()}) motion::kill(*moving);
    object().scale = closedScale;
    giftBoxTop->object().position = closedTop;
    giftBoxTop->object().rotation = 0;
    prize->object().position = closedPrize;
    resetColor();
    randomGift();
    moves::callAttention(object());
}

void GiftBehaviour::resetColor() { giftBoxTop->colour = giftBoxBottom->colour = {}; }

void GiftBehaviour::randomGift() {
    // Keys count from 1 and the vector from 0, so key 1 is the first gift.
    selectedGift = &gift.at(PoolItemDatabase::giftItemPool().randomKey() - 1);
    prize->drawing = selectedGift->drawing();
}

void GiftBehaviour::clearSeats() {
    // The seat is zeroed before the event goes out, so a second call reports nothing.
    if (currentSeat) seatCleared(std::exchange(currentSeat, 0));
}

void GiftBehaviour::openGift() {
    // Emptying the pointer makes a second tap do nothing. The payment doesn't wait for the
    // animation.
    auto* won = std::exchange(selectedGift, nullptr);
    if (!won) return;
    won->pay(prize->object().worldPosition());
    SoundHandler::playSound("reward");
    start(opening());
}

Routine GiftBehaviour::opening() {
    // Ends the motion that reset() began to call attention.
    motion::kill(object());
    moves::tap(object());
    motion::jump(giftBoxTop->object(), closedTop + Vec2{0.9f, -0.2f}, 0.8f, 1, 0.5f);
    motion::rotate(giftBoxTop->object(), -50, 0.5f);
    motion::move(prize->object(), closedPrize + Vec2{0, 1}, 0.5f).ease(Ease::outBack);
    co_await seconds(0.9f);
    motion::scale(object(), {}, 0.2f);
    // As long as the shrinking, so the box has vanished before its seat is given away.
    co_await seconds(0.2f);
    clearSeats();
    collected();
    object().destroy();
}

std::string GiftBehaviour::problem() const {
    int keys = PoolItemDatabase::giftItemPool().poolItemLength();
    return keys == static_cast<int>(gift.size())
               ? ""
               : "rewards/gifts.xml has " + std::to_string(keys) + " keys, and so many gifts are needed";
}

void GiftBehaviour::describe(Type<GiftBehaviour>& type) {
    type.field("giftBoxTop", &GiftBehaviour::giftBoxTop)
        .field("giftBoxBottom", &GiftBehaviour::giftBoxBottom)
        .field("prize", &GiftBehaviour::prize, "looks out of the box")
        .field("gift", &GiftBehaviour::gift, "prizes, in the order of the keys in rewards/gifts.xml")
        .check(&GiftBehaviour::problem);
}
