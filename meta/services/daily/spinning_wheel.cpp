/*
 * Draws prizes, shows them by turning a wheel and pays them together after the last turn.
 * enabled() sets the number of turns, a swipe starts spin(), and each turn adds a prize to the
 * list of winnings. payAll() is reached from the end of the last turn and from the ways of
 * leaving, so it must bear repeated calls.
 */
#include "meta/services/daily/spinning_wheel.h"

#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_file.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "meta/services/daily/daily_login_reward_manager.h"
#include "save/pool_item_database.h"
#include "save/save_data.h"

void SpinningWheel::created() {
    // The game may be ended while in the background, so prizes already decided are paid on the way
    // there.
    game::backgrounded.add(this, [this](bool away) {
        if (away) payAll();
    });
    game::leaving.add(this, &SpinningWheel::payAll);
}

void SpinningWheel::enabled() {
    isTurning = isClosing = false;
    // Turns left together with a prize won mean a seventh day interrupted after its first turn:
    // both are kept, and the second turn is still to come.
    if (!spinsLeft || won.empty()) {  // else the player was away between the two turns
        isPaid = false;
        won.clear();
        spinsLeft = !DailyLoginRewardManager::canSpin() ? 0 : DailyLoginRewardManager::dayLoggedIn() == 7 ? 2 : 1;
    }
    rewardDisplay->setActive(false);
    showState();
}

void SpinningWheel::showState() {
    int today = DailyLoginRewardManager::dayLoggedIn();
    for (int day = 1; auto& icon : days->children()) {
        icon->get<Sprite>()->drawing = day == today ? "card-item-on" : day < today ? "card-item-off" : "card-item";
        icon->child("tick")->setActive(day < today || (day == today && !DailyLoginRewardManager::canSpin()));
        ++day;
    }
    spinAmountText->words = "x" + std::to_string(spinsLeft);
    hint->setActive(spinsLeft && !isTurning);
}

void SpinningWheel::dragEnded(const Contact& contact) {
    // The stored movement is reset at each release, so a later touch without a drag can't count as
    // a swipe.
    bool swiped = std::exchange(lastMove, 0) <= -1 && contact.over == &object();
    if (swiped && spinsLeft && !isTurning) start(spin());
}

Routine SpinningWheel::spin() {
    // Set before the first wait, so another swipe during the turn is ignored.
    isTurning = true;
    --spinsLeft;
    showState();
    // The prize is settled before the wheel moves; the turn merely shows it. That is why leaving
    // in the middle of the last turn can still pay. Key 1 is the first field.
    int key = PoolItemDatabase::dailyItemPool().randomKey();
    won.push_back(fields->child(key - 1)->get<RewardItemFrame>()->item);

    float step = 360.f / fields->children().size();
    // Dropping whole turns keeps the way to the new angle a forward one. With eight fields a step
    // is 45 degrees, so key 3 and one extra turn aim at 495. The next spin then starts from 135,
    // and key 1 aims at 405.
    object().rotation = std::fmod(object().rotation, 360.f);
    auto turn = motion::rotate(object(), 360 * extraSpin + step * key, spinDuration).ease(Ease::outCubic).inRealTime();
    for (int peg = 0; turn.isRunning();) {
        co_await nextFrame();
        if (std::exchange(peg, int(object().rotation / step * 2)) != peg) SoundHandler::playSound("wheel-tick");
    }
    isTurning = false;
    showState();
    if (spinsLeft) co_return;

    // The panel may still hold the prizes of an earlier day.
    for (auto& old : content->children()) old->destroy();
    for (auto& prize : won) scenes::make("daily/prize", content.get()).get<RewardItemFrame>()->setRewardItem(prize);
    rewardDisplay->setActive(true);
    moves::openPanel(*rewardDisplay);
    SoundHandler::playSound("reward");
    payAll();
    // Once more after payAll(), because the tick of today depends on the claim made there.
    showState();
}

void SpinningWheel::close() {
    if (!std::exchange(isClosing, true)) start(closing());
}

Routine SpinningWheel::closing() {
    motion::kill(*rewardDisplay);
    motion::scale(*rewardDisplay, {}, 0.4f).inRealTime();
    auto* slide = object().getAbove<Animator>();
    slide->play("closing");
    // The panel closes when the sliding is over, or it would cut the animation short.
    co_await realSeconds(slide->length());
    GUIManager::the().closePanel();
}

// A player who leaves during the last turn still gets the prizes. The game is saved at once, so that the next start
// does not offer the wheel again.
void SpinningWheel::payAll() {
    // The order matters: isPaid is set when no turn is left and something was won, so an early
    // call doesn't block the real payment. It is set before paying, so further calls end here.
    if (spinsLeft || won.empty() || std::exchange(isPaid, true)) return;
    DailyLoginRewardManager::claimedDaily();
    for (auto& prize : won) prize.pay(content->worldPosition());
    SaveData::save();
}

Object* SpinningWheel::objectUnderFinger() { return finger::isDown() ? picking::first(finger::world()) : nullptr; }

std::string SpinningWheel::problem() const {
    auto hasPrize = [](const auto& field) {
        auto* frame = field->template get<RewardItemFrame>();
        return frame && !frame->item.drawing().empty();
    };
    if (!fields || !std::ranges::all_of(fields->children(), hasPrize)) return "DailyItemSet didn't setup properly";
    int keys = PoolItemDatabase::dailyItemPool().poolItemLength();
    // A key picks a field by number, so a larger pool would point past the last field and a
    // smaller one would leave fields that can't be won.
    return keys == std::ssize(fields->children())
               ? ""
               : "rewards/wheel.xml has " + std::to_string(keys) + " keys, and so many fields are needed";
}

void SpinningWheel::describe(Type<SpinningWheel>& type) {
    type.field("fields", &SpinningWheel::fields, "its parts are the prizes, in the order of the pool's keys, clockwise")
        .field("hint", &SpinningWheel::hint, "how to turn it")
        .field("spinAmountText", &SpinningWheel::spinAmountText)
        .field("days", &SpinningWheel::days, "seven parts, each with a \"tick\"")
        .field("rewardDisplay", &SpinningWheel::rewardDisplay, "what was won, and the way out")
        .field("content", &SpinningWheel::content, "prizes become parts of it")
        .field("spinDuration", &SpinningWheel::spinDuration, "seconds")
        .field("extraSpin", &SpinningWheel::extraSpin, "whole turns before it comes to the prize")
        .method("Close", &SpinningWheel::close)
        .check(&SpinningWheel::problem);
}
