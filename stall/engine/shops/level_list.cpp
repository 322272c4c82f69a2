/*
 * Fills a scrolling list with one plate for each level of the current stall and opens the level
 * that is tapped. On start, fillList copies the template plate for each scoring row, lets show set
 * its look, lets showNewItem put the icon of a new thing over that, and ties the tap to openLevel.
 * Only then is one plate made to move. Prices are mended afterwards, in stalls whose values are
 * stored, as long as the save lacks the key from priceResetKey.
 */
#include "stall/engine/shops/level_list.h"

#include "engine/core/log.h"
#include "engine/core/named.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "save/game_data_player_prefs.h"
#include "stall/engine/shops/item_button.h"
#include "tables/stalls.h"

void LevelButton::show(const LevelScoring& level) {
    bool open = level.unlock() == 1;
    levelText->words = std::to_string(level.level);
    levelText->object().setActive(open);
    lock->setActive(!open);
    object().get<Button>()->interactable = open;
    // Set only for a locked level: an open plate keeps the drawing it was copied with.
    if (!open) object().get<Sprite>()->drawing = "level-plate-locked";

    // A score below 1 gives no stars without asking the goals. Two stars switch on star1 and star2
    // and leave star3 off.
    int score = level.playerHighScore(), stars = score >= 1 ? level.stars(score) : 0;
    star1->setActive(stars >= 1);
    star2->setActive(stars >= 2);
    star3->setActive(stars >= 3);
    // The parents are switched here, so a locked plate hides whatever surrounds the stars as well.
    for (auto& star : {star1, star2, star3}) star->parent()->setActive(open);
}

void LevelButton::callAttention() {
    auto* plate = object().get<Sprite>();
    plate->drawing = "level-plate-now";
    plate->order = 1;  // its rays lie over the plates beside it
    // The goal comes from the present scale, 1 to 1.05 for instance, so call this once for a
    // plate: a second call in mid-swing would aim higher.
    motion::scale(object(), object().scale * 1.05f, 1.2f).ease(Ease::inOutSine).loop();
}

void LevelButton::describe(Type<LevelButton>& type) {
    type.field("levelText", &LevelButton::levelText)
        .field("star1", &LevelButton::star1)
        .field("star2", &LevelButton::star2)
        .field("star3", &LevelButton::star3)
        .field("icon", &LevelButton::icon, "what the level brings, until it is won")
        .field("lockedIcon", &LevelButton::lockedIcon, "the same, on a locked level")
        .field("iconRoom", &LevelButton::iconRoom)
        .field("lockedRoom", &LevelButton::lockedRoom)
        .field("lock", &LevelButton::lock);
}

std::string priceResetKey() {
    auto& own = StallTable::here().shops.priceResetKey;
    // Without a key in the table, a stall named "Kitchen" gets "PriceResetKitchen". Another result
    // for the same stall would reset its prices again in saves that already had it done.
    return own.empty() ? "PriceReset" + stallHere().name : own;
}

void LevelList::started() {
    fillList();
    if (StallTable::here().shops.values == Values::stored && !GameDataPlayerPrefs::hasKey(priceResetKey()))
        resetPrice();
    if (size) size->scrollTo(0);
}

// Adds to the spacer without clearing it, so a second call would list the levels twice.
void LevelList::fillList() {
    auto& data = StallTable::here().levelScoreData;
    LevelButton* next = nullptr;
    for (auto& level : data.levelScoring) {
        if (level.level == 1) level.unlock() = 1;  // no win opens it, so a save that has it locked would be stuck
        Object& plate = World::the().copy(*levelbutton, spacer.get());
        plate.rename("Level " + std::to_string(level.level));
        auto* button = plate.get<LevelButton>();
        button->show(level);
        // Has to follow show, which sets the lock that this may switch off again.
        showNewItem(*button, level);
        // Levels count from 1 but openLevel counts from 0, so level 1 passes 0. The index is
        // captured by value, because the loop variable is gone by the time of the tap.
        plate.get<Button>()->onClick.add(this,
                                         std::function<void()>([this, index = level.level - 1] { openLevel(index); }));
        plate.setActive(true);
        // Later levels overwrite earlier ones: if levels 1 to 3 are open and only the first has a
        // star, level 3 is the one that moves.
        if (level.unlock() == 1 && !level.stars(level.playerHighScore())) next = button;
    }
    if (next) next->callAttention();
    if (starsText)
        starsText->words = std::to_string(data.collectedStars()) + "/" + std::to_string(3 * data.levelScoring.size());
}

void LevelList::showNewItem(LevelButton& button, const LevelScoring& level) const {
    const StallTable& table = StallTable::here();
    auto brought = std::ranges::find(table.shops.newItem, level.level, &NewItem::level);
    int score = level.playerHighScore();
    // With newUntilStar the icon stays until the first star; otherwise a score above 0 removes it,
    // even one too low for a star.
    if (brought == table.shops.newItem.end() || (table.shops.newUntilStar ? level.stars(score) : score) > 0) return;
    auto* item = findNamed(table.upgradeItem, brought->item);
    bool isOpen = level.unlock() == 1;
    Sprite& icon = isOpen ? *button.icon : *button.lockedIcon;
    icon.object().parent()->setActive(true);
    button.lock->setActive(false);
    // An item in the shop lends the drawing of its first step, so it must have at least one. Other
    // things use the drawing in their own row. A scale of 0.5 makes a room of 92 by 54 into 46 by
    // 27.
    fit(icon, item ? item->upgradeStat.at(0).sprite : brought->drawing,
        (isOpen ? button.iconRoom : button.lockedRoom) * brought->scale);
}

// Older games sold dishes at other prices; this mends them once in each save.
void LevelList::resetPrice() {
    // A food finds its price row by descriptionName. One that was bought, at level 1 or more,
    // keeps its price unless the table says that these are reset too.
    for (auto& item : StallTable::here().upgradeItem)
        for (auto& row : StallTable::here().priceData)
            if (item.category == "Food" && row.name == item.descriptionName &&
                (StallTable::here().shops.resetsBoughtPrices || item.level() < 1))
                row.price() = row.originalPrice;
    // Set even if no row matched, so the next start skips all this.
    GameDataPlayerPrefs::setInt(priceResetKey(), 1);
    inform("prices from an older game are mended");
}

void LevelList::openLevel(int level) {
    // Stored before anything opens, since the play scene takes its level from the table.
    StallTable::here().setLevel(level);
    if (StallTable::here().shops.boosts)
        PowerUpManager::the().openPowerUpSelectionPanel(stallHere().play);
    else
        GUIManager::the().openScene(stallHere().play);
}

void LevelList::openScene(std::string name) { GUIManager::the().openScene(sceneHere(name)); }

void LevelList::describe(Type<LevelList>& type) {
    type.field("levelbutton", &LevelList::levelbutton, "a plate to copy")
        .field("spacer", &LevelList::spacer, "where the copies go")
        .field("size", &LevelList::size, "the list that scrolls")
        .field("starsText", &LevelList::starsText, "stars won, of all there are")
        .method("OpenScene", &LevelList::openScene);
}
