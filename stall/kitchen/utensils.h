/*
 * Gives each utensil its cooking time and, where its base class wants one, its state. The three
 * pots differ only in the state they pass to CookingPot and share one time; the woks have a time
 * each. timeNeeded() reads GameplayData at each call and keeps no copy.
 */
#pragma once

#include "stall/engine/cooking/utensils.h"

struct CookKari : CookingPot {
    CookKari() : CookingPot(kariPotState) {}
    Seconds timeNeeded() const override { return GameplayData::maxCookPot; }
};

struct CookDalca : CookingPot {
    CookDalca() : CookingPot(dalcaPotState) {}
    Seconds timeNeeded() const override { return GameplayData::maxCookPot; }
};

struct CookKurma : CookingPot {
    CookKurma() : CookingPot(kurmaPotState) {}
    Seconds timeNeeded() const override { return GameplayData::maxCookPot; }
};

struct CookAyam : DeepFriedWok {
    Seconds timeNeeded() const override { return GameplayData::maxCookAyam; }
};

struct CookRoti : Wok {
    CookRoti() : Wok(GameplayData::wok3) {}
    Seconds timeNeeded() const override { return GameplayData::maxCookRoti; }
};

struct CookOther : Wok {
    CookOther() : Wok(GameplayData::wok1) {}
    Seconds timeNeeded() const override { return GameplayData::maxCookOther; }
};
