/*
 * Fills the board with one stall's progress and leads from there into its scenes. open() remembers
 * the stall in `shop`, and play(), openItems() and openInterior() later read it, so they act on
 * the stall opened last, or on the Kitchen before that. created() has to note the usual drawings
 * before speakFor() can choose between them and a stall's own.
 */
#include "meta/map/board_information.h"

#include "engine/draw/atlas.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "hud/stall_buttons.h"
#include "meta/map/stall_entrance.h"
#include "meta/map/stall_progress.h"
#include "tables/stall_table.h"

// Kept in the order of `signs`, because speakFor() pairs the two lists by index.
void BoardInformation::created() {
    for (auto& sign : signs) usualSigns.push_back(sign->drawing);
}

// A stall that is no kitchen has words and signs of its own: "boutique/Board_Food", "icon-dish-boutique".
void BoardInformation::speakFor(const Stall& stall) {
    for (auto& text : texts)
        text->targetText->words = LocalizationManager::localize(StallTable::of(stall.name).textKey(text->key));
    for (std::size_t i = 0; i < signs.size(); ++i) {
        // Built from the noted drawing and not from the one now shown: after the boutique a sign
        // reads "icon-dish-boutique", and the next stall's ending added to that would give a wrong
        // name. For the same reason a stall without a sign of its own gets the usual one back.
        std::string own = usualSigns[i] + "-" + stall.file;
        signs[i]->drawing = Atlas::game().find(own) ? own : usualSigns[i];
    }
}

void BoardInformation::open(ShopName wanted) {
    shop = wanted;
    const Stall& stall = stallOf(shop);
    title->words = LocalizationManager::localize(stall.name);
    picture->drawing = "stall-" + stall.file;

    auto progress = StallProgress::mendAndCount(shop, StallTable::of(stall.name));
    auto partOf = [](int part, int all) { return std::to_string(part) + "/" + std::to_string(all); };
    levelProgress->words = std::to_string(progress.percent) + " %";
    // The bar takes a share of one: 45 per cent is written as "45 %" and fills 0.45.
    progressBar->amount = progress.percent / 100.f;
    totalStarsGet->words = std::to_string(progress.stars);
    totalcustomerserved->words = std::to_string(progress.customers);
    totalfoodserved->words = std::to_string(progress.food);
    ItemUpgrade->words = partOf(progress.upgrades, progress.allUpgrades);
    ItemUnlock->words = partOf(progress.items, progress.allItems);

    itemButton->interactable = interiorButton->interactable = StallButtons::shopsAreOpen(stall);
    // Set at each opening, so an arrow shown for the Kitchen goes out again when another stall is
    // opened.
    playArrow->setActive(shop == ShopName::Kitchen && find("PlayArrow"));
    GUIManager::the().changePanel(object());
    speakFor(stall);  // when the board is on: its texts begin with the usual words
}

// The three ways in all pass here. Nothing opens unless the entrance agrees to lead into this
// stall.
void BoardInformation::enter(const std::string& scene) const {
    if (find<StallEntrance>()->leadsInto(shop)) GUIManager::the().openScene(scene);
}

void BoardInformation::play() { enter(stallOf(shop).levels); }
void BoardInformation::openItems() { enter(stallOf(shop).shop); }
void BoardInformation::openInterior() { enter(stallOf(shop).interior); }

void BoardInformation::describe(Type<BoardInformation>& type) {
    type.field("picture", &BoardInformation::picture)
        .field("progressBar", &BoardInformation::progressBar)
        .field("title", &BoardInformation::title)
        .field("levelProgress", &BoardInformation::levelProgress, "per cent")
        .field("totalStarsGet", &BoardInformation::totalStarsGet)
        .field("totalcustomerserved", &BoardInformation::totalcustomerserved)
        .field("totalfoodserved", &BoardInformation::totalfoodserved)
        .field("ItemUpgrade", &BoardInformation::ItemUpgrade)
        .field("ItemUnlock", &BoardInformation::ItemUnlock)
        .field("itemButton", &BoardInformation::itemButton)
        .field("interiorButton", &BoardInformation::interiorButton)
        .field("texts", &BoardInformation::texts, "a stall may have its own: \"boutique/Board_Food\"")
        .field("signs", &BoardInformation::signs, "a stall may have its own: \"icon-dish-boutique\"")
        .field("playArrow", &BoardInformation::playArrow, "points at Play after the map's first tutorial")
        .method("Play", &BoardInformation::play)
        .method("OpenItems", &BoardInformation::openItems)
        .method("OpenInterior", &BoardInformation::openInterior);
}
