/*
 * Holds DataSerializer to the .NET binary layout that save files have. Bytes builds such a stream
 * by hand: a record starts with a byte for its kind, and objects and texts carry ids by which
 * other records refer to them, before or after they are written. One test reads a stream put
 * together in unusual ways, two read whole saves, and the last expects Unreadable for streams that
 * break a rule or would grow too large. In a stream the order of the calls is the format, so none
 * can be moved.
 */
#include "save/object_graph.h"
#include "tests/save/trials.h"

#include <fstream>

namespace {

// Bytes by hand, as another program that knows the format would write them.
struct Bytes {
    std::string all;

    Bytes& byte(int value) {
        all += static_cast<char>(value);
        return *this;
    }
    Bytes& number(std::int32_t value) {
        // Copies the number as it lies in memory; the layout wants the low byte first, so this
        // counts on a little-endian machine.
        all.append(reinterpret_cast<const char*>(&value), sizeof value);
        return *this;
    }
    Bytes& text(std::string_view value) {
        // A length below 128 fits in one byte. Longer ones are spread over several, seven bits in
        // each, and have to be written by hand.
        EXPECT_LT(value.size(), 128u);
        all += static_cast<char>(value.size());
        all += value;
        return *this;
    }
    // An object of the game's own library, which has the number 2.
    Bytes& object(int id, std::string_view type, std::initializer_list<std::string_view> members, const Bytes& kinds) {
        // Writes the head of an object: kind 5, id, type, the names of the members, their kinds
        // and the library. The values are up to the caller and follow in the order of the names.
        byte(5).number(id).text(type).number(static_cast<int>(members.size()));
        for (auto member : members) text(member);
        all += kinds.all;
        return number(2);
    }
};
Bytes stream() {
    // Names 1 as the id of the root, so the first object has to carry it, and then gives the
    // number 2 to the library that object() refers to.
    return Bytes().byte(0).number(1).number(-1).number(1).number(0).byte(12).number(2).text("Older, Version=0.9");
}
// The first four say what sort of member follows, int32 says which primitive. A plain 2 among the
// kinds stands for any object.
constexpr int primitive = 0, anyText = 1, systemClass = 3, ownClass = 4, int32 = 8;

}  // namespace

TEST(SaveFile, ReadsWhatAnotherWriterWrote) {
    Bytes file = stream();
    // The kinds of the six members come first, one byte each. Only then follow the details for
    // those that need them: int32 for the gems, the type names for the lists and the power-ups,
    // and a library number for the latter. Any object and text need none.
    file.object(1, "GameData",
                {"_gems", "_taskRecord", "goneFeature", "_achievementRecord", "_powerUpNewData", "curTutorial"},
                Bytes()
                    .byte(primitive)
                    .byte(systemClass)
                    .byte(2)
                    .byte(systemClass)
                    .byte(ownClass)
                    .byte(anyText)
                    .byte(int32)
                    .text("System.Collections.Generic.List`1[[TaskRecord]]")
                    .text("System.Collections.Generic.List`1[[AchievementRecord]]")
                    .text("NewData_PowerUps")
                    .number(2));
    file.number(77);                                                    // gems
    file.byte(10);                                                      // no list of tasks
    // Nothing in GameData takes these, but the reader has to walk over all three to meet the next
    // member in the right place.
    file.byte(15).number(8).number(3).byte(2).byte(1).byte(2).byte(3);  // three bytes of a feature that is gone
    file.byte(9).number(5);                                             // the achievements come later
    // Written in place as the value of _powerUpNewData, while the list inside it is a reference to
    // 20, which comes near the end.
    file.object(9, "NewData_PowerUps", {"_powerUpRecordDataList"}, Bytes().byte(2)).byte(9).number(20);
    // The text has the id 10, by which an achievement borrows it below.
    file.byte(6).number(10).text("AyamTutorial");

    // Room for four, two of them used; the second is told by reference, the rest is one run of nulls.
    file.byte(4)
        .number(5)
        .text("System.Collections.Generic.List`1[[AchievementRecord]]")
        .number(3)
        .text("_items")
        .text("_size")
        .text("_version")
        .byte(ownClass)
        .byte(primitive)
        .byte(primitive)
        .text("AchievementRecord[]")
        .number(2)
        .byte(int32)
        .byte(int32)
        .byte(9)
        .number(6)
        .number(2)
        .number(9);
    // The array with id 6, in one dimension and with room for 4: references to 12 and 11, then a
    // run of 2 nulls, 2 + 2 = 4. The _size of 2 in the list above says how many count.
    file.byte(7)
        .number(6)
        .byte(0)
        .number(1)
        .number(4)
        .byte(ownClass)
        .text("AchievementRecord")
        .number(2)
        .byte(9)
        .number(12)
        .byte(9)
        .number(11)
        .byte(13)
        .byte(2);
    // The name is a reference to text 10, so this record is called "AyamTutorial", like the
    // tutorial.
    file.object(11, "AchievementRecord", {"achieveName", "hadClaim"}, Bytes().byte(anyText).byte(primitive).byte(1))
        .byte(9)
        .number(10)
        .byte(1);
    // Kind 1 takes over names and kinds from object 11 and gives just the values. 12 stands first
    // in the array, so "Served 100" becomes record 0 although it is written last.
    file.byte(1).number(12).number(11).byte(6).number(13).text("Served 100").byte(0);

    // An enumeration lies within its record, and has a number below 0.
    file.byte(1).number(20).number(5).byte(9).number(21).number(1).number(1);
    file.byte(16).number(21).number(1);
    file.object(22, "PowerUpRecordData", {"_type", "_amount"},
                Bytes().byte(ownClass).byte(primitive).text("PowerUpType").number(2).byte(int32));
    // The 3 belongs to the enumeration and means DoubleProfit; the 5 is already the _amount of
    // record 22 around it.
    file.object(-1, "PowerUpType", {"value__"}, Bytes().byte(primitive).byte(int32)).number(3).number(5);
    // Kind 11 ends the stream; what comes after it must not be looked at.
    file.byte(11);
    file.all += "the rest of a longer, older file";

    auto data = DataSerializer::read<GameData>(file.all);
    EXPECT_EQ(data->gems, 77);
    EXPECT_TRUE(data->taskRecord.empty());
    EXPECT_EQ(data->curTutorial, "AyamTutorial");
    ASSERT_EQ(data->achievementRecord.size(), 2u);
    EXPECT_EQ(data->achievementRecord[0].achieveName, "Served 100");
    EXPECT_EQ(data->achievementRecord[1].achieveName, "AyamTutorial");
    EXPECT_TRUE(data->achievementRecord[1].hadClaim);
    ASSERT_EQ(data->powerUpNewData.records.size(), 1u);
    EXPECT_EQ(data->powerUpNewData.records[0].type, PowerUpType::DoubleProfit);
    EXPECT_EQ(data->powerUpNewData.records[0].amount, 5);
    EXPECT_TRUE(data->isBurgerLock) << "what the file lacks is as in a new game";
    // The file has no burgerData at all, so this is the value of a new game.
    EXPECT_EQ(data->burgerData.unlockItem, 9);
}

TEST(SaveFile, KeepsEveryValue) {
    auto bytes = DataSerializer::write(trials::finishedGame());
    auto data = DataSerializer::read<GameData>(bytes);
    // Writing again what was read shows any value that the reader drops. One that the writer
    // leaves out would be missing on both sides, so a few are also compared with what was put in.
    EXPECT_EQ(DataSerializer::write(*data), bytes);
    EXPECT_EQ(data->totalMoney, 12345.5f);
    EXPECT_EQ(data->sarawakData.getLevelScoreRecord(30).playerHighScore, 3000);
    EXPECT_EQ(data->keyValueTable["BGM"], StoredValue(0.25f));
    EXPECT_EQ(data->powerUpNewData.records[1].type, PowerUpType::DoubleProfit);
}

// Players still have files like this one. Never write it anew; a new layout gets a file of its own.
TEST(SaveFile, ReadsTheFirstPlayersFile) {
    auto bytes = files::read(PROJECT_DIR "/tests/save/first_players_file.dat");
    // ASSERT, as the next line needs the bytes.
    ASSERT_TRUE(bytes);
    auto data = DataSerializer::read<GameData>(*bytes);
    EXPECT_EQ(data->gems, 77);
    EXPECT_EQ(data->totalMoney, 12345.5f);
    EXPECT_EQ(data->totalPlayTime, 360'000);
    EXPECT_FALSE(data->isBurgerLock);
    EXPECT_TRUE(data->isPizzaLock);
    EXPECT_EQ(data->keyValueTable["Language"], StoredValue("Malay"));
    EXPECT_TRUE(data->isTransactionRecordExist("order-59"));
    EXPECT_TRUE(data->getAchievementRecord("Achievement 7").hadAchieve);
    EXPECT_EQ(data->powerUpNewData.records.at(0).amount, 3);
    EXPECT_EQ(data->kitchenData.getPriceDataRecord("Item 3", 0).price, 12.5f);
    // Pointers, because the stalls are of different types and a list of StallRecord would hold
    // cut-down copies.
    for (StallRecord* stall : std::initializer_list<StallRecord*>{
             &data->kitchenData, &data->boutiqueData, &data->breakfastData, &data->malaySnackData, &data->burgerData,
             &data->grillData, &data->noodlesData, &data->sarawakData, &data->dimsumData, &data->indianData,
             &data->lokLokData, &data->bakeryData, &data->pizzaData, &data->newNasiLemakData}) {
        EXPECT_EQ(stall->customerserve, 1500);
        EXPECT_TRUE(stall->isAllLevelsCompleted());
        // A level above 3 would not do for this loop: the getter brings 5 down to 3 for some of
        // these stalls.
        EXPECT_EQ(stall->getUpgradeItemRecord("Item 24").level, 3);
        EXPECT_EQ(stall->getUpgradeTimeRecords("Sofa"), 1.7e9);
    }
}

TEST(SaveFile, RefusesWhatIsNoSave) {
    // A root with a single member. The closing 11 is left to the value, so that a case can do
    // without it.
    auto root = [](std::string_view member, const Bytes& kind, const Bytes& value) {
        Bytes file = stream();
        file.object(1, "GameData", {member}, kind);
        file.all += value.all;
        return file;
    };
    // Declared as any object, so the reader cannot rely on the declaration and has to check the
    // type that the value itself brings.
    Bytes anything = Bytes().byte(2);
    Bytes deep = root("_kitchenData", anything, {});
    // Each object is the one member of the object before it, 40,000 deep; a reader that calls
    // itself for each without a bound could run out of stack. Ids start at 3 because 1 is the root
    // and 2 the library.
    for (int i = 0; i < 40'000; ++i) deep.object(i + 3, "GameData_Kitchen", {"lastRealTime"}, anything);

    // One long text, and a list that holds it as often as the file has room for references.
    Bytes swollen = root("_achievementRecord", anything, Bytes().byte(9).number(5));
    constexpr int many = 100'000;
    swollen.byte(4)
        .number(5)
        .text("System.Collections.Generic.List`1")
        .number(2)
        .text("_items")
        .text("_size")
        .byte(2)
        .byte(primitive)
        .byte(int32)
        .byte(9)
        .number(6)
        .number(many);
    swollen.object(7, "AchievementRecord", {"achieveName"}, anything).byte(6).number(8);
    // The length by hand, as text() stops at 127: the low seven bits of the three bytes give 0, 0
    // and 64, and 64 << 14 is 1 << 20.
    swollen.all += "\x80\x80\x40" + std::string(1 << 20, 'x');
    swollen.byte(16).number(6).number(many);
    // Five bytes for each place, so the file stays below 2 MB, while a copy of the text for each
    // of the 100,000 records would take about 100 GB.
    for (int i = 0; i < many; ++i) swollen.byte(9).number(7);

    // Apart from the cut one, the cases with a root member are closed by 11 or refused for their
    // size, so a missing end is not what gives them away. The list of 2 billion is consistent in
    // itself: one run of 0x7FFFFFFF nulls fills it in a few bytes, so it takes a bound on the
    // count to refuse it.
    const std::pair<const char*, Bytes> cases[] = {
        {"nothing", {}},
        {"a text", Bytes().text("Gerai")},
        {"another root", stream().object(1, "TaskRecord", {}, {}).byte(11)},
        {"cut before its end", root("_gems", Bytes().byte(primitive).byte(int32), Bytes().number(5))},
        {"a text for a number", root("_gems", anything, Bytes().byte(6).number(3).text("5").byte(11))},
        {"one stall for another",
         root("_kitchenData", anything, Bytes().object(3, "GameData_Burger", {}, {}).byte(11))},
        {"a reference to nothing", root("_kitchenData", anything, Bytes().byte(9).number(99).byte(11))},
        {"an object of itself", root("_kitchenData", anything, Bytes().byte(9).number(1).byte(11))},
        {"a list of 2 billion",
         root("_taskRecord", anything,
              Bytes().byte(16).number(3).number(0x7FFFFFFF).byte(14).number(0x7FFFFFFF).byte(11))},
        {"objects within objects", deep},
        {"one text in many places", swollen.byte(11)},
    };
    for (auto& [what, file] : cases) EXPECT_THROW(DataSerializer::read<GameData>(file.all), Unreadable) << what;
}
