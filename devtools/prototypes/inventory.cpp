/*
 * Stacks items in slots that are copied from a template. createLayout() has to run before an item
 * can be placed, as it fills allSlots and sets emptySlot. Inventory::addItem() tries a stack of
 * the same type that has room; failing that, placeEmpty() takes the first empty slot and lowers
 * emptySlot. Slot::remove() uses and takes off the top item, and raises that count again when the
 * stack runs out. Slot::update() picks the drawing from the two names that changeSprite() keeps.
 */
#include "devtools/prototypes/inventory.h"

#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"

namespace prototypes {

void Item::use() const {
    // Indexed by the number of the ItemType, so both must keep the same order.
    constexpr const char* words[] = {"clothes", "Shoe", "bag"};
    inform(words[static_cast<int>(itemType)]);
}

void Slot::started() {
    if (auto* sprite = object().get<Sprite>(); sprite && stackTxt)
        stackTxt->size = std::trunc(sprite->bounds().w * 0.6f);
}

// A finger can't hover, so the slot that was touched last is the highlighted one.
void Slot::update() {
    auto* sprite = object().get<Sprite>();
    auto* button = object().get<Button>();
    bool highlighted = ui::selected() == &object() && button && !button->isHeld() && !highlightSprite.empty();
    if (sprite && !neutralSprite.empty()) sprite->drawing = highlighted ? highlightSprite : neutralSprite;
}

void Slot::changeSprite(std::string neutral, std::string highlight) {
    neutralSprite = std::move(neutral);
    highlightSprite = std::move(highlight);
    if (auto* sprite = object().get<Sprite>()) sprite->drawing = neutralSprite;
}

void Slot::showCount() {
    if (stackTxt) stackTxt->words = stack.size() > 1 ? std::to_string(stack.size()) : "";
}

// Checks neither room nor type: Inventory does that before it calls, and placeEmpty() keeps the
// count of empty slots.
void Slot::addItem(Item& item) {
    stack.push_back(item);
    showCount();
    changeSprite(item.spriteNeutral, item.spriteHighlighted);
}

void Slot::addItems(Stack others) {
    if (others.empty()) return clearSlot();
    // Taken from the back, so {a, b, c} becomes {c, b, a}, and a is on top.
    stack.assign(others.rbegin(), others.rend());
    showCount();
    if (auto* top = currentItem()) changeSprite(top->spriteNeutral, top->spriteNeutral);
}

void Slot::remove() {
    // pop_back() needs an item, and emptySlot may rise only once for a stack that runs out, not
    // with each further click.
    if (isEmpty()) return;
    if (auto* top = currentItem()) top->use();
    stack.pop_back();
    showCount();
    isRemove = !isEmpty();
    if (!isEmpty()) return;
    clearSlot();
    ++Inventory::emptySlot;
}

void Slot::clearSlot() {
    stack.clear();
    showCount();
    changeSprite(slotEmpty, slotHighLight);
}

void Slot::onPointerClick() {
    remove();
    inform("YOLO");
    isRemove = true;
}

void Inventory::createLayout() {
    allSlots.clear();
    emptySlot = slots;
    int columns = rows > 0 ? slots / rows : 0;
    Vec2 padding{slotPaddingLeft, slotPaddingTop}, pitch = padding + Vec2{slotSize, slotSize};
    // With 6 slots in 2 rows, a slotSize of 100 and paddings of 10, there are 3 columns, the pitch
    // is 110 and the size 340 by 230. Slot 4 then lies in column 1 of row 1, at an offset of 120,
    // 120.
    size = padding + pitch * Vec2{float(columns), float(rows)};
    if (auto* board = object().getBelow<Sprite>()) board->size = size;
    for (int i = 0; i < rows * columns && slotTemplate; ++i) {
        Object& slot = World::the().copy(slotTemplate->object());
        slot.setParent(object().parent());
        slot.rename("Slot");
        Vec2 offset = padding + pitch * Vec2{float(i % columns), float(i / columns)};
        // Offsets grow downwards while y goes up, hence the -1.
        slot.position = object().position + offset * Vec2{1, -1} * object().pixel();
        if (auto* sprite = slot.get<Sprite>()) sprite->size = {slotSize, slotSize};
        slot.setActive(true);
        allSlots.push_back(slot.get<Slot>());
    }
}

bool Inventory::addItem(Item& item) {
    auto stacksIt = [&](auto& slot) {
        // isAvailable() is false for an empty slot and for a null top item, so currentItem() can
        // be followed here.
        return slot && slot->isAvailable() && slot->currentItem()->itemType == item.itemType;
    };
    if (auto found = std::ranges::find_if(allSlots, stacksIt); item.maxSize != 1 && found != allSlots.end()) {
        (*found)->addItem(item);
        return true;
    }
    placeEmpty(item);
    return item.maxSize == 1;
}

bool Inventory::placeEmpty(Item& item) {
    auto found = std::ranges::find_if(allSlots, [](auto& slot) { return slot && slot->isEmpty(); });
    // The count alone can't decide, since it starts at slots even where rows * columns is less: 10
    // slots in 3 rows make only 9.
    if (emptySlot < 1 || found == allSlots.end()) return false;
    (*found)->addItem(item);
    --emptySlot;
    return true;
}

void Item::describe(Type<Item>& type) {
    type.named("prototypes.Item")
        .field("type", &Item::itemType)
        .field("spriteNeutral", &Item::spriteNeutral)
        .field("spriteHighlighted", &Item::spriteHighlighted)
        .field("maxSize", &Item::maxSize);
}

void Items::describe(Type<Items>& type) { type.field("name", &Items::name).field("items", &Items::items); }

void ItemData::describe(Type<ItemData>& type) { type.field("items", &ItemData::items); }

void Slot::describe(Type<Slot>& type) {
    type.named("prototypes.Slot")
        .field("stackTxt", &Slot::stackTxt)
        .field("slotEmpty", &Slot::slotEmpty)
        .field("slotHighLight", &Slot::slotHighLight)
        .method("OnPointerClick", &Slot::onPointerClick);
}

void Inventory::describe(Type<Inventory>& type) {
    using This = Inventory;
    type.named("prototypes.Inventory")
        .field("slots", &This::slots)
        .field("rows", &This::rows)
        .field("slotPaddingLeft", &This::slotPaddingLeft)
        .field("slotPaddingTop", &This::slotPaddingTop)
        .field("slotSize", &This::slotSize)
        .field("slotTemplate", &This::slotTemplate);
}

}  // namespace prototypes
