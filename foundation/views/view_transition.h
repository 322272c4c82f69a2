#pragma once

#include "engine/scene/component.h"

class ViewController;

// One way in which a view comes and goes; put it on the view's own object.
class ViewTransition : public Component {
public:
    // Remembers how things look while the view is open.
    virtual void initialize(ViewController&) {}
    virtual void startTransitionViewReady() = 0;
    virtual void startTransitionViewClosed() = 0;
    virtual bool isTransitioning() const = 0;
    virtual void stopTransition() = 0;  // where it stands
    virtual void skipToReady() {}       // the view is shown at once

    // The next opening begins from its start, not from where things are.
    void setResetTransitionBeforeReady() { shouldResetTransitionBeforeReady = true; }

protected:
    bool shouldResetTransitionBeforeReady = true;
};
