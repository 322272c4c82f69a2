#include "devtools/commands/check.h"

#include "engine/scene/world.h"

// Code that uses these asks first whether they are there. Any other reference that is left out would end the game once
// the player gets there, perhaps at a button that no robot presses.
static const std::set<std::string> mayBeEmpty{
    "CustomSideScrollRect.emptyContent",
    "DailyRefresh.progress",
    "DialogPanelController.attachedCanvas",
    "DialogPanelController.backdrop",
    "DialogPanelController.buttonSkip",
    "DialogPanelController.viewCanvasGroup",
    "InteriorThing.guests",
    "ItemButton.lock",
    "ScrollingController.target",
    "UITextLocalizer.targetText",
    "UIViewController.attachedCanvas",
    "UIViewController.viewCanvasGroup",
};

static void checkReferences(const Object& object) {
    for (auto& component : object.components()) {
        if (component->isGone()) continue;
        const TypeInfo& type = component->type();
        for (auto& field : type.fields)
            if (field.type->point && !field.type->pointsTo(field.in(type.self(component.get()))) &&
                !mayBeEmpty.contains(type.name + "." + field.name))
                component->written.complain(type.name + " needs \"" + field.name + "\"" +
                                            (field.help.empty() ? "" : " (" + field.help + ")"));
    }
    for (auto& part : object.children()) checkReferences(*part);
}

void checkReferences() {
    for (auto& root : World::the().roots()) checkReferences(*root);
}
