#pragma once

#include "engine/draw/view.h"
#include "engine/ui/widget.h"
#include "foundation/views/view_controller.h"

// A panel of the screen. Nothing on it can be pressed while it opens or closes.
class UIViewController : public ViewController {
public:
    Ref<WidgetGroup> viewCanvasGroup;
    bool setAsLastSiblingOnActivated = false;      // comes to lie on top of the panels beside it
    std::string viewShowedSound, viewClosedSound;  // assets/sound/effects/
    Ref<Canvas> attachedCanvas;

    bool interactable() const { return !viewCanvasGroup || viewCanvasGroup->interactable; }
    void setInteractable(bool on);
    int attachedCanvasSortOrder() const { return attachedCanvas ? attachedCanvas->order : -1; }
    void setAttachedCanvasSortOrder(int order);

    static void describe(Type<UIViewController>& type);

protected:
    void activateView() override;
    void onViewLockStateChanged() override { setInteractable(!isLocked()); }
    void onShow() override;
    void onClose() override;
};
