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

// The big wok. Kuey teow waits in it for its sauce.
class CookOther : public Wok {
public:
    CookOther() : Wok(GameplayData::wok1) {}
    TutorialStep sauce;  // done by the sauce

    bool take(Draggable& thing) override;
    void used() override;  // and the sauce with it, unless it is thrown away
    static void describe(Type<CookOther>& type);

protected:
    Seconds timeNeeded() const override { return GameplayData::maxCookOther; }
    bool isReadyToCook() const override { return food() != "kueyteow" || haveSos; }
    std::string drawingOf(const Dish& dish, Doneness doneness) const override;

private:
    bool haveSos = false;
};
