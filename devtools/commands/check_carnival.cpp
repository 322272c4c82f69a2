/*
 * Checks the Carnival in two passes: first its menus as they are written, then the server's
 * events, one for each week, with the clock moved on every time. The levels of an event are held
 * against what the counter can make and what the guests can pay, and a robot then plays the first
 * one. Problems go out through complain(), so nothing is returned. The clock is shared state,
 * which checkCarnival() moves and sets back at its end.
 */
#include "devtools/commands/check.h"

#include "devtools/play.h"
#include "devtools/robot/cookbook.h"
#include "devtools/robot/visitor.h"
#include "engine/core/numbers.h"
#include "engine/data/files.h"
#include "meta/services/server/weekly_events.h"
#include "stall/carnival/client.h"
#include "stall/carnival/level.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/level/running_level.h"
#include "tables/stalls.h"

// Where our server's event for that stall begins.
static Origin originOf(const carnival::CarnivalEvent& event) {
    const std::string file = "services/events/events.json", text = assets::read(file).value_or("");
    auto begin = text.begin() + std::min(text.find('"' + event.stallSelected + '"'), text.size());
    return {file + ":" + std::to_string(1 + std::count(text.begin(), begin, '\n')) + ": "};
}

// On the counter as the Carnival sets it up, for a player who has improved no drink.
static void checkLevel(const carnival::CarnivalEvent& event, int number) {
    const Origin where{originOf(event).place + "level " + std::to_string(number) + ": "};
    if (!event.obstacleTo(number - 1).empty()) return where.complain("it can't begin");
    Play play(stallOf(ShopName::Carnival).play, Level{number});
    const Cookbook book;
    const carnival::EventLevel& level = event.levels[number - 1];
    std::vector<Foods> wanted;
    for (auto& guest : level.plan)
        std::ranges::copy(orderOf(StallTable::here(), guest.dishType), std::back_inserter(wanted));
    float most = 0;
    for (auto& foods : wanted) most += Pantry::the().priceOf(foods) + tipFor(1, 1);
    // Added after the sum above, so the counter must be able to make the dessert, but it doesn't
    // raise the coins that the stars are held against.
    if (!event.menu()->dessert.empty()) wanted.push_back({event.menu()->dessert});
    for (auto& foods : wanted)
        if (!book.canMake(foods)) where.complain("nothing on the counter makes " + listed(foods));
    if (level.starRequirement01 == level.starRequirement02 || level.starRequirement02 == level.starRequirement03)
        where.complain("each star must ask for more coins than the one before");
    if (level.starRequirement03 > most)
        where.complain("three stars need more than the " + toText(most) + " coins there are");
}

// A robot that is stuck throws. The handler covers the whole body, so one such event doesn't end
// the check of the weeks after it.
static void letRobotPlay(const carnival::CarnivalEvent& event) try {
    Play play(stallOf(ShopName::Carnival).play, Level{1});
    Visitor(play, 0.9f).cook();
    if (!RunningLevel::the()->served) originOf(event).complain("the robot can serve nobody in level 1");
} catch (const std::runtime_error& error) {
    originOf(event).complain(std::string("the robot can't play level 1: ") + error.what());
}

void checkCarnival() {
    for (auto& menu : carnival::Menu::all()) {
        auto needFood = [&](const Origin& where, const std::string& food) {
            if (!StallTable::of(menu.stall).foods.find(food)) where.complain("there is no food \"" + food + "\"");
        };
        if (!std::filesystem::exists(assets::folder() / "templates" / (menu.counter + ".xml")))
            menu.written.complain("there is no template \"" + menu.counter + "\"");
        if (!menu.dessert.empty()) needFood(menu.written, menu.dessert);
        for (auto& word : menu.word)
            for (auto& food : word.foods) needFood(word.written, food);
    }

    // The server's own events, week after week, as the game gets them.
    for (std::size_t week = 0; week < weeklyEvents::count(); ++week) {
        // Comes before the scene is opened and the event is asked for, since both must see the new
        // week.
        DateTimeHelper::setNow(DateTimeHelper::now() + std::chrono::weeks(1));
        Play play(stallOf(ShopName::Carnival).levels);
        auto* event = carnival::CarnivalClient::currentEvent();
        if (!event) continue;  // the log says why
        if (!has(event->pictures, event->bannerSummaryPanel))
            originOf(*event).complain(event->stallSelected + " has no banner");
        for (int number = 1; number <= std::ssize(event->levels); ++number) checkLevel(*event, number);
        letRobotPlay(*event);
    }
    DateTimeHelper::setNow({});
}
