/*
 * Holds the diary of a finished road against the demands on the game's tables. Each demand that
 * fails adds its sentence, so an empty list means that all were kept. playToTheEnd() prints the
 * list and also takes its verdict from it.
 */
#include "devtools/robot/street_diary.h"
#include "meta/map/shop_requirements.h"

std::vector<std::string> brokenDemands(const StreetDiary& diary) {
    std::vector<std::string> broken;
    auto demand = [&](bool holds, const std::string& otherwise) {
        if (!holds) broken.push_back(otherwise);
    };
    for (std::size_t i = 0; i < streetOrder.size(); ++i) {
        const StallNotes& notes = diary.stalls[i];
        const std::string stall = stallOf(streetOrder[i]).name + ": ";
        demand(notes.score.won == notes.score.levels, stall + "not all levels were won.");
        if (diary.wantsAllStars) {
            demand(notes.score.stars == 3 * notes.score.levels, stall + "not all stars were won.");
            // A robot that wins all stars should open stalls with them, so paying gems is accepted
            // only where nothing else opens the stall.
            demand(!notes.gemsPaid || ShopRequirements::takesOnlyGems(streetOrder[i]),
                   stall + "the stars didn't open it.");
        }
        // Two sittings make a day: four sittings of waiting are 2.0 days and pass, five are 2.5
        // and don't.
        demand(notes.daysWaited() <= 2, stall + "its gems took more than two days.");
        // Multiplied instead of divided, so that whole numbers lose nothing: of 30 upgrades 10 may
        // be affordable, but 11 give 33 > 30.
        demand(3 * notes.upgradesAffordable <= notes.upgrades,
               stall + "the wallet bought more than a third of its upgrades on arrival.");
        demand(notes.playerLevelAsked <= notes.playerLevelAtEnd,
               stall + "an upgrade asks for a player level that wasn't reached by its end.");
    }
    // The level must still rise during the last stall, so an equal one fails too.
    demand(diary.stalls.back().playerLevelOnArrival < diary.lastPlayerLevel,
           "The last player level was reached before the last stall.");
    demand(diary.carnival.won == diary.carnival.levels, "Carnival: not all levels were won.");
    demand(diary.achievements.claimed() == diary.achievements.all, "Not every achievement was earned.");
    demand(diary.tasks.claimed() == diary.tasks.all, "Not every daily task was earned.");
    demand(!diary.reports, "Something was reported on the way.");
    return broken;
}
