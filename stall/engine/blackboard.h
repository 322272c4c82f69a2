#pragma once

#include "engine/core/clock.h"
#include "engine/core/ref.h"
#include "meta/boosts/running_boosts.h"

#include <string>

class Object;
class Shape;

// What lies in a utensil. Values before NotCook name the food, the last ones say how far it is; it holds one at a time.
enum class CookingPotState { Empty, Kari, Dalca, Kurma, Soto, Prawn, Vege, NotCook, WellDone, Burned };
enum class DeepFriedWokState {
    Empty,
    Ayam,
    Cakoi,
    Lekor,
    CucurUdang,
    PopiaGoreng,
    CheeCheongFun,
    RadishCakeWithTaugeh,
    RadishCake,
    SpringRoll,
    NotCook,
    WellDone,
    Burned
};
enum class CookingSteamerState { Empty, NotCook, WellDone };
enum class ToasterState { Empty, RotiBakar, NotCook, WellDone, Burned };
enum class EggBoilerState { Empty, TelurSepara, NotCook, WellDone };
enum class GrillerState { Empty, Taufu, KebabWrap, Lemang, NotCook, WellDone, Burned };
enum class FryingPanState {
    Empty,
    Full,
    FriedOysterPancake,
    MidinDish,
    MidinDishChili,
    Kompia,
    NotCook,
    WellDone,
    Burnt,
    Oyster,
    Egg,
    SoySauce,
    OysterEgg,
    OysterSoySauce,
    EggSoySauce
};
enum class MixBowlState {
    Empty,
    Chili,
    SliceFish,
    Onion,
    ChiliSliceFish,
    ChiliOnion,
    SliceFishOnion,
    Full,
    NotCook,
    WellDone
};
enum class BrickStoveState { Empty, FilledHalfBamboo, AyamPansuh, NotCook, WellDone, Burnt };
enum class HalfBambooState { empty, chickenSlice, tapiocaLeaves, full };

// Where a running level keeps what everybody in its scene reads and writes. It outlives scenes and never clears itself:
// each level's set-up calls clearCounter() and writes the level's numbers.
struct GameplayData : RunningBoosts {
    enum class PlateState { empty, justplate };
    enum class WrapState { empty, justwrap };
    enum class WokState {
        empty,
        telurgoreng,
        ayam,
        kueyteow,
        sayurkobis,
        rotiprata,
        cakoi,
        bunburger,
        bunsosej,
        patty,
        sosej,
        egg,
        lemang,
        taufu,
        wrap,
        notcook,
        welldone,
        burn
    };
    enum class DrinkState {
        empty,
        ready,
        readyice,
        kopi,
        syrup,
        bandung2,
        bandung,
        teh,
        tehtarik,
        kopiais,
        syrupais,
        tehais,
        kopisusu,
        tehsusu,
        syrupsusu,
        kopisusuais,
        tehsusuais,
        syrupsusuais,
        chocdrink,
        soyacincau,
        chinesetea
    };
    enum class PotState { empty, kari, dalca, kurma, soto, prawn, vege, prawnWithoutPrawn, notcook, welldone, burn };
    enum class PopiahRollState { empty, popiahroll, rollwithpaste, rollwithvege, ready };

    // The tray's four places for plates. A place can't be touched while a plate stands in it.
    static inline PlateState hasplate1{}, hasplate2{}, hasplate3{}, hasplate4{};
    static inline Ref<Shape> trayCollider1, trayCollider2, trayCollider3, trayCollider4;
    static inline WrapState haswrap{};

    // "Temp" states travel with the food in the player's hand.
    static inline WokState wok1{}, wok2{}, wok3{}, wok4{}, wokTempState{};
    static inline DeepFriedWokState deepFriedWokTempState{};
    static inline EggBoilerState eggBoilerTempState{};
    static inline ToasterState toasterTempState{};
    static inline CookingPotState potTempState{};
    static inline GrillerState grillerTempState{};
    static inline FryingPanState fryingPanTempState1{}, fryingPanTempState2{}, fryingWhichDish1{}, fryingWhichDish2{};
    static inline MixBowlState mixBowlTempState{};
    static inline BrickStoveState brickStoveTempState{};
    static inline HalfBambooState halfBambooTempState{};

    // Glasses under the dispensers.
    static inline DrinkState cawan1{}, cawan2{}, cawan3{};

    static inline PotState kariPot{}, dalcaPot{}, kurmaPot{}, sotoPot{}, prawnPot{}, boilPot{}, tempPotState{};
    static inline PopiahRollState roll{}, tempRoll{};

    static inline std::string deleteFood = "n", currentFood;
    static inline int currentFoodState = 0;

    static inline Ref<Object> obj;  // in the player's hand
    // Being dropped on a customer.
    static inline Ref<Object> selectedPlate, selectedGlass, selectedCookie;

    // The scene's StallGameManager says when a level starts and ends.
    static inline bool startFromStallScene = false;

    static inline int noCustomer = 0;    // of the whole level
    static inline Seconds waitTime = 0;  // a customer's patience, with what the interior adds
    static inline Seconds extraWaitTime = 0;
    static inline Seconds timer = 0;  // the level's
    static inline int maxClick = 0, maxDishOrdered = 0;

    // True: taken. A seat stays taken until the coins on it are collected.
    static inline bool emptySeat01 = false, emptySeat02 = false, emptySeat03 = false;

    static inline int maxOrder = 0, maxEggSlots = 1, maxBrickStoveSlots = 3;
    static inline int totalcustomer = 0, totalfoodserved = 0, totalStarsGet = 0, levelProgress = 0,
                      totalItemUpgrade = 0, totalItemUnlock = 0;

    // How long things cook or pour, upgrades counted in.
    static inline Seconds maxCookAyam = 0, maxCookPot = 0, maxCookRoti = 0, maxCookOther = 0,
                          maxRefillDrink = 0;                                    // Kitchen
    static inline Seconds maxCookCakoi = 0, maxBoilTelur = 0, maxCookToast = 0;  // Breakfast
    static inline Seconds maxRollPopiah = 0, maxCookLekor = 0, maxCookCucur = 0, maxCookPopiah = 0,
                          maxCookVege = 0;  // Snack
    static inline Seconds maxCookPrawnSoupPot = 0, maxCookSotoSoupPot = 0, maxCookCurrySoupPot = 0,
                          maxRefillDrinkCoffee1 = 0, maxRefillDrinkCoffee2 = 0, maxRefillDrinkCoffee3 = 0;  // Noodles
    static inline Seconds maxCookLemang = 0, maxCookTaufu = 0;                                              // Grill
    static inline Seconds maxCookBrickStove = 0, maxCookFryingPan = 0, maxCookMixBowl = 0;                  // Sarawak
    static inline Seconds maxCookPan1 = 0, maxCookPan2 = 0, maxCookPan3 = 0, maxCookPan4 = 0, maxRefillCocoa1 = 0,
                          maxRefillCocoa2 = 0;  // Burger
    static inline Seconds maxCookSiewMai = 0, maxCookBBQBun = 0, maxCookCheeCheongFun = 0, maxCookTaugeh = 0,
                          maxCookRadishCake = 0, maxCookSpringRoll = 0, maxRefillChineseTea = 0;

    static inline int countOfCustomerServed = 0, countOfCustomerLost = 0;  // in this level
    static int TotalCustomerServed() { return total(totalCustomerServed, countOfCustomerServed); }
    static int TotalCustomerLost() { return total(totalCustomerLost, countOfCustomerLost); }

    static inline bool canCheck = true;  // no finger on the counter

    static inline int ScoreStar1 = 0, ScoreStar2 = 0, ScoreStar3 = 0;  // coins

    // The same things by their number, from 1.
    static PlateState& hasplate(int place);
    static Ref<Shape>& trayCollider(int place);
    static DrinkState& cawan(int place);
    static bool& seatTaken(int seat);

    // Nothing on the counter, in utensils, or in the hand; nobody served yet. For the start of a level.
    static void clearCounter();

private:
    static inline int totalCustomerServed = 0, totalCustomerLost = 0;
    static int total(int& sum, int ofLevel) {
        if (sum < ofLevel) sum += ofLevel;
        return sum;
    }
};
