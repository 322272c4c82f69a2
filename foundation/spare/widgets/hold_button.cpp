/*
 * Repeats an event while a button is held, gives keys their names, and lets a key fire a button.
 * RepeatButton builds on HoldButton's call in each frame and lets one through per interval;
 * ButtonKeyBinding looks at its key in each update.
 */
#include "foundation/spare/widgets/hold_button.h"

#include "foundation/spare/widgets/ui_helper.h"

void RepeatButton::onHold() {
    HoldButton::onHold();
    // With an interval of 0.2, a frame 0.1 after the last repeat is passed over and one at 0.25
    // repeats. The next interval counts from that frame, so lost time isn't caught up.
    if (Time::real() - lastRepeatTime <= interval) return;
    lastRepeatTime = Time::real();
    onRepeatEvent(object());
}

void RepeatButton::describe(Type<RepeatButton>& type) {
    type.base<HoldButton>().field("interval", &RepeatButton::interval, "seconds");
}

const Names& namesOf(Key) {
    static const Names names = [] {
        Names all{{"back", int(Key::back)},           {"enter", int(Key::enter)},   {"tab", int(Key::tab)},
                  {"backspace", int(Key::backspace)}, {"remove", int(Key::remove)}, {"left", int(Key::left)},
                  {"right", int(Key::right)},         {"up", int(Key::up)},         {"down", int(Key::down)},
                  {"home", int(Key::home)},           {"end", int(Key::end)},       {"F1", int(Key::debug)},
                  {"space", int(keyOfSign(' '))}};
        // These are the visible ASCII signs without the capitals: "a" is a name, "A" isn't. The
        // space comes before '!', so it is named above.
        for (char sign = '!'; sign <= '~'; ++sign)
            if (!std::isupper(sign)) all.emplace_back(std::string(1, sign), int(keyOfSign(sign)));
        // Begins with 2, as F1 is named above for Key::debug.
        for (int number = 2; number <= 12; ++number)
            all.emplace_back("F" + std::to_string(number), int(functionKey(number)));
        return all;
    }();
    return names;
}

void ButtonKeyBinding::update() {
    auto* button = object().get<Button>();
    // The ray is tested last, so it is cast only when the key is pressed.
    if (!button || !finger::pressed(key) || (shouldRaycastHitButton && !isRaycastHitObject(object()))) return;
    ui::select(&object());
    button->fire();
}

void ButtonKeyBinding::describe(Type<ButtonKeyBinding>& type) {
    type.field("key", &ButtonKeyBinding::key)
        .field("shouldRaycastHitButton", &ButtonKeyBinding::shouldRaycastHitButton,
               "only while nothing covers the button");
}
