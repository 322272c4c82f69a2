#pragma once

#include "foundation/date_time.h"
#include "stall/carnival/menu.h"

#include <nlohmann/json_fwd.hpp>

namespace carnival {
struct EventLevel {
    Seconds time = 0;                                                         // 10 to 3600
    Seconds customerWaitTime = 0;                                             // 1 to 600
    int exp = 0;                                                              // up to 10,000
    int starRequirement01 = 0, starRequirement02 = 0, starRequirement03 = 0;  // coins, rising, up to a million
    std::string dish;                                                         // address of its plan

    DishPlan plan;       // in the words of the played stall; empty until it has arrived
    bool isCut = false;  // orders that can't be cooked were left out

    // False: the plan is of no use, and the log says why.
    bool readPlan(const std::string& xml, const Menu& menu);
};

struct Ranking {
    std::string userID;
    int score = 0;
    int rank = 0;  // 0: no score yet

    static std::optional<Ranking> read(const nlohmann::json& entry);
};

// A time in which the Carnival plays one stall's menu on levels of its own.
struct CarnivalEvent {
    static constexpr int lastLevel = 29;  // an index; the buttons of later ones play this one

    std::string eventName;
    DateTime eventStart, eventEnd;  // by the server's clock
    std::string stallSelected;
    std::vector<EventLevel> levels;  // up to 100
    // Addresses of pictures. One that has arrived is a drawing of that name.
    std::string gameSceneBackground, bannerSummaryPanel;
    std::vector<std::string> infoSprites;      // up to 10
    std::vector<std::string> specialCustomer;  // the faces and eyes of all of them, up to 40; nothing shows them

    // What has come from the server since.
    std::vector<std::string> pictures;  // in the order of their arrival
    std::optional<Ranking> userRank;
    std::optional<std::vector<Ranking>> topRank;
    int underWay = 0;     // requests
    int unsentScore = 0;  // the best that the server has not confirmed

    // Throws std::runtime_error for a list that makes no sense. None: no event runs now.
    static std::optional<CarnivalEvent> runningIn(const nlohmann::json& list, DateTime now);

    const Menu* menu() const { return Menu::named(stallSelected); }
    bool isOver() const;
    std::string timeLeft() const;  // as a sentence
    std::vector<std::string> infoPages() const;
    // The key of the sentence that says why the level with that index can't begin; empty: it can.
    std::string obstacleTo(int level) const;
    void setUpTable() const;  // that of the Carnival: the menu at its best, with these levels
};
}  // namespace carnival
