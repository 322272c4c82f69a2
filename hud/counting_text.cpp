#include "hud/counting_text.h"

#include "engine/core/numbers.h"
#include "engine/motion/tween.h"

void countText(Text& text, float from, float to) {
    motion::kill(text);
    motion::count(text, from, to, 0.5f, [&text](float now) { text.words = std::to_string(roundHalfEven(now)); });
}
