#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "tables/stall_table.h"

// Shows a drawing as large as the room allows, in the middle of what its object is part of; pixels.
void fit(Sprite& picture, const std::string& drawing, Vec2 room);

// "Level 7"; empty where no level brings the item, but another item's upgrade.
std::string levelOf(const UpgradeItem& item);

// An item in the list of a shop.
class ItemButton : public Component {
public:
    Ref<Text> upgradeText;
    Ref<Object> upgrade1, upgrade2, upgrade3;  // marks of the steps bought, each in its empty place
    Ref<Sprite> picture;                       // in the middle of whatever it is part of
    Vec2 room{160, 100};                       // for the picture
    Ref<Object> lock;                          // none: it shows nothing that is locked
    bool showsOwned = false;                   // pictures the item as it is now, not as after its next step

    void show(const UpgradeItem& item);
    void showLocked(const UpgradeItem& item);  // with the level that brings it
    void showSteps(const UpgradeItem& item);
    static void describe(Type<ItemButton>& type);
};
