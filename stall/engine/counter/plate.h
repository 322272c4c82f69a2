#pragma once

#include "stall/engine/counter/draggable.h"

// A plate or bowl on the tray.
class Plate : public Serving {
public:
    bool take(Draggable& thing) override;
    void put(const Foods& portion);  // lands on it
    static void describe(Type<Plate>& type) { type.base<Serving>(); }
};
