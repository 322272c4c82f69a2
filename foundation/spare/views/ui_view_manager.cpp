/*
 * Keeps a stack of views, and lets a toggle show and hide a single view apart from it. switchView
 * puts a view on top, and switchToPreviousView takes the top one off and shows the one below. Both
 * ask the views before they change anything, so a refusal leaves the stack as it was.
 */
#include "foundation/spare/views/ui_view_manager.h"

void UIViewManager::started() {
    if (startupViewController) switchView(*startupViewController);
}

UIViewController* UIViewManager::fromTop(std::size_t place) const {
    // place counts from 1, as 0 would lie past the end. With three views, fromTop(2) gives
    // views[1].
    return views.size() < place ? nullptr : views[views.size() - place].get();
}

void UIViewManager::switchView(UIViewController& next, bool closeCurrentView) {
    if (!next.canShowView()) return;
    // With closeCurrentView false the current view is neither asked nor closed, and stays below
    // the next one.
    if (auto* current = getCurrentView(); current && closeCurrentView) {
        if (!current->canCloseView()) return;
        current->close();
    }
    next.show();
    views.push_back(next);
}

void UIViewManager::switchToPreviousView() {
    if (views.size() < 2) return;
    // Both are fetched before pop_back, which changes what fromTop finds.
    auto *current = getCurrentView(), *previous = getPreviousView();
    if ((previous && !previous->canShowView()) || (current && !current->canCloseView())) return;
    if (current) current->close();
    views.pop_back();
    if (previous) previous->show();
}

void UIViewManager::describe(Type<UIViewManager>& type) {
    type.field("startupViewController", &UIViewManager::startupViewController, "is shown first")
        .method("SwitchToPreviousView", &UIViewManager::switchToPreviousView);
}

void ViewControllerToggle::started() {
    if (!toggle) return;
    toggle->onChange.add(this, &ViewControllerToggle::onToggleValueChanged);
    // Brings the view in line with the toggle's present state, without waiting for a change.
    if (invokeToggleValueChangedEventOnStart) onToggleValueChanged(toggle->isOn());
}

void ViewControllerToggle::onToggleValueChanged(bool on) {
    if (!viewController) return;
    if (on)
        viewController->show();
    else
        viewController->closeImmediately();
}

void ViewControllerToggle::describe(Type<ViewControllerToggle>& type) {
    type.field("toggle", &ViewControllerToggle::toggle)
        .field("viewController", &ViewControllerToggle::viewController)
        .field("invokeToggleValueChangedEventOnStart", &ViewControllerToggle::invokeToggleValueChangedEventOnStart,
               "follows the switch from the start");
}
