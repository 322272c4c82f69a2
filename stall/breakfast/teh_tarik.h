#pragma once

#include "stall/engine/counter/dispenser.h"

namespace breakfast {
// Its tea is poured and then pulled: a third tap pours it from jug to jug, high up in the air, until it froths.
class TehTarikDispenser : public Dispenser {
public:
    Ref<Object> tarikCanvas;  // one pair of jugs for all: "upper", "lower" and the "tea" between them

    bool tapped() override;
    Readiness readiness() const override;
    static void describe(Type<TehTarikDispenser>& type);

protected:
    void poured() override { unpulled = glass; }

private:
    bool isPoured() const { return unpulled && !unpulled->isFull(); }
    Routine tarikTeh();

    Ref<Glass> unpulled;  // holds tea that is not yet what guests want
};
}  // namespace breakfast
