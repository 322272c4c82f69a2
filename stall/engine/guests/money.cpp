/*
 * Lets a pile of coins appear, reminds the player of it and turns it into money once. leave()
 * makes the pile and sets its worth. A tap ends in collect(), which adds the CashEffect for the
 * way out and then raises collectedEvent.
 */
#include "stall/engine/guests/money.h"

#include "engine/core/random.h"
#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "foundation/sound/sound_handler.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "stall/engine/level/stall_game_manager.h"

void CashEffect::created() {
    if (auto* shape = object().get<Shape>()) shape->setEnabled(false);
    SoundHandler::playSound(Sound::coins);  // the wallet answers only when they arrive
    // The pile may still be growing from leave(), for 0.3 seconds; two motions must not pull at
    // one scale.
    motion::kill(object());
    motion::scale(object(), {0, 0}, 0.2f);
    flyCoins(object().worldPosition(), "MoneyPoint");
    object().destroy(1);
}

Money& Money::leave(Vec2 place, float coins, bool many) {
    Object& made = scenes::make("money");
    made.setWorldPosition(place);
    made.get<Sprite>()->drawing = many ? "coins-many" : "coins-few";
    made.scale = {0, 0};
    motion::scale(made, {1, 1}, 0.3f).ease(Ease::outBack);
    Money& money = *made.get<Money>();
    money.totalMoney = coins;
    return money;
}

Routine Money::remind() {
    co_await seconds(5);
    if (hint) hint->setActive(true);
}

bool Money::tapped() {
    collect();
    return true;
}

void Money::collect() {
    // The flag is set and its old value tested in one step, so a second call neither pays nor
    // raises the event again.
    if (std::exchange(isCollected, true)) return;
    if (hint) hint->setActive(false);
    object().add<CashEffect>();
    // Under a leading StallGameManager nothing is paid here, but collectedEvent is raised either
    // way.
    if (!StallGameManager::leadsTheScene()) {
        GUIManager::the().updatePlayerCurrentMoney(totalMoney, false);
        GUIManager::the().updatePlayerExpLevel(dice::whole(0, 10));
    }
    collectedEvent();
}

void Money::describe(Type<Money>& type) {
    type.base<CounterPart>().field("hint", &Money::hint, "shown when nobody touches the coins");
}
