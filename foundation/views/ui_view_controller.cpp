/*
 * Adds to a view what a panel on the screen needs: a group of widgets that can be switched off, a
 * place among its siblings, sounds and a canvas order. The base drives it: a change of the lock
 * ends in setInteractable, and show() and close() end in the sounds. Group and canvas may be
 * missing; their setters then do nothing.
 */
#include "foundation/views/ui_view_controller.h"

#include "engine/scene/object.h"
#include "foundation/sound/audio_manager.h"

void UIViewController::setInteractable(bool on) {
    if (viewCanvasGroup) viewCanvasGroup->interactable = on;
}

void UIViewController::setAttachedCanvasSortOrder(int order) {
    if (attachedCanvas) attachedCanvas->order = order;
}

void UIViewController::activateView() {
    ViewController::activateView();
    // The cast gives the largest index there is, which stands for the last place among the
    // siblings.
    if (setAsLastSiblingOnActivated) object().moveTo(static_cast<std::size_t>(-1));
}

// Called by show() but not by showImmediately(), which opens without a sound; closeImmediately()
// leaves out onClose in the same way.
void UIViewController::onShow() { AudioManager::playSoundOneShot(viewShowedSound); }

void UIViewController::onClose() { AudioManager::playSoundOneShot(viewClosedSound); }

void UIViewController::describe(Type<UIViewController>& type) {
    type.base<ViewController>()
        .field("viewCanvasGroup", &UIViewController::viewCanvasGroup, "can't be used while it opens or closes",
               {.optional = true})
        .field("setAsLastSiblingOnActivated", &UIViewController::setAsLastSiblingOnActivated,
               "lies on top of those beside it")
        .field("viewShowedSound", &UIViewController::viewShowedSound, "a file of assets/sound/effects")
        .field("viewClosedSound", &UIViewController::viewClosedSound, "a file of assets/sound/effects")
        .field("attachedCanvas", &UIViewController::attachedCanvas, "the canvas it is drawn on", {.optional = true});
}
