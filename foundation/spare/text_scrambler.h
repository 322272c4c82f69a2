#pragma once

#include "engine/draw/text.h"
#include "engine/motion/tween.h"

// Each time it is switched on, the words of a text emerge from random letters, from the first to the last.
class TextScrambler : public Component {
public:
    Ref<Text> text;  // none: that of its own object
    // What stands in for a letter that has not come yet.
    std::string scrambleLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    Seconds duration = 1;  // also during a pause

    void enabled() override;
    static void describe(Type<TextScrambler>& type);

private:
    std::string scrambled(std::u32string words, std::size_t revealed) const;

    Tween tween;
};
