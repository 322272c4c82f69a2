#pragma once

#include "stall/engine/counter/cooker.h"

namespace sarawak {
// A pan that is never held up by half a pancake: food that fries by itself, dropped on the loose ingredients, takes
// their place. Chili costs time only on midin that was done already.
class SarawakFryingPan : public Cooker {
public:
    bool take(Draggable& thing) override;
    static void describe(Type<SarawakFryingPan>& type) { type.base<Cooker>(); }

protected:
    void filled() override;

private:
    bool friesByItself(const Foods& foods) const;
};
}  // namespace sarawak
