#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"

// How every shop answers.

// The chosen entry of a list looks pressed; the one before it gets its own face back.
class Highlight {
public:
    void put(Sprite& face);

private:
    Ref<Sprite> face;
    std::string own;
};

// Why something can't be bought: grows in, stays a second and shrinks away. A new one takes its place.
void showReason(Text& text, const std::string& reason);

// After a purchase. Within a visit it gets faster each time.
void celebrate(Object& spark);
