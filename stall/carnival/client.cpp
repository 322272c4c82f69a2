/*
 * Talks to the event service through coroutines that share one held event. refresh fetches the
 * list while there is no event; checkCurrentEvent picks the running one, and complete asks for its
 * pictures, plans and ranks and sends a score that is still waiting. Later refreshes call complete
 * again, but only when none of the event's requests is under way, and it skips pictures and plans
 * that have arrived. Failures go to the log, and those of the list also set the key that
 * whyNoEvent returns.
 */
#include "stall/carnival/client.h"

#include "engine/core/log.h"
#include "engine/draw/atlas.h"
#include "foundation/loading.h"
#include "meta/services/json_text.h"
#include "meta/services/news/date_time_manager.h"
#include "meta/services/setting.h"

#include <random>

using nlohmann::json;

namespace carnival {
std::string CarnivalClient::playerName() {
    if (!setting("userID").empty()) return setting("userID");
    // The stand-in for signing in gives all players this name, under which they would share one row.
    constexpr auto everybody = "local-player";
    if (auto name = services().signIn.userId(); !name.empty() && name != everybody) return name;
    // The made-up name is stored on the device, so later runs find the same row again. It has six
    // digits: a random 1'234'567 leaves 334'567 after the remainder and gives "Chef 434567".
    constexpr auto key = "Carnival.playerName";
    auto& device = services().preferences;
    // Not by the game's dice, which the robot seeds.
    if (!device.has(key)) device.setString(key, "Chef " + std::to_string(100'000 + std::random_device{}() % 900'000));
    return device.getString(key, "");
}

void CarnivalClient::created() {
    Loading::loadedEvent.add(this, [this](const std::string& scene) {
        if (scene == "MainMenu") refresh();
    });
}

void CarnivalClient::refresh() {
    // Dropped first, so that the same call can already look for the next event.
    if (event && event->isOver()) event = nullptr;
    if (eventService.isOff() || isAsking) return;
    if (!event)
        start(getCarnivalDatabase());
    else if (!event->underWay)
        complete();
}

Routine CarnivalClient::getCarnivalDatabase() {
    // Set before the first wait: a refresh in the meantime must not ask for the list twice.
    isAsking = true;
    trouble = "Carnival_Loading";
    WebRequest request = eventService.get(eventService.address() + "Test-Json.json");
    co_await request.answered();
    // Holds if the request has failed, and also while the clock is awaited. checkCurrentEvent
    // replaces it.
    trouble = "Carnival_Unreachable";
    if (request.reply().error.empty()) {
        co_await until(DateTimeManager::isParsed);  // the news bring the server's clock
        checkCurrentEvent(request.reply().body);
    } else {
        report("No event list: " + request.reply().error);
    }
    isAsking = false;
}

void CarnivalClient::checkCurrentEvent(const std::string& list) {
    try {
        // A bad value in the list throws, and then event stays nullptr.
        auto running = CarnivalEvent::runningIn(parseAnswer(list), DateTimeManager::currentDateTime());
        trouble = "Carnival_NoEvent";
        if (!running) return;
        event = std::make_shared<CarnivalEvent>(std::move(*running));
    } catch (const std::runtime_error& error) {
        report(std::string("The event list can't be used: ") + error.what());
        trouble = "Carnival_Broken";
        return;
    }
    // The event is kept all the same, but without a menu no plans are fetched and obstacleTo bars
    // its levels.
    if (!event->menu()) report("The Carnival has no stall \"" + event->stallSelected + "\"");
    complete();
}

// Servers' pictures share a limited room, and nobody plays without the banner. So the others wait until it is there.
void CarnivalClient::getPictures(const Held& event) {
    std::vector<std::string> wanted{event->bannerSummaryPanel};
    if (has(event->pictures, event->bannerSummaryPanel))
        wanted = together({event->gameSceneBackground}, together(event->infoSprites, event->specialCustomer));
    // Starts with the pictures that are there, so they aren't fetched again. An address wanted
    // twice is inserted, and so fetched, only once.
    std::set<std::string> known{event->pictures.begin(), event->pictures.end()};
    for (auto& address : wanted)
        if (!address.empty() && known.insert(address).second) start(getPicture(event, address));
}

void CarnivalClient::complete() {
    getPictures(event);
    for (std::size_t level = 0; event->menu() && level < event->levels.size(); ++level)
        if (event->levels[level].plan.empty()) start(getDishData(event, level));
    if (event->unsentScore) start(sendScore(event));
    start(getUserRank(event));
    start(getTopRank(event));
}

// The event counts the request as under way until the wait is over.
static Routine::Wait answerTo(const WebRequest& request, CarnivalEvent& event) {
    ++event.underWay;
    // An empty function means that the answer is already there. The reference stays valid because
    // the waiting coroutine holds the event. Each wait must run to its end, or underWay never
    // returns to 0 and refresh stops completing the event.
    return {[isAnswered = request.answered().over, &event] {
        if (isAnswered && !isAnswered()) return false;
        --event.underWay;
        return true;
    }};
}

static WebRequest download(const std::string& address) {
    std::string url;
    for (char letter : address) url += letter == ' ' ? "%20" : std::string{letter};
    return eventService.get(url);
}

// Both parameters are copies, since the coroutine outlives the loop that started it.
Routine CarnivalClient::getPicture(Held event, std::string address) {
    WebRequest request = download(address);
    co_await answerTo(request, *event);
    if (auto why = troubleOf(request.reply()); !why.empty()) {
        report(why + "\n" + address);
    } else if (!Atlas::addToGame(address, request.reply().body)) {
        report(address + ": this picture can't be shown");
    } else {
        // Noted only once the atlas has taken it, so a picture that failed is asked for again by a
        // later refresh.
        event->pictures.push_back(address);
        // The banner's arrival lets the other pictures start.
        if (address == event->bannerSummaryPanel) getPictures(event);
    }
}

Routine CarnivalClient::getDishData(Held event, std::size_t level) {
    // complete starts this only for an event with a menu, which readPlan needs.
    WebRequest request = download(event->levels[level].dish);
    co_await answerTo(request, *event);
    if (auto why = troubleOf(request.reply()); !why.empty())
        report(why + "\n" + event->levels[level].dish);
    else
        event->levels[level].readPlan(request.reply().body, *event->menu());
}

static Http::Form::value_type userField() { return {"userID", CarnivalClient::playerName()}; }
static Http::Form::value_type kindField(const CarnivalEvent& event) {
    // A scoreType in the settings takes the place of the event's name.
    return {"scoreType", setting("scoreType").empty() ? event.eventName : setting("scoreType")};
}

static constexpr auto emptyField = "A setting for the leaderboard is empty.";  // so nothing is sent

static WebRequest post(const std::string& script, Http::Form form) {
    // Any empty field gives a reply that carries emptyField as its error. Callers treat it like a
    // failed request, and successOf logs it in its own words.
    if (std::ranges::any_of(form, [](auto& field) { return field.second.empty(); }))
        return WebRequest(HttpReply{.error = emptyField});
    form.insert(form.begin(), {"serverKey", setting("serverKey")});
    return eventService.post(script, form);
}

static std::string stateOf(const json& answer) {
    return "The leaderboard answers " + textOf(answer, "m_state") + ": " + textOf(answer, "m_message");
}

// None, and a line in the log, unless the script has succeeded.
static std::optional<json> successOf(const HttpReply& reply) {
    json answer = parseAnswer(reply.body);
    if (textOf(answer, "m_state") == "Success") return answer;
    if (reply.error.empty())
        report(stateOf(answer));
    else
        report(reply.error == emptyField ? emptyField : "No answer from the leaderboard: " + reply.error);
    return {};
}

void CarnivalClient::uploadScore(int coins) {
    if (!event) return;
    // Keeps the best score that hasn't been accepted: if 300 failed and 200 follows, 300 is sent
    // again.
    event->unsentScore = std::max(event->unsentScore, coins);
    start(sendScore(event));
}

Routine CarnivalClient::sendScore(Held event) {
    // Remembered, because uploadScore may raise unsentScore during the wait.
    const int score = event->unsentScore;
    WebRequest request = post("UpdateScore.php", {userField(), kindField(*event), {"score", std::to_string(score)}});
    co_await answerTo(request, *event);
    auto answer = successOf(request.reply());
    if (!answer) co_return;
    // If 300 was sent and 450 came in meanwhile, 450 stays marked as unsent.
    if (event->unsentScore == score) event->unsentScore = 0;
    // Asked only now, so that the rank can take the new score into account.
    start(getUserRank(event));
}

Routine CarnivalClient::getUserRank(Held event) {
    WebRequest request = post("GetUserRank.php", {userField(), kindField(*event)});
    co_await answerTo(request, *event);
    auto answer = successOf(request.reply());
    if (!answer) co_return;
    if (auto rank = Ranking::read((*answer)["userRank"]))
        event->userRank = rank;
    else
        report("The player's rank makes no sense.");
    ranksEvent();
}

Routine CarnivalClient::getTopRank(Held event) {
    constexpr std::size_t mostRows = 100;
    WebRequest request = post("GetTopRank.php", {kindField(*event)});
    co_await answerTo(request, *event);
    auto answer = successOf(request.reply());
    if (!answer) co_return;
    // Replaces the old rows only after a success, so a failed request leaves the last known table
    // standing.
    auto& rows = event->topRank.emplace();
    for (auto& entry : (*answer)["topRank"]) {
        // A row without a name is reported and doesn't count towards the 100.
        if (auto rank = Ranking::read(entry); rank && !rank->userID.empty())
            rows.push_back(*rank);
        else
            report("A row of the leaderboard makes no sense.");
        if (rows.size() == mostRows) break;
    }
    ranksEvent();
}
}  // namespace carnival
