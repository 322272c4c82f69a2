/*
 * Fills a card with an item's name, picture and marks for the steps bought. show() sets the name
 * and leaves the rest to showSteps(), which can be called alone when just the level has changed.
 * showLocked() comes after show() and dims what that has filled in.
 */
#include "stall/engine/shops/item_button.h"

#include "engine/ui/button.h"
#include "foundation/texts/localization_manager.h"

void fit(Sprite& picture, const std::string& drawing, Vec2 room) {
    picture.drawing = drawing;
    Rect drawn = picture.bounds();
    // The smaller ratio wins, so nothing sticks out: a drawing of 320 by 100 in a room of 160 by
    // 100 gets scale 0.5.
    float scale = std::min(room.x / drawn.w, room.y / drawn.h);
    picture.object().scale = {scale, scale};
    // Shifts the object by the scaled middle of the drawing, so that one drawn off its centre
    // still sits in the middle.
    picture.object().position = drawn.middle() * Vec2{-scale, scale} * picture.object().pixel();
}

void ItemButton::show(const UpgradeItem& item) {
    upgradeText->words = LocalizationManager::localize(StallTable::here().textKey(item));
    showSteps(item);
}

// A utensil's first step is drawn as "wok-2". A thing of the dining room has no look before its first step.
static std::string ownedLook(const UpgradeItem& item) {
    // Levels 0 and 1 both read the first step, as there is no entry -1.
    std::string look = item.upgradeStat.at(std::max(item.level() - 1, 0)).sprite;
    if (item.level() == 0 && item.category == "Equipment" && look.ends_with("-2")) look.resize(look.size() - 2);
    return look;
}

void ItemButton::showSteps(const UpgradeItem& item) {
    auto* next = item.nextStep();
    fit(*picture, next && !showsOwned ? next->sprite : ownedLook(item), room);
    std::size_t steps = item.upgradeStat.size(), mark = 0;
    // With two steps and level 1, the first mark is lit, the second place is empty and the third
    // is hidden. mark rises in the last line, so both tests see the same index.
    for (auto& one : {upgrade1, upgrade2, upgrade3}) {
        one->parent()->setActive(mark < steps);
        one->setActive(item.level() > static_cast<int>(mark++));
    }
}

std::string levelOf(const UpgradeItem& item) {
    return item.from > 1 ? LocalizationManager::localize("Level") + " " + std::to_string(item.from) : "";
}

// Needs lock to be set, though the field is optional. show() doesn't undo the faint colours, so
// use this on a fresh copy.
void ItemButton::showLocked(const UpgradeItem& item) {
    upgrade1->parent()->parent()->setActive(false);
    lock->getBelow<Text>()->words = levelOf(item);
    object().get<Sprite>()->drawing = "card-item-off";
    object().get<Button>()->interactable = false;
    upgradeText->colour = {52, 26, 29, 150};
    picture->colour.a = 90;
    lock->setActive(true);
}

void ItemButton::describe(Type<ItemButton>& type) {
    type.field("upgradeText", &ItemButton::upgradeText, "its name")
        .field("upgrade1", &ItemButton::upgrade1, "mark of the first step, in its empty place")
        .field("upgrade2", &ItemButton::upgrade2)
        .field("upgrade3", &ItemButton::upgrade3)
        .field("picture", &ItemButton::picture)
        .field("room", &ItemButton::room, "for the picture, in pixels of the reference screen")
        .field("showsOwned", &ItemButton::showsOwned)
        .field("lock", &ItemButton::lock, {.optional = true});
}
