/*
 * Tests what a game sees through services() with LocalServices behind it, whose outcomes can be
 * set and whose files lie in a temporary folder. Answers come through callbacks that Later holds
 * back until it is pumped, and Device::wait() pumps it with made-up time, so nothing really
 * sleeps. The usual path is to set an outcome, ask, see that nothing came at once, wait, and
 * compare. restart() builds the services anew over the same folder, which shows what was really
 * kept.
 */
#include "engine/platform/services/services.h"
#include "engine/platform/files.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

#include <optional>

using Strings = std::vector<std::string>;

// A player's device whose clock is turned by hand.
struct Device {
    // Stands before local, so it is destroyed after it and the services can still write while they
    // end.
    TemporaryFolder folder;
    std::optional<LocalServices> local;
    Device() {
        // Must be set before the services are built, since they would otherwise use a folder
        // outside the test.
        setenv("GERAI_HOME", folder.path.c_str(), true);
        restart();
    }
    // Listeners go with the old services, so a test that wants to hear more has to add them again
    // afterwards.
    void restart() {
        local.reset();
        local.emplace();
    }
    // Goes in steps of 0.05 seconds, so wait(1) pumps 20 times. The small steps let a callback ask
    // for something new and still be answered within the same wait.
    void wait(double seconds) {
        for (int frame = 0; frame < seconds * 20; ++frame) local->later.pump(local->later.time() + 0.05);
    }
};

TEST(Settings, ThePlayersOwnComeFirst) {
    Device device;
    // Read before there is a file of the player's, so this is the built-in address that a broken
    // file must fall back to.
    std::string address = device.local->settings["newsAddress"];
    for (auto [own, key, news] : {std::tuple{R"({"serverKey": "mine", "newsAddress": "https://news.example/"})", "mine",
                                             "https://news.example/"},
                                  {"broken", "", address.c_str()}}) {
        files::write(device.folder.path / "settings.json", own);
        device.restart();
        EXPECT_EQ(device.local->settings["serverKey"], key);
        EXPECT_EQ(device.local->settings["newsAddress"], news);
    }
}

TEST(Later, NeverWithinTheAskingCallAndInOrder) {
    Later later;
    std::string heard;
    later.in(2, [&] { heard += 'c'; });
    later.in(0, [&] {
        heard += 'a';
        // Asked for during a pump, so it must wait for the next one even though it is due already:
        // the two pumps at 0.0 give "a" and then "ab".
        later.in(0, [&] { heard += 'b'; });
    });
    EXPECT_EQ(heard, "");
    // The rows are pumps one after another. 'c' is due at 2, so 1.9 is too early and 9.0 brings
    // it; the second 9.0 shows that it does not run again.
    for (auto [now, expected] : {std::pair{0.0, "a"}, {0.0, "ab"}, {1.9, "ab"}, {9.0, "abc"}, {9.0, "abc"}}) {
        later.pump(now);
        EXPECT_EQ(heard, expected);
    }
}

TEST(Ads, EachShowEndsOnceAndPaysBeforeItCloses) {
    using enum LocalAdNetwork::Outcome;
    struct Case {
        LocalAdNetwork::Outcome outcome;
        Strings expected;
    };
    for (auto& [outcome, expected] : {Case{Watched, {"completed", "closed"}}, Case{ClosedEarly, {"closed"}},
                                      Case{ClosedBeforeReward, {"completed", "closed"}}, Case{Fails, {"failed"}},
                                      Case{NoneLoaded, {"failed"}}, Case{NeverAnswers, {"failed"}}}) {
        Device device;
        device.local->adNetwork.outcome = outcome;
        Strings heard;
        auto& video = services().ads.video;
        video.completed.add([&] { heard.push_back("completed"); });
        video.closed.add([&] { heard.push_back("closed"); });
        video.failedToShow.add([&] { heard.push_back("failed"); });
        EXPECT_TRUE(services().ads.show(AdKind::RewardedVideo));
        EXPECT_FALSE(services().ads.show(AdKind::RewardedVideo)) << "one at a time";
        EXPECT_EQ(heard, Strings{});
        // Long enough for NeverAnswers, where the show has to be given up and told as failed; the
        // other outcomes are over sooner or at the latest by then.
        device.wait(400);
        EXPECT_EQ(heard, expected) << static_cast<int>(outcome);
        EXPECT_TRUE(services().ads.show(AdKind::RewardedVideo)) << "free for the next";
    }
}

TEST(Ads, WithoutANetworkTheyFailAtOnce) {
    Later later;
    Ads ads(later, nullptr);
    int failed = 0;
    ads.video.failedToShow.add([&] { ++failed; });
    ads.show(AdKind::RewardedVideo);
    // A single pump at time 0 has to be enough, as there is no network worth waiting for.
    later.pump(0);
    EXPECT_EQ(failed, 1);
}

// Signs in, then asks; the answer must not come at once, and must come once.
template <class T, class Ask>
static T answerOf(Device& device, Ask ask) {
    std::vector<T> answers;
    auto& cloud = services().cloud;
    // The result of signing in is ignored, so the request is made even when it was refused. The
    // request then has to report that failure itself, and EveryFailureIsToldAndLeavesTheOldSave
    // relies on this.
    cloud.signIn([&](bool) { ask(cloud, [&](T answer) { answers.push_back(std::move(answer)); }); });
    EXPECT_TRUE(answers.empty());
    device.wait(3);
    EXPECT_EQ(answers.size(), 1u);
    // at() throws when no answer came, which ends the test instead of reading past the end.
    return answers.at(0);
}

static bool keep(Device& device, CloudSlot::Contents save) {
    return answerOf<bool>(device, [&](auto& cloud, auto answer) { cloud.write(save, answer); });
}

// No value at all means that reading failed; a value with empty bytes means that there is no save
// yet.
static std::optional<CloudSlot::Contents> fetch(Device& device) {
    return answerOf<std::optional<CloudSlot::Contents>>(device, [](auto& cloud, auto answer) { cloud.read(answer); });
}

TEST(CloudSlot, KeepsAGameOverARestart) {
    Device device;
    EXPECT_EQ(fetch(device)->bytes, "") << "a new slot is empty";
    // The length is given because the text holds a zero byte, which would cut it short. The line
    // break and the brace check that saved bytes are not mistaken for the JSON line that stands
    // before them in the file.
    std::string bytes("a\0\n{b", 5);
    EXPECT_TRUE(keep(device, {bytes, 150.5, "Saved \xff\n"}));
    device.restart();
    EXPECT_EQ(fetch(device)->bytes, bytes);
    EXPECT_EQ(fetch(device)->playTime, 150.5);
}

TEST(CloudSlot, EveryFailureIsToldAndLeavesTheOldSave) {
    Device device;
    keep(device, {"old"});
    // The first restart gives a cloud with its switches in their normal place before the trouble
    // is made; the second removes the trouble again, so that the old save can be read back.
    auto fails = [&](auto makeTrouble, const std::string& bytes) {
        device.restart();
        makeTrouble(device.local->cloud);
        EXPECT_FALSE(keep(device, {bytes}));
        device.restart();
        EXPECT_EQ(fetch(device)->bytes, "old");
    };
    fails([](auto& cloud) { cloud.acceptsSignIn = false; }, "new");
    fails([](auto& cloud) { cloud.isReachable = false; }, "new");
    // 4 << 20 is 4194304 bytes. Nothing else is wrong here, so the size alone must make the save
    // fail.
    fails([](auto&) {}, std::string(4 << 20, 'x'));
    device.local->cloud.isReachable = false;
    EXPECT_FALSE(fetch(device));
    EXPECT_FALSE(answerOf<bool>(device, [](auto& cloud, auto answer) { cloud.remove(answer); }));
}

TEST(CloudSlot, IsEmptyWhenReadRightAfterRemoving) {
    Device device;
    keep(device, {"old"});
    std::string order;
    services().cloud.remove([&](bool removed) { order += removed ? "removed, " : "failed, "; });
    // Asked before the removal is answered. The answers must come in the order of asking, and the
    // read must see the slot as the removal leaves it. keep() has signed in already.
    services().cloud.read([&](auto found) { order += found.value().bytes.empty() ? "empty" : "still there"; });
    device.wait(1);
    EXPECT_EQ(order, "removed, empty");
}

TEST(CloudSlot, ABrokenCopyIsKeptAsideAndDoesNotStopTheNextSave) {
    // The kinds of damage differ: nothing at all, no JSON, a size of 9 with only the 5 bytes of
    // "short" behind it, JSON that is no object, and an object without its fields.
    for (auto broken :
         {"", "no JSON\nbytes", "{\"playTime\":1,\"description\":\"\",\"size\":9}\nshort", "[1]\n", "{}\n"}) {
        Device device;
        files::write(device.folder / "cloud" / "GameData", broken);
        // Damage counts as an empty slot and not as a failed read, so the game can go on; the
        // damaged bytes lie beside it under a new name.
        EXPECT_EQ(fetch(device)->bytes, "") << broken;
        EXPECT_EQ(files::read(device.folder / "cloud" / "GameData.broken1"), broken);
        EXPECT_TRUE(keep(device, {"new"}));
        EXPECT_EQ(fetch(device)->bytes, "new");
    }
}

TEST(CloudSlot, TheLastSaveBeforeQuittingArrives) {
    Device device;
    auto& cloud = services().cloud;
    // Each request is made only in the answer to the one before, and nobody waits. finish() must
    // therefore also run what is asked for while it is finishing.
    cloud.signIn([&](bool) { cloud.read([&](auto) { cloud.write({"last"}, [](bool) {}); }); });
    device.local->finish();
    device.restart();
    EXPECT_EQ(fetch(device)->bytes, "last");
}

TEST(Store, BuysAnswerOnceAndDeliverWhatIsPaid) {
    using enum Store::Outcome;
    struct Case {
        Store::Outcome outcome;
        std::string product;
        Store::Outcome expected;
        std::size_t delivered;
    };
    std::string gems = "com.farrowdene.brindova.gems20";
    // An unpaid purchase is answered with WaitsForPayment and still delivered once the payment
    // comes, hence its 1. The last product is not in the price list, so it fails although the
    // store is set to Bought.
    for (auto& [outcome, product, expected, delivered] :
         {Case{Bought, gems, Bought, 1}, Case{WaitsForPayment, gems, WaitsForPayment, 1},
          Case{Cancelled, gems, Cancelled, 0}, Case{Failed, gems, Failed, 0}, Case{Bought, "gems21", Failed, 0}}) {
        Device device;
        EXPECT_EQ(services().store.find(gems), nullptr) << "the price list takes a moment";
        device.wait(1);
        EXPECT_EQ(services().store.find(gems)->priceText, "RM 4.90");
        device.local->store.outcome = outcome;
        Strings products;
        std::vector<Store::Outcome> answers;
        services().store.purchased.add([&](const Purchase& one) { products.push_back(one.productId); });
        services().store.buy(product, [&](auto answer) { answers.push_back(answer); });
        EXPECT_TRUE(answers.empty());
        // Longer than the other waits, to give the late payment time to arrive.
        device.wait(20);
        EXPECT_EQ(answers, std::vector{expected});
        EXPECT_EQ(products, Strings(delivered, gems));
    }
}

TEST(Store, APaidPurchaseComesAgainUntilItIsConfirmed) {
    Device device;
    device.wait(1);
    services().store.buy("com.farrowdene.brindova.coins200", [](auto) {});
    device.wait(1);  // and nobody was there to grant it
    Strings granted;
    // Run 0 is given the purchase and does not confirm it, run 1 is given it again and confirms,
    // and run 2 must get nothing: two grants in all.
    for (int run = 0; run < 3; ++run) {
        device.restart();
        services().store.purchased.add([&](const Purchase& one) {
            granted.push_back(one.productId);
            if (run == 1) services().store.confirm(one.transactionId);
        });
        services().store.restore([](bool reached) { EXPECT_TRUE(reached); });
        device.wait(1);
    }
    EXPECT_EQ(granted, Strings(2, "com.farrowdene.brindova.coins200"));
}

TEST(SignIn, AnswersOnceAndLastsOverARestart) {
    using enum LocalSignIn::Outcome;
    for (auto [outcome, succeeds] : {std::pair{SignsIn, true}, {Cancelled, false}, {NoNetwork, false}}) {
        Device device;
        device.local->signIn.outcome = outcome;
        std::vector<bool> answers;
        services().signIn.signIn({"public_profile", "email"}, [&](bool signedIn) { answers.push_back(signedIn); });
        EXPECT_TRUE(answers.empty());
        device.wait(1);
        EXPECT_EQ(answers, std::vector{succeeds});
        // Only a sign-in that succeeded may be remembered; after a cancelled or failed one the
        // player is still signed out.
        device.restart();
        EXPECT_EQ(services().signIn.isSignedIn(), succeeds);
        services().signIn.signOut();
        EXPECT_EQ(services().signIn.userId(), "");
    }
}

TEST(Preferences, KeepValuesOfEachKind) {
    Device device;
    auto& first = services().preferences;
    first.setInt("count", -3);
    first.setFloat("volume", 1);
    first.setFloat("sense", 0.7f);
    first.setBool("asked", true);
    first.setString("name", "Siti \xff \"\n");
    EXPECT_FALSE(std::filesystem::exists(device.folder / "preferences.json")) << "not at each call";
    device.wait(1.1);
    // Taken while the services still run and put back after they have ended, so what is read below
    // is the file from the timed save and not one written on the way out.
    std::filesystem::copy(device.folder / "preferences.json", device.folder / "copy");  // as after a crash
    device.local.reset();
    std::filesystem::rename(device.folder / "copy", device.folder / "preferences.json");
    device.restart();
    auto& again = services().preferences;
    EXPECT_EQ(again.getInt("count", 0), -3);
    EXPECT_EQ(again.getFloat("volume", 0), 1);
    EXPECT_EQ(again.getFloat("sense", 0), 0.7f);
    EXPECT_TRUE(again.getBool("asked", false));
    // Only the beginning is compared, because the byte \xff is not valid UTF-8 and may come back
    // as something else.
    EXPECT_TRUE(again.getString("name", "").starts_with("Siti "));
    EXPECT_EQ(again.getInt("name", 5), 5) << "another type";
    EXPECT_TRUE(again.getBool("missing", true));
    EXPECT_FALSE(again.has("missing"));
}

TEST(FullDisk, KeepsSettingsAndPurchasesWaitingUntilItHasRoom) {
    Device device;
    device.wait(1);
    // A folder with something in it stands where the new file would be written, so each save fails
    // just as it would on a full disk.
    for (auto name : {"preferences.json", "purchases.json"})
        std::filesystem::create_directories(device.folder / (std::string(name) + ".new") / "in the way");
    services().preferences.setInt("x", 5);
    services().store.buy("com.farrowdene.brindova.gems20", [](auto) {});
    device.wait(3);
    for (auto name : {"preferences.json", "purchases.json"}) {
        EXPECT_FALSE(std::filesystem::exists(device.folder / name));
        std::filesystem::remove_all(device.folder / (std::string(name) + ".new"));
    }
    // Nothing is set or bought again here: both must have remembered that they still have
    // something to save, and try again by themselves.
    device.wait(1.1);
    for (auto name : {"preferences.json", "purchases.json"})
        EXPECT_TRUE(std::filesystem::exists(device.folder / name)) << name;
}

TEST(Preferences, ABrokenFileIsKeptAside) {
    Device device;
    for (auto broken : {"", "{\"volume\": 0.", "[1, 2]"}) {
        // The old services have to be gone before the broken text is written, or their last save
        // could replace it.
        device.local.reset();
        files::write(device.folder / "preferences.json", broken);
        device.restart();
        services().preferences.setInt("x", 1);
        device.restart();
        EXPECT_EQ(services().preferences.getInt("x", 0), 1);
    }
    // The folder is the same in all three rounds, so the copies are numbered on and the third text
    // ends up in broken3.
    EXPECT_EQ(files::read(device.folder / "preferences.json.broken3"), "[1, 2]");
}

TEST(AdvertisingId, IsEmptyWithoutTracking) {
    Device device;
    Strings ids;
    for (bool isTrackingOn : {false, true}) {
        device.local->advertisingId.isTrackingOn = isTrackingOn;
        services().advertisingId.ask([&](auto& id, bool, auto&) { ids.push_back(id); });
        device.wait(1);
    }
    // The callback gets an answer in both rounds; without tracking the id in it is just empty.
    EXPECT_EQ(ids, (Strings{"", device.local->advertisingId.id}));
}

TEST(Browser, OpensOnlyPages) {
    Browser browser;
    // The $(x) has to arrive as it is written, which the comparison with opened checks at the end.
    Strings pages{"https://example.com/?a=1&b=$(x)", "market://details?id=com.farrowdene.brindova"};
    for (auto& page : pages) EXPECT_TRUE(browser.open(page));
    // Besides wrong kinds of address, these are an option instead of a page, a missing colon, and
    // a space or line break inside an otherwise good address.
    for (auto bad : {"", "file:///etc/passwd", "-h", "HTTPS//x", "https://a b", "https://a\nb", "javascript:alert(1)"})
        EXPECT_FALSE(browser.open(bad)) << bad;
    EXPECT_EQ(browser.opened, pages);
}
