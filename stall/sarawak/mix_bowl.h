#pragma once

#include "stall/engine/counter/cooker.h"

namespace sarawak {
// Umai is stirred, not heated. Meanwhile the bowl shows its part "stirring", in which a "spoon" goes round.
class SarawakMixBowl : public Cooker {
public:
    void update() override;
    std::string problem() const { return missing({"stirring", "stirring/spoon"}); }
    static void describe(Type<SarawakMixBowl>& type) { type.base<Cooker>().check(&SarawakMixBowl::problem); }

protected:
    void filled() override;
    void shown() override;
};
}  // namespace sarawak
