/*
 * Works out the event of a week from a list in the assets, so that a given moment leads to the
 * same event without anything being stored. The same folder also holds the files that events name.
 */
#include "meta/services/server/weekly_events.h"

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/platform/files.h"
#include "meta/services/json_text.h"

using nlohmann::json;

static const std::string assetFolder = "services/events/";

static json turns() {
    json all = parseAnswer(assets::read(assetFolder + "events.json").value_or(""));
    // at() sets fields by name, which throws on anything but an object, so one wrong entry rejects
    // the whole list.
    if (all.is_array() && std::all_of(all.begin(), all.end(), [](auto& one) { return one.is_object(); })) return all;
    report(assetFolder + "events.json: this is no list of events");
    return json::array();
}

static bool isFileName(const std::string& name) {
    // No slash is allowed, so a name can't lead into another folder. Capitals are refused too.
    bool isPlain = name.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789-.") == name.npos;
    return isPlain && (name.ends_with(".png") || name.ends_with(".xml"));
}

static void putInFolder(json& value, const std::string& folder) {
    if (value.is_structured())
        for (auto& part : value) putInFolder(part, folder);
    else if (value.is_string() && isFileName(value))
        value = folder + value.get<std::string>();
}

std::size_t weeklyEvents::count() { return turns().size(); }

json weeklyEvents::at(DateTime moment, const std::string& folder) {
    json all = turns();
    if (all.empty()) return nullptr;
    using namespace std::chrono;
    constexpr sys_days firstMonday = 1970y / January / 5;
    auto week = floor<weeks>(moment - firstMonday);
    // The turns repeat in order: 20 January 1970 is 15 days after the first Monday, so in week 2.
    // Of three turns it gets the last, starting on 19 January.
    json event = all[week.count() % all.size()];
    std::string start = DateTimeHelper::write(firstMonday + week);
    event["eventStart"] = start;
    event["eventEnd"] = DateTimeHelper::write(firstMonday + week + weeks(1));
    // The name is that of its leaderboard, so each week begins with an empty one.
    event["eventName"] = textOf(event, "eventName") + " " + start.substr(0, start.find(' '));
    putInFolder(event, folder);
    return event;
}

std::optional<std::string> weeklyEvents::file(const std::string& name) {
    return isFileName(name) ? files::read(assets::folder() / assetFolder / name) : std::nullopt;
}
