/*
 * Tries what is left of a game when its file is damaged, the disk is full or the process is killed
 * in the middle of a save. The failures are real ones: a limit on the size of files, a folder
 * where the new file should go, a kill at a random moment. SaveData::forget() plays the restart,
 * since the next gameData() then has to come from the file. What the player is told arrives
 * through troubleEvent.
 */
#include "engine/core/clock.h"
#include "save/game_data_player_prefs.h"
#include "tests/save/trials.h"

#include <sys/resource.h>
#include <thread>

namespace {

std::string trouble;  // what the player was told last

void listen() {
    SaveData::troubleEvent.add([](const std::string& key) { trouble = key; });
}

}  // namespace

TEST(SaveData, BrokenFilesAreKeptAsideAndThePlayerIsTold) {
    // A fixed seed, so that a file that fails will fail again in the next run.
    std::mt19937 dice(1);
    auto good = DataSerializer::write(trials::finishedGame());
    for (int i = 0; i < 300; ++i) ASSERT_EQ(trials::startWith(trials::damaged(good, dice)), "") << "file " << i;

    trials::startWith("not a save");
    // After a broken file the game can be played and saved, while the old bytes stay in a file
    // aside.
    SaveData::gameData().gems = 5;
    EXPECT_TRUE(SaveData::save());
    ASSERT_EQ(trials::filesKeptAside().size(), 1u);
    EXPECT_EQ(files::read(trials::filesKeptAside()[0]), "not a save");
    SaveData::forget();
    EXPECT_EQ(SaveData::gameData().gems, 5);
}

TEST(SaveData, AGameKilledWhileSavingKeepsItsProgress) {
    // Without the cloud, what is found can come from the file alone.
    SaveData::setCloudOn(false);
    SaveData::gameData().gems = 1;
    ASSERT_TRUE(SaveData::save());
    std::mt19937 dice(2);
    // Each round tries to save one more than was last found and is killed after 0 to 9999
    // microseconds. Either number may turn up, depending on how far it got, but nothing lower than
    // the last.
    for (int i = 0, last = 1; i < 40; ++i) {
        int found = trials::killWhileSaving(last + 1, std::chrono::microseconds(dice() % 10'000));
        ASSERT_GE(found, last);
        last = found;
    }
}

TEST(SaveData, AFullDiskLeavesTheOldFileWhole) {
    listen();
    SaveData::setCloudOn(false);
    SaveData::gameData().gems = 1;
    ASSERT_TRUE(SaveData::save());
    EXPECT_EQ(trouble, "");

    // Going past the limit raises this signal, which would end the process; ignored, the write
    // returns an error instead.
    signal(SIGXFSZ, SIG_IGN);
    // Lowers the soft limit to 1000 bytes, too few for a save.
    rlimit room{1000, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &room);
    SaveData::gameData().gems = 2;
    EXPECT_FALSE(SaveData::save());
    EXPECT_EQ(trouble, "Message_SaveFailed");
    EXPECT_EQ(SaveData::gameData().gems, 2) << "play goes on";

    SaveData::forget();
    EXPECT_EQ(SaveData::gameData().gems, 1);
}

TEST(SaveData, NeverWritesWhatItCouldNotReadAgain) {
    listen();
    // Two ways to be too big: 5 MiB in a single text, or 100,000 records that take few bytes each.
    for (bool tooLong : {true, false}) {
        SaveData::gameData().gems = 1;
        ASSERT_TRUE(SaveData::save());
        SaveData::gameData().gems = 2;
        if (tooLong)
            SaveData::gameData().curTutorial.assign(5 << 20, 'x');
        else
            SaveData::gameData().taskRecord.resize(100'000);  // few bytes, but too many values
        // Cleared, or the second round would pass on the message of the first.
        trouble = "";
        EXPECT_FALSE(SaveData::save());
        EXPECT_EQ(trouble, "Message_SaveFailed");
        // Also rids the game of the oversized value before the next round.
        SaveData::forget();
        EXPECT_EQ(SaveData::gameData().gems, 1);
    }
}

TEST(SaveData, FailuresInTheBackgroundAreToldOnce) {
    int told = 0;
    SaveData::troubleEvent.add([&](const std::string&) { ++told; });
    // A folder with something in it stands under the name of the new file, so writing there fails.
    std::filesystem::create_directories(SaveData::path().string() + ".new/in the way");
    for (int gems = 1; gems <= 3; ++gems) {
        SaveData::gameData().gems = gems;
        // True although the write fails: it says that a save was started, not how it ended.
        ASSERT_TRUE(SaveData::saveChangesInBackground());
        SaveData::forget();
    }
    EXPECT_EQ(told, 1);
}

TEST(SaveData, WhatAFullDiskRefusedIsWrittenOnceThereIsRoom) {
    const std::filesystem::path obstacle = SaveData::path().string() + ".new";
    for (bool inBackground : {true, false}) {
        std::filesystem::create_directories(obstacle / "in the way");
        SaveData::gameData().gems += 5;
        // In the background the failure shows later, so the call itself says true; the direct save
        // says false at once, hence the `!`.
        EXPECT_TRUE(inBackground ? SaveData::saveChangesInBackground() : !SaveData::save());
        while (!SaveData::hasFailed()) std::this_thread::yield();
        std::filesystem::remove_all(obstacle);
        const int gems = SaveData::gameData().gems;
        EXPECT_TRUE(SaveData::saveChangesInBackground()) << "though nothing has changed since";
        SaveData::forget();
        EXPECT_EQ(SaveData::gameData().gems, gems);
        EXPECT_FALSE(SaveData::hasFailed());
    }
}

TEST(SaveData, CountsTheTimePlayed) {
    Time::reset();
    // 600 steps of 0.1 make 60 seconds; the 100 steps further down bring it to 70.
    for (int i = 0; i < 600; ++i) Time::advance(0.1);
    SaveData::save();
    EXPECT_NEAR(SaveData::gameData().totalPlayTime, 60, 0.1);
    for (int i = 0; i < 100; ++i) Time::advance(0.1);
    SaveData::save();
    // No time passes between these two saves, so the second must not count the last 10 seconds
    // again.
    SaveData::save();
    SaveData::forget();
    EXPECT_NEAR(SaveData::gameData().totalPlayTime, 70, 0.1);
}

TEST(GameDataPlayerPrefs, ReadsOneTypeAsAnother) {
    using Prefs = GameDataPlayerPrefs;
    struct Case {
        StoredValue value;
        int whole;
        float number;
        const char* text;
    };
    // Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. 3e9 is beyond an int, so the
    // caller's -1 comes back. A text has to be a whole number as it stands: "2.5" can be read as a
    // float but not as an int, and "2,5" as neither.
    const Case cases[] = {
        {3, 3, 3, "3"},       {2.5f, 2, 2.5f, "2.5"},   {3.5f, 4, 3.5f, "3.5"}, {3e9f, -1, 3e9f, "3000000000"},
        {"12", 12, 12, "12"}, {"2.5", -1, 2.5f, "2.5"}, {"2,5", -1, -1, "2,5"}, {"abc", -1, -1, "abc"},
    };
    for (auto& [value, whole, number, text] : cases) {
        SaveData::gameData().keyValueTable["x"] = value;
        EXPECT_EQ(Prefs::getInt("x", -1), whole) << text;
        EXPECT_EQ(Prefs::getFloat("x", -1), number) << text;
        EXPECT_EQ(Prefs::getString("x", ""), text);
    }
    Prefs::deleteKey("x");
    EXPECT_EQ(Prefs::getInt("x", 7), 7);
    EXPECT_FALSE(Prefs::hasKey("x"));
}
