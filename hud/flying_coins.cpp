#include "hud/flying_coins.h"

#include "engine/core/random.h"
#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"

// In real time: coins are drawn over the panels, and would hang there during a pause.
static void fly(Object& coin, Object& wallet, int number) {
    auto arrive = [&coin, wallet = Ref(wallet), number] {
        if (wallet) moves::tap(*wallet);
        coin.destroy();
        SoundHandler::playSound("coin-" + std::to_string(number));
    };
    Tween flight = motion::jumpWorld(coin, wallet.worldPosition(), 2, 1, 0.55f);
    flight.ease(Ease::inQuad).delay(0.05f * (number - 1)).inRealTime().then(arrive);
}

void flyCoins(Vec2 from, const std::string& wallet, const std::string& drawing, int count) {
    Object* target = find(wallet);
    if (!target) return;
    for (int i = 1; i <= count; ++i) {
        Object& coin = World::the().add(drawing, target->parent());
        coin.setWorldPosition(from + Vec2{dice::between(-0.4f, 0.4f), dice::between(0, 0.4f)});
        coin.scale = {0.6f, 0.6f};
        coin.layer = Object::untouchableLayer;
        auto& sprite = coin.add<Sprite>();
        sprite.drawing = drawing;
        sprite.layer = Layer::boxes;
        fly(coin, *target, i);
    }
}
