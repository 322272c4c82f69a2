/*
 * Runs the game's server inside the test and calls it over loopback, checking leaderboards,
 * purchase records, its key and its answers to odd or unfinished requests. Serve hands the calls
 * of a WebServer to a GameServer; post sends a form and parses the reply, and upload and top are
 * built on it. The last two tests go another way: one calls answer directly with a chosen time,
 * the other plays the map.
 */
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/services/server/web_service.h"
#include "tests/engine/tiny_server.h"
#include "tests/meta/services/with_server.h"

using nlohmann::json;
using namespace std::chrono_literals;

namespace {
struct Serve : testing::Test {
    // Declared before the server, whose handler uses it: members are destroyed in reverse order,
    // so the server ends first.
    GameServer game{files::playerFolder() / "server.json"};
    std::optional<WebServer> server;
    Http http;

    Serve() { restart(); }
    void restart() {
        // emplace destroys the running server before it builds the next one. The GameServer object
        // stays the same.
        server.emplace([this](const ServerCall& call) { return game.answer(call); });
    }
    // Has no limit of its own and relies on the request coming to an end.
    HttpReply wait(const HttpRequest& request) {
        while (!request.isDone()) std::this_thread::sleep_for(2ms);
        return request.reply();
    }
    json post(const std::string& path, const Http::Form& form) {
        // parse throws on a body that is no JSON, which fails the test.
        return json::parse(wait(http.post(server->url(path), form)).body);
    }
    json upload(const std::string& player, const std::string& score, const std::string& board = "week 1") {
        return post("/events/UpdateScore.php", {{"userID", player}, {"scoreType", board}, {"score", score}})["m_state"];
    }
    json top() { return post("/events/GetTopRank.php", {{"scoreType", "week 1"}})["topRank"]; }
    int call(const std::string& bytes) {  // and stays on the line
        // A raw socket can send half a request or none. It is returned open, so the caller has to
        // close it.
        int line = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{AF_INET, htons(server->port()), {htonl(INADDR_LOOPBACK)}};
        connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address);
        // MSG_NOSIGNAL keeps a line that the server has already closed from ending the test
        // process with a signal.
        send(line, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        return line;
    }
};
}  // namespace

TEST_F(Serve, KeepsEachPlayersBestAndAllPurchasesOverARestart) {
    // The best score comes first for Siti and last for Ravi, so neither keeping the first nor
    // keeping the latest would pass.
    for (auto [player, score] : {std::pair{"Siti", "90"}, {"Siti", "40"}, {"Ravi", "20"}, {"Ravi", "90"}, {"Mei", "7"}})
        EXPECT_EQ(upload(player, score), "Success");
    upload("Mei", "500", "week 2");
    for (int twice = 0; twice < 2; ++twice)
        post("/purchases/record_transaction.php", {{"userId", "Mei"}, {"productId", "gems"}, {"transactionId", "t"}});
    restart();
    // Equal scores share rank 1, and the next player is third because two stand above. Mei's 500
    // belongs to another board and must not show here.
    EXPECT_EQ(top(), R"([{"userID": "Ravi", "score": 90, "rank": 1}, {"userID": "Siti", "score": 90, "rank": 1},
                         {"userID": "Mei", "score": 7, "rank": 3}])"_json);
    // A player without a score gets rank 0 and no error.
    for (auto [player, rank] : {std::pair{"Mei", 3}, {"Newcomer", 0}})
        EXPECT_EQ(post("/events/GetUserRank.php", {{"userID", player}, {"scoreType", "week 1"}})["userRank"]["rank"],
                  rank);
    // The same transaction was sent twice and is kept once.
    EXPECT_EQ(post("/purchases/get_transaction_records.php", {{"userId", "Mei"}}).size(), 1u);
    EXPECT_EQ(post("/purchases/get_transaction_records.php", {{"userId", "Siti"}}).size(), 0u);
}

TEST_F(Serve, AsksForItsKey) {
    // The wrong keys are empty, one letter short, and the right one doubled, so comparing just the
    // beginning would let one through.
    game.key = "sesame";
    for (auto path :
         {"/news/GetNewsData.php", "/events/UpdateScore.php", "/events/GetUserRank.php", "/events/GetTopRank.php"})
        for (std::string key : {"", "sesam", "sesamesesame", "sesame"})
            EXPECT_EQ(post(path, {{"serverKey", key}, {"userID", "a"}, {"scoreType", "b"}, {"score", "1"}})["m_state"],
                      key == "sesame" ? "Success" : "Failed")
                << path << " " << key;
}

TEST_F(Serve, RefusesWhatIsOdd) {
    // A score is a whole number, not negative, and within range: 99999999999 is more than 32 bits
    // hold. "12 coins" would pass a reader that stops at the first letter.
    for (auto score : {"", "-1", "1.5", "99999999999", "12 coins"}) EXPECT_EQ(upload("Siti", score), "Failed") << score;
    // The byte FF is not valid UTF-8 and could not be written out as JSON.
    for (std::string player : {"", "\xFF", "two\nlines"}) EXPECT_EQ(upload(player, "5"), "Failed");
    EXPECT_EQ(upload(std::string(300, 'x'), "5"), "Failed");
    EXPECT_EQ(post("/purchases/record_transaction.php",
                   {{"userId", "a"}, {"productId", "\xFF"}, {"transactionId", "t"}})["m_state"],
              "Failed");
    // %2F turns into a slash and would lead out of the folder, %00 into a zero byte that can cut a
    // path short.
    for (auto path : {"/events/..%2F..%2Fstalls%2Fkitchen.xml", "/events/events.json", "/events/%00.png", "/%FF"})
        EXPECT_EQ(wait(http.get(server->url(path))).status, 404) << path;
    EXPECT_EQ(top(), json::array());
}

TEST_F(Serve, IsNotHeldUpBySilentCallers) {
    // Sixteen lines stay open, four of each kind: silent, stopped in mid-line, no HTTP at all, and
    // a promised body of 99 bytes that does not come.
    std::vector<int> lines;
    for (auto said :
         {"", "GET /ev", "\xFF\xFE\r\n\r\n", "POST /events/GetTopRank.php HTTP/1.1\r\nContent-Length: 99\r\n\r\n"})
        for (int i = 0; i < 4; ++i) lines.push_back(call(said));
    http.timeout = 2.5;  // before the server gives any of them up
    EXPECT_EQ(upload("Siti", "5"), "Success");
    std::ranges::for_each(lines, close);
}

TEST_F(Serve, SharesItsPortWithNobody) { EXPECT_THROW(WebServer({}, "127.0.0.1", server->port()), std::runtime_error); }

TEST_F(Serve, NeverOverwritesRecordsThatItCannotReadNorHidesAFailedWrite) {
    // This is valid JSON of the wrong shape: scores should hold more than a number.
    files::write(game.recordsFile = files::playerFolder() / "own" / "records.json", R"({"scores": 5})");
    EXPECT_EQ(upload("Siti", "5"), "Success");
    // The unreadable file is kept beside the new one, which makes two. The folder is the test's
    // own, so nothing else is counted.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(game.recordsFile.parent_path()), {}), 2);
    // A path below a plain file can't be written, and the player must hear of it.
    game.recordsFile /= "within a file";
    EXPECT_EQ(upload("Siti", "6"), "Failed");
}

TEST_F(Serve, ChangesItsEventOnMondays) {
    auto eventAt = [&](const char* time) {
        ServerCall call{.path = "/events/Test-Json.json", .now = *DateTimeHelper::read(time)};
        return json::parse(game.answer(call).body)["carnivalEvents"][0];
    };
    // 2026-03-02 is a Monday. The last second of Sunday still belongs to the old event, whose end
    // is the start of the next; a week later the stalls are those of the first event again, under
    // another name.
    json sunday = eventAt("2026-03-01 23:59:59"), monday = eventAt("2026-03-02"), later = eventAt("2026-03-09");
    EXPECT_EQ(sunday["eventEnd"], "03/02/2026 00:00:00");
    EXPECT_EQ(monday["eventStart"], sunday["eventEnd"]);
    EXPECT_NE(monday["stallSelected"], sunday["stallSelected"]);
    EXPECT_EQ(later["stallSelected"], sunday["stallSelected"]);
    EXPECT_NE(later["eventName"], sunday["eventName"]) << "it has a leaderboard of its own";
}

TEST(StandIn, BringsTheWheelAndNewsThatOpenByThemselvesOnlyOnce) {
    Play play{"MainMenu"};
    play.phone.settings.erase("newsAddress");
    SaveData::gameData().kitchenData.tutorialMenu.setDone(true);
    SaveData::gameData().kitchenData.tutorialNewStallBurger.setDone(true);
    knowTheNewStalls();
    auto visitMap = [&] {
        Loading::loadingGUI("MainMenu");
        play.waitUntil([] { return !Loading::isLoading(); }).wait(2);
    };
    visitMap();
    // ASSERT stops the test here, since the taps that follow need the panel.
    ASSERT_TRUE(find("NewsPanel"));
    EXPECT_TRUE(play.words("Page/time").starts_with("Event End in"));
    play.tap("Close").wait(2);
    ASSERT_TRUE(find("WheelPanel"));
    play.swipe("hub", {0, -150}).wait(6).tap("Great").wait(1);
    visitMap();
    EXPECT_FALSE(GUIManager::the().panelOpened());
}
