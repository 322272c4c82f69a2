#pragma once

#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"

// Shows a drawing, whose origin is its middle, as large as it fits into a slot or a bubble.
void showSmall(Sprite& picture, const std::string& drawing);

// The row of slots that shows what the heroine carries in the Boutique. It only shows: she keeps the list.
class InventoryStrip : public Component {
public:
    std::vector<Ref<Button>> slots;  // each with an "item", which flies, and in that a "picture"
    Event<std::size_t> tappedEvent;

    static InventoryStrip& the();

    void show(const std::vector<std::string>& drawings);  // from the first slot on
    // Between a slot and a place of the world.
    Tween flyIn(std::size_t slot, Vec2 from);
    Tween flyOut(std::size_t slot, Vec2 to);

    void created() override;
    static void describe(Type<InventoryStrip>& type);

private:
    Object& itemIn(std::size_t slot) const { return *slots.at(slot)->object().child("item"); }
    Tween fly(Object& item, Vec2 from, Vec2 to, float endAlpha);
};
