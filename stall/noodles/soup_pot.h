#pragma once

#include "stall/engine/counter/cooker.h"

namespace noodles {
// A cauldron that needs no basket: a tap fills it with the first food of its recipe. It cooks as soon as the rest is in
// too, and gives its soup in a ladle.
class SoupPot : public Cooker {
public:
    std::string ladle;       // a drawing, with -raw, -done and -burnt
    std::string ladleSound;  // of soup that has boiled

    bool tapped() override;

    // The stock is the pot's own business, so these tell only of what the player has to bring.
    std::vector<Recipe> recipes() const override;
    Foods inside() const override { return without(Cooker::inside(), stock()); }
    Readiness readiness() const override { return wants(stock()) ? Readiness::needsTap : Cooker::readiness(); }

    std::string problem() const;
    static void describe(Type<SoupPot>& type);

protected:
    void offer() override;
    void shown() override;

private:
    Foods stock() const { return {recipe.at(0).from.at(0)}; }
    std::string ladleOf(Doneness soup) const;
};
}  // namespace noodles
