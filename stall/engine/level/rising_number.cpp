/*
 * Makes a short-lived number with a picture, which pops up, rises and fades in overlapping
 * motions, and destroys itself after the last of them.
 */
#include "stall/engine/level/rising_number.h"

#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"

void showRising(Rising what, float coins, Vec2 place) {
    struct Style {
        const char *sign, *picture;
        Colour colour;
        float size;
        Seconds delay;
    };
    // One line for each value of Rising, in the same order. The sign comes from here, so callers
    // pass a loss as a positive amount.
    static const Style styles[] = {{"+", "coin", {255, 233, 168}, 0.7f, 0},
                                   {"+", "heart", {124, 203, 88}, 0.7f, 0.15f},
                                   {"-", "coin", {255, 110, 90}, 1, 0}};
    constexpr Seconds rises = 0.6f, stays = 0.3f, fades = 0.25f;
    const Style& style = styles[static_cast<int>(what)];

    Object& number = scenes::make("rising-number");
    auto& text = *number.child("words")->get<Text>();
    text.words = style.sign + toText(coins);
    text.colour = style.colour;
    number.child("picture")->get<Sprite>()->drawing = style.picture;
    number.setWorldPosition(place);
    // Keeps the number unseen while its delay runs.
    number.scale = {};
    motion::scale(number, {style.size, style.size}, 0.15f).ease(Ease::outBack).delay(style.delay);
    motion::moveWorld(number, place + Vec2{0, 0.9f}, rises).delay(style.delay);
    // Fading begins 0.9 seconds after the delay, so a price is gone after 1.15 seconds and a tip
    // after 1.3.
    motion::fade(*number.get<Fade>(), 0, fades).delay(style.delay + rises + stays).then([&number] {
        number.destroy();
    });
}
