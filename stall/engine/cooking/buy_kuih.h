#pragma once

#include "engine/draw/text.h"
#include "stall/engine/cooking/portion.h"

// A tray of desserts made elsewhere. What is left stays for the next level; an empty tray is filled again for gems.
class BuyKuih : public Source {
public:
    static constexpr int maxAmountKuih = 6, refillCost = 2;

    std::string food;                   // "kuihLapis"
    std::string drawing;                // "kuih-tray" is shown as kuih-tray-0 to kuih-tray-6
    std::string key, oldKey;            // how many are left, in the save; older saves had it elsewhere
    Ref<Object> buyKuihBtn;             // a sign on the empty tray
    Ref<Object> bgDessert;              // the panel that sells more
    Ref<Text> price, gems;              // on it: what a refill costs, and what the player has
    TutorialStep stepOpen, stepRefill;  // of the tutorial that brings the dessert: before it there is none

    void refillKuih();  // the button on the panel
    void openDessertPanel();
    void openGemPanel();  // the button that shows the player's gems
    void closeDessertPanel();

    int left() const { return amount; }

    void started() override;
    void disabled() override;
    void tapped() override;
    void used() override;
    void cameBack() override;
    std::string problem() const;
    static void describe(Type<BuyKuih>& type);

private:
    void setAmount(int pieces);
    void show();
    int amount = 0;
};
