#pragma once

#include "save/data_serializer.h"
#include "save/stall_records.h"

#include <limits>

enum class PowerUpType {
    None,
    InstantCook,
    BurntPrevention,
    DoubleProfit,
    TripleProfit,
    DoubleCustomerTime,
    InfiniteCustomerTime
};
const Names& namesOf(PowerUpType);

// The stock of one boost. Its ID finds it; the rest but the amount is a copy of the catalogue.
struct PowerUpRecordData {
    std::string ID, name;
    PowerUpType type = PowerUpType::None;
    int infinite = 0;    // 1: lasts until the level is left
    float duration = 0;  // seconds
    int amount = 0;
    static void describe(Type<PowerUpRecordData>&);
};

struct NewData_PowerUps {
    bool isFirstTimeUsePowerUp = true;  // boosts were not explained yet
    std::deque<PowerUpRecordData> records;

    // Made with an empty stock when it is the first of its ID; else brought up to date with the catalogue.
    PowerUpRecordData& getRecordData(const std::string& ID, const std::string& name, PowerUpType type, bool infinite,
                                     float duration);
    static void describe(Type<NewData_PowerUps>&);
};

// Boosts as an older version kept them. Nothing fills these now, but players' files hold them.
struct PowerUpRecords {
    std::string name;
    int level = 0;
    int storedAmount = 0;
    bool unlock = false;
    static void describe(Type<PowerUpRecords>&);
};
struct GameData_PowerUps {
    std::deque<PowerUpRecords> powerUpsAmount;
    PowerUpRecords& getBoosterRecord(const std::string& name, int level, int storedAmount, bool unlock);
    static void describe(Type<GameData_PowerUps>&);
};

// A goal that pays a reward: reached, and paid out.
struct RewardRecord {
    std::string achieveName;
    bool hadAchieve = false;
    bool hadClaim = false;
};
struct AchievementRecord : RewardRecord {
    static void describe(Type<AchievementRecord>&);
};
struct TaskRecord : RewardRecord {
    static void describe(Type<TaskRecord>&);
};
struct DailyLoginRecord : RewardRecord {
    static void describe(Type<DailyLoginRecord>&);
};

struct PurchaseTransactionRecord {
    std::string userId, productId, transactionId;
    static void describe(Type<PurchaseTransactionRecord>&);
};

// Coins, gems and counters: whatever is taken away, 0 is the least, and they never overflow.
template <class T>
class NeverNegative {
public:
    operator T() const { return value; }
    NeverNegative& operator=(double wanted) {
        value = wanted > 0 ? static_cast<T>(std::min<double>(wanted, std::numeric_limits<T>::max())) : 0;
        return *this;
    }
    NeverNegative& operator+=(T more) { return *this = static_cast<double>(value) + more; }
    NeverNegative& operator-=(T less) { return *this = static_cast<double>(value) - less; }

    T& stored() { return value; }

private:
    T value = 0;
};

// All progress of the player: what "DataSave.dat" and its cloud copy hold.
// Loading and resetting replace it, so ask SaveData::gameData() each time and keep no reference to it.
struct GameData {
    float lasTimeLogged = 0;
    int playerHighLevel = 0;
    int playerExp = 0;  // towards the next level
    int playerLevel = 0;
    // The Kitchen is always open.
    bool isBoutiqueLock = true, isBreakfastLock = true, isNoodlesLock = true, isBurgerLock = true, isGrillLock = true,
         isSnackLock = true, isDimsumLock = true, isLokLokLock = true, isBakeryLock = true, isPizzaLock = true,
         isNewNasiLemakLock = true, isSarawakLock = true, isIndianLock = true;
    double busTime = 0;       // Unix second at which the bus is back from its gem trip; 0 or less: no trip
    std::string curTutorial;  // the one that was interrupted by leaving its scene
    bool ratedApp = false;
    double nextShowRateAppTimestamp = 0;
    NeverNegative<float> moneyCollect;  // in the running level
    NeverNegative<float> totalMoney;
    NeverNegative<int> gems;
    NeverNegative<int> moneyCountDailyTask, moneyCountAchievement, customerCountDailyTask;
    std::map<std::string, StoredValue> keyValueTable;  // see GameDataPlayerPrefs
    std::deque<PurchaseTransactionRecord> transactionRecords;
    std::deque<AchievementRecord> achievementRecord;
    std::deque<TaskRecord> taskRecord;
    std::deque<DailyLoginRecord> dailyLoginRecord;
    int loginDayCounter = 0;
    GameData_Burger burgerData;
    GameData_Kitchen kitchenData;
    GameData_Boutique boutiqueData;
    GameData_Breakfast breakfastData;
    GameData_MalaySnack malaySnackData;
    GameData_Noodles noodlesData;
    GameData_Grill grillData;
    GameData_Dimsum dimsumData;
    GameData_LokLok lokLokData;
    GameData_Bakery bakeryData;
    GameData_Pizza pizzaData;
    GameData_NewNasiLemak newNasiLemakData;
    GameData_Sarawak sarawakData;
    GameData_Indian indianData;
    NewData_PowerUps powerUpNewData;
    GameData_PowerUps powerUpData;
    float totalPlayTime = 0;  // seconds; of two saves the longer played wins
    float lastSavedTime = 0;  // in this run, so it is not in the file

    // Each finds its record by name, or adds one.
    AchievementRecord& getAchievementRecord(const std::string& achieveName);
    TaskRecord& getTaskRecord(const std::string& achieveName);
    DailyLoginRecord& getDailyLoginRecord(const std::string& achieveName);

    void recordTransaction(const std::string& productId, const std::string& transactionId);
    bool isTransactionRecordExist(const std::string& transactionId) const;

    void onPreSave();  // counts the time played since the last save
    static void describe(Type<GameData>&);
};
