/*
 * Raises the count of shown letters by one every 0.01 s.
 */
#include "meta/tutorials/typewriter.h"

#include "engine/scene/object.h"

Routine Typewriter::playText() {
    auto& text = *object().get<Text>();
    for (text.shown = 0; text.shown < text.letterCount(); ++text.shown) co_await seconds(0.01f);
}
