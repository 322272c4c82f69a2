#pragma once

#include "engine/draw/text.h"

// Keeps a text in the player's language.
class UITextLocalizer : public Component {
public:
    std::string key;
    std::string format;          // "{0}!": around the text
    bool loadTextAsset = false;  // a long one: assets/text/English/key.txt
    Ref<Text> targetText;        // none: that of its own object

    void updateText();
    void created() override;
    std::string problem() const;
    static void describe(Type<UITextLocalizer>& type);
};
