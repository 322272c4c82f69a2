/*
 * Switches a loading view between the contents of its states, and closes it after a wait if asked
 * to. show and changeState both go through toggleContent, which notes the state and turns the
 * matching contents on and the others off.
 */
#include "foundation/spare/views/loading_view.h"

void LoadingViewStateContent::setMessage(const std::string& message) {
    words = message;
    // message() answers from words, so it works without a textMessage too.
    if (textMessage) textMessage->words = message;
}

void LoadingViewController::toggleContent(LoadingState state) {
    shownState = state;
    // Contents that share a state are shown together; empty places in the list are passed over.
    for (auto& content : stateContents)
        if (content) content->object().setActive(content->state == state);
}

void LoadingViewController::show(LoadingState state) {
    // Comes before show(), so that the view doesn't open with the contents of an earlier state.
    toggleContent(state);
    show();
}

void LoadingViewController::changeState(LoadingState state) {
    toggleContent(state);
    if ((state == LoadingState::Succeeded && autoCloseForSucceededState) ||
        (state == LoadingState::Failed && autoCloseForFailedState))
        start(closeSoon());
}

// A coroutine, so changeState returns at once and the wait goes on over later frames.
Routine LoadingViewController::closeSoon() {
    co_await seconds(autoCloseDelay);
    close();
}

void LoadingViewStateContent::describe(Type<LoadingViewStateContent>& type) {
    type.field("state", &LoadingViewStateContent::state).field("textMessage", &LoadingViewStateContent::textMessage);
}

void LoadingViewController::describe(Type<LoadingViewController>& type) {
    type.base<UIViewController>()
        .field("autoCloseForSucceededState", &LoadingViewController::autoCloseForSucceededState)
        .field("autoCloseForFailedState", &LoadingViewController::autoCloseForFailedState)
        .field("stateContents", &LoadingViewController::stateContents, "one for each state");
}
