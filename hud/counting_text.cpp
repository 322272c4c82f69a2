#include "hud/counting_text.h"

#include "engine/core/numbers.h"
#include "engine/motion/tween.h"

#include <cmath>
#include <limits>

void countText(Text& text, double from, double to) {
    motion::kill(text);
    // A tween counts in floats, which lose the last digits of a large number.
    motion::count(text, 0, 1, 0.5f, [&text, from, to](float part) {
        constexpr long long most = std::numeric_limits<int>::max();
        text.words = std::to_string(std::min(roundHalfEven(std::lerp(from, to, double{part})), most));
    });
}
