#pragma once

#include "engine/ui/toggle.h"
#include "foundation/singleton.h"
#include "foundation/views/ui_view_controller.h"

// Leads from view to view, and back again.
class UIViewManager : public Singleton<UIViewManager> {
public:
    Ref<UIViewController> startupViewController;

    // Ignored when the new view can't be shown, or the current one can't be closed.
    void switchView(UIViewController& next, bool closeCurrentView = true);
    void switchToPreviousView();
    UIViewController* getCurrentView() const { return fromTop(1); }
    UIViewController* getPreviousView() const { return fromTop(2); }

    void started() override;
    static void describe(Type<UIViewManager>& type);

private:
    UIViewController* fromTop(std::size_t place) const;
    std::vector<Ref<UIViewController>> views;  // the last one is the current one
};

// Shows a view as long as its switch is on.
class ViewControllerToggle : public Component {
public:
    Ref<Toggle> toggle;
    Ref<ViewController> viewController;
    bool invokeToggleValueChangedEventOnStart = true;

    void started() override;
    static void describe(Type<ViewControllerToggle>& type);

private:
    void onToggleValueChanged(bool on);
};
