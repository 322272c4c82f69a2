// The members of every class in the player's file, in the file's order.

#include "save/game_data.h"

// The numbers are written out, from 0 for None to 6 for InfiniteCustomerTime, so they don't follow
// the enumerators by themselves. Whoever renumbers PowerUpType has to change them here as well.
const Names& namesOf(PowerUpType) {
    static const Names names{
        {"None", 0},         {"InstantCook", 1},        {"BurntPrevention", 2},     {"DoubleProfit", 3},
        {"TripleProfit", 4}, {"DoubleCustomerTime", 5}, {"InfiniteCustomerTime", 6}};
    return names;
}

// In each describe function the string is the name in the file, and the pointer says which member
// holds the value. A member may be renamed freely, but with another string the value in an older
// save is no longer found, and the member keeps its default. The order of the calls is the order
// of the file.
void LevelScoreRecord::describe(Type<LevelScoreRecord>& type) {
    type.field("level", &LevelScoreRecord::level)
        .field("playerHighScore", &LevelScoreRecord::playerHighScore)
        .field("unlock", &LevelScoreRecord::unlock);
}

void UpgradeItemRecord::describe(Type<UpgradeItemRecord>& type) {
    type.field("name", &UpgradeItemRecord::name)
        .field("level", &UpgradeItemRecord::level)
        .field("searchingTime", &UpgradeItemRecord::searchingTime)
        .field("upgrading", &UpgradeItemRecord::upgrading)
        .field("unlock", &UpgradeItemRecord::unlock);
}

void UpgradeTimeRecord::describe(Type<UpgradeTimeRecord>& type) {
    type.field("name", &UpgradeTimeRecord::name)
        .field("startTimestamp", &UpgradeTimeRecord::startTimestamp)
        .field("time", &UpgradeTimeRecord::time);
}

void CookingTimeRecord::describe(Type<CookingTimeRecord>& type) {
    type.field("name", &CookingTimeRecord::name).field("maxTime", &CookingTimeRecord::maxTime);
}

void PriceDataRecord::describe(Type<PriceDataRecord>& type) {
    type.field("name", &PriceDataRecord::name).field("price", &PriceDataRecord::price);
}

// The names in the file begin with an underscore and the members don't, so `_ID` fills ID.
// Searching the code for a name from a save leads here, and from here to the member.
void PowerUpRecordData::describe(Type<PowerUpRecordData>& type) {
    type.field("_ID", &PowerUpRecordData::ID)
        .field("_name", &PowerUpRecordData::name)
        .field("_type", &PowerUpRecordData::type)
        .field("_infinite", &PowerUpRecordData::infinite)
        .field("_duration", &PowerUpRecordData::duration)
        .field("_amount", &PowerUpRecordData::amount);
}

// Both members have quite different names in the file: `_showFirstTime` fills
// isFirstTimeUsePowerUp, and `_powerUpRecordDataList` fills records.
void NewData_PowerUps::describe(Type<NewData_PowerUps>& type) {
    type.field("_showFirstTime", &NewData_PowerUps::isFirstTimeUsePowerUp)
        .field("_powerUpRecordDataList", &NewData_PowerUps::records);
}

// Not to be confused with PowerUpRecordData above: this record has a level, a stored amount and an
// unlock mark, but no ID, type or duration, and its names have no underscore.
void PowerUpRecords::describe(Type<PowerUpRecords>& type) {
    type.field("name", &PowerUpRecords::name)
        .field("level", &PowerUpRecords::level)
        .field("storedAmount", &PowerUpRecords::storedAmount)
        .field("unlock", &PowerUpRecords::unlock);
}

void GameData_PowerUps::describe(Type<GameData_PowerUps>& type) {
    type.field("_powerUpsAmount", &GameData_PowerUps::powerUpsAmount);
}

// Achievements, tasks and daily logins are stored with the same three names, so even a task has
// its name under achieveName. A field added here goes into all three records, and each of them
// must then have that member. What only one of them needs belongs in its own describe function,
// after this call.
template <class T>
static void reward(Type<T>& type) {
    type.field("achieveName", &T::achieveName).field("hadAchieve", &T::hadAchieve).field("hadClaim", &T::hadClaim);
}
void AchievementRecord::describe(Type<AchievementRecord>& type) { reward(type); }
void TaskRecord::describe(Type<TaskRecord>& type) { reward(type); }
void DailyLoginRecord::describe(Type<DailyLoginRecord>& type) { reward(type); }

void PurchaseTransactionRecord::describe(Type<PurchaseTransactionRecord>& type) {
    type.field("userId", &PurchaseTransactionRecord::userId)
        .field("productId", &PurchaseTransactionRecord::productId)
        .field("transactionId", &PurchaseTransactionRecord::transactionId);
}

// The classic stalls differ in their counters and tutorials; what comes between and after is the same.
template <class T>
static Type<T>& served(Type<T>& type, const char* dishes = "foodserve") {
    // The count of dishes is in the member foodserve in each stall that comes through here, but
    // its name in the file varies. The Boutique and the Malay snacks pass "itemserve", so that
    // entry of their files fills foodserve. The type is returned for the next fields to be chained
    // on.
    return type.field("customerserve", &T::customerserve).field(dishes, &T::foodserve);
}
template <class T>
static Type<T>& progress(Type<T>& type) {
    // Returns the type as well, because the classic stalls put their tutorials right after these
    // four fields.
    return type.field("totalstar", &T::totalstar)
        .field("level", &T::level)
        .field("unlockItem", &T::unlockItem)
        .field("numberupgradeItem", &T::numberupgradeItem);
}
// Ends the record of a classic stall and so returns nothing. It has to be called after the
// tutorials have been added, or the six fields would move ahead of them in the file.
template <class T>
static void lists(Type<T>& type) {
    type.field("lastRealTime", &T::lastRealTime)
        .field("_upgradeTimeRecords", &T::upgradeTimeRecords)
        .field("_upgradeItemRecords", &T::upgradeItemRecords)
        .field("_priceDataRecord", &T::priceDataRecord)
        .field("_cookingTimeRecord", &T::cookingTimeRecord)
        .field("_levelScoreRecord", &T::levelScoreRecord);
}

// The inner call runs first: customerserve and foodserve, then the four fields of progress, then
// the ten tutorials, and at last the six fields of lists, 22 in all. The double l in
// `tutoriallLevel` is part of the name in the file. Without it, the value in an existing save
// would be passed over.
void GameData_Kitchen::describe(Type<GameData_Kitchen>& type) {
    progress(served(type))
        .field("tutorialMenu", &GameData_Kitchen::tutorialMenu)
        .field("tutoriallLevel", &GameData_Kitchen::tutoriallLevel)
        .field("tutorialKitchenUpgrade", &GameData_Kitchen::tutorialKitchenUpgrade)
        .field("tutorialInteriorUpgrade", &GameData_Kitchen::tutorialInteriorUpgrade)
        .field("tutorialDragging", &GameData_Kitchen::tutorialDragging)
        .field("tutorialDrink", &GameData_Kitchen::tutorialDrink)
        .field("tutorialCookPot", &GameData_Kitchen::tutorialCookPot)
        .field("tutorialCookAyam", &GameData_Kitchen::tutorialCookAyam)
        .field("tutorialCookOther", &GameData_Kitchen::tutorialCookOther)
        .field("tutorialNewStallBurger", &GameData_Kitchen::tutorialNewStallBurger);
    lists(type);
}

// Follows the same plan with a single tutorial between progress and lists, which makes 13 fields.
void GameData_Boutique::describe(Type<GameData_Boutique>& type) {
    progress(served(type, "itemserve")).field("tutorialBoutique", &GameData_Boutique::tutorialBoutique);
    lists(type);
}

void GameData_Breakfast::describe(Type<GameData_Breakfast>& type) {
    progress(served(type))
        .field("tutorialBubur", &GameData_Breakfast::tutorialBubur)
        .field("tutorialTehTarik", &GameData_Breakfast::tutorialTehTarik)
        .field("tutorialCakoi", &GameData_Breakfast::tutorialCakoi)
        .field("tutorialRotiBakar", &GameData_Breakfast::tutorialRotiBakar)
        .field("tutorialTelurSepara", &GameData_Breakfast::tutorialTelurSepara)
        .field("tutorialKuih", &GameData_Breakfast::tutorialKuih);
    lists(type);
}

// Five of the tutorials end in Tuto here, and only the last one begins with tutorial as in the
// other stalls. The names can't be brought into line without losing what older saves hold under
// them.
void GameData_MalaySnack::describe(Type<GameData_MalaySnack>& type) {
    progress(served(type, "itemserve"))
        .field("LekorTuto", &GameData_MalaySnack::LekorTuto)
        .field("BandungTuto", &GameData_MalaySnack::BandungTuto)
        .field("KuihTuto", &GameData_MalaySnack::KuihTuto)
        .field("CucurTuto", &GameData_MalaySnack::CucurTuto)
        .field("PopiaTuto", &GameData_MalaySnack::PopiaTuto)
        .field("tutorialMalaySnack", &GameData_MalaySnack::tutorialMalaySnack);
    lists(type);
}

void GameData_Burger::describe(Type<GameData_Burger>& type) {
    progress(served(type))
        .field("tutorialBurger", &GameData_Burger::tutorialBurger)
        .field("tutorialEgg", &GameData_Burger::tutorialEgg)
        .field("tutorialWaterDispenser", &GameData_Burger::tutorialWaterDispenser)
        .field("tutorialOndeOnde", &GameData_Burger::tutorialOndeOnde)
        .field("tutorialSosej", &GameData_Burger::tutorialSosej)
        .field("tutorialWantan", &GameData_Burger::tutorialWantan);
    lists(type);
}

// The only classic stall with two counters of things served. Here "itemserve" belongs to a member
// of its own, next to foodserve, and isn't another name for it as in the Boutique. It is added
// between served and progress, so it stands third in the file.
void GameData_Grill::describe(Type<GameData_Grill>& type) {
    progress(served(type).field("itemserve", &GameData_Grill::itemserve))
        .field("tutorialTaufuBakar", &GameData_Grill::tutorialTaufuBakar)
        .field("tutorialSoyaCincau", &GameData_Grill::tutorialSoyaCincau)
        .field("tutorialLemang", &GameData_Grill::tutorialLemang)
        .field("tutorialCurryPuff", &GameData_Grill::tutorialCurryPuff)
        .field("tutorialWrap", &GameData_Grill::tutorialWrap);
    lists(type);
}

// tutorialKuih is a name in the breakfast stall too. They don't clash, for each stall is a record
// of its own.
void GameData_Noodles::describe(Type<GameData_Noodles>& type) {
    progress(served(type))
        .field("tutorialCurrySoup", &GameData_Noodles::tutorialCurrySoup)
        .field("tutorialSotoSoup", &GameData_Noodles::tutorialSotoSoup)
        .field("tutorialPrawnSoup", &GameData_Noodles::tutorialPrawnSoup)
        .field("tutorialKopi", &GameData_Noodles::tutorialKopi)
        .field("tutorialKuih", &GameData_Noodles::tutorialKuih)
        .field("tutorialNoodles", &GameData_Noodles::tutorialNoodles);
    lists(type);
}

void GameData_Sarawak::describe(Type<GameData_Sarawak>& type) {
    progress(served(type))
        .field("tutorialAyamPansuh", &GameData_Sarawak::tutorialAyamPansuh)
        .field("tutorialFriedOysterPancake", &GameData_Sarawak::tutorialFriedOysterPancake)
        .field("tutorialUmai", &GameData_Sarawak::tutorialUmai)
        .field("tutorialKompia", &GameData_Sarawak::tutorialKompia)
        .field("tutorialMidinDish", &GameData_Sarawak::tutorialMidinDish);
    lists(type);
}

// Has nearly the same fields as a classic stall in another order, so lists can't be used: three of
// its six fields come before the counters and three after the tutorials. That gives 4 + 3 + 2 + 7
// + 3 = 19 fields.
template <class T>
static void newerStall(Type<T>& type) {
    progress(type)
        .field("lastRealTime", &T::lastRealTime)
        .field("_priceDataRecord", &T::priceDataRecord)
        .field("_cookingTimeRecord", &T::cookingTimeRecord);
    // A second chain on the same type simply goes on where the first one ended. Swapping the two
    // statements would swap these parts of the file.
    served(type)
        .field("tutorialSiewMai", &T::tutorialSiewMai)
        .field("tutorialBBQBun", &T::tutorialBBQBun)
        .field("tutorialCheeCheongFun", &T::tutorialCheeCheongFun)
        .field("tutorialRadishCake", &T::tutorialRadishCake)
        .field("tutorialSpringRoll", &T::tutorialSpringRoll)
        .field("tutorialLiushabao", &T::tutorialLiushabao)
        .field("tutorialChineseTea", &T::tutorialChineseTea)
        .field("_upgradeTimeRecords", &T::upgradeTimeRecords)
        .field("_upgradeItemRecords", &T::upgradeItemRecords)
        .field("_levelScoreRecord", &T::levelScoreRecord);
}
// These five stalls share one layout down to the names of the tutorials, so each class must have
// all seven of those members, or it doesn't compile. A field added to newerStall lands in all five
// records.
void GameData_Dimsum::describe(Type<GameData_Dimsum>& type) { newerStall(type); }
void GameData_LokLok::describe(Type<GameData_LokLok>& type) { newerStall(type); }
void GameData_Bakery::describe(Type<GameData_Bakery>& type) { newerStall(type); }
void GameData_Pizza::describe(Type<GameData_Pizza>& type) { newerStall(type); }
void GameData_NewNasiLemak::describe(Type<GameData_NewNasiLemak>& type) { newerStall(type); }

// Shares none of the helpers, because they have the names of the counters built in or add fields
// that aren't described here, such as the stars, the level and the prices. The upgrade items also
// come before the upgrade times, the other way round than in lists.
void GameData_Indian::describe(Type<GameData_Indian>& type) {
    type.field("_customerServe", &GameData_Indian::customerserve)
        .field("_foodServe", &GameData_Indian::foodserve)
        .field("_upgradeItemRecords", &GameData_Indian::upgradeItemRecords)
        .field("_upgradeTimeRecords", &GameData_Indian::upgradeTimeRecords)
        .field("_levelScoreRecord", &GameData_Indian::levelScoreRecord);
}

// The root of the save, which holds the records of the stalls as members. A stall has two entries,
// a lock and its data, except the kitchen, which has data but no lock: 13 locks and 14 records.
// The names of a pair can differ, as with isSnackLock and `_malaySnackData`. `lasTimeLogged` is
// spelled as the file has it and must stay so.
void GameData::describe(Type<GameData>& type) {
    type.field("lasTimeLogged", &GameData::lasTimeLogged)
        .field("playerHighLevel", &GameData::playerHighLevel)
        .field("playerExp", &GameData::playerExp)
        .field("playerLevel", &GameData::playerLevel)
        .field("isBoutiqueLock", &GameData::isBoutiqueLock)
        .field("isBreakfastLock", &GameData::isBreakfastLock)
        .field("isNoodlesLock", &GameData::isNoodlesLock)
        .field("isBurgerLock", &GameData::isBurgerLock)
        .field("isGrillLock", &GameData::isGrillLock)
        .field("isSnackLock", &GameData::isSnackLock)
        .field("isDimsumLock", &GameData::isDimsumLock)
        .field("isLokLokLock", &GameData::isLokLokLock)
        .field("isBakeryLock", &GameData::isBakeryLock)
        .field("isPizzaLock", &GameData::isPizzaLock)
        .field("isNewNasiLemakLock", &GameData::isNewNasiLemakLock)
        .field("isSarawakLock", &GameData::isSarawakLock)
        .field("isIndianLock", &GameData::isIndianLock)
        .field("busTime", &GameData::busTime)
        .field("curTutorial", &GameData::curTutorial)
        .field("ratedApp", &GameData::ratedApp)
        .field("nextShowRateAppTimestamp", &GameData::nextShowRateAppTimestamp)
        .field("_moneyCollect", &GameData::moneyCollect)
        .field("_totalMoney", &GameData::totalMoney)
        .field("_gems", &GameData::gems)
        .field("_moneyCountDailyTask", &GameData::moneyCountDailyTask)
        .field("_moneyCountAchievement", &GameData::moneyCountAchievement)
        .field("_customerCountDailyTask", &GameData::customerCountDailyTask)
        .field("_keyValueTable", &GameData::keyValueTable)
        .field("_transactionRecords", &GameData::transactionRecords)
        .field("_achievementRecord", &GameData::achievementRecord)
        .field("_taskRecord", &GameData::taskRecord)
        .field("_dailyLoginRecord", &GameData::dailyLoginRecord)
        .field("_loginDayCounter", &GameData::loginDayCounter)
        .field("_burgerData", &GameData::burgerData)
        .field("_kitchenData", &GameData::kitchenData)
        .field("_boutiqueData", &GameData::boutiqueData)
        .field("_breakfastData", &GameData::breakfastData)
        .field("_malaySnackData", &GameData::malaySnackData)
        .field("_noodlesData", &GameData::noodlesData)
        .field("_grillData", &GameData::grillData)
        .field("_dimsumData", &GameData::dimsumData)
        .field("_lokLokData", &GameData::lokLokData)
        .field("_bakeryData", &GameData::bakeryData)
        .field("_pizzaData", &GameData::pizzaData)
        .field("_newNasiLemakData", &GameData::newNasiLemakData)
        .field("_sarawakData", &GameData::sarawakData)
        .field("_indianData", &GameData::indianData)
        .field("_powerUpNewData", &GameData::powerUpNewData)
        .field("_powerUpData", &GameData::powerUpData)
        .field("_totalPlayTime", &GameData::totalPlayTime);
}
