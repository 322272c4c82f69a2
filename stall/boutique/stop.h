#pragma once

#include "engine/draw/text.h"
#include "engine/scene/object.h"
#include "meta/tutorials/tutorial_core.h"

namespace boutique {
class Heroine;

// What a tap sends the heroine to: a shelf, a room, a table, the cashier or a customer.
class Stop : public Awaited {
public:
    Vec2 stand;       // where she stands there: pixels from its place, y up
    Ref<Text> badge;  // its number on her route

    Vec2 standPoint() const;
    void showNumber(int number);  // 0: it is not on her route
    virtual bool takesTap() const { return true; }
    virtual Routine serve(Heroine* heroine) = 0;  // what she does there

    static void describe(Type<Stop>& type);
};
}  // namespace boutique
