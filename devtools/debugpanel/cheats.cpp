/*
 * Changes the player's progress directly in the save data and stall tables. One table tells for
 * each stall which score, tutorials and item count its cheats use, and the functions look up their
 * row there before they touch a stall. Unlocking writes levels, items or lessons at once, while
 * coins, gems and experience are read from text and handed to the HUD's manager.
 */
#include "devtools/debugpanel/cheats.h"

#include "hud/gui_manager.h"
#include "tables/stall_table.h"

#include <charconv>

namespace debugpanel {

namespace {
enum class Score { oneStar, twoStars, threeStars, huge, hugeInSecondLevel };

// One row of the table below. The last two can be left out, which leaves the tutorials and the
// counter alone.
struct StallCheats {
    ShopName stall;
    Score score;                       // that its levels get
    bool endsTutorials = false;        // together with unlocking the levels
    std::optional<int> startingItems;  // not counted again in unlockItem; none: that counter stays as it is
};

const StallCheats cheats[] = {
    {ShopName::Kitchen, Score::huge, true, 4},
    {ShopName::Boutique, Score::huge, false, 2},
    {ShopName::Breakfast, Score::threeStars, true, 3},
    {ShopName::Snack, Score::twoStars, true, 4},
    {ShopName::Grill, Score::threeStars, true, 5},
    {ShopName::Noodles, Score::hugeInSecondLevel, true},
    {ShopName::Burger, Score::oneStar, true, 4},
    {ShopName::Sarawak, Score::twoStars, true, 3},
    {ShopName::Dimsum, Score::threeStars},
    {ShopName::Indian, Score::threeStars},
    {ShopName::LokLok, Score::threeStars},
    {ShopName::Bakery, Score::threeStars},
    {ShopName::Pizza, Score::threeStars},
};

const StallCheats* cheatsOf(const Stall& stall) {
    // Compared by address: a copy of a Stall would find no row. Null means that the stall has no
    // cheats.
    for (auto& row : cheats)
        if (&stallOf(row.stall) == &stall) return &row;
    return nullptr;
}

int scoreFor(const LevelScoring& level, Score score) {
    constexpr int huge = 9999;
    switch (score) {
    case Score::oneStar: return level.scoreStar1;
    case Score::twoStars: return level.scoreStar2;
    case Score::threeStars: return level.scoreStar3;
    // Other levels get back the score they have, so the caller's assignment changes nothing there.
    case Score::hugeInSecondLevel: return level.level == 2 ? huge : level.playerHighScore();
    case Score::huge: break;
    }
    return huge;
}

void endTutorials(const StallCheats& row) {
    if (!row.endsTutorials) return;
    // Goes through the stall's own lessons; one kept in another stall's data has to be named
    // apart, as below.
    for (auto* tutorial : stallOf(row.stall).save().lessons()) tutorial->setDone(true);
    // Snack shares the tutorial of its dessert with Breakfast.
    if (row.stall == ShopName::Snack) SaveData::gameData().breakfastData.tutorialKuih.setDone(true);
}

// A wait that still runs is ended: it has no step left to bring.
void furnishDiningRoom(const StallTable& table) {
    for (auto& thing : table.upgradeInteriorItem) {
        // The number of steps is also the highest level, so nothing is left to buy.
        thing.level() = static_cast<int>(thing.upgradeStat.size());
        thing.unlock() = true;
        // The flag is cleared and its old value tells whether a wait was running; only then is
        // there a record to delete.
        if (std::exchange(thing.upgrading(), false)) table.timers().deleteUpgradeTimeRecords(table.timerName(thing));
    }
}

std::optional<int> wholeNumber(std::string_view text) {
    constexpr auto blanks = " \t\r\n";
    // For text of blanks alone nothing is found, and the limit by size empties it instead of
    // running past the end. Empty text then gives none.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    text = text.substr(0, text.find_last_not_of(blanks) + 1);
    // from_chars takes a minus but no plus, so " +25 " becomes 25 only by this step. "+-5" keeps
    // its plus and is refused.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    int number = 0;
    auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    // The whole text must be used: "12a" stops at the a and gives none, as does a number too large
    // for an int.
    return error == std::errc{} && end == text.end() ? std::optional(number) : std::nullopt;
}
}  // namespace

std::vector<const Stall*> stallsWithCheats() {
    std::vector<const Stall*> stalls;
    for (auto& row : cheats) stalls.push_back(&stallOf(row.stall));
    return stalls;
}

void unlockAllLevels(const Stall& stall) {
    auto* row = cheatsOf(stall);
    if (!row) return;
    for (auto& level : StallTable::of(stall.name).levelScoreData.levelScoring) {
        // The level is opened and scored in one go, whatever score it had before; a better one can
        // be lowered.
        level.unlock() = 1;
        level.playerHighScore() = scoreFor(level, row->score);
    }
    endTutorials(*row);
}

void unlockAllItems(const Stall& stall) {
    auto* row = cheatsOf(stall);
    if (!row) return;
    auto& table = StallTable::of(stall.name);
    for (auto& item : table.upgradeItem) {
        item.unlock() = true;
        // A classic stall's items are only unlocked and keep their level.
        if (stall.newer) item.level() = static_cast<int>(item.upgradeStat.size());
    }
    if (stall.newer) furnishDiningRoom(table);
    // The items owned from the start are left out: with 20 items and 4 at the start, 16 are added.
    if (row->startingItems) stall.save().unlockItem += static_cast<int>(table.upgradeItem.size()) - *row->startingItems;
}

void unlockAllTutorials() {
    for (auto& row : cheats) endTutorials(row);
}

void deleteBoutiqueTutorialGameData() { SaveData::gameData().boutiqueData.tutorialBoutique.setDone(false); }

void resetDimsum() {
    // Puts back what winning in Dimsum brings, then empties its levels, items and dining room. The
    // Indian stall's own progress is not touched.
    SaveData::gameData().isIndianLock = true;
    auto& table = StallTable::of(stallOf(ShopName::Dimsum).name);
    for (auto& level : table.levelScoreData.levelScoring) {
        level.playerHighScore() = 0;
        level.unlock() = 0;  // the level list opens the first one again
    }
    for (auto& item : table.upgradeItem) {
        item.level() = 0;
        item.unlock() = false;
    }
    for (auto& thing : table.upgradeInteriorItem) {
        thing.level() = 0;
        // Goes back to the value that the table gives, not to false as with the items above.
        thing.unlock() = thing._unlock;  // no level would unlock it again
    }
}

bool setCoins(std::string_view text) {
    auto coins = wholeNumber(text);
    if (coins) GUIManager::the().setPlayerTotalMoney(static_cast<float>(*coins));
    return coins.has_value();
}

bool setGems(std::string_view text) {
    auto gems = wholeNumber(text);
    if (gems) GUIManager::the().setPlayerGems(*gems);
    return gems.has_value();
}

bool setPlayerExp(std::string_view text) {
    auto experience = wholeNumber(text);
    if (experience) GUIManager::the().updatePlayerExpLevel(*experience);
    return experience.has_value();
}

}  // namespace debugpanel
