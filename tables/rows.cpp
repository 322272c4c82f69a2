/*
 * Works out stars, steps bought and what those steps bring for the rows of a stall. Numbers that
 * play changes are reached through a row's save function, while the design stays in the row.
 * UpgradeItem::level underlies the sums over steps: it brings the saved number into range before
 * benefit, searchingTimeNow and nextStep index upgradeStat by it.
 */
#include "tables/rows.h"
#include "engine/core/log.h"
#include "engine/draw/atlas.h"

const Names& namesOf(Improves) {
    // The numbers follow the order of Improves; the unnamed argument only picks the overload.
    static const Names names{{"byCategory", 0}, {"price", 1}, {"time", 2}, {"burnTime", 3}, {"amount", 4}};
    return names;
}

int LevelScoreData::collectedStars() const {
    int stars = 0;
    for (auto& level : levelScoring) stars += level.stars(level.playerHighScore());
    return stars;
}

// 3.f makes this a division of floats: 45 stars in 30 levels give 45 / 90 = 0.5. The list must
// hold a level, or it would be 0 / 0.
float LevelScoreData::collectedStarProgress() const { return collectedStars() / (3.f * levelScoring.size()); }

void PriceData::describe(Type<PriceData>& type) {
    type.noNegatives().field("name", &PriceData::name, {.isName = true}).field("coins", &PriceData::originalPrice);
}

void MaxCookTime::describe(Type<MaxCookTime>& type) {
    type.noNegatives().field("name", &MaxCookTime::name, {.isName = true}).field("seconds", &MaxCookTime::_maxTime);
}

void UpgradeStat::describe(Type<UpgradeStat>& type) {
    type.noNegatives()
        .field("coins", &UpgradeStat::price, {.needed = true})
        .field("gems", &UpgradeStat::gems, {.needed = true})
        .field("both", &UpgradeStat::both)
        .field("patience", &UpgradeStat::benefit, "seconds that each guest waits longer", {.needed = true})
        .field("saves", &UpgradeStat::benefit, "instead: seconds off the work at it")
        .field("wait", &UpgradeStat::timeToFinishUpgrade, "seconds until it stands", {.needed = true})
        .field("experience", &UpgradeStat::exp)
        .field("playerLevel", &UpgradeStat::playerLevelNeeded)
        .field("drawing", &UpgradeStat::sprite, {.missing = missingDrawing});
}

// A damaged file may hold any number, and that of another version more steps than there are now.
int& UpgradeItem::level() const {
    int& saved = record().level;
    int highest = upgradeStat.size();
    if (saved > highest && category == "Interior") report("Level index is out of range");
    // The clamped number goes back into the player's file, and the reference returned leads to
    // that same place, so that StallTable::improve can raise it. With 3 steps, a saved 5 becomes 3
    // and a saved -1 becomes 0.
    return saved = std::clamp(saved, 0, highest);
}

float UpgradeItem::benefit() const {
    float sum = 0;
    for (int step = 0; step < level(); ++step) sum += upgradeStat[step].benefit;
    return sum;
}

float UpgradeItem::searchingTimeNow() const {
    float time = searchingTime();
    for (int step = 0; step < level(); ++step) time -= upgradeStat[step].secondBenefit;
    return time;
}

const UpgradeStat* UpgradeItem::nextStep() const {
    // Bought steps stand at 0 to level() - 1, so the next one is at index level().
    return level() < static_cast<int>(upgradeStat.size()) ? &upgradeStat[level()] : nullptr;
}

void UpgradeItem::describe(Type<UpgradeItem>& type) {
    type.noNegatives()
        .field("name", &UpgradeItem::name, {.isName = true})
        .field("title", &UpgradeItem::descriptionName)
        .field("from", &UpgradeItem::from, {.least = 1})
        .field("locked", &UpgradeItem::locked)
        .field("searchingTime", &UpgradeItem::_searchingTime)
        .field("step", &UpgradeItem::upgradeStat);
}
