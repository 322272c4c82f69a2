/*
 * Takes a view through its states: closed, opening, ready, closing. show() and close() start a
 * routine that raises the start event, runs the transitions of the same object together under a
 * lock, and then settles the state and raises the final event. The immediate versions skip the
 * motion. Each change of course calls halt() first, so that two routines never work on one view.
 */
#include "foundation/views/view_controller.h"

#include "engine/scene/object.h"
#include "foundation/views/view_transition.h"

void ViewController::created() {
    for (auto& one : object().components())
        if (one->type().is(typeOf<ViewTransition>()))
            viewTransitions.push_back(static_cast<ViewTransition*>(one.get()));
    for (auto& one : viewTransitions) one->initialize(*this);
    // Only the state is set: no event is raised, the view isn't switched on and autoClose doesn't
    // begin to count.
    if (isViewReadyInitially) state = ViewState::Ready;
}

// Its routines have ended with its object; half open, it would refuse everything for good.
void ViewController::disabled() {
    // The lock is on just while a transition is under way, so a view at rest keeps its state when
    // its object is switched off.
    if (!locked || isGone() || object().isActive()) return;
    if (state == ViewState::TransitioningReady)
        showImmediately();
    else
        closeImmediately();
}

// While it opens or is open, show() is refused; while it closes, only an interruptible one may
// turn round.
bool ViewController::canShowView() const {
    return state == ViewState::Closed || (state == ViewState::TransitioningClosed && interruptibleViewTransition);
}

bool ViewController::canCloseView() const {
    return state == ViewState::Ready || (state == ViewState::TransitioningReady && interruptibleViewTransition);
}

void ViewController::show() {
    if (!canShowView()) return;
    // The routine ends when its object is switched off, so the object must be active before it
    // starts.
    object().setActive(true);
    // When this breaks off a closing, becomeClosed() isn't reached: viewClosedEvent stays out and
    // the view isn't switched off.
    halt();
    moving = start(opening());
    onShow();
}

void ViewController::close() {
    if (!canCloseView()) return;
    object().setActive(true);
    halt();
    moving = start(closing());
    onClose();
}

Routine ViewController::opening() {
    viewStartShowingEvent();
    activateView();
    co_await transition(ViewState::TransitioningReady, &ViewTransition::startTransitionViewReady);
    becomeReady();
}

Routine ViewController::closing() {
    viewStartClosingEvent();
    co_await transition(ViewState::TransitioningClosed, &ViewTransition::startTransitionViewClosed);
    becomeClosed();
}

Routine ViewController::transition(ViewState meanwhile, void (ViewTransition::*begin)()) {
    // Without transitions neither the state nor the lock changes here, and the caller goes
    // straight on to its final state.
    if (!hasViewTransition) co_return;
    state = meanwhile;
    setLocked(true);
    for (auto& one : viewTransitions) (*one.*begin)();
    // The check comes before the wait. Even if no transition is running at the first look, one
    // frame passes before the lock is lifted.
    for (bool running = true; running;) {
        running = std::ranges::any_of(viewTransitions, [](auto& one) { return one->isTransitioning(); });
        co_await nextFrame();  // one more than they take, so that their last picture is seen
    }
    setLocked(false);
}

// The state isn't checked, here or in closeImmediately(), so viewReadyEvent comes again for a view
// that is open already. viewStartShowingEvent isn't raised.
void ViewController::showImmediately() {
    halt();
    activateView();
    for (auto& one : viewTransitions) one->skipToReady();
    // Unlocked before becomeReady(), so that listeners find the view usable.
    setLocked(false);
    becomeReady();
}

void ViewController::closeImmediately() {
    halt();
    // The transitions stay where they were stopped; this makes the next opening begin from its
    // start value.
    for (auto& one : viewTransitions) one->setResetTransitionBeforeReady();
    setLocked(false);
    becomeClosed();
}

void ViewController::becomeReady() {
    state = ViewState::Ready;
    // The wait begins before the event, so a listener that closes the view at once also ends the
    // wait through halt().
    if (autoClose) waitingToClose = start(closeLater());
    viewReadyEvent();
}

void ViewController::becomeClosed() {
    state = ViewState::Closed;
    viewClosedEvent();
    if (state == ViewState::Closed) deactivateView();  // a listener may have shown it again
}

Routine ViewController::closeLater() {
    co_await (autoCloseDelayInRealtime ? realSeconds(autoCloseDelay) : seconds(autoCloseDelay));
    // close() leads to halt(), which stops this very routine, as waitingToClose still holds it.
    // Keep it the last step.
    close();
}

// The transitions must be stopped too, since their tweens run apart from the routine. The state
// and the lock stay as they are: the caller has to settle both.
void ViewController::halt() {
    stop(std::exchange(moving, 0));
    stop(std::exchange(waitingToClose, 0));
    stopViewTransitions();
}

// The state stays TransitioningReady and the lock stays on. From there close() needs
// interruptibleViewTransition; showImmediately() and closeImmediately() don't.
void ViewController::stopShowingView() {
    if (state == ViewState::TransitioningReady) halt();
}

void ViewController::stopClosingView() {
    if (state == ViewState::TransitioningClosed) halt();
}

void ViewController::stopViewTransitions() {
    for (auto& one : viewTransitions) one->stopTransition();
}

void ViewController::setLocked(bool on) {
    // Only a real change is told. A view that turns round half-way stays locked throughout, so its
    // widgets don't come alive in between.
    if (std::exchange(locked, on) != on) onViewLockStateChanged();
}

void ViewController::activateView() {
    if (needToActivateDeactivateView && view) view->setActive(true);
}

void ViewController::deactivateView() {
    if (needToActivateDeactivateView && view) view->setActive(false);
}

Routine::Wait ViewController::waitFor(ViewState wanted) const {
    // The wait also ends when the controller is gone; otherwise a routine waiting for it would
    // never go on.
    return {[self = Ref(this), wanted] { return !self || self->state == wanted; }};
}

void ViewController::describe(Type<ViewController>& type) {
    type.field("view", &ViewController::view, "what is shown and hidden: a part of this object")
        .field("hasViewTransition", &ViewController::hasViewTransition, "false: opens and closes at once")
        .field("isViewReadyInitially", &ViewController::isViewReadyInitially, "is open at first")
        .field("needToActivateDeactivateView", &ViewController::needToActivateDeactivateView,
               "switches the view on and off")
        .field("interruptibleViewTransition", &ViewController::interruptibleViewTransition, "may turn round half-way")
        .field("autoClose", &ViewController::autoClose, "closes by itself")
        .field("autoCloseDelay", &ViewController::autoCloseDelay, "seconds after it has opened")
        .field("autoCloseDelayInRealtime", &ViewController::autoCloseDelayInRealtime, "also while the game is paused")
        .method("Show", &ViewController::show)
        .method("Close", &ViewController::close)
        .method("ShowImmediately", &ViewController::showImmediately)
        .method("CloseImmediately", &ViewController::closeImmediately);
}
