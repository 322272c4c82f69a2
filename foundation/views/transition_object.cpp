/*
 * Plays one clip on an animator that is switched on just for that time. When the clip ends by
 * itself, the animator is switched off and the listeners are told; a stop from outside tells
 * nobody.
 */
#include "foundation/views/transition_object.h"

#include "foundation/views/animator_view_transition.h"

void TransitionObject::startTransition() {
    playing.kill();
    if (transitionAnimation) transitionAnimation->setEnabled(true);
    // stopTransition comes before the event. The other way round, a listener that starts the clip
    // again would have it stopped at once.
    playing = playOnce(*this, transitionAnimation, transitionClip).then([this] {
        stopTransition();
        transitionCompletedEvent(*this);
    });
}

void TransitionObject::stopTransition() {
    playing.kill();
    if (transitionAnimation) transitionAnimation->setEnabled(false);
}

void TransitionObject::describe(Type<TransitionObject>& type) {
    type.field("transitionAnimation", &TransitionObject::transitionAnimation)
        .field("transitionClip", &TransitionObject::transitionClip, "the state it plays")
        .method("StartTransition", &TransitionObject::startTransition)
        .method("StopTransition", &TransitionObject::stopTransition)
        .method("OnAnimationCompleted", &TransitionObject::onAnimationCompleted);
}
