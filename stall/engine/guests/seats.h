#pragma once

#include "engine/scene/object.h"

// Where guests sit, and where they come from. A seat is held by one thing at a time: its guest, or what that guest left
// there. Only the holder can free it. Seats count from 1.
class Seats : public Component {
public:
    std::vector<Ref<Object>> places, doors;

    Vec2 placeOf(int seat) const { return places.at(seat - 1)->worldPosition(); }
    Vec2 anyDoor() const;

    int firstFree() const;  // 0: none
    bool isTaken(int seat) const { return holders.contains(seat) && holders.at(seat); }
    bool areAllFree() const;
    void give(int seat, Object& holder) { holders[seat] = holder; }
    void release(const Object& holder);

    static void describe(Type<Seats>& type);

private:
    std::map<int, Ref<Object>> holders;
};
