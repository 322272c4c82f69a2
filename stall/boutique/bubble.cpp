/*
 * Shows a customer's wishes and patience in a bubble that pops up, changes its paper with the
 * number of icons, and fades while the heroine stands behind it.
 */
#include "stall/boutique/bubble.h"

#include "engine/input/shape.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"
#include "hud/inventory_strip.h"

namespace boutique {
void WishBubble::show(const std::vector<std::string>& drawings) {
    // Asked before setActive changes the answer: a bubble that was closed grows from small, an
    // open one just gives a bounce.
    bool opens = !object().isOn();
    object().setActive(!drawings.empty());
    for (std::size_t i = 0; i < icons.size(); ++i) {
        showSmall(*icons[i], i < drawings.size() ? drawings[i] : "");
        // Takes back what dim did, since the icons move up when a thing has been handed over.
        icons[i]->colour = {};
    }
    if (drawings.empty()) return;
    paper->drawing = "boutique-bubble-" + std::to_string(drawings.size());
    motion::kill(object());
    // Two drawings use heights[1]. More drawings than there are heights make at throw.
    object().position.y = heights.at(drawings.size() - 1) / pixelsPerUnit;
    object().scale = opens ? Vec2{0.2f, 0.2f} : Vec2{0.9f, 1.1f};
    motion::scale(object(), {1, 1}, 0.2f).ease(Ease::outBack);
}

void WishBubble::dim(std::size_t icon) { icons.at(icon)->colour = Colour{}.faded(0.2f); }

void WishBubble::shake() { motion::punch(object(), object().rotation, 8, 0.4f, 6); }

void WishBubble::showPatience(float part, const std::string& filling) {
    patience->drawing = filling;
    patience->amount = part;
}

void WishBubble::started() { heroine = find("Heroine"); }

void WishBubble::update() {
    constexpr Vec2 face{0, 1.2f};             // above her feet, in world units
    constexpr float faint = 0.4f, speed = 4;  // alpha, and alpha a second
    bool hidesHer = heroine && object().get<Shape>()->distance(heroine->worldPosition() + face) < 0.1f;
    // From full to faint is 0.6 at 4 a second, so it takes 0.15 seconds, whatever the frame rate.
    paperAlpha = std::clamp(paperAlpha + (hidesHer ? -speed : speed) * Time::delta(), faint, 1.f);
    paper->colour = Colour{}.faded(paperAlpha);
}

void WishBubble::describe(Type<WishBubble>& type) {
    type.field("paper", &WishBubble::paper)
        .field("patience", &WishBubble::patience)
        .field("icons", &WishBubble::icons)
        .field("heights", &WishBubble::heights);
}
}  // namespace boutique
