#include "stall/engine/shops/level_list.h"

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
    if (!open) object().get<Sprite>()->drawing = "level-plate-locked";

    int score = level.playerHighScore(), stars = score >= 1 ? level.stars(score) : 0;
    star1->setActive(stars >= 1);
    star2->setActive(stars >= 2);
    star3->setActive(stars >= 3);
    for (auto& star : {star1, star2, star3}) star->parent()->setActive(open);
}

void LevelButton::callAttention() {
    auto* plate = object().get<Sprite>();
    plate->drawing = "level-plate-now";
    plate->order = 1;  // its rays lie over the plates beside it
    motion::scale(object(), object().scale * 1.05f, 1.2f).ease(Ease::inOutSine).loop();
}

void LevelButton::describe(Type<LevelButton>& type) {
    type.field("levelText", &LevelButton::levelText)
        .field("star1", &LevelButton::star1)
        .field("star2", &LevelButton::star2)
        .field("star3", &LevelButton::star3)
        .field("icon", &LevelButton::icon, "what the level brings, until it is won")
        .field("lock", &LevelButton::lock);
}

static std::string priceKey() { return "PriceReset" + stallHere().name; }

void LevelManager_Old::started() {
    fillList();
    if (!GameDataPlayerPrefs::hasKey(priceKey())) resetPrice();
    if (size) size->scrollTo(0);
}

void LevelManager_Old::fillList() {
    auto& data = StallTable::here().levelScoreData;
    LevelButton* next = nullptr;
    for (auto& level : data.levelScoring) {
        Object& plate = World::the().copy(*levelbutton, spacer.get());
        plate.rename("Level " + std::to_string(level.level));
        auto* button = plate.get<LevelButton>();
        button->show(level);
        showNewItem(*button, level);
        plate.get<Button>()->onClick.add(this,
                                         std::function<void()>([this, index = level.level - 1] { openLevel(index); }));
        plate.setActive(true);
        if (level.unlock() == 1 && !level.stars(level.playerHighScore())) next = button;
    }
    if (next) next->callAttention();
    if (starsText)
        starsText->words = std::to_string(data.collectedStars()) + "/" + std::to_string(3 * data.levelScoring.size());
}

void LevelManager_Old::showNewItem(LevelButton& button, const LevelScoring& level) const {
    Object& icon = button.icon->object();
    for (auto& brought : StallTable::here().shops.newItem) {
        auto* item = findNamed(StallTable::here().upgradeItem, brought.item);
        if (!item || brought.level != level.level || level.playerHighScore() > 0) continue;
        icon.setActive(true);
        fit(*button.icon, item->upgradeStat[0].sprite, Vec2{92, 54} * brought.scale);
    }
}

// Older games sold dishes at other prices; this mends them once in each save.
void LevelManager_Old::resetPrice() {
    for (auto& item : StallTable::here().upgradeItem)
        for (auto& row : StallTable::here().priceData)
            if (item.category == "Food" && row.name == item.descriptionName &&
                (StallTable::here().shops.resetsBoughtPrices || item.level() < 1))
                row.price() = row.originalPrice;
    GameDataPlayerPrefs::setInt(priceKey(), 1);
}

void LevelManager_Old::openLevel(int level) {
    StallTable::here().setLevel(level);
    PowerUpManager::the().openPowerUpSelectionPanel(stallHere().play);
}

void LevelManager_Old::openScene(std::string name) { GUIManager::the().openScene(sceneHere(name)); }

void LevelManager_Old::describe(Type<LevelManager_Old>& type) {
    type.field("levelbutton", &LevelManager_Old::levelbutton, "a plate to copy")
        .field("spacer", &LevelManager_Old::spacer, "where the copies go")
        .field("size", &LevelManager_Old::size, "the list that scrolls")
        .field("starsText", &LevelManager_Old::starsText, "stars won, of all there are")
        .method("OpenScene", &LevelManager_Old::openScene);
}
