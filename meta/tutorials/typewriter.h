#pragma once

#include "engine/draw/text.h"

// Types its object's text out, letter by letter, when it first appears.
// The game doesn't use it, for dialogs type their lines out themselves. It is for any other text.
class Typewriter : public Component {
public:
    void started() override { start(playText()); }
    static void describe(Type<Typewriter>&) {}

private:
    Routine playText();
};
