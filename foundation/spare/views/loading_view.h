/*
 * Declares a view that shows how some work is going, with content of its own for each state. The
 * controller holds the current state and refers to the contents; a content knows its state and
 * carries a message.
 */
#pragma once

#include "engine/draw/text.h"
#include "foundation/views/ui_view_controller.h"

enum class LoadingState { Loading, Succeeded, Failed };
// The numbers have to match the enumerators, which count from 0: Failed is 2.
inline const Names& namesOf(LoadingState) {
    static const Names names{{"Loading", 0}, {"Succeeded", 1}, {"Failed", 2}};
    return names;
}

// What is seen in one of these states.
class LoadingViewStateContent : public Component {
public:
    LoadingState state = LoadingState::Loading;
    Ref<Text> textMessage;

    const std::string& message() const { return words; }
    void setMessage(const std::string& message);
    static void describe(Type<LoadingViewStateContent>& type);

private:
    std::string words;
};

// Waits for something, tells how it went, and may close by itself then.
class LoadingViewController : public UIViewController {
public:
    // Looked at by changeState, not by show: a view opened with show(Succeeded) starts no wait.
    bool autoCloseForSucceededState = false, autoCloseForFailedState = false;
    std::vector<Ref<LoadingViewStateContent>> stateContents;

    LoadingState state() const { return shownState; }
    void show(LoadingState state);
    void changeState(LoadingState state);
    using UIViewController::show;
    static void describe(Type<LoadingViewController>& type);

private:
    void toggleContent(LoadingState state);
    Routine closeSoon();

    // The state last asked for, even if no content has it.
    LoadingState shownState = LoadingState::Loading;
};
