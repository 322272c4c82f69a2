#pragma once

// What can happen to a player's file. The tests try some hundred cases, tools/save_torture all that one likes.

#include "engine/platform/files.h"
#include "engine/platform/services/services.h"
#include "save/save_data.h"

#include <sys/wait.h>
#include <unistd.h>
#include <csignal>
#include <random>

namespace trials {

// All thirty levels of every stall played, everything bought.
inline GameData finishedGame() {
    GameData data;
    data.gems = 77;
    data.totalMoney = 12345.5f;
    data.totalPlayTime = 360'000;
    data.curTutorial = "AyamTutorial";
    data.isBurgerLock = false;
    auto play = [](StallRecord& stall, bool classic) {
        stall.customerserve = 1500;
        for (int level = 1; level <= 30; ++level) stall.getLevelScoreRecord(level, 100 * level, 1);
        for (int i = 0; i < 25; ++i) {
            auto name = "Item " + std::to_string(i);
            stall.getUpgradeItemRecord(name, 3, true, 2.5f);
            if (!classic) continue;
            stall.getPriceDataRecord(name, 12.5f);
            stall.getCookingTimeRecord(name, 7);
        }
        stall.setUpgradeTimeRecords("Sofa", 1.7e9);
    };
    for (StallRecord* stall : std::initializer_list<StallRecord*>{
             &data.kitchenData, &data.boutiqueData, &data.breakfastData, &data.malaySnackData, &data.burgerData,
             &data.grillData, &data.noodlesData, &data.sarawakData})
        play(*stall, true);
    for (StallRecord* stall :
         std::initializer_list<StallRecord*>{&data.dimsumData, &data.indianData, &data.lokLokData, &data.bakeryData,
                                             &data.pizzaData, &data.newNasiLemakData})
        play(*stall, false);
    for (int i = 0; i < 60; ++i) {
        auto number = std::to_string(i);
        data.getAchievementRecord("Achievement " + number).hadAchieve = true;
        data.getTaskRecord("Task " + number);
        data.getDailyLoginRecord("Day " + number).hadClaim = true;
        data.recordTransaction("gems20", "order-" + number);
        data.keyValueTable["Tutorial " + number] = i;
    }
    data.keyValueTable["BGM"] = 0.25f;
    data.keyValueTable["Language"] = "Malay";
    data.powerUpNewData.getRecordData("p1", "Instant cook", PowerUpType::InstantCook, false, 20).amount = 3;
    data.powerUpNewData.getRecordData("p2", "Double profit", PowerUpType::DoubleProfit, true, 0).amount = 1;
    return data;
}

// Bytes flipped, cut off, repeated, or numbers blown up.
inline std::string damaged(std::string bytes, std::mt19937& dice) {
    auto upTo = [&](std::size_t end) { return std::uniform_int_distribution<std::size_t>(0, end - 1)(dice); };
    for (auto times = 1 + upTo(4); times > 0 && bytes.size() > 8; --times) {
        auto place = upTo(2) ? upTo(bytes.size() - 4) : upTo(std::min<std::size_t>(bytes.size() - 4, 4000));
        switch (upTo(5)) {
        case 0: bytes[place] ^= static_cast<char>(1 << upTo(8)); break;
        case 1: bytes[place] = static_cast<char>(upTo(20)); break;  // most kinds of record
        case 2: {
            static constexpr std::int32_t numbers[] = {-1, 0x7FFFFFFF, -0x7FFFFFFF - 1, 1 << 24, 200'000, 0, 1};
            std::memcpy(&bytes[place], &numbers[upTo(std::size(numbers))], 4);
            break;
        }
        case 3: bytes.insert(place, bytes.substr(upTo(bytes.size()), upTo(300))); break;
        case 4: bytes.resize(place); break;
        }
    }
    return bytes;
}

inline std::vector<std::filesystem::path> filesKeptAside() {
    std::vector<std::filesystem::path> kept;
    for (auto& entry : std::filesystem::directory_iterator(files::playerFolder()))
        if (entry.path().filename().string().starts_with("DataSave.dat.broken")) kept.push_back(entry);
    return kept;
}

// The game meets this file at its start: it reads it, or keeps it aside, starts anew and says so. Tells what went
// wrong.
inline std::string startWith(const std::string& bytes) {
    for (auto& old : filesKeptAside()) std::filesystem::remove(old);
    std::ofstream(SaveData::path(), std::ios::binary) << bytes;
    SaveData::forget();
    bool told = false;
    SaveData::troubleEvent.clear();
    SaveData::troubleEvent.add([&](const std::string&) { told = true; });
    SaveData::load();
    static double now = 0;
    for (int second = 0; second < 3; ++second) answerServices(++now);  // the cloud may have a better copy
    SaveData::troubleEvent.clear();
    auto kept = filesKeptAside();
    if (kept.empty()) return told ? "told of trouble, but nothing was kept" : "";
    if (!told) return "the player was not told";
    return kept.size() == 1 && files::read(kept[0]) == bytes ? "" : "the file kept aside is not the one that was there";
}

// A game that does nothing but save is killed some time later. Tells which of its saves is found then; -1: none.
inline int killWhileSaving(int firstSave, std::chrono::microseconds later) {
    pid_t game = fork();
    if (game == 0) {
        for (int i = firstSave;; ++i) {
            SaveData::gameData().gems = i;
            SaveData::save();
        }
    }
    usleep(later.count());
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    SaveData::forget();
    return std::filesystem::exists(SaveData::path()) && filesKeptAside().empty() ? int{SaveData::gameData().gems} : -1;
}

}  // namespace trials
