#pragma once

#include "engine/data/type.h"
#include "save/tutorial_state.h"

#include <deque>
#include <limits>
#include <string>

// Names of classes and members here are contracts: files on players' phones hold them.

struct LevelScoreRecord {
    int level = 0;  // 1 is the first
    int playerHighScore = 0;
    int unlock = 0;  // 1: can be played
    static void describe(Type<LevelScoreRecord>&);
};

struct UpgradeItemRecord {
    std::string name;
    int level = 0;
    float searchingTime = 0;  // seconds a Boutique customer browses
    bool upgrading = false;
    bool unlock = false;
    static void describe(Type<UpgradeItemRecord>&);
};

struct UpgradeTimeRecord {
    std::string name;
    double startTimestamp = 0;  // Unix seconds; 0: the wait is over
    float time = 0;             // unused, but in every file
    static void describe(Type<UpgradeTimeRecord>&);
};

struct CookingTimeRecord {
    std::string name;
    float maxTime = 0;
    static void describe(Type<CookingTimeRecord>&);
};

struct PriceDataRecord {
    std::string name;
    float price = 0;
    static void describe(Type<PriceDataRecord>&);
};

// What a stall keeps. A record that is not there yet is made from the seed that the caller's design data gives;
// it then stays where it is, so a reference to it holds until the save is loaded or reset.
struct StallRecord {
    virtual ~StallRecord() = default;
    virtual std::vector<TutorialState*> lessons() { return {}; }  // the tutorials of its levels

    int customerserve = 0;
    int foodserve = 0;  // dishes; the Boutique counts the clothes asked for
    int totalstar = 0;
    float level = 0;  // levels completed
    int unlockItem = 0;
    int numberupgradeItem = 0;  // upgrade steps bought
    std::string lastRealTime;
    std::deque<UpgradeTimeRecord> upgradeTimeRecords;
    std::deque<UpgradeItemRecord> upgradeItemRecords;
    std::deque<PriceDataRecord> priceDataRecord;
    std::deque<CookingTimeRecord> cookingTimeRecord;
    std::deque<LevelScoreRecord> levelScoreRecord;
    int highestItemLevel = std::numeric_limits<int>::max();  // what is above in an old file comes down on reading

    UpgradeItemRecord& getUpgradeItemRecord(const std::string& name, int level = 0, bool unlock = false,
                                            float searchingTime = 0);
    PriceDataRecord& getPriceDataRecord(const std::string& name, float price);
    CookingTimeRecord& getCookingTimeRecord(const std::string& name, float maxTime);
    LevelScoreRecord& getLevelScoreRecord(int level, int playerHighScore = 0, int unlock = 0);

    int getCompletedLevelsCount() const;  // levels with a score
    bool isAllLevelsCompleted() const { return getCompletedLevelsCount() >= 30; }

    // Upgrades that take real time, by the item's name: the Unix second they started at, 0 when there is none.
    // Bakery, Pizza and NewNasiLemak keep theirs in the LokLok record, Snack in the Breakfast record.
    double getUpgradeTimeRecords(const std::string& name) const;
    void setUpgradeTimeRecords(const std::string& name, double start);
    void setUpgradeTimeRecordAsZero(const std::string& name) { setUpgradeTimeRecords(name, 0); }
    void deleteUpgradeTimeRecords(const std::string& name);
    bool checkUpgradeTimeRecord(const std::string& name) const;
};

struct GameData_Kitchen : StallRecord {
    GameData_Kitchen() { unlockItem = 4; }
    TutorialState tutorialMenu{"FirstTimePlaying", 1}, tutoriallLevel{"FirstTimeLevel", 1};
    TutorialState tutorialKitchenUpgrade{"FirstTimeItem"}, tutorialInteriorUpgrade{"FirstTimeInterior"};
    TutorialState tutorialDragging{"DraggingTutorial", 6}, tutorialDrink{"DrinksTutorial", 4};
    TutorialState tutorialCookPot{"PotTutorial", 5}, tutorialCookAyam{"AyamTutorial", 3};
    TutorialState tutorialCookOther{"OtherTutorial", 6}, tutorialNewStallBurger{"NewStall_Burger", 1};
    std::vector<TutorialState*> lessons() override {
        return {&tutorialDragging, &tutorialDrink, &tutorialCookPot, &tutorialCookAyam, &tutorialCookOther};
    }
    static void describe(Type<GameData_Kitchen>&);
};

struct GameData_Boutique : StallRecord {
    GameData_Boutique() { unlockItem = 2; }
    TutorialState tutorialBoutique{"BoutiqueTutorial", 15};
    std::vector<TutorialState*> lessons() override { return {&tutorialBoutique}; }
    static void describe(Type<GameData_Boutique>&);
};

struct GameData_Breakfast : StallRecord {
    GameData_Breakfast() { unlockItem = 3; }
    TutorialState tutorialBubur{"BuburTutorial", 5}, tutorialTehTarik{"TehTarikTutorial", 5};
    TutorialState tutorialCakoi{"CakoiTutorial", 5}, tutorialRotiBakar{"RotiBakarTutorial", 5};
    TutorialState tutorialTelurSepara{"TelurSeparaTutorial", 5};
    TutorialState tutorialKuih{"KuihTutorial", 4};  // of the Snack stall too
    std::vector<TutorialState*> lessons() override {
        return {&tutorialBubur,     &tutorialTehTarik,    &tutorialCakoi,
                &tutorialRotiBakar, &tutorialTelurSepara, &tutorialKuih};
    }
    static void describe(Type<GameData_Breakfast>&);
};

struct GameData_MalaySnack : StallRecord {
    GameData_MalaySnack() { unlockItem = 3; }
    TutorialState LekorTuto{"LekorTutorial", 6}, BandungTuto{"BandungTutorial", 4};
    TutorialState CucurTuto{"CucurTutorial", 6}, PopiaTuto{"PopiaTutorial", 9};
    bool KuihTuto = false, tutorialMalaySnack = false;  // unused
    std::vector<TutorialState*> lessons() override { return {&LekorTuto, &BandungTuto, &CucurTuto, &PopiaTuto}; }
    static void describe(Type<GameData_MalaySnack>&);
};

struct GameData_Burger : StallRecord {
    GameData_Burger() { unlockItem = 9; }
    TutorialState tutorialBurger{"BurgerTutorial", 9}, tutorialEgg{"EggTutorial", 12};
    TutorialState tutorialWaterDispenser{"WaterTutorial", 5}, tutorialOndeOnde{"OndeTutorial", 4};
    TutorialState tutorialSosej{"SosejTutorial", 9}, tutorialWantan{"WantanTutorial", 4};
    std::vector<TutorialState*> lessons() override {
        return {&tutorialBurger,   &tutorialEgg,   &tutorialWaterDispenser,
                &tutorialOndeOnde, &tutorialSosej, &tutorialWantan};
    }
    static void describe(Type<GameData_Burger>&);
};

struct GameData_Grill : StallRecord {
    GameData_Grill() { unlockItem = 5; }
    int itemserve = 0;  // unused
    TutorialState tutorialTaufuBakar{"TaufuBakarTutorial", 5}, tutorialSoyaCincau{"SoyaCincauTutorial", 4};
    TutorialState tutorialLemang{"LemangTutorial", 5}, tutorialCurryPuff{"CurryPuffTutorial", 4};
    TutorialState tutorialWrap{"WrapTutorial", 9};
    std::vector<TutorialState*> lessons() override {
        return {&tutorialTaufuBakar, &tutorialSoyaCincau, &tutorialLemang, &tutorialCurryPuff, &tutorialWrap};
    }
    static void describe(Type<GameData_Grill>&);
};

struct GameData_Noodles : StallRecord {
    TutorialState tutorialCurrySoup{"CurrySoupTutorial", 7}, tutorialSotoSoup{"SotoSoupTutorial", 7};
    TutorialState tutorialPrawnSoup{"PrawnSoupTutorial", 7}, tutorialKopi{"KopiTutorial", 4};
    TutorialState tutorialKuih{"KuihRempahTutorial", 4};
    bool tutorialNoodles = false;  // unused
    std::vector<TutorialState*> lessons() override {
        return {&tutorialCurrySoup, &tutorialSotoSoup, &tutorialPrawnSoup, &tutorialKopi, &tutorialKuih};
    }
    static void describe(Type<GameData_Noodles>&);
};

struct GameData_Sarawak : StallRecord {
    GameData_Sarawak() { unlockItem = 3; }
    TutorialState tutorialAyamPansuh{"AyamPansuhTutorial", 7}, tutorialUmai{"UmaiTutorial", 7};
    TutorialState tutorialFriedOysterPancake{"FriedOysterPancakeTutorial", 7};
    TutorialState tutorialKompia{"KompiaTutorial", 5}, tutorialMidinDish{"MidinDishTutorial", 5};
    std::vector<TutorialState*> lessons() override {
        return {&tutorialAyamPansuh, &tutorialUmai, &tutorialFriedOysterPancake, &tutorialKompia, &tutorialMidinDish};
    }
    static void describe(Type<GameData_Sarawak>&);
};

// The newer stalls keep their tutorials in the key/value table alone.
struct NewerStallRecord : StallRecord {
    NewerStallRecord() { unlockItem = 3; }
    bool tutorialSiewMai = false, tutorialBBQBun = false, tutorialCheeCheongFun = false, tutorialRadishCake = false,
         tutorialSpringRoll = false, tutorialLiushabao = false, tutorialChineseTea = false;  // unused, in all five
};
struct GameData_Dimsum : NewerStallRecord {
    static void describe(Type<GameData_Dimsum>&);
};
struct GameData_LokLok : NewerStallRecord {
    static void describe(Type<GameData_LokLok>&);
};
struct GameData_Bakery : NewerStallRecord {
    static void describe(Type<GameData_Bakery>&);
};
struct GameData_Pizza : NewerStallRecord {
    static void describe(Type<GameData_Pizza>&);
};
struct GameData_NewNasiLemak : NewerStallRecord {
    GameData_NewNasiLemak() { highestItemLevel = 3; }
    static void describe(Type<GameData_NewNasiLemak>&);
};

struct GameData_Indian : StallRecord {
    GameData_Indian() { highestItemLevel = 3; }
    static void describe(Type<GameData_Indian>&);
};
