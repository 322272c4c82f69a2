/*
 * Holds the colour arithmetic of the fading transition, and the descriptions of the fading,
 * sliding and turning ones. A colour travels as four floats, so that it can take values between
 * two bytes, and is rounded when it is set.
 */
#include "foundation/spare/views/more_view_transitions.h"

void DoSlideViewTransition::describe(Type<DoSlideViewTransition>& type) {
    type.base<MovingViewTransition>()
        .field("viewReadyPositionOffset", &DoSlideViewTransition::viewReadyPositionOffset, "from where it comes")
        .field("viewClosedPositionOffset", &DoSlideViewTransition::viewClosedPositionOffset, "to where it goes");
}

void DoRotateViewTransition::describe(Type<DoRotateViewTransition>& type) {
    type.base<MovingViewTransition>()
        .field("viewReadyAnglesOffset", &DoRotateViewTransition::viewReadyAnglesOffset, "degrees from which it turns")
        .field("viewClosedAnglesOffset", &DoRotateViewTransition::viewClosedAnglesOffset, "degrees to which it turns");
}

DoFadeViewTransition::Value DoFadeViewTransition::get() const {
    // get and set follow fadeTarget without a test of their own, so a scene has to give one.
    Colour now = fadeTarget->colour;
    return {float(now.r), float(now.g), float(now.b), float(now.a)};
}
void DoFadeViewTransition::set(const Value& value) {
    // Clamped first, as a byte holds 0 to 255 only. Adding 0.5 before the cut rounds to the
    // nearest: 127.6 becomes 128.1, then 128, while 255 becomes 255.5 and stays 255.
    auto byte = [](float part) { return static_cast<std::uint8_t>(std::clamp(part, 0.f, 255.f) + 0.5f); };
    fadeTarget->colour = {byte(value[0]), byte(value[1]), byte(value[2]), byte(value[3])};
}
DoFadeViewTransition::Value DoFadeViewTransition::end() const {
    Value gone = get();
    // Only the alpha goes to 0, so the picture keeps its tint while it fades.
    gone[3] = 0;
    return gone;
}
void DoFadeViewTransition::describe(Type<DoFadeViewTransition>& type) {
    type.base<TweenViewTransition>()
        .field("fadeTarget", &DoFadeViewTransition::fadeTarget, "the picture that fades")
        .check(&DoFadeViewTransition::problem);
}
