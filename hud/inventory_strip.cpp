/*
 * Fills the slots with drawings, flies single items between a slot and the world, and reports
 * which slot was tapped. A flight moves, scales and fades the slot's own item, and show() puts all
 * of that back.
 */
#include "hud/inventory_strip.h"

#include "engine/draw/group.h"
#include "hud/gui_manager.h"

void showSmall(Sprite& picture, const std::string& drawing) {
    constexpr float largest = 0.72f, tallest = 80;  // pixels
    picture.drawing = drawing;
    picture.visible = !drawing.empty();
    // The smaller limit wins: a height of 100 gives 0.72, as 0.8 would be too large, and 160 gives
    // 0.5.
    float scale = picture.visible ? std::min(largest, tallest / picture.bounds().h) : 1;
    picture.object().scale = {scale, scale};
}

InventoryStrip& InventoryStrip::the() { return *GUIManager::the().object().parent()->getBelow<InventoryStrip>(); }

void InventoryStrip::created() {
    for (std::size_t slot = 0; slot < slots.size(); ++slot)
        slots[slot]->onClick.add(this, std::function<void()>([this, slot] { tappedEvent(slot); }));
}

void InventoryStrip::show(const std::vector<std::string>& drawings) {
    for (std::size_t slot = 0; slot < slots.size(); ++slot) {
        Object& item = itemIn(slot);
        // A flight that still ran would overwrite the values set below, so show() cuts it short.
        motion::kill(item);
        item.position = {};
        item.scale = {1, 1};
        item.get<Fade>()->alpha = 1;
        // Slots beyond the list are emptied; drawings beyond the last slot are ignored.
        showSmall(*item.getBelow<Sprite>(), slot < drawings.size() ? drawings[slot] : "");
    }
}

Tween InventoryStrip::flyIn(std::size_t slot, Vec2 from) {
    return fly(itemIn(slot), from, slots[slot]->object().worldPosition(), 1);
}

Tween InventoryStrip::flyOut(std::size_t slot, Vec2 to) {
    return fly(itemIn(slot), slots[slot]->object().worldPosition(), to, 0);
}

// Either way the item shrinks from 3 to 1. An endAlpha of 1 fades it in, 0 fades it out, and it
// then stays unseen at its goal until show().
Tween InventoryStrip::fly(Object& item, Vec2 from, Vec2 to, float endAlpha) {
    constexpr Seconds flight = 0.5f;
    auto place = [&item, from, to, endAlpha](float part) {
        item.setWorldPosition(mix(from, to, part));
        item.scale = mix<Vec2>({3, 3}, {1, 1}, part);
        item.get<Fade>()->alpha = mix(1 - endAlpha, endAlpha, part);
    };
    // Puts the item at its start now, so that it isn't seen in its old place before the tween's
    // first step.
    place(0);
    return motion::count(item, 0, 1, flight, place).ease(Ease::linear);
}

void InventoryStrip::describe(Type<InventoryStrip>& type) { type.field("slots", &InventoryStrip::slots); }
