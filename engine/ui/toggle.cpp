/*
 * A tap goes through clicked to set, which changes the state and the mark, switches off the others
 * in the group and then tells its own listeners.
 */
#include "engine/ui/toggle.h"

// Goes through the whole tree below the group. It counts by index because set calls listeners, and
// these may add children meanwhile.
static void switchOff(Object& group, const Toggle& except) {
    if (auto* toggle = group.get<Toggle>(); toggle && toggle != &except) toggle->set(false);
    for (std::size_t i = 0; i < group.children().size(); ++i) switchOff(*group.children()[i], except);
}

void Toggle::set(bool wanted) {
    if (on == wanted) return;
    on = wanted;
    showMark();
    auto* group = object().getAbove<ToggleGroup>();
    // The others' set(false) never gets to this line's call, so it can't come back here.
    if (on && group) switchOff(group->object(), *this);
    callAll(change);
    onChange(wanted);
}

void Toggle::showMark() {
    if (mark) mark->setActive(on);
}

void Toggle::pressed(const Contact& contact) {
    Widget::pressed(contact);
    squash();
}

void Toggle::clicked(const Contact&) {
    auto* group = object().getAbove<ToggleGroup>();
    // Only a tap is held back in a group that may not be empty; set(false) from code still
    // switches the last one off.
    if (isInteractable() && !(on && group && !group->mayBeEmpty)) set(!on);
}

void Toggle::describe(Type<Toggle>& type) {
    type.base<Widget>()
        .field("on", &Toggle::on, "at first")
        .field("mark", &Toggle::mark, "seen while it is on")
        .field("change", &Toggle::change, "what is called when it is switched");
}
void ToggleGroup::describe(Type<ToggleGroup>& type) {
    type.field("mayBeEmpty", &ToggleGroup::mayBeEmpty, "a tap on the one that is on switches it off");
}
