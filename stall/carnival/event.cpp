/*
 * Reads the service's event list, rankings and level plans, and refuses values outside fixed
 * limits. runningIn finds the entry for the current time and reads only that one in full; a bad
 * value there throws a runtime_error for the caller to catch. Plans come later, one per level,
 * through readPlan, and until then obstacleTo keeps the level shut. setUpTable finally turns the
 * levels into a stall table under the name "Carnival".
 */
#include "stall/carnival/event.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/data/xml.h"
#include "foundation/texts/localization_manager.h"
#include "meta/services/json_text.h"
#include "meta/services/news/date_time_manager.h"

using nlohmann::json;

namespace carnival {
// A missing field counts as 0 and must still lie in the range: without "exp", which may be 0, a
// level is fine, but without "time", which starts at 10, it is refused. A value of another type,
// null included, gives nothing.
static std::optional<double> numberOf(const json& record, const char* name, double least, double most) {
    auto found = record.find(name);
    if (found != record.end() && !found->is_number()) return {};
    double number = found == record.end() ? 0 : found->get<double>();
    return number >= least && number <= most ? std::optional(number) : std::nullopt;
}

static double needNumber(const json& record, const char* name, double least, double most) {
    if (auto number = numberOf(record, name, least, most)) return *number;
    throw std::runtime_error(std::string(name) + " is no number from " + toText(least) + " to " + toText(most));
}

static DateTime needDate(const json& record, const char* name) {
    if (auto date = DateTimeHelper::read(textOf(record, name))) return *date;
    throw std::runtime_error(std::string(name) + " is no date");
}

// A list that the record lacks counts as empty.
static const json& listOf(const json& record, const char* name, std::size_t most) {
    // Static, because a reference to it is returned.
    static const json none = json::array();
    auto found = record.find(name);
    if (found == record.end() || found->is_null()) return none;
    // A list that is too long is refused as a whole, not cut.
    if (found->is_array() && found->size() <= most) return *found;
    throw std::runtime_error(std::string(name) + " is no list of at most " + std::to_string(most));
}

// Entries that aren't strings are skipped without a word.
static void addAddresses(std::vector<std::string>& addresses, const json& list) {
    for (auto& one : list)
        if (one.is_string()) addresses.push_back(one);
}

// Its own number isn't read: a level is known by its place in the list.
static EventLevel readLevel(const json& entry) {
    constexpr int mostCoins = 1'000'000;
    EventLevel level;
    level.time = needNumber(entry, "time", 10, 3600);
    level.customerWaitTime = needNumber(entry, "customerWaitTime", 1, 600);
    level.exp = needNumber(entry, "exp", 0, 10'000);
    level.starRequirement01 = needNumber(entry, "starRequirement01", 1, mostCoins);
    // Each requirement is the least value of the next, so they can't fall: after 100 and 250, a
    // third of 200 is refused.
    level.starRequirement02 = needNumber(entry, "starRequirement02", level.starRequirement01, mostCoins);
    level.starRequirement03 = needNumber(entry, "starRequirement03", level.starRequirement02, mostCoins);
    level.dish = textOf(entry, "dish");
    return level;
}

static CarnivalEvent readEvent(const json& entry) {
    CarnivalEvent event{.eventName = textOf(entry, "eventName"),
                        .eventStart = needDate(entry, "eventStart"),
                        .eventEnd = needDate(entry, "eventEnd"),
                        .stallSelected = textOf(entry, "stallSelected"),
                        .gameSceneBackground = textOf(entry, "gameSceneBackground"),
                        .bannerSummaryPanel = textOf(entry, "bannerSummaryPanel")};
    for (auto& level : listOf(entry, "levels", 100)) event.levels.push_back(readLevel(level));
    addAddresses(event.infoSprites, listOf(entry, "infoSprites", 10));
    // Faces and eyes go into one flat list, at most 5 * (2 + 6) = 40 entries, which is enough for
    // fetching them.
    for (auto& guest : listOf(entry, "specialCustomer", 5)) {
        event.specialCustomer.push_back(textOf(guest, "happyFace"));
        event.specialCustomer.push_back(textOf(guest, "sadFace"));
        addAddresses(event.specialCustomer, listOf(guest, "eyes", 6));
    }
    return event;
}

std::optional<CarnivalEvent> CarnivalEvent::runningIn(const json& list, DateTime now) {
    if (!list.is_object()) throw std::runtime_error("it is no JSON object, or too long");
    for (auto& entry : listOf(list, "carnivalEvents", 1000)) {
        // The dates of every entry up to the running one must be readable; those after it aren't
        // looked at.
        DateTime start = needDate(entry, "eventStart"), end = needDate(entry, "eventEnd");
        // The end itself is excluded, in step with isOver. If events overlap, the first in the
        // list wins.
        if (start <= now && now < end) return readEvent(entry);
    }
    return {};
}

std::optional<Ranking> Ranking::read(const json& entry) {
    // The limit makes the casts to int below fit. They cut off fractions: 12.7 becomes 12.
    constexpr double most = std::numeric_limits<int>::max();
    auto score = numberOf(entry, "score", 0, most), rank = numberOf(entry, "rank", 0, most);
    std::string name = textOf(entry, "userID");
    // An empty name passes here, as the player's own rank may come without one; getTopRank sorts
    // such rows out.
    if (!score || !rank || !(name.empty() || isName(name))) return {};
    return Ranking{name, static_cast<int>(*score), static_cast<int>(*rank)};
}

// Bounds what a single guest may ask for. Negative intervals and counts are refused too.
static bool isSensible(const SetupDish& guest) {
    constexpr std::size_t mostDishes = 4;  // that a bubble can show
    constexpr Seconds longestInterval = 60;
    return guest.dishType.size() <= mostDishes && guest.timeInterval >= 0 && guest.timeInterval <= longestInterval &&
           guest.maxCustomer >= 0;
}

bool EventLevel::readPlan(const std::string& xml, const Menu& menu) {
    constexpr std::size_t longest = 128 << 10, mostGuests = 100;
    auto refuse = [this](const std::string& why) {
        report(dish + ": this plan " + why);
        return false;
    };
    // More than 131'072 bytes are turned away before the XML is parsed.
    if (xml.size() > longest) return refuse("is too long");
    // The colons call the free function; the member of the same name would hide it.
    DishPlan guests = ::readPlan(XmlFile(dish, xml));
    if (guests.size() > mostGuests || !std::ranges::all_of(guests, isSensible)) return refuse("has absurd numbers");

    for (auto& guest : guests)
        for (auto& wanted : std::exchange(guest.dishType, {})) {
            // The guest's list was taken out and left empty, so it is refilled here with the
            // menu's own form of each order. Dishes the menu lacks are logged and left out, and
            // isCut records that.
            if (auto* order = menu.orderFor(wanted)) {
                guest.dishType.push_back({order->dish, order->sides});
                continue;
            }
            report(dish + ": " + menu.name + " can't cook " + listed(together({wanted.dishType}, wanted.sideDish)));
            isCut = true;
        }
    // Guests left without any dish would have nothing to order.
    std::erase_if(guests, [](auto& guest) { return guest.dishType.empty(); });
    // An empty result is stored too, so the level still counts as lacking a plan and complete asks
    // for it again.
    plan = guests;
    return !plan.empty() || refuse("has no guests");
}

bool CarnivalEvent::isOver() const { return DateTimeManager::currentDateTime() >= eventEnd; }

std::string CarnivalEvent::timeLeft() const {
    // Rounded up, so 90 seconds show as 2 minutes and 0 appears only once the event is over. 1501
    // minutes split into 1 day, 1 hour and 1 minute.
    auto minutes = std::chrono::ceil<std::chrono::minutes>(eventEnd - DateTimeManager::currentDateTime()).count();
    if (minutes <= 0) return LocalizationManager::localize("Carnival_Over");
    return withValues(
        LocalizationManager::localize("Carnival_TimeLeft"),
        {std::to_string(minutes / 60 / 24), std::to_string(minutes / 60 % 24), std::to_string(minutes % 60)});
}

std::vector<std::string> CarnivalEvent::infoPages() const {
    // Starts from the pictures that have arrived, so pages come in order of arrival and none is
    // blank.
    std::vector<std::string> pages = pictures;
    std::erase_if(pages, [this](auto& picture) { return !has(infoSprites, picture); });
    return pages;
}

// Levels count from 0, and an empty answer means that nothing stands in the way. The end of the
// event is tested first, so it hides all other reasons.
std::string CarnivalEvent::obstacleTo(int level) const {
    if (isOver()) return "Carnival_Over";
    if (!menu() || level >= std::ssize(levels)) return "Carnival_Broken";
    // underWay counts all requests of the event, so a plan that has failed still shows as loading
    // while a picture is on its way.
    if (levels[level].plan.empty()) return underWay ? "Carnival_Loading" : "Carnival_NoPlan";
    return "";
}

void CarnivalEvent::setUpTable() const {
    if (!menu() || levels.empty()) return;
    StallTable table = menu()->atItsBest();
    // At most lastLevel + 1 levels are used: with 12 levels and a lastLevel of 9, the first 10 get
    // rows.
    table.levels.count = std::min<int>(levels.size(), lastLevel + 1);
    auto& rows = table.levelScoreData.levelScoring;
    rows.clear();
    for (auto& level : std::span(levels).first(table.levels.count))
        rows.push_back({.level = static_cast<int>(rows.size()) + 1,
                        .scoreStar1 = level.starRequirement01,
                        .scoreStar2 = level.starRequirement02,
                        .scoreStar3 = level.starRequirement03,
                        .customerWaitTime = level.customerWaitTime,
                        .timeLevel = level.time,
                        .levelEXP = level.exp,
                        .save = table.save});
    // Carries over the level chosen in the present Carnival table, so it has to be read before the
    // new one is handed in.
    table.setLevel(StallTable::of("Carnival").level());
    StallTable::handIn("Carnival", std::move(table));
}
}  // namespace carnival
