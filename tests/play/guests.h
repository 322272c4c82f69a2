#pragma once

#include "devtools/play.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/guests/guest.h"

// What tests see of a running level.

inline SeatedArrivals& arrivals() { return *find<SeatedArrivals>(); }

inline Guest* guest(int seat) {
    auto* object = find("Guest " + std::to_string(seat));
    return object ? object->get<Guest>() : nullptr;
}

inline bool isWaiting(int seat) { return guest(seat) && guest(seat)->isWaiting(); }

// The first guest who waits for an order; nullptr: nobody does.
inline Guest* waiting() {
    for (int seat : {1, 2, 3})
        if (isWaiting(seat)) return guest(seat);
    return nullptr;
}

inline bool isOver() { return find("panel") != nullptr; }
