/*
 * Pins down how the records inside a save behave. The getters make a record that is missing and
 * hand out a reference, so what a caller changes is found again by the next call; the arguments
 * that come from the design count for a new record. The rest is about limits: what is refused,
 * brought down to a bound or kept apart.
 */
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

TEST(StallRecord, IsMadeFromTheDesignOnceAndThenKept) {
    GameData_Kitchen kitchen;
    auto& wok = kitchen.getUpgradeItemRecord("Wok", 1, true);
    auto& price = kitchen.getPriceDataRecord("Nasi Lemak", 12);
    // So many new records that a plain vector would have moved its elements; the references taken
    // above have to stay good, as they are written through next.
    for (int i = 0; i < 200; ++i) kitchen.getUpgradeItemRecord("Item " + std::to_string(i));
    wok.level = 2;
    price.price = 15;
    EXPECT_EQ(kitchen.getUpgradeItemRecord("Wok", 1, true).level, 2);
    EXPECT_EQ(kitchen.getPriceDataRecord("Nasi Lemak", 12).price, 15);
    // 200 and the wok: asking for it again added nothing.
    EXPECT_EQ(kitchen.upgradeItemRecords.size(), 201u);
}

TEST(StallRecord, OnlySomeStallsBringHighItemLevelsDown) {
    GameData data;
    for (auto [stall, level] : std::initializer_list<std::pair<StallRecord*, int>>{
             {&data.indianData, 3}, {&data.newNasiLemakData, 3}, {&data.lokLokData, 5}, {&data.burgerData, 5}}) {
        // Put in directly, past the getter, which is what brings 5 down to 3 for two of the
        // stalls.
        stall->upgradeItemRecords.push_back({"Pot", 5});
        EXPECT_EQ(stall->getUpgradeItemRecord("Pot").level, level);
    }
}

TEST(StallRecord, AllLevelsNeedAScore) {
    StallRecord stall;
    for (int level = 1; level <= 30; ++level) stall.getLevelScoreRecord(level, 10, 1);
    // One level of the 30 without a score is enough for a no, and a score of 1 is enough for a
    // yes.
    stall.getLevelScoreRecord(30).playerHighScore = 0;
    EXPECT_FALSE(stall.isAllLevelsCompleted());
    stall.getLevelScoreRecord(30).playerHighScore = 1;
    EXPECT_TRUE(stall.isAllLevelsCompleted());
}

TEST(StallRecord, Timers) {
    StallRecord stall;
    EXPECT_EQ(stall.getUpgradeTimeRecords("Sofa"), 0);
    stall.setUpgradeTimeRecords("Sofa", 1.7e9);
    stall.setUpgradeTimeRecords("Lamp", 1.8e9);
    EXPECT_EQ(stall.getUpgradeTimeRecords("Sofa"), 1.7e9);
    // 0 is also the answer for a timer that was never set, so checkUpgradeTimeRecord has to tell
    // the two apart.
    stall.setUpgradeTimeRecordAsZero("Sofa");
    EXPECT_TRUE(stall.checkUpgradeTimeRecord("Sofa")) << "over, but not yet collected";
    stall.deleteUpgradeTimeRecords("Sofa");
    EXPECT_FALSE(stall.checkUpgradeTimeRecord("Sofa"));
    EXPECT_EQ(stall.getUpgradeTimeRecords("Lamp"), 1.8e9);
}

TEST(GameData, TakesNoMoreThanThereIs) {
    GameData data;
    data.gems = 5;
    data.gems -= 8;
    EXPECT_EQ(data.gems, 0);
    data.totalMoney = -0.5f;
    EXPECT_EQ(data.totalMoney, 0);
}

TEST(GameData, APurchaseIsRecordedOnce) {
    GameData data;
    // One of the four is kept: the second repeats order "a", the third has no product and the
    // fourth no order.
    for (auto [product, order] : {std::pair{"gems20", "a"}, {"gems20", "a"}, {"", "b"}, {"gems20", ""}})
        data.recordTransaction(product, order);
    EXPECT_EQ(data.transactionRecords.size(), 1u);
    EXPECT_TRUE(data.isTransactionRecordExist("a"));
}

TEST(GameData, PowerUpStocksOutliveARenaming) {
    GameData data;
    data.powerUpNewData.getRecordData("p1", "Fast", PowerUpType::InstantCook, false, 20).amount = 3;
    // The id "p1" finds the record. Name and infinite are taken over from the call, the stock of 3
    // stays.
    auto& record = data.powerUpNewData.getRecordData("p1", "Instant", PowerUpType::InstantCook, true, 0);
    EXPECT_EQ(record.amount, 3);
    EXPECT_EQ(record.name, "Instant");
    EXPECT_EQ(record.infinite, 1);
}

TEST(TutorialState, AHalfDoneTutorialStartsOver) {
    using Prefs = GameDataPlayerPrefs;
    // The preferences belong to the game in SaveData, so a GameData of the test's own would not do
    // here.
    auto& kitchen = SaveData::gameData().kitchenData;
    Prefs::setInt("DraggingTutorial", 3);
    EXPECT_FALSE(kitchen.tutorialDragging.done());
    // Stopped at 3, short of the 6 that setDone writes, so the key is dropped and the tutorial
    // begins anew.
    kitchen.tutorialDragging.settle();
    EXPECT_FALSE(Prefs::hasKey("DraggingTutorial"));
    kitchen.tutorialDragging.setDone(true);
    EXPECT_EQ(Prefs::getInt("DraggingTutorial", 0), 6);
    EXPECT_TRUE(kitchen.tutorialDragging.done());
    EXPECT_FALSE(kitchen.tutorialKitchenUpgrade.done());
    Prefs::setInt("FirstTimeItem", 0);
    EXPECT_TRUE(kitchen.tutorialKitchenUpgrade.done()) << "being there is enough";
}
