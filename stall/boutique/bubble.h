#pragma once

#include "engine/draw/sprite.h"

namespace boutique {
// What a customer thinks of, and how long she will wait for it. Its paper turns faint while the heroine is behind it.
class WishBubble : public Component {
public:
    Ref<Sprite> paper, patience;
    std::vector<Ref<Sprite>> icons;  // from below
    std::vector<float> heights;      // pixels above her feet with one, two and three icons

    void show(const std::vector<std::string>& drawings);  // none: it closes
    void dim(std::size_t icon);
    void shake();
    void showPatience(float part, const std::string& filling);
    void started() override;
    void update() override;
    static void describe(Type<WishBubble>& type);

private:
    Ref<Object> heroine;
    float paperAlpha = 1;
};
}  // namespace boutique
