/*
 * Plays the map against a local server and checks the daily wheel, the news and the handling of
 * bad answers. visitMap gives the server a time, loads the map and waits until the game has taken
 * that time over; swipe then turns the wheel, and prizes or worth read the gain from the save
 * data. time, news, pages and broken shape the server's answers. A test that holds the shared
 * mutex keeps the server from answering at all.
 */
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/platform/files.h"
#include "engine/platform/picture.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/services/daily/daily_login_reward_manager.h"
#include "meta/services/daily/spinning_wheel.h"
#include "meta/services/news/news_manager.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "tests/meta/services/with_server.h"

namespace {
struct Server : WithServer {
    void visitMap(const std::string& serverTime) {
        {
            // The server's thread reads the time as well. The lock must be gone before the waiting
            // below, or no answer could come.
            std::lock_guard lock(mutex);
            time = DateTimeHelper::read(serverTime);
        }
        // A panel found after the visit was then opened by the visit itself.
        if (GUIManager::the().panelOpened()) GUIManager::the().closePanel();
        Loading::loadingGUI("MainMenu");
        play.waitUntil([] { return !Loading::isLoading(); });
        // The time comes over the network, apart from the loading of the scene, so the end of the
        // loading does not prove that it is there.
        waitUntil([&] {
            return DateTimeHelper::write(DateTimeManager::currentDateTime()) ==
                   DateTimeHelper::write(*DateTimeHelper::read(serverTime));
        });
        play.wait(2);
    }
    void swipe(float pixels = 150) {
        play.hold("hub");
        // The finger moves in one step and is lifted 0.03 seconds later, which makes it a flick
        // and not a slow drag.
        finger::move(finger::screen() + Vec2{0, pixels});
        play.wait(0.03f).release();
    }
    static int prizes() {
        // prizes counts kinds and worth counts pieces: 2 gems and 3 of one boost give 2 and 5.
        int count = OtherData::gems() > 0;
        for (auto& boost : SaveData::gameData().powerUpNewData.records) count += boost.amount > 0;
        return count;
    }
    static int worth() {
        int worth = OtherData::gems();
        for (auto& boost : SaveData::gameData().powerUpNewData.records) worth += boost.amount;
        return worth;
    }
};
}  // namespace

TEST_F(Server, TheWheelTurnsOnceADayAndTwiceOnTheSeventh) {
    EXPECT_FALSE(DailyLoginRewardManager::canSpin()) << "there is no wheel without the server's clock";
    for (int day = 1; day <= 8; ++day) {
        visitMap("2026-03-0" + std::to_string(day) + " 23:30:00");
        ASSERT_TRUE(find("WheelPanel")) << day;
        int spins = day == 7 ? 2 : 1;
        EXPECT_EQ(play.words("spins"), "x" + std::to_string(spins));
        for (int spin = 0; spin < spins; ++spin) {
            int before = worth();
            EXPECT_FALSE(find("RewardDisplay"));
            swipe(-150);
            play.wait(1);
            swipe();
            swipe();  // it turns already
            play.wait(5);
            // Prizes are paid after the last turn: on day 7 the first turn leaves worth as it was,
            // and the second raises it.
            EXPECT_EQ(worth() > before, spin + 1 == spins) << day;
        }
        play.tap("Great").wait(1);
        EXPECT_FALSE(find("WheelPanel"));
        int had = worth();
        // Fifteen minutes later it is still the same day, so neither a wheel nor a prize may come.
        visitMap("2026-03-0" + std::to_string(day) + " 23:45:00");
        EXPECT_FALSE(find("WheelPanel"));
        EXPECT_EQ(worth(), had);
    }
    visitMap("2026-03-01 12:00:00");
    EXPECT_FALSE(find("WheelPanel")) << "an earlier day brings nothing";
}

TEST_F(Server, AFieldOfTheWheelNeedsAPrize) {
    visitMap("2026-03-01 10:00:00");
    auto& wheel = *find<SpinningWheel>();
    EXPECT_EQ(wheel.problem(), "");
    // Empties the third field; one blank is enough for the wheel to report a problem.
    wheel.fields->child(2)->get<RewardItemFrame>()->item = {};
    EXPECT_EQ(wheel.problem(), "DailyItemSet didn't setup properly");
}

TEST_F(Server, TheWheelKnowsWhatIsTouchedOnTheMap) {
    play.hold("Kitchen");
    EXPECT_EQ(SpinningWheel::objectUnderFinger(), find("Kitchen"));
    play.release().wait(0.1f);
    // Once the finger is lifted the answer is null and not the object touched last.
    EXPECT_EQ(SpinningWheel::objectUnderFinger(), nullptr);
}

TEST_F(Server, TheWheelHeedsNoClockButTheServers) {
    DateTime now = DateTimeHelper::now();
    visitMap("2026-03-01 10:00:00");
    swipe();
    play.wait(5).tap("Great").wait(1);
    for (int days : {1, 999, -999}) {
        // Each shift is counted from the same moment, so they do not add up. Today's turn is used,
        // and no change of the device's clock may bring another.
        DateTimeHelper::setNow(now + std::chrono::days(days));
        play.wait(2);
        EXPECT_FALSE(DailyLoginRewardManager::canSpin()) << days;
    }
    visitMap("2026-03-02 10:00:00");
    EXPECT_TRUE(find("WheelPanel"));
}

TEST_F(Server, OneWrongDateDoesNotEndTheWheelForYears) {
    GameDataPlayerPrefs::setString("lastLoginDataTime", "03/01/2062 00:00:00");
    // The stored date lies ahead, so this visit brings no wheel, but it has to put the date right.
    // Otherwise the next day would be too early as well.
    visitMap("2026-03-01 10:00:00");
    EXPECT_FALSE(find("WheelPanel"));
    visitMap("2026-03-02 10:00:00");
    EXPECT_TRUE(find("WheelPanel"));
}

TEST_F(Server, ALateAnswerDisturbsNoGame) {
    auto go = [&](const char* scene) {
        GUIManager::the().openScene(scene);
        play.waitUntil([&] { return World::the().scene() == scene && !Loading::isLoading(); });
    };
    {
        // The request goes out on the map while the answer is held back; it arrives when the
        // player is already in the level selection.
        std::lock_guard lock(mutex);  // the server can't answer
        go("MainMenu");
        play.wait(1);
        go("LevelSelect");
    }
    waitUntil([] { return DateTimeManager::isParsed(); });
    play.wait(2);
    EXPECT_FALSE(GUIManager::the().panelOpened());
    // The wheel was not lost, it opens on the next visit to the map.
    go("MainMenu");
    play.wait(2);
    EXPECT_TRUE(find("WheelPanel"));
}

TEST_F(Server, WhoLeavesTheTurningWheelGetsThePrizeOnce) {
    visitMap("2026-03-01 10:00:00");
    swipe();
    play.wait(1);
    // Leaving in mid-turn pays at once. The wait below runs past the normal end of the turn, which
    // must not pay again.
    GUIManager::the().changePanel(GUIManager::the().gemPanel);
    int had = worth();
    EXPECT_GT(had, 0);
    play.wait(6);
    EXPECT_EQ(worth(), had);
    EXPECT_FALSE(DailyLoginRewardManager::canSpin());
}

TEST_F(Server, ACallWhileTheWheelTurnsNeitherHidesThePrizeNorBringsAnother) {
    visitMap("2026-03-01 10:00:00");
    swipe();
    play.wait(1);
    game::backgrounded(true);
    int had = worth();
    EXPECT_GT(had, 0);
    // What worth finds now was written when the game went to the background, before the turn had
    // ended.
    SaveData::forget();  // the player closes the game there
    EXPECT_EQ(worth(), had);
    EXPECT_FALSE(DailyLoginRewardManager::canSpin());
    game::backgrounded(false);
    play.wait(5);
    // The turn shows its one prize after the return, although it was paid before.
    EXPECT_EQ(find("prizes")->children().size(), 1u);
    EXPECT_EQ(worth(), had);
}

TEST_F(Server, TheWheelWaitsWhereItWasLeft) {
    visitMap("2026-03-01 10:00:00");
    // Closing the unused wheel leaves a button on the map that opens it again; the button goes
    // once the turn is used.
    GUIManager::the().closePanel();
    play.wait(1);
    EXPECT_FALSE(find("WheelPanel"));
    play.tap("WheelButton").wait(1);
    swipe();
    play.wait(5).tap("Great").wait(1);
    EXPECT_EQ(prizes(), 1);
    EXPECT_FALSE(find("WheelButton"));
}

TEST_F(Server, ClosingTheWheelBetweenItsTwoTurnsChangesNoPrize) {
    // 2026 is no leap year, so March 1 follows February 28 directly and is the seventh day in a
    // row, with two turns.
    GameDataPlayerPrefs::setInt("dayLoggedIn", 6);
    GameDataPlayerPrefs::setString("lastLoginDataTime", "02/28/2026 00:00:00");
    visitMap("2026-03-01 10:00:00");
    EXPECT_EQ(play.words("spins"), "x2");
    swipe();
    play.wait(1);
    GUIManager::the().closePanel();
    play.wait(1).tap("WheelButton").wait(1);
    // The turn under way at the closing is spent. Its prize is remembered and shown beside the
    // second one at the end.
    EXPECT_EQ(play.words("spins"), "x1");
    swipe();
    play.wait(5);
    EXPECT_EQ(find("prizes")->children().size(), 2u);
}

TEST_F(Server, NewsMakeShopsCheaperWhileTheyRun) {
    Picture{{40, 20}}.save(files::playerFolder() / "news.png");
    pages["/news/sale.png"] = *files::read(files::playerFolder() / "news.png");
    pages["/news/broken.png"] = "no picture";
    // At 10:00:00 the first item has been over for a second, the second is running and the last is
    // still to come, which leaves two pages. The third and fourth have no usable picture; they get
    // no page, and their discounts do not count either, though they would run until April.
    news =
        R"([{"m_type": "discount_gem", "m_image": "sale.png", "m_start": "2026-02-01 00:00:00", "m_end": "2026-03-01 09:59:59"},
                    {"m_type": "discount_gem_coin", "m_image": "sale.png", "m_start": "2026-02-01 00:00:00", "m_end": "2026-03-02 12:03:04"},
                    {"m_type": "discount_coin", "m_image": "broken.png", "m_start": "2026-02-01 00:00:00", "m_end": "2026-04-01 00:00:00"},
                    {"m_type": "discount_coin", "m_start": "2026-02-01 00:00:00", "m_end": "2026-04-01 00:00:00"},
                    {"m_image": "sale.png", "m_start": "2026-03-02 12:03:04", "m_end": "2026-04-01 00:00:00"}])";
    GameDataPlayerPrefs::setString("lastLoginDataTime", "03/01/2026 00:00:00");  // no wheel today
    int changes = 0;
    NewsManager::discountEvent.add([&] { ++changes; });
    visitMap("2026-03-01 10:00:00");
    waitUntil([] { return find("NewsPanel") != nullptr; });
    play.wait(3);
    EXPECT_TRUE(NewsManager::discountGem && NewsManager::discountCoin);
    // Both discounts begin in one change, so the event comes once.
    EXPECT_EQ(changes, 1);
    std::vector<std::string> times;
    for (auto* text : World::the().all<Text>())
        if (text->object().name() == "time" && text->object().parent()->name() == "Page") times.push_back(text->words);
    // The end of the running item is the start of the coming one, so both pages count towards the
    // same moment.
    EXPECT_EQ(times, (std::vector<std::string>{"Event End in : 1 Days 2 Hours 3 Minutes 4 Seconds",
                                               "Event Start in : 1 Days 2 Hours 3 Minutes 4 Seconds"}));
    // 27 hours lead to 13:00 on March 2, past 12:03:04: the offer ends while the last item has
    // begun and keeps the panel open. Forty more days pass its end on April 1 too.
    DateTimeHelper::setNow(DateTimeHelper::now() + std::chrono::hours(27));
    play.wait(3);
    EXPECT_FALSE(NewsManager::discountGem || NewsManager::discountCoin);
    EXPECT_EQ(changes, 2);
    EXPECT_TRUE(find("NewsPanel"));
    DateTimeHelper::setNow(DateTimeHelper::now() + std::chrono::days(40));
    play.wait(2);
    EXPECT_FALSE(find("NewsPanel")) << "its last page has ended";
}

TEST_F(Server, BrokenAnswersAreToldAndChangeNothing) {
    const std::string overlong =
        R"({"m_state": "Success", "m_dateTime": "2026-03-01 10:00:00"})" + std::string(2 << 20, ' ');
    // The first body would be a good answer but for its length. The Failed one carries a valid
    // time, which must not be taken over either.
    for (std::string body : {overlong.c_str(), "", "no JSON", "[]",
                             R"({"m_state": "Failed", "m_message": "closed", "m_dateTime": "2026-03-01 10:00:00"})",
                             R"({"m_state": "Success"})", R"({"m_state": 1, "m_dateTime": "soon", "m_news": 5})"}) {
        {
            std::lock_guard lock(mutex);
            broken = body;
        }
        play.tap("NewsButton");
        waitUntil([] { return Play::words("notice").starts_with("The news can't"); });
        EXPECT_FALSE(DateTimeManager::isParsed()) << body;
        play.wait(1).tap("Close").wait(1);
    }
    // Held until the test ends, so the request can end only by its timeout.
    std::lock_guard lock(mutex);  // no answer at all
    play.phone.http.timeout = 0.3;
    play.tap("NewsButton").wait(0.1f);
    EXPECT_EQ(Play::words("notice"), "The news is on its way...");
    waitUntil([] { return Play::words("notice").starts_with("The news can't"); });
}

TEST_F(Server, AServerWritesNoLinesOfItsOwnIntoTheLog) {
    // In a raw string \n stays two characters, which the JSON reader turns into a real line break.
    // The log must still hold one line, and a short one in spite of half a million exclamation
    // marks.
    broken = R"({"m_state": "Failed", "m_message": "closed\nAll is well)" + std::string(500'000, '!') + "\"}";
    testing::internal::CaptureStderr();
    play.tap("NewsButton");
    waitUntil([] { return Play::words("notice").starts_with("The news can't"); });
    const std::string said = testing::internal::GetCapturedStderr();
    EXPECT_TRUE(said.starts_with("State : Failed Message : closed"));
    EXPECT_EQ(std::ranges::count(said, '\n'), 1);
    EXPECT_LT(said.size(), 2000u);
}

TEST_F(Server, ManyLargePicturesDoNotFillTheMemory) {
    const auto file = files::playerFolder() / "news.png";
    Picture{{2048, 2048}}.save(file);
    EXPECT_TRUE(Atlas::addToGame("first", *files::read(file)));
    // The second picture is as large as the first and is refused, while the smaller one below
    // still finds room: the limit goes by size and not by number.
    EXPECT_FALSE(Atlas::addToGame("second", *files::read(file)));
    Picture{{1200, 500}}.save(file);
    EXPECT_TRUE(Atlas::addToGame("small", *files::read(file)));
}
