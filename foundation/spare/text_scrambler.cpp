/*
 * Reveals a text letter by letter while random letters stand in for the rest. Switching it on
 * stores the full words in the tween's callback, clears the text, and lets each step write a new
 * mixture.
 */
#include "foundation/spare/text_scrambler.h"

#include "engine/platform/font.h"
#include "foundation/spare/helpers/words.h"

void TextScrambler::enabled() {
    // The earlier run must end before the words are read, as they are what the new run reveals.
    tween.finish();
    if (!text) text = object().get<Text>();
    if (!text) return;
    auto reveal = [this, words = lettersOf(text->words)](float part) {
        // The share is cut down to whole letters: 0.25 of 10 reveals 2.
        if (text) text->words = scrambled(words, static_cast<std::size_t>(part * words.size()));
    };
    text->words.clear();
    tween = motion::count(*this, 0, 1, duration, reveal).ease(Ease::linear).inRealTime();
}

// Tags and line breaks stay, so that the text keeps its colours and its shape.
std::string TextScrambler::scrambled(std::u32string words, std::size_t revealed) const {
    static std::minstd_rand own;  // the game's dice must fall alike whatever is shown
    const std::u32string standIns = lettersOf(scrambleLetters);
    bool inTag = false;
    for (std::size_t i = 0; i < words.size() && !standIns.empty(); ++i) {
        const char32_t letter = words[i];
        if (letter == '<') inTag = true;
        // The brackets themselves stay, as the flag is set before this line and cleared after it.
        // In "<b>Hi</b>" with 4 revealed, H shows and only i is replaced: tags count towards the
        // number.
        if (i >= revealed && !inTag && letter != '\n') words[i] = standIns[own() % standIns.size()];
        if (letter == '>') inTag = false;
    }
    return toUtf8(words);
}

void TextScrambler::describe(Type<TextScrambler>& type) {
    type.field("text", &TextScrambler::text, "else that of its own object")
        .field("scrambleLetters", &TextScrambler::scrambleLetters, "what stands in for a letter that has not come yet")
        .field("duration", &TextScrambler::duration, "seconds, also during a pause");
}
