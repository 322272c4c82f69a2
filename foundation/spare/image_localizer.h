#pragma once

#include "engine/draw/sprite.h"

// Shows another drawing in each language: "sign-English", "sign-Malay".
class UIImageLocalizer : public Component {
public:
    std::string key;
    Ref<Sprite> targetImage;  // none: that of its own object

    void updateImage();
    void created() override;
    static void describe(Type<UIImageLocalizer>& type);
};
