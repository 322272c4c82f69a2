#pragma once

#include "engine/scene/component.h"
#include "stall/engine/cooking/food.h"

// The counter of the running stall: what its foods look like, and what they cost.
class BinController : public Component {
public:
    std::string stall;  // "Kitchen" has its foods in assets/stalls/kitchen-food.xml

    static BinController& the();
    static const Food& food(const std::string& name);

    int itemLevel(const std::string& name) const;  // steps bought in the shop

    // Coins for a row of the stall's prices; 0: there is none.
    float returnPrice(const std::string& row) const;
    virtual float priceOnPlate(const std::string& row) const { return returnPrice(row); }
    // Something was thrown away: the running level loses that many coins, as far as it has them.
    void charge(float coins) const;

    void created() override;
    static void describe(Type<BinController>& type);

private:
    Foods foods;
    static inline Ref<BinController> live;
};
