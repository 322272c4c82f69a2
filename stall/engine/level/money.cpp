#include "stall/engine/level/money.h"

#include "engine/core/random.h"
#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "foundation/sound/sound_handler.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/food.h"

Money& Money::leave(Vec2 place, float coins, int seat, bool many) {
    Object& made = scenes::make("money");
    made.rename("Money " + std::to_string(seat));
    made.setWorldPosition(place);
    made.get<Sprite>()->drawing = many ? "coins-many" : "coins-few";
    made.scale = {0, 0};
    motion::scale(made, {1, 1}, 0.3f).ease(Ease::outBack);
    Money& money = *made.get<Money>();
    money.totalMoney = coins;
    money.currentSeat = seat;
    return money;
}

Routine Money::remind() {
    co_await seconds(5);
    if (hint) hint->setActive(true);
}

void Money::tapped() {
    SoundHandler::playSound(Sound::coins);  // the wallet answers only when they arrive
    collectMoney();
    TutorialStep{"DraggingTutorial", 5, "dragging"}.done();
}

void Money::collectMoney() {
    if (std::exchange(isCollected, true)) return;
    if (hint) hint->setActive(false);
    object().get<Shape>()->setEnabled(false);
    motion::kill(object());
    motion::scale(object(), {0, 0}, 0.2f);
    flyCoins(object().worldPosition(), "MoneyPoint");

    if (!GameplayData::startFromStallScene) {
        GUIManager::the().updatePlayerCurrentMoney(totalMoney, false);
        GUIManager::the().updatePlayerExpLevel(dice::whole(0, 10));
    }
    if (currentSeat) GameplayData::seatTaken(currentSeat) = false;
    collectedEvent();
    object().destroy(1);
}

void Money::describe(Type<Money>& type) {
    type.base<CounterPart>().field("hint", &Money::hint, "shown when nobody touches the coins");
}
