/*
 * Scatters sprites a little around a point and hands each to a flight towards a named object;
 * without that object nothing happens.
 */
#include "hud/flying_coins.h"

#include "engine/core/random.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"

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
        // The flight gets the coin's index from 0, the sound its number from 1: six coins play
        // coin-1 to coin-6.
        moves::flyToWallet(coin, *target, i - 1, [i] { SoundHandler::playSound("coin-" + std::to_string(i)); });
    }
}
