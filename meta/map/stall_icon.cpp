#include "meta/map/stall_icon.h"

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"
#include "meta/map/main_menu_buttons_controller.h"
#include "meta/map/map_button.h"
#include "tables/stall_table.h"

void StallIcon::created() {
    object().get<MapButton>()->onTap.add(this, [this] {
        if (auto* map = find<MainMenuButtonsController>()) map->icon(shop);
    });
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { show(); });
    show();
}

void StallIcon::show() {
    const Stall& stall = stallOf(shop);
    bool open = isOpen();
    object().get<Sprite>()->drawing = "stall-" + stall.picture + (open ? "" : "-locked");
    object().child("lock")->setActive(!open);
    object().child("stars")->setActive(open);
    if (open)
        object().child("stars/words")->get<Text>()->words =
            std::to_string(StallTable::of(stall.name).levelScoreData.collectedStars());

    auto& tag = *object().child("tag")->get<Sprite>();
    auto& words = *object().child("tag/words")->get<Text>();
    words.words = LocalizationManager::localize(stall.name);
    tag.drawing = open ? "tag-cream" : "tag-pale";
    tag.size.x = words.extent().x + 44;
}

void StallIcon::showAll() {
    for (auto* icon : World::the().all<StallIcon>()) icon->show();
}

void StallIcon::describe(Type<StallIcon>& type) { type.field("shop", &StallIcon::shop); }
