#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"

class ViewTransition;

enum class ViewState { Ready, Closed, TransitioningReady, TransitioningClosed };

// Opens and closes something with all the transitions on its object at once.
// What is shown and hidden is a part of it, so that the controller itself can stay on: its routines need that.
class ViewController : public Component {
public:
    Ref<Object> view;
    bool hasViewTransition = true;  // false: opens and closes within the call
    bool isViewReadyInitially = false;
    bool needToActivateDeactivateView = true;  // false: the view stays on, and only its transitions hide it
    bool interruptibleViewTransition = false;  // may turn round half-way
    bool autoClose = false;
    Seconds autoCloseDelay = 1;
    bool autoCloseDelayInRealtime = false;

    Event<> viewStartShowingEvent, viewReadyEvent, viewStartClosingEvent, viewClosedEvent;

    ViewState viewState() const { return state; }
    bool isLocked() const { return locked; }  // it opens or closes just now

    // Ignored when it can't be: it is open already, or closes and is not interruptible.
    void show();
    void close();
    bool canShowView() const;
    bool canCloseView() const;
    // In any state, without a transition.
    void showImmediately();
    void closeImmediately();
    // The view stays half-way, and locked, until it is shown or closed again.
    void stopShowingView();
    void stopClosingView();
    void stopViewTransitions();  // only what moves; the view then goes on as if they had ended

    Routine::Wait waitForReady() const { return waitFor(ViewState::Ready); }
    Routine::Wait waitForClosed() const { return waitFor(ViewState::Closed); }

    void created() override;
    void disabled() override;
    static void describe(Type<ViewController>& type);

protected:
    virtual void activateView();
    virtual void onViewLockStateChanged() {}
    virtual void onShow() {}  // show() was not ignored
    virtual void onClose() {}

private:
    Routine::Wait waitFor(ViewState wanted) const;
    Routine opening();
    Routine closing();
    Routine transition(ViewState meanwhile, void (ViewTransition::*begin)());
    Routine closeLater();
    void becomeReady();
    void becomeClosed();
    void deactivateView();
    void halt();
    void setLocked(bool on);

    std::vector<Ref<ViewTransition>> viewTransitions;
    ViewState state = ViewState::Closed;
    bool locked = false;
    int moving = 0, waitingToClose = 0;  // routines
};
