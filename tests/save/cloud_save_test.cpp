/*
 * Plays two phones with one: putInCloud leaves what the other phone saved, SaveData holds the game
 * of this one, and coinsAfterRestart tells which of them the game goes on with. The time played
 * decides between the copies, the coins merely show whose copy it is. The cloud answers through
 * callbacks, and phone.finish() sees them through, so it stands before a check that depends on
 * them.
 */
#include "save/cloud_save.h"
#include "engine/platform/files.h"
#include "engine/platform/services/services.h"
#include "save/save_data.h"

#include <gtest/gtest.h>

namespace {

struct Cloud : testing::Test {
    LocalServices phone;

    // What the player's other phone has saved.
    void putInCloud(int coins, float playTime) {
        GameData copy;
        copy.totalMoney = static_cast<float>(coins);
        copy.totalPlayTime = playTime;
        // Signing in has to be finished before the write.
        phone.cloud.signIn([](bool) {});
        phone.finish();
        // The write is left open here; the next finish() of the test completes it. The time goes
        // along beside the bytes as well as inside them.
        phone.cloud.write({DataSerializer::write(copy), playTime}, [](bool) {});
    }
    CloudSlot::Contents inCloud() {
        CloudSlot::Contents found;
        phone.cloud.read([&](auto there) { found = there.value(); });
        // The callback writes into the local `found`, so it has to be done before this returns.
        phone.finish();
        return found;
    }
    int coinsAfterRestart() {
        SaveData::forget();
        SaveData::load();
        phone.finish();
        return static_cast<int>(SaveData::gameData().totalMoney);
    }
    // Changes the game in memory; it takes a SaveData::save() to get it to the file or the cloud.
    void play(int coins, float playTime) {
        SaveData::gameData().totalMoney = static_cast<float>(coins);
        SaveData::gameData().totalPlayTime = playTime;
    }
};

}  // namespace

TEST_F(Cloud, TheCopyPlayedLongerWins) {
    struct Case {
        float cloudTime;
        int coins;
    };
    // This phone has played for 100. At 99 and at an equal 100 its own 10 coins stay; 101 brings
    // the 500 from the cloud.
    for (auto [cloudTime, coins] : {Case{99, 10}, {100, 10}, {101, 500}}) {
        GameData here;
        here.totalMoney = 10;
        here.totalPlayTime = 100;
        // Written past SaveData, so that the cloud hears nothing of this game.
        files::write(SaveData::path(), DataSerializer::write(here));
        putInCloud(500, cloudTime);
        EXPECT_EQ(coinsAfterRestart(), coins) << cloudTime;
    }
    // The cloud still has the 101 of the last round, so a save with 50 must not replace it.
    play(10, 50);
    SaveData::save();
    std::filesystem::remove(SaveData::path());
    EXPECT_EQ(coinsAfterRestart(), 500) << "a shorter game never replaces the copy in the cloud";
}

TEST_F(Cloud, TellsWhatBecameOfADamagedFile) {
    std::string told;
    SaveData::troubleEvent.add([&](const std::string& trouble) { told += trouble; });
    // The order counts: the first round needs a cloud with nothing in it, the second fills it.
    for (auto [isThere, coins, message] :
         {std::tuple{false, 0, "Message_SaveBroken"}, {true, 500, "Message_SaveFromCloud"}}) {
        if (isThere) putInCloud(500, 100);
        files::write(SaveData::path(), "no save");
        EXPECT_EQ(coinsAfterRestart(), coins);
        // Emptied for the next round. As the handler appends, two messages in one round would show
        // too.
        EXPECT_EQ(std::exchange(told, ""), message);
    }
}

TEST_F(Cloud, ALostPhoneIsNoLostGame) {
    SaveData::load();
    phone.finish();
    play(30, 60);
    SaveData::save();  // and the game is closed before any answer
    // From here on the game can come from the cloud alone.
    std::filesystem::remove(SaveData::path());
    EXPECT_EQ(inCloud().playTime, 60);
    EXPECT_TRUE(inCloud().description.starts_with("Saved game at ")) << inCloud().description;
    EXPECT_EQ(coinsAfterRestart(), 30);
}

TEST_F(Cloud, TheOtherPhoneMaySaveMeanwhile) {
    SaveData::load();
    phone.finish();
    play(10, 60);
    // Put there after the load, so the game in memory knows nothing of it. Its 60 must not
    // overwrite the 1000.
    putInCloud(500, 1000);
    CloudSave::refresh();  // this one is taken up again
    phone.finish();
    SaveData::save();
    phone.finish();
    EXPECT_EQ(inCloud().playTime, 1000);
}

TEST_F(Cloud, ABrokenCopyIsNoCopy) {
    putInCloud(0, 0);
    // By its time of 1000 this would win against the 60 here; it has to lose because its bytes
    // cannot be read.
    phone.cloud.write({"no save", 1000}, [](bool) {});
    play(10, 60);
    SaveData::setCloudOn(true);
    SaveData::save();
    EXPECT_EQ(coinsAfterRestart(), 10);
}

TEST_F(Cloud, WithoutItTheStartStillCompletes) {
    for (bool reachable : {true, false}) {
        // Signing in fails in both rounds; in the second the cloud is out of reach as well.
        phone.cloud.acceptsSignIn = false;
        phone.cloud.isReachable = reachable;
        std::string trouble;
        int loads = 0, resets = 0;
        SaveData::troubleEvent.add([&](const std::string& key) { trouble = key; });
        SaveData::loadCompletedEvent.add([&] { ++loads; });
        SaveData::resetEvent.add([&] { ++resets; });
        SaveData::load();
        phone.finish();
        EXPECT_EQ(loads, 1);

        play(3, 60);
        // The file on the phone is written even so.
        EXPECT_TRUE(SaveData::save());
        SaveData::reset();
        phone.finish();
        EXPECT_EQ(resets, 0) << "the copy in the cloud would bring it all back";
        EXPECT_EQ(trouble, "Message_ResetFailed");
        EXPECT_EQ(coinsAfterRestart(), 3);
        // The handlers hold references to variables of this round, so they have to go before the
        // round ends.
        SaveData::troubleEvent.clear();
        SaveData::loadCompletedEvent.clear();
        SaveData::resetEvent.clear();
    }
}

TEST_F(Cloud, ResetIsForGood) {
    for (bool cloud : {true, false}) {
        putInCloud(500, 1000);
        ASSERT_EQ(coinsAfterRestart(), 500);
        SaveData::setCloudOn(cloud);
        SaveData::save();
        SaveData::reset();
        phone.finish();
        EXPECT_EQ(SaveData::gameData().totalMoney, 0);
        EXPECT_EQ(coinsAfterRestart(), 0) << (cloud ? "with" : "without") << " cloud";
        EXPECT_EQ(SaveData::cloudOn(), cloud);
        // With the cloud on, the reset empties the copy there. With it off the copy stays, and the
        // restart above still must not bring it back.
        EXPECT_EQ(inCloud().bytes.empty(), cloud);
    }
}

TEST_F(Cloud, TellsWhetherItTookTheSave) {
    std::vector<bool> answers;
    CloudSave::gameDataSavedEvent.add([&](bool saved) { answers.push_back(saved); });
    auto save = [&](float playTime) {
        play(10, playTime);
        SaveData::save();
        phone.finish();
    };
    putInCloud(500, 150);
    save(100);
    save(150);
    CloudSave::logout();
    save(200);
    // 100 is shorter than the 150 in the cloud and is refused, an equal 150 is taken, and after
    // the logout even 200 is not.
    EXPECT_EQ(answers, (std::vector{false, true, false}));
}
