/*
 * Draws a stall on the map from the stall table and the save, and passes its taps on to the
 * StallEntrance. show() rebuilds the whole look from the current state, so it can run at any time:
 * on creation, after a change of language, and through showAll() once a lock has changed. Nothing
 * watches the locks, so whoever changes one has to call showAll().
 */
#include "meta/map/stall_icon.h"

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/draw/view.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"
#include "meta/map/map_button.h"
#include "meta/map/stall_entrance.h"
#include "tables/stall_table.h"

void StallIcon::created() {
    object().get<MapButton>()->onTap.add(this, &StallIcon::tapped);
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { show(); });
    show();
}

void StallIcon::tapped() {
    // Without a StallEntrance to be found, a tap does nothing.
    if (auto* map = find<StallEntrance>()) map->icon(shop);
}

Rect StallIcon::onScreen() const {
    float scale = view::unit() / pixelsPerUnit;
    Rect house = object().get<Sprite>()->bounds();
    Vec2 foot = view::toScreen(object().worldPosition());
    // Offset and size scale alike, so the rectangle keeps its place relative to the object's point
    // on the screen.
    return {foot.x + house.x * scale, foot.y + house.y * scale, house.w * scale, house.h * scale};
}

// The name plate is as wide as the sign, the name and, if they are shown, the stars side by side.
static void layOutPlate(Object& plate) {
    constexpr float signWidth = 44, starsWidth = 76, margin = 16;  // pixels
    Object &name = *plate.child("name"), &stars = *plate.child("stars");
    float nameWidth = name.get<Text>()->extent().x;
    // A name of 100 pixels with stars gives (44 + 100 + 76 + 16) / 2 = 118. The plate is then 236
    // wide, with the emblem at -110, the name at -24 and the stars at 64 from its middle.
    float half = (signWidth + nameWidth + (stars.isOn() ? starsWidth : 0) + margin) / 2;
    plate.get<Sprite>()->size.x = 2 * half;
    plate.child("emblem")->position.x = (8 - half) * plate.pixel();
    name.position.x = (signWidth + nameWidth / 2 - half) * plate.pixel();
    stars.position.x = (half - margin - starsWidth / 2) * plate.pixel();
}

void StallIcon::show() {
    const Stall& stall = stallOf(shop);
    bool open = isOpen();
    auto part = [this](std::string_view path) -> Object& { return *object().child(path); };
    object().get<Sprite>()->drawing = "stall-" + stall.file;
    part("shutters").get<Sprite>()->drawing = "shutters-" + stall.file;
    part("shutters").setActive(!open);
    part("plate/emblem").get<Sprite>()->drawing = "sign-" + stall.file;
    // isOpen() is virtual, so a stall may be closed without having a lock in the save. It then
    // shows shutters but no padlock.
    part("plate/emblem/lock").setActive(!open && stall.lock);
    part("plate/name").get<Text>()->words = LocalizationManager::localize(stall.name);

    bool hasStars = open && shop != ShopName::Carnival;
    part("plate/stars").setActive(hasStars);
    if (hasStars)
        part("plate/stars/words").get<Text>()->words =
            std::to_string(StallTable::of(stall.name).levelScoreData.collectedStars());
    // Comes last, for it measures the new name and asks whether the stars are on.
    layOutPlate(part("plate"));
}

void StallIcon::showAll() {
    for (auto* icon : World::the().all<StallIcon>()) icon->show();
}

void StallIcon::describe(Type<StallIcon>& type) { type.field("shop", &StallIcon::shop); }
