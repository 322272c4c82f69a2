#pragma once

#include "stall/engine/cooking/dispenser.h"

// Its tea is poured and then pulled: a third tap pours it from jug to jug, high up in the air, until it froths.
class TehTarikDispenser : public Dispenser {
public:
    static inline Ref<TehTarikDispenser> teaPull;  // pulls now; there is one pair of jugs for all
    Ref<Object> tarikCanvas;                       // the jugs: "upper", "lower" and the "tea" between them
    TutorialStep stepPull;                         // of a tutorial, done by the third tap

    void tapped() override;
    void disabled() override;
    bool isBusy() const override { return Dispenser::isBusy() || (teaPull && isPoured()); }
    static void describe(Type<TehTarikDispenser>& type);

protected:
    void poured() override;
    void finish() override;

private:
    bool isPoured() const { return glass && GameplayData::cawan(dispenserNo) == GameplayData::DrinkState::teh; }
    Routine tarikTeh();
    void putJugsAway();
};
