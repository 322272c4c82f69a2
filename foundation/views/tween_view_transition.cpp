/*
 * Moves up to four numbers of a view by a tween: to the open value when it is shown, to end() when
 * it closes. The open value is what the target has at initialize, so that must run before anything
 * moves it. The derived types say through get, set, start and end which numbers these are. Where
 * moved() gives nothing, each step is left out.
 */
#include "foundation/views/tween_view_transition.h"

#include "foundation/views/view_controller.h"

void TweenViewTransition::initialize(ViewController&) {
    if (moved()) open = get();
}

void TweenViewTransition::startTransitionViewReady() {
    if (!moved()) return;
    // The flag is used up here. Without it the move begins where the value stands, so a view
    // turned round half-way doesn't jump.
    if (std::exchange(shouldResetTransitionBeforeReady, false)) set(start());
    moveTo(open, transitionReadyDuration, transitionReadyEaseType);
}

void TweenViewTransition::startTransitionViewClosed() {
    if (!moved()) return;
    // Asking for the reset waits until the move is over. A closing that is broken off half-way
    // therefore doesn't ask for it.
    moveTo(end(), transitionClosedDuration, transitionClosedEaseType).then([this] { setResetTransitionBeforeReady(); });
}

void TweenViewTransition::skipToReady() {
    if (moved()) set(open);
}

Tween TweenViewTransition::moveTo(Value to, Seconds time, Ease ease) {
    // `from` is taken once, as the move begins: a fade turned round at an alpha of 0.4 goes from
    // 0.4 to 0, not from 1.
    auto move = [this, from = get(), to](float way) {
        // The target may go away while the tween still runs.
        if (!moved()) return;
        Value now = to;
        // The last step sets `to` itself, so that no rounding is left in the final value.
        if (way != 1)
            for (std::size_t i = 0; i < now.size(); ++i) now[i] = mix(from[i], to[i], way);
        set(now);
    };
    tween = motion::count(*this, 0, 1, time, move).ease(ease);
    return isIndependentUpdate ? tween.inRealTime() : tween;
}

void TweenViewTransition::describe(Type<TweenViewTransition>& type) {
    type.base<ViewTransition>()
        .field("transitionReadyDuration", &TweenViewTransition::transitionReadyDuration, "seconds to open")
        .field("transitionReadyEaseType", &TweenViewTransition::transitionReadyEaseType)
        .field("transitionClosedDuration", &TweenViewTransition::transitionClosedDuration, "seconds to close")
        .field("transitionClosedEaseType", &TweenViewTransition::transitionClosedEaseType)
        .field("isIndependentUpdate", &TweenViewTransition::isIndependentUpdate, "moves while the game is paused");
}

void MovingViewTransition::initialize(ViewController& controller) {
    // The target must be settled first, because the base reads the open value through it.
    if (!target) target = controller.view;
    TweenViewTransition::initialize(controller);
}
void MovingViewTransition::describe(Type<MovingViewTransition>& type) {
    type.base<TweenViewTransition>().field("target", &MovingViewTransition::target, "none: the view");
}

void DoScaleViewTransition::describe(Type<DoScaleViewTransition>& type) {
    type.base<MovingViewTransition>()
        .field("viewReadyScale", &DoScaleViewTransition::viewReadyScale, "from which it grows")
        .field("viewClosedScale", &DoScaleViewTransition::viewClosedScale, "to which it shrinks");
}

void DoFadeCanvasTransition::describe(Type<DoFadeCanvasTransition>& type) {
    type.base<TweenViewTransition>()
        .field("fadeTarget", &DoFadeCanvasTransition::fadeTarget, "the group that fades")
        .check(&DoFadeCanvasTransition::problem);
}
