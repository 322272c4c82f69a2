#pragma once

#include "stall/engine/counter/portion.h"

// A tray of desserts made elsewhere. What is left stays for the next level; an empty tray is filled again for gems.
// Its object has the part "buy", a sign on the empty tray.
class DessertTray : public Source {
public:
    static constexpr int fullTray = 6, refillCost = 2;

    std::string food;         // "kuihLapis"
    std::string drawing;      // "kuih-tray" is shown as kuih-tray-0 to kuih-tray-6
    std::string key, oldKey;  // how many are left, in the save; older saves had it elsewhere
    // While this key is missing the tray starts empty. An old save may hold 1 there, which makes one refill free.
    std::string firstUseKey;
    bool sells = true;          // else its sign does nothing
    bool waitsForGoal = false;  // its sign does nothing until the level's goal has been shown

    int left() const { return amount; }
    void closePanel();

    void started() override;
    void disabled() override { closePanel(); }
    bool tapped() override;
    void used() override { setAmount(amount - 1); }
    void wasted() override;
    void cameBack() override { show(); }

    std::vector<Recipe> recipes() const override { return {{.gives = {food}, .written = written}}; }
    Readiness readiness() const override { return amount ? Readiness::ready : Readiness::open; }
    bool isReady() const override { return true; }
    std::string problem() const;
    static void describe(Type<DessertTray>& type);

protected:
    void offer() override;
    virtual void refill();

private:
    void makePanel();
    void openPanel();
    void showGems(int gems);
    bool isGift() const;
    void setAmount(int pieces);
    void show();

    int amount = 0;
    Ref<Object> panel;    // sells more
    double openedAt = 0;  // real time
};
