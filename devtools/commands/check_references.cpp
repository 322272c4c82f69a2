#include "devtools/commands/check.h"

#include "engine/scene/world.h"

// A reference that is left out would end the game once the player gets there, perhaps at a button that no robot
// presses.
static void checkReferences(const Object& object) {
    for (auto& component : object.components()) {
        if (component->isGone()) continue;
        const TypeInfo& type = component->type();
        for (auto& field : type.fields)
            if (field.type->point && !field.rules.optional &&
                !field.type->pointsTo(field.in(type.self(component.get()))))
                component->written.complain(type.name + " needs \"" + field.name + "\"" +
                                            (field.help.empty() ? "" : " (" + field.help + ")"));
    }
    for (auto& part : object.children()) checkReferences(*part);
}

void checkReferences() {
    for (auto& root : World::the().roots()) checkReferences(*root);
}
