/*
 * Answers the game's web requests, whether they come over HTTP or from within the game. A path is
 * looked up in a table, then the key and the listed fields are checked, and only then does the
 * function for that path run. Any other path can still name one of the event files. Nothing is
 * remembered here between calls: scores and purchases are read from the records file each time,
 * and the events follow from the caller's `now`.
 */
#include "meta/services/server/game_server.h"

#include "meta/services/json_text.h"
#include "meta/services/server/server_records.h"
#include "meta/services/server/weekly_events.h"

#include <charconv>

using nlohmann::json;

// Writing the time as text and reading it back turns the local time into a value without a zone:
// half past midnight on a Monday stays that, whatever UTC says. Fractions of a second are lost.
DateTime ServerCall::wallClock() {
    return DateTimeHelper::read(TimeManager::write(DateTimeHelper::now(), "%Y-%m-%d %H:%M:%S")).value_or(DateTime{});
}

static std::string field(const ServerCall& call, const std::string& name) {
    auto found = call.form.find(name);
    return found == call.form.end() ? "" : found->second;
}

static HttpReply reply(const json& body, int status = 200) {
    // Callers' bytes can come back in a reply, and dump() would throw on invalid UTF-8; the
    // handler puts a replacement character there instead.
    return {.status = status, .body = body.dump(-1, ' ', false, json::error_handler_t::replace)};
}

static HttpReply success(json body = json::object()) {
    body.update({{"m_state", "Success"}, {"m_message", ""}});
    return reply(body);
}

static HttpReply failure(int status, const std::string& why) {
    return reply({{"m_state", "Failed"}, {"m_message", why}}, status);
}

static HttpReply stored(bool isKept) { return isKept ? success() : failure(507, "The server can't keep that."); }

static HttpReply news(const GameServer&, const ServerCall& call) {
    json pages = json::array();
    // The client puts the news service's address before m_image, so the picture is asked for under
    // /news/ and found by the file lookup at the end of answer().
    if (json event = weeklyEvents::at(call.now, ""); !event.is_null())
        pages.push_back({{"m_type", "carnival"},
                         {"m_image", event["bannerSummaryPanel"]},
                         {"m_start", event["eventStart"]},
                         {"m_end", event["eventEnd"]}});
    return success({{"m_dateTime", DateTimeHelper::write(call.now)}, {"m_news", pages}});
}

// With next week's, for a caller whose clock has just passed midnight.
static HttpReply events(const GameServer&, const ServerCall& call) {
    json list = json::array();
    for (DateTime when : {call.now, call.now + std::chrono::weeks(1)})
        if (json event = weeklyEvents::at(when, call.origin + "/events/"); !event.is_null()) list.push_back(event);
    return reply({{"carnivalEvents", list}});
}

static HttpReply recordPurchase(const GameServer& server, const ServerCall& call) {
    // The temporary ServerRecords holds the lock until the statement ends, so reading, changing
    // and writing the file are one step for other threads.
    return stored(ServerRecords(server.recordsFile)
                      .addPurchase(field(call, "userId"), field(call, "productId"), field(call, "transactionId")));
}

static HttpReply purchases(const GameServer& server, const ServerCall& call) {
    return reply(ServerRecords(server.recordsFile).purchasesOf(field(call, "userId")));
}

static HttpReply updateScore(const GameServer& server, const ServerCall& call) {
    const std::string text = field(call, "score");
    int score = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), score);
    // The whole text must be one number: "12a" stops before its end, "99999999999" overflows an
    // int, an empty text has no digits and "-5" is negative. All of them get status 400.
    if (error != std::errc{} || end != text.data() + text.size() || score < 0) return failure(400, "That is no score.");
    return stored(ServerRecords(server.recordsFile).keepBest(field(call, "scoreType"), field(call, "userID"), score));
}

// Rank 0: the player has no score yet.
static HttpReply userRank(const GameServer& server, const ServerCall& call) {
    json own{{"userID", field(call, "userID")}, {"score", 0}, {"rank", 0}};
    for (auto& one : ServerRecords(server.recordsFile).ranking(field(call, "scoreType")))
        if (one["userID"] == own["userID"]) own = one;
    return success({{"userRank", own}});
}

static HttpReply topRank(const GameServer& server, const ServerCall& call) {
    constexpr std::size_t shown = 50;
    auto ranking = ServerRecords(server.recordsFile).ranking(field(call, "scoreType"));
    // Cut after ranking, so the ranks count all players. The minimum keeps a shorter list from
    // being filled up with nulls.
    ranking.resize(std::min(ranking.size(), shown));
    return success({{"topRank", ranking}});
}

namespace {
struct Script {
    HttpReply (*answer)(const GameServer&, const ServerCall&);
    bool needsKey;
    std::vector<std::string> names;  // fields of the form that must be there
};
}  // namespace

// Paths must match exactly. The functions use the fields listed here without checking them again,
// so a new field that names something belongs in its row. "score" is not listed, since
// updateScore() checks it itself.
static const std::map<std::string, Script> scripts{
    {"/news/GetNewsData.php", {news, true, {}}},
    {"/purchases/record_transaction.php", {recordPurchase, false, {"userId", "productId", "transactionId"}}},
    {"/purchases/get_transaction_records.php", {purchases, false, {"userId"}}},
    {"/events/Test-Json.json", {events, false, {}}},
    {"/events/UpdateScore.php", {updateScore, true, {"userID", "scoreType"}}},
    {"/events/GetUserRank.php", {userRank, true, {"userID", "scoreType"}}},
    {"/events/GetTopRank.php", {topRank, true, {"scoreType"}}},
};

// Takes equally long wherever they differ, so that its time tells nothing of the key.
static bool isKey(const std::string& given, const std::string& key) {
    // Starting with the lengths matters, because the key is repeated below: for the key "abc",
    // "abcabc" matches at each place and is refused for its length alone. The key must not be
    // empty, or the remainder would divide by zero; answer() sees to that.
    int differences = given.size() != key.size();
    for (std::size_t i = 0; i < given.size(); ++i) differences |= given[i] ^ key[i % key.size()];
    return !differences;
}

HttpReply GameServer::answer(const ServerCall& call) const {
    if (auto found = scripts.find(call.path); found != scripts.end()) {
        const Script& script = found->second;
        if (script.needsKey && !key.empty() && !isKey(field(call, "serverKey"), key))
            return failure(403, "Wrong serverKey.");
        for (auto& name : script.names)
            if (!isName(field(call, name))) return failure(400, name + " is missing, too long or unreadable.");
        return script.answer(*this, call);
    }
    // Both folders lead to the same files, as news and events show the same pictures.
    // "/news/a.png" asks for "a.png", and weeklyEvents::file() decides which names it accepts.
    for (std::string folder : {"/events/", "/news/"})
        if (auto bytes =
                call.path.starts_with(folder) ? weeklyEvents::file(call.path.substr(folder.size())) : std::nullopt)
            return {.status = 200, .body = *bytes};
    return failure(404, "There is no such page.");
}
