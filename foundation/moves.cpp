/*
 * Ready-made motions for things, guests, coins, stars and panels. Those that must run during a
 * pause use real time; the rest follow the game's clock. Several return their main tween so that
 * the caller can add what happens at its end. Where a motion may be asked for again before it
 * ends, it first kills the old one or checks whether one is running.
 */
#include "foundation/moves.h"

#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"

// A drawing around a thing that rises and fades.
static void showSign(Object& thing, const std::string& drawing, Vec2 place, Seconds delay, Seconds time) {
    Object& sign = World::the().add(drawing, &thing);
    sign.position = place;
    auto& sprite = sign.add<Sprite>();
    sprite.drawing = drawing;
    sprite.order = 1;
    // Hidden until the delay is over, since the sign is added at once. Rise and fade share delay
    // and length, and the sign is destroyed at the end.
    sprite.visible = false;
    motion::after(sign, delay, [&sprite] { sprite.visible = true; }).inRealTime();
    motion::move(sign, place + Vec2{0, 40 * sign.pixel()}, time).delay(delay).inRealTime();
    motion::fade(sprite, 0, time).ease(Ease::inQuad).delay(delay).inRealTime().then([&sign] { sign.destroy(); });
}

static Fade& fadeOf(Object& panel) {
    auto* fade = panel.get<Fade>();
    return fade ? *fade : panel.add<Fade>();
}

static void hopEverySecond(Object& sign) {
    // The hop takes 0.3 of the second, so the sign is back at rest when the next one reads its
    // position.
    motion::punch(sign, sign.position, {0, 10 * sign.pixel()}, 0.3f, 2, -1);
    motion::after(sign, 1, [&sign] { hopEverySecond(sign); });
}

namespace moves {
void tap(Object& thing) {
    // Opposite signs in x and y make the thing wider as it gets flatter.
    motion::punch(thing, thing.scale, thing.scale * Vec2{0.12f, -0.12f}, 0.18f, 2, 0.8f).inRealTime();
}

Tween pickUp(Object& thing, Vec2 scale) {
    motion::kill(thing);
    return motion::scale(thing, scale, 0.1f);
}

Tween glideHome(Object& thing, Vec2 place) {
    // Delayed by just the length of the glide, so the shake comes on arrival.
    motion::punch(thing, thing.position, {8 * thing.pixel(), 0}, 0.2f, 4).delay(0.25f);
    return motion::moveWorld(thing, place, 0.25f).ease(Ease::inOutQuad);
}

Tween land(Object& food, Object& plate) {
    // Read before the food is lifted: where it stands now is where it lands, after a fall of 24
    // pixels.
    Vec2 place = food.position;  // in the world it would miss a plate that is taken away at once
    food.setWorldPosition(food.worldPosition() + Vec2{0, 24 / pixelsPerUnit});
    motion::punch(plate, plate.scale, plate.scale * Vec2{0.05f, -0.05f}, 0.2f, 1);
    return motion::move(food, place, 0.2f).ease(Ease::outBounce);
}

void breathe(Object& guest) {
    float& height = guest.scale.y;
    // Without this test, repeated calls would pile up loops, each starting from a height that is
    // already stretched.
    if (!motion::isMoving(guest, &height))
        motion::to(guest, height, height * 1.015f, 1.2f).ease(Ease::inOutSine).loop();
}

void callAttention(Object& sign) {
    if (!motion::isMoving(sign)) hopEverySecond(sign);
}

// In real time: coins are drawn over the panels, and would hang there during a pause.
void flyToWallet(Object& coin, Object& wallet, int which, std::function<void()> arrived) {
    // The wallet is held by a Ref, as it may be gone before the coin arrives; `arrived` is called
    // even then. It may also be empty.
    auto end = [&coin, wallet = Ref(wallet), arrived = std::move(arrived)] {
        if (wallet) tap(*wallet);
        coin.destroy();
        if (arrived) arrived();
    };
    Tween flight = motion::jumpWorld(coin, wallet.worldPosition(), 2, 1, 0.55f);
    flight.ease(Ease::inQuad).delay(0.05f * which).inRealTime().then(end);
}

Tween winStar(Object& star, int which) {
    // For `which` 2, the star starts at 0.5 s and lands at 0.85 s, just when the sparkle appears.
    // Until its turn, alpha 0 hides it.
    Seconds delay = 0.25f * which, time = 0.35f;
    Fade& fade = fadeOf(star);
    fade.alpha = 0;
    motion::fade(fade, 1, 0.1f).delay(delay).inRealTime();
    float turned = star.rotation;
    star.rotation = turned + 20;
    motion::rotate(star, turned, time).ease(Ease::inQuad).delay(delay).inRealTime();
    star.scale = {2, 2};
    showSign(star, "fx-sparkle", {}, delay + time, 0.5f);
    return motion::scale(star, {1, 1}, time).ease(Ease::inQuad).delay(delay).inRealTime();
}

Tween openPanel(Object& panel) {
    // Stops a closing that is still running, but only its scale and fade; other motions of the
    // panel go on. Alpha is set back to 1, as closing takes it to 0.
    motion::kill(panel, &panel.scale);
    Fade& fade = fadeOf(panel);
    motion::kill(fade);
    fade.alpha = 1;
    panel.scale = {0.8f, 0.8f};
    return motion::scale(panel, {1, 1}, 0.28f).ease(Ease::outBack).inRealTime();
}

// The panel fades and shrinks but stays switched on. Scale and fade end together, so the returned
// tween also marks the moment it can no longer be seen.
Tween closePanel(Object& panel) {
    motion::kill(panel, &panel.scale);
    Fade& fade = fadeOf(panel);
    motion::kill(fade);
    motion::fade(fade, 0, 0.16f).inRealTime();
    return motion::scale(panel, {0.9f, 0.9f}, 0.16f).inRealTime();
}
}  // namespace moves
