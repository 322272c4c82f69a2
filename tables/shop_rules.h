#pragma once

#include "engine/data/type.h"

// A level whose plate shows what it brings, until it has been played.
struct NewItem {
    int level = 1;
    std::string item;     // whose picture it shows
    std::string drawing;  // or this one
    float scale = 1;
    Origin written;
    static void describe(Type<NewItem>&);
};

// Where prices and cooking times come from.
enum class Values {
    stored,   // the player's file holds them, and each purchase changes them there
    ofSteps,  // they follow from the steps bought
};
// Which items a level gives to a player who doesn't have them yet.
enum class Unlocking {
    band,  // those of the newest level, up to this one, that brought any
    sum,   // those of all levels up to this one
};
enum class Payment {
    twoButtons,  // one for coins, one for gems
    choice,      // first the way to pay, then one button; some steps take both
};
enum class Listing {
    newestFirst,  // behind the chosen item
    asInTable,
};
const Names& namesOf(Values);
const Names& namesOf(Unlocking);
const Names& namesOf(Payment);
const Names& namesOf(Listing);

// What a stall's level list, item shop and dining room do in their own way.
struct ShopRules {
    Values values = Values::stored;
    Unlocking unlocking = Unlocking::band;

    // The level list.
    bool boosts = true;  // they are offered before a level
    std::vector<NewItem> newItem;
    bool newUntilStar = false;  // a new item is shown until its level is won, not only played

    // The item shop.
    Payment payment = Payment::twoButtons;
    Listing listing = Listing::newestFirst;
    std::vector<std::string> tabs;    // by category; none: all items stand in one list
    std::vector<std::string> chosen;  // items that are chosen when their list opens
    std::vector<std::string> unsold;  // items that are never sold
    std::string priceResetKey;        // in the save, if not "PriceReset" with the stall's name
    bool resetsBoughtPrices = false;  // prices from an older game are mended for improved dishes too

    // The dining room.
    bool videos = false;      // a video shortens the wait for its things
    int patienceSteps = 3;    // only so many of a thing's newest steps make guests patient
    std::string timersIn;     // the stall in whose record the waits are kept, if another one
    std::string timerPrefix;  // stands before each name there, to keep the stalls of one record apart

    Origin written;
    static void describe(Type<ShopRules>&);
};
