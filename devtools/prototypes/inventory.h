#pragma once

#include "devtools/colliderui/item_list.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"

namespace prototypes {

enum class ItemType { CLOTHES, SHOE, BAG };
inline const Names& namesOf(ItemType) {
    static const Names names{{"CLOTHES", 0}, {"SHOE", 1}, {"BAG", 2}};
    return names;
}

class Item : public Component {
public:
    ItemType itemType = ItemType::CLOTHES;
    std::string spriteNeutral, spriteHighlighted;  // drawings in a slot
    int maxSize = 1;                               // how many fit in one slot

    void use() const;
    static void describe(Type<Item>& type);
};

// A named group of goods, and a file of such groups.
struct Items {
    std::string name;
    std::vector<colliderui::ItemInformation> items;

    void changeName(std::string newName) { name = std::move(newName); }
    static void describe(Type<Items>& type);
};

struct ItemData {
    std::vector<Items> items;
    static void describe(Type<ItemData>& type);
};

// A stack of items on a canvas. Its object has a Sprite, and a Button that calls OnPointerClick.
class Slot : public Component {
public:
    using Stack = std::vector<Ref<Item>>;  // the top one last

    Ref<Text> stackTxt;
    std::string slotEmpty, slotHighLight;  // drawings of an empty slot
    bool isRemove = false;

    const Stack& items() const { return stack; }
    bool isEmpty() const { return stack.empty(); }
    Item* currentItem() const { return isEmpty() ? nullptr : stack.back().get(); }
    bool isAvailable() const { return currentItem() && std::ssize(stack) < currentItem()->maxSize; }

    void addItem(Item& item);
    void addItems(Stack others);  // in place of its own, and upside down
    void remove();                // uses the top one
    void clearSlot();             // doesn't count as a slot that has become empty
    void changeSprite(std::string neutral, std::string highlight);
    void onPointerClick();

    void started() override;
    void update() override;
    static void describe(Type<Slot>& type);

private:
    void showCount();

    Stack stack;
    std::string neutralSprite, highlightSprite;
};

// Rows of slots beside its own object, which is their upper left corner. Lengths are pixels of the reference screen.
class Inventory : public Component {
public:
    static inline int emptySlot = 0;  // one count for all inventories

    int slots = 0, rows = 0;  // what doesn't fill a column is left out
    float slotPaddingLeft = 0, slotPaddingTop = 0, slotSize = 100;
    Ref<Slot> slotTemplate;  // may be off

    std::vector<Ref<Slot>> allSlots;
    Vec2 size;

    void createLayout();
    bool addItem(Item& item);  // false also if an item that can be stacked has begun a new stack
    bool placeEmpty(Item& item);

    void started() override { createLayout(); }
    static void describe(Type<Inventory>& type);
};

}  // namespace prototypes
