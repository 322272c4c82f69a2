/*
 * Plays the Carnival against a local server, from its stand on the map over board, level list and
 * level to the leaderboard. The fixture keeps a sound event as JSON, and a test spoils the event
 * or single pages of the server before it goes to the map. The steps build on each other:
 * visitMap(), openBoard(), openList() and begin() each go one screen further, while settle() waits
 * for answers that are still on their way. The pages are shared with the server and guarded by a
 * lock, which some tests hold to keep it from answering. Lines reported by the game gather in a
 * log that isLogged() reads and empties.
 */
#include "devtools/robot/carnival_robot.h"
#include "devtools/robot/visitor.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/draw/particles.h"
#include "engine/draw/stage.h"
#include "engine/platform/picture.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/services/daily/daily_login_reward_manager.h"
#include "meta/services/news/date_time_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/carnival/client.h"
#include "stall/carnival/level.h"
#include "stall/engine/counter/dispenser.h"
#include "stall/engine/counter/pantry.h"
#include "tests/meta/services/with_server.h"

using nlohmann::json;
using Service = carnival::CarnivalClient;
using namespace std::chrono_literals;

namespace {
// "Chapati Dhal" is a dish with its side; a guest orders all that are given.
std::string guest(const std::vector<std::string>& orders, const std::string& interval = "1") {
    // The interval is passed as text, so that a test can also write "nan" or "1e9" into the plan.
    std::string xml = "<SetupDish><timeInterval>" + interval + "</timeInterval><maxCustomer>1</maxCustomer><dishType>";
    for (auto& order : orders) {
        // The first word is the dish and each further one a side: "BBQBun Mayo" becomes a BBQBun
        // with the single side Mayo.
        std::istringstream words(order);
        std::string word;
        words >> word;
        xml += "<DishType><dishType>" + word + "</dishType><sideDish>";
        while (words >> word) xml += "<SideDish><dish>" + word + "</dish></SideDish>";
        xml += "</sideDish></DishType>";
    }
    return xml + "</dishType></SetupDish>";
}
// Guests are joined as plain text: guest(a) + guest(b) is a plan in which two guests come one
// after the other.
std::string plan(const std::string& guests) {
    return "<DishInfoPerLevel><content>" + guests + "</content></DishInfoPerLevel>";
}

// Its server has a Dimsum event of two short levels, which a test may spoil before it goes to the map.
struct Carnival : WithServer {
    // The base class, and with it the server, is built before this member, so its addresses can
    // already be used here.
    json event{{"eventName", "Fair"},
               {"eventStart", "2026-03-01 00:00:00"},
               {"eventEnd", "2026-03-02 00:00:00"},
               {"stallSelected", "Dimsum"},
               {"bannerSummaryPanel", server.url("/events/dimsum-banner.png")},
               {"levels", {level("/first plan.xml"), level("/second.xml")}}};
    std::string log;

    // Brings the server's clock in line with the game's and marks the introductions as seen, since
    // they would stand in the way of the taps. The report hook keeps a pointer to this fixture.
    Carnival() {
        time = DateTimeHelper::now();
        play.phone.settings["eventAddress"] = server.url("/events/");
        play.phone.settings["userID"] = "Siti";
        play.phone.preferences.setBool("Carnival.wasTold", true);
        SaveData::gameData().powerUpNewData.isFirstTimeUsePowerUp = false;
        GameDataPlayerPrefs::setString("lastLoginDataTime", "03/02/2026 00:00:00");  // no wheel
        pages["/first plan.xml"] = pages["/second.xml"] = plan(guest({"SiewMai"}));
        onReport([this](const std::string& line) { log += line + "\n"; });
    }
    // The hook writes into the log of this object, so it has to be taken off before the object is
    // gone.
    ~Carnival() override { onReport({}); }

    // A level that passes all checks. The star requirements must not fall from one to the next,
    // and a player who stays below the first has lost.
    json level(const std::string& path) {
        return {{"level", 1},
                {"time", 60},
                {"exp", 5},
                {"customerWaitTime", 30},
                {"starRequirement01", 5},
                {"starRequirement02", 15},
                {"starRequirement03", 99},
                {"dish", server.url(path)}};
    }
    // The server reads the pages while the test runs, hence the lock. Don't call this, or a helper
    // that uses it, while the test holds the lock itself.
    void serve(const std::string& path, const std::string& body) {
        std::lock_guard lock(mutex);
        pages[path] = body;
    }
    static std::string listOf(const std::vector<json>& events) { return json{{"carnivalEvents", events}}.dump(); }
    // The short wait at the start lets the change of scene begin. Without it isLoading() could
    // still be false, and the wait would end before anything was loaded.
    void arrive() {
        play.wait(0.1f).waitUntil([] { return !Loading::isLoading(); }).wait(1);
    }
    // With an event it waits until none of its requests is under way. Without one it waits for the
    // clock and for a reason other than loading, so it would not end while the clock fails to
    // arrive. The last second lets the screen take up the result.
    void settle() {
        waitUntil([] {
            if (auto* running = Service::currentEvent()) return !running->underWay;
            return DateTimeManager::isParsed() && Service::the()->whyNoEvent() != "Carnival_Loading";
        });
        play.wait(1.1f);
    }
    // The list must be served before the scene is opened, because the map asks for it on arrival.
    void visitMap(const std::string& list) {
        serve("/events/Test-Json.json", list);
        GUIManager::the().openScene("MainMenu");
        arrive();
        settle();
    }
    // Settles twice: visitMap() waits for the list, and the opened board then asks again for a
    // banner or rank that is missing.
    void openBoard() {
        visitMap(listOf({event}));
        play.tap("Carnival").wait(1);
        settle();
    }
    void openList() {
        openBoard();
        play.tap("Play");
        arrive();
    }
    void begin(int number = 1) {
        openList();
        play.tap("Level " + std::to_string(number)).wait(1).tap("Start");
        arrive();
    }
    // Lets the robot play until the end panel shows. It has 600 turns of half a second, so a level
    // that never ends stops after about 300 seconds. Time moves on even when the robot has nothing
    // to do. The level must be loaded, since the player is chosen for the stall that is open.
    void cook() {
        auto player = playerOf(stallHere());
        for (int acts = 0; acts < 600 && !find("Continue"); ++acts) {
            if (auto act = player->next(0.7f)) perform(play, *act);
            play.wait(0.5f);
        }
        play.wait(4);
    }
    void cookAndGoOn() {
        cook();
        // A lost level first offers a second chance, which is declined here.
        if (find("No")) play.tap("No").wait(1);
        play.tap("Continue");
        arrive();
    }
    // Returns the sentence and closes its panel, so the next tap is not blocked. Without a message
    // it returns an empty text and taps nothing more.
    std::string answerTo(const std::string& thing) {
        std::string sentence = play.tap(thing).wait(1).words("Message");
        if (!sentence.empty()) play.tap("Ok").wait(1);
        return sentence;
    }
    // Empties the log whatever it finds, so each call sees only the lines since the last one. Two
    // checks on the same line would fail at the second.
    bool isLogged(const std::string& words) { return std::exchange(log, {}).find(words) != std::string::npos; }
    static const std::string& scene() { return World::the().scene(); }
};

struct WeeklyCarnival : WithServer, testing::WithParamInterface<std::tuple<int, bool>> {};
}  // namespace

TEST_P(WeeklyCarnival, IsWonFromTheMapToTheLeaderboard) {
    auto [week, overHttp] = GetParam();
    // One week on, another stall has its turn: Dimsum instead of Indian.
    DateTimeHelper::setNow(DateTimeHelper::now() + std::chrono::weeks(week));
    // With an empty address no server is asked, and the event must still be playable. The check on
    // the calls below holds both ways: calls with HTTP, none without.
    play.phone.settings["eventAddress"] = overHttp ? server.url("/events/") : "";
    if (!overHttp) play.phone.settings.erase("newsAddress");
    // Client and server must share the key.
    play.phone.settings["serverKey"] = game.key = "sesame";
    // A fixed seed makes the robot's run the same each time, as the test expects all ten levels to
    // be won.
    dice::seed(1);
    Loading::loadingGUI("MainMenu");
    Visitor visitor(play, 1.3f);
    EXPECT_EQ(playCarnival(visitor).won, 10);
    EXPECT_EQ(Service::currentEvent()->stallSelected, week ? "Dimsum" : "Indian");
    EXPECT_EQ(play.words("Own/rank"), "1");
    EXPECT_EQ(play.words("Row 1/name"), Service::playerName());
    EXPECT_EQ(play.words("Row 1/score"), play.words("Own/score"));
    EXPECT_FALSE(find("Row 2"));
    std::lock_guard lock(mutex);
    EXPECT_EQ(calls.empty(), !overHttp);

    auto& save = SaveData::gameData();
    EXPECT_GT(OtherData::totalMoney(), 1000);
    EXPECT_GE(save.kitchenData.totalstar, 10) << "it counts the stars of all stalls";
    // The stars count for the player, but the stalls that lent their kitchens must stay untouched:
    // no guests served, no stars and no improvements.
    EXPECT_EQ(save.dimsumData.customerserve + save.indianData.customerserve, 0);
    for (auto stall : {"Dimsum", "Indian"}) {
        EXPECT_EQ(StallTable::of(stall).levelScoreData.collectedStars(), 0);
        EXPECT_EQ(StallTable::of(stall).steps("Wok"), 0);
    }
}
INSTANTIATE_TEST_SUITE_P(Of, WeeklyCarnival, testing::Combine(testing::Values(0, 1), testing::Bool()));

TEST_F(Carnival, TheFirstEventThatRunsCounts) {
    auto from = [&](const char* name, const char* start, const char* end) {
        json one = event;
        one.update({{"eventName", name}, {"eventStart", start}, {"eventEnd", end}});
        return one;
    };
    // The clock stands at 09:00:00. An event that ends at that second is over, one that begins a
    // second later has not begun, and one that begins now counts. The plain event runs too but
    // comes later in the list, and the one without dates does not spoil the rest.
    visitMap(
        listOf({from("ended", "2026-02-01", "2026-03-01 09:00:00"), from("soon", "2026-03-01 09:00:01", "2027-01-01"),
                from("begun", "2026-03-01 09:00:00", "2027-01-01"), event, from("unread", "", "")}));
    EXPECT_EQ(Service::currentEvent()->eventName, "begun");
    EXPECT_FALSE(find("Carnival")->child("shutters")->isOn());
}

TEST_F(Carnival, OpensInAPuffOfSmoke) {
    Painter painter{Size{480, 270}};
    Stage stage{painter};
    // Counts the pieces of the drawn picture that have the full red given to the smoke further
    // down.
    auto puffs = [&] {
        stage.show();
        return std::ranges::count_if(stage.shown(), [](auto& piece) { return piece.colour.r == 1; });
    };
    visitMap(listOf({}));
    // Moves the map so that the stand is in view, as the test looks at what the stage has drawn.
    find<PanWithMouse>()->jumpTo(find("Carnival")->worldPosition().x);
    find("Carnival")->child("smoke")->get<Particles>()->colour.r = 1;  // as nothing else is
    EXPECT_EQ(puffs(), 0);
    serve("/events/Test-Json.json", listOf({event}));
    // The map stays open and only the list is fetched anew, so the shutters go up before the
    // player's eyes.
    Service::the()->refresh();
    waitUntil([] { return !find("Carnival")->child("shutters")->isOn(); });
    EXPECT_GT(puffs(), 0);
    play.wait(2);
    EXPECT_EQ(puffs(), 0);
}

TEST_F(Carnival, StaysShutAndSaysWhyUntilTheListIsSound) {
    // Changes one field in a copy, so that each list has a single fault and the shared event stays
    // sound.
    auto with = [&](const char* field, json value) {
        json one = event;
        one[json::json_pointer(field)] = value;
        return listOf({one});
    };
    // Each list must be refused as a whole. The added blanks leave the JSON valid, so only its 2
    // MiB of extra length can be the reason. The number written as text, 101 levels, 11 pictures
    // and a second star at 4 below the first at 5 are refused as well.
    for (std::string list :
         {std::string("no JSON"), std::string(200'000, '['), listOf({event}) + std::string(2 << 20, ' '),
          listOf({json(5)}), with("/eventStart", "soon"), with("/levels", "many"),
          with("/levels", std::vector(101, level("/a"))), with("/infoSprites", std::vector<std::string>(11, "a")),
          with("/levels/0/time", 1e30), with("/levels/0/time", "60"), with("/levels/1/customerWaitTime", 0),
          with("/levels/0/exp", -5), with("/levels/0/starRequirement02", 4)}) {
        visitMap(list);
        EXPECT_TRUE(answerTo("Carnival").starts_with("Something is wrong")) << list.substr(0, 400);
        EXPECT_TRUE(isLogged("The event list can't be used"));
        // The tap may have asked for the list again. That answer has to be in before the next list
        // is served, else it could be mixed up with it.
        settle();
    }
    visitMap(listOf({}));
    EXPECT_TRUE(answerTo("Carnival").starts_with("There is no Carnival"));
    settle();
    play.phone.settings["eventAddress"] = "http://127.0.0.1:1/";
    visitMap(listOf({event}));
    EXPECT_TRUE(answerTo("Carnival").starts_with("The Carnival can't be reached"));
    EXPECT_TRUE(find("Carnival")->child("shutters")->isOn());
    settle();
    // The same event that could not be reached a moment ago must now open, so an earlier failure
    // may not stick.
    play.phone.settings["eventAddress"] = server.url("/events/");
    openList();
    EXPECT_TRUE(find("Level 2"));
}

TEST_F(Carnival, NobodyPlaysWithoutBannerAndRankWhichAreAskedForAgain) {
    for (auto path : {"/events/dimsum-banner.png", "/events/GetUserRank.php"}) serve(path, "odd");
    // Both pages are spoilt in the first round and only the rank in the second, as each round
    // takes back one of them. Either fault alone keeps the Play button off.
    for (auto path : {"/events/dimsum-banner.png", "/events/GetUserRank.php"}) {
        openBoard();
        EXPECT_FALSE(find("Play")->get<Button>()->interactable);
        EXPECT_TRUE(play.words("CarnivalBoard/notice").starts_with("The Carnival can't be reached"));
        play.tap("Leaderboard").wait(1);
        EXPECT_FALSE(find("Own"));
        // Taken last in the round, so that it is free again before openBoard() serves its next
        // page.
        std::lock_guard lock(mutex);
        pages.erase(path);
    }
    openList();
    EXPECT_EQ(scene(), "CarnivalLevelSelect");
}

TEST_F(Carnival, LargePicturesLeaveRoomForALateBanner) {
    // Writes a real picture of this size to the player's folder and serves its bytes under the
    // same name.
    auto picture = [&](int side) {
        const std::string name = std::to_string(side) + ".png";
        Picture{{side, side}}.save(files::playerFolder() / name);
        serve("/" + name, *files::read(files::playerFolder() / name));
        return server.url("/" + name);
    };
    // Two large pictures, of 2048 and 1280 pixels a side, arrive while the banner fails. The
    // second visit must still find room for the banner.
    event.update({{"gameSceneBackground", picture(2048)}, {"infoSprites", json::array({picture(1280)})}});
    serve("/events/dimsum-banner.png", "odd");
    openBoard();
    {
        std::lock_guard lock(mutex);
        pages.erase("/events/dimsum-banner.png");
    }
    openBoard();
    EXPECT_TRUE(find("Play")->get<Button>()->interactable);
}

TEST_F(Carnival, ATapAsksAgainForTheClockThatDidNotCome) {
    serve("/events/Test-Json.json", listOf({event}));
    serve("/news/GetNewsData.php", "odd");
    GUIManager::the().openScene("MainMenu");
    arrive();
    // settle() can't be used here: without an event it waits for the clock, which does not arrive.
    // So this waits for the failed reading of it in the log.
    waitUntil(
        [&] { return log.find("Deserialize") != log.npos && Service::the()->whyNoEvent() != "Carnival_Loading"; });
    {
        std::lock_guard lock(mutex);
        pages.erase("/news/GetNewsData.php");
    }
    // The tap still gets the old answer but also asks again, so the event appears without another
    // visit to the map.
    EXPECT_TRUE(answerTo("Carnival").starts_with("The Carnival can't be reached"));
    waitUntil([] { return Service::currentEvent() != nullptr; });
}

TEST_F(Carnival, AnOpenLeaderboardTellsWhenTheWaitWasInVain) {
    for (auto path : {"/events/GetTopRank.php", "/events/GetUserRank.php"}) serve(path, "odd");
    visitMap(listOf({event}));
    {
        // Holding the lock keeps the answers back, so the panel can be seen while it waits. At the
        // end of the block the odd pages arrive and the notice must change.
        std::lock_guard lock(mutex);  // the server can't answer
        play.tap("Carnival").wait(1).tap("Leaderboard").wait(1);
        EXPECT_TRUE(play.words("LeaderboardPanel/notice").starts_with("The Carnival is being set up"));
    }
    settle();
    EXPECT_TRUE(play.words("LeaderboardPanel/notice").starts_with("The Carnival can't be reached"));
}

TEST_F(Carnival, TheListAndItsPagesStayEmptyWithoutAnEventOrItsLevels) {
    event.erase("levels");
    // The first list has no event at all, the second one has an event without levels. The scene
    // must show a reason in both cases and no level to tap.
    for (auto [list, notice] :
         {std::pair{listOf({}), "There is no Carnival"}, {listOf({event}), "Something is wrong"}}) {
        visitMap(list);
        GUIManager::the().openScene("CarnivalLevelSelect");
        arrive();
        EXPECT_FALSE(find("Level 1"));
        EXPECT_TRUE(play.words("notice").starts_with(notice));
        play.tap("Information").wait(1);
        EXPECT_TRUE(play.words("InformationPanel/empty").starts_with("There is nothing to read"));
    }
}

TEST_F(Carnival, APlayerKeepsTheOwnNameWhereSigningInGivesEverybodyTheSame) {
    play.phone.settings.erase("userID");
    const std::string own = Service::playerName();
    // The sign-in on this device gives the same identity to everybody, so it must not replace the
    // player's own name. Only an identity that differs from it, as set below, is taken over.
    play.phone.signIn.signIn({}, [](bool) {});
    play.wait(1);
    ASSERT_TRUE(play.phone.signIn.isSignedIn());
    EXPECT_EQ(Service::playerName(), own);
    play.phone.preferences.setString("LocalSignIn.userId", "Aminah");
    EXPECT_EQ(Service::playerName(), "Aminah");
}

TEST_F(Carnival, ItsTutorialMayBeLeftAndIsToldUntilItWasHeard) {
    play.phone.preferences.remove("Carnival.wasTold");
    visitMap(listOf({event}));
    // Leaves after the first line. The lesson must not count as heard, so the next visit starts it
    // again.
    play.tap("Carnival").wait(5).tap("Next").wait(1);
    EXPECT_TRUE(TutorialCore::tutorial);
    EXPECT_FALSE(find("CarnivalBoard"));
    visitMap(listOf({event}));
    play.tap("Carnival").wait(1);
    // Four lines from the start again, and only after the last one does the board open.
    for (int line = 0; line < 4; ++line) {
        EXPECT_TRUE(TutorialCore::tutorial);
        play.wait(5).tap("Next").wait(1);
    }
    EXPECT_TRUE(find("CarnivalBoard"));
    begin();
    cook();
    EXPECT_EQ(RunningLevel::the()->served, 1);
}

TEST_F(Carnival, AnAnswerMayComeAfterThePlayerHasLeft) {
    visitMap(listOf({event}));
    {
        // The requests are sent but can't be answered until the player is in another scene. They
        // then meet a panel that is gone, and nothing may be reported.
        std::lock_guard lock(mutex);  // the server can't answer
        play.tap("Carnival").wait(1).tap("Leaderboard").wait(1);
        GUIManager::the().openScene("LevelSelect");
        arrive();
    }
    settle();
    EXPECT_EQ(log, "");
}

TEST_F(Carnival, APlanThatIsOfNoUseKeepsOnlyItsOwnLevelShut) {
    std::string crowd;
    for (int i = 0; i < 101; ++i) crowd += guest({"SiewMai"});
    // In turn: broken XML, only dishes that can't be cooked, two impossible intervals, nine orders
    // for one guest, 101 guests, and a sound plan followed by 2 MiB of blanks.
    const std::vector<std::string> plans{"<DishInfoPerLevel>",
                                         plan(guest({"Chapati", "BBQBun Mayo", "SiewMai Durian", "None"})),
                                         plan(guest({"SiewMai"}, "1e9")),
                                         plan(guest({"SiewMai"}, "nan")),
                                         plan(guest(std::vector<std::string>(9, "SiewMai"))),
                                         plan(crowd),
                                         plan(guest({"SiewMai"})) + std::string(2 << 20, ' ')};
    event["levels"] = {level("/first plan.xml"), level("/none.xml"), level("")};
    event["levels"][2]["dish"] = "file://" + std::filesystem::absolute("assets/services/events/dimsum-1.xml").string();
    for (std::size_t i = 0; i < plans.size(); ++i) {
        serve("/" + std::to_string(i), plans[i]);
        event["levels"].push_back(level("/" + std::to_string(i)));
    }
    // The first level is sound and is played to its end. As the second can't begin, the way leads
    // back to the list instead of onward.
    begin(1);
    cookAndGoOn();
    ASSERT_EQ(scene(), "CarnivalLevelSelect");
    settle();
    // Three levels and the seven plans make ten, of which 2 to 10 must stay shut, each with a line
    // of its own in the log.
    for (std::size_t number = 2; number <= event["levels"].size(); ++number) {
        EXPECT_TRUE(answerTo("Level " + std::to_string(number)).starts_with("The orders of this level")) << number;
        EXPECT_TRUE(isLogged("can't begin"));
    }
}

TEST_F(Carnival, WhatCannotBeCookedIsLeftOutOfAnOrder) {
    // The first guest wants only Durian and drops out altogether. The second loses the BBQBun with
    // Mayo but keeps the RadishCake, so one guest remains to be served.
    serve("/first plan.xml", plan(guest({"Durian"}) + guest({"BBQBun Mayo", "RadishCake ChiliSauce Taugeh"})));
    openList();
    EXPECT_TRUE(play.words("notice").starts_with("Some orders can't be cooked"));
    EXPECT_TRUE(isLogged("Dimsum can't cook BBQBun + Mayo"));
    play.tap("Level 1").wait(1).tap("Start");
    arrive();
    cook();
    EXPECT_EQ(RunningLevel::the()->served, 1);
    EXPECT_EQ(RunningLevel::the()->lost, 0);
}

TEST_F(Carnival, AStallThatItCannotPlayOpensNoLevel) {
    // Names of stalls are compared with their case, so this one is unknown. The list still opens,
    // but a level does not, and even opening the level scene directly leads back.
    event["stallSelected"] = "dimsum";
    openList();
    EXPECT_TRUE(isLogged("The Carnival has no stall \"dimsum\""));
    EXPECT_TRUE(answerTo("Level 1").starts_with("Something is wrong"));
    GUIManager::the().openScene("CarnivalScene");
    play.wait(10);
    EXPECT_EQ(scene(), "CarnivalLevelSelect");
}

TEST_F(Carnival, PlaysTheKitchensDishesByTheirOtherNames) {
    event["stallSelected"] = "NasiLemak";
    serve("/first plan.xml", plan(guest({"NasiLemak Cucumber Sambal", "Coffee Ice"}) +
                                  guest({"KueyTeow SoySauce Cabbage"}) + guest({"WhiteRice Curry"})));
    // With a single level and 200 seconds there is time for all three guests.
    event["levels"].erase(1);
    event["levels"][0]["time"] = 200;
    begin();
    cook();
    EXPECT_EQ(RunningLevel::the()->served, 3);
    // An empty log means that each dish and side was understood, even where the plan names it
    // differently from the kitchen.
    EXPECT_EQ(log, "");
    EXPECT_FALSE(Pantry::the().binCharges);
    EXPECT_EQ(StallTable::of("Kitchen").price("Nasi Lemak"), 6);
}

TEST_F(Carnival, AllIsAtItsBestButTheTeaWhichIsThePlayersOwn) {
    const StallTable& own = StallTable::of("Dimsum");
    // Improves the tea and the interior of the player's own stall. Only the tea may show in the
    // Carnival: its price is the same, while SiewMai is dearer and the steamer faster than at
    // home.
    own.improve(*std::ranges::find(own.upgradeItem, "ChineseTea", &UpgradeItem::name));
    own.upgradeInteriorItem.at(0).level() = 3;
    begin();
    EXPECT_TRUE(find("Steamer 4") && find("FriedOnion"));
    EXPECT_EQ(Pantry::the().priceOf({"chineseTea"}), own.price("ChineseTea"));
    EXPECT_GT(Pantry::the().priceOf({"siewMai"}), own.price("SiewMai"));
    EXPECT_LT(StallTable::here().time({"Steamer"}), own.time({"Steamer"}));
    // The patience is that of the event's level. The interior improved above adds nothing.
    EXPECT_EQ(RunningLevel::the()->patience, 30);
}

TEST_F(Carnival, TeaTakesFourSecondsAndATapMeanwhilePoursNoSecondOne) {
    serve("/first plan.xml", plan(guest({"ChineseTea"})));
    begin();
    play.waitUntil([] { return find("Guest 1") && find("Guest 1")->get<Guest>()->isWaiting(); });
    const Dispenser& pot = *find("Teapot")->get<Dispenser>();
    // Counted from the second tap, 1 + 2.5 seconds have passed and the tea is not done; with 0.7
    // more it is past 4. The third tap in between neither pours another nor starts the time again.
    play.tap("Teapot").wait(1).tap("Teapot").wait(1).tap("Teapot").wait(2.5f);
    EXPECT_EQ(pot.readiness(), Readiness::working);
    play.wait(0.7f);
    EXPECT_EQ(pot.readiness(), Readiness::ready);
    play.drag("Teapot glass", "Guest 1").wait(1).tap("Money 1").wait(1);
    EXPECT_EQ(OtherData::moneyCollect(), StallTable::of("Dimsum").price("ChineseTea") + RunningLevel::the()->tips);
}

TEST_F(Carnival, FromLevelNineADessertBuysPatienceAndCostsNoStock) {
    event["levels"] = std::vector(9, level("/second.xml"));
    // Four orders keep the guest at the counter long enough for the patience to sink from 30 to
    // below 14.
    serve("/second.xml", plan(guest(std::vector<std::string>(4, "SiewMai"))));
    dice::seed(1);
    begin(9);
    play.waitUntil([] { return find("Guest 1") && find("Guest 1")->get<Guest>()->patienceLeft() < 14; });
    play.drag("Dessert", "Guest 1");
    EXPECT_GT(find("Guest 1")->get<Guest>()->patienceLeft(), 20);
    EXPECT_FALSE(GameDataPlayerPrefs::hasKey("LiushabaoAmount") || GameDataPlayerPrefs::hasKey("LiushabaoTutorial"));
}

TEST_F(Carnival, GoesOnLevelByLevelAndThenBackToTheList) {
    begin();
    cookAndGoOn();
    ASSERT_EQ(scene(), "CarnivalScene");
    // The index counts from 0, so this is the second level.
    EXPECT_EQ(RunningLevel::the()->index(), 1);
    cookAndGoOn();
    EXPECT_EQ(scene(), "CarnivalLevelSelect");
}

TEST_F(Carnival, ALevelOutlastsItsEvent) {
    begin();
    // The game's clock is now nine hours past the end of the event. The server's clock stays
    // behind until it is set further down.
    DateTimeHelper::setNow(DateTimeHelper::now() + 24h);
    cookAndGoOn();
    EXPECT_GT(OtherData::totalMoney(), 10);
    ASSERT_EQ(scene(), "CarnivalLevelSelect");
    EXPECT_TRUE(answerTo("Level 2").starts_with("This Carnival has ended"));
    settle();
    // The score of a level begun in time still reaches the leaderboard.
    EXPECT_EQ(Service::currentEvent()->userRank->rank, 1);
    {
        std::lock_guard lock(mutex);
        time = DateTimeHelper::now();
    }
    // An event with another name starts without a score, so the rank of the last one must not be
    // shown.
    event.update({{"eventName", "Next"}, {"eventEnd", "2026-03-09"}});
    openBoard();
    EXPECT_EQ(play.words("CarnivalBoard/rank/number"), "-");
}

TEST_F(Carnival, EndsWhenTimeRunsOutBetweenTwoGuestsAndPaysEachCoinOnce) {
    // One SiewMai does not bring the 20 of the first star, and the second guest is due only after
    // the 20 seconds are over. So the level is lost with one guest served.
    event["levels"][0].update({{"time", 20}, {"starRequirement01", 20}, {"starRequirement02", 50}});
    serve("/first plan.xml", plan(guest({"SiewMai"}, "15") + guest({"SiewMai"})));
    begin();
    cook();
    ASSERT_TRUE(find("Yes"));
    EXPECT_EQ(RunningLevel::the()->served, 1);
    settle();
    EXPECT_EQ(Service::currentEvent()->userRank->rank, 0) << "a lost level brings no score";
    play.tap("Yes").waitUntil([] { return !find("Continue"); });
    EXPECT_TRUE(find("Guest 1")) << "the second chance begins at once";
    cook();
    // The second chance adds five guests to the one already served.
    EXPECT_EQ(RunningLevel::the()->served, 1 + 5);
    // What was collected before the second chance must not be paid out again at the end.
    EXPECT_EQ(OtherData::totalMoney(), OtherData::moneyCollect());
}

TEST_F(Carnival, AScoreThatDidNotArriveIsToldAndSentAgain) {
    serve("/events/UpdateScore.php", R"({"m_state": "Busy", "m_message": "later"})");
    // Ravi's score goes straight to the game server, past the spoilt page, and stands under the
    // name of the same event.
    game.answer(
        {.path = "/events/UpdateScore.php", .form = {{"userID", "Ravi"}, {"scoreType", "Fair"}, {"score", "900"}}});
    begin();
    cook();
    settle();
    EXPECT_TRUE(isLogged("The leaderboard answers Busy: later"));
    openBoard();
    EXPECT_TRUE(play.words("CarnivalBoard/notice").starts_with("Your last score has not"));
    {
        std::lock_guard lock(mutex);
        pages.erase("/events/UpdateScore.php");
    }
    // Opening the board sends the score again, this time with success. Ravi's 900 are ahead, so
    // the player is second.
    openBoard();
    EXPECT_EQ(play.words("CarnivalBoard/rank/number"), "2");
    // Opened twice to see that the rows are replaced: there must be two of them, not four.
    play.tap("Leaderboard").wait(1).tap("Close").wait(1).tap("Leaderboard").wait(1);
    EXPECT_EQ(play.words("Row 1/name") + " " + play.words("Row 2/name"), "Ravi Siti");
    EXPECT_EQ(find("rows")->children().size(), 2u);
}

TEST_F(Carnival, ShowsTheInformationPagesThatArrived) {
    // The middle address leads to a plan and not to a picture. It is left out and reported, and
    // the other two pages are shown.
    event["infoSprites"] = {server.url("/events/dimsum-info-1.png"), server.url("/second.xml"),
                            server.url("/events/dimsum-info-2.png")};
    openList();
    // Opening the panel a second time must not add the pages again.
    play.tap("Information").wait(1).tap("Close").wait(1).tap("Information").wait(1);
    EXPECT_EQ(find("InformationPanel")->child("window/pages")->children().size(), 2u);
    EXPECT_TRUE(isLogged("this picture can't be shown"));
}
