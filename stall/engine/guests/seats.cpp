/*
 * Chooses doors and free seats for guests, and frees what a holder gives back.
 */
#include "stall/engine/guests/seats.h"

#include "engine/core/random.h"

Vec2 Seats::anyDoor() const { return doors.at(dice::whole(0, static_cast<int>(doors.size())))->worldPosition(); }

int Seats::firstFree() const {
    for (int seat = 1; seat <= static_cast<int>(places.size()); ++seat)
        if (!isTaken(seat)) return seat;
    return 0;
}

bool Seats::areAllFree() const {
    // An entry alone doesn't take a seat; its reference must still hold something.
    return std::ranges::none_of(holders, [](auto& seat) { return static_cast<bool>(seat.second); });
}

void Seats::release(const Object& holder) {
    std::erase_if(holders, [&](auto& seat) { return seat.second == &holder; });
}

void Seats::describe(Type<Seats>& type) { type.field("places", &Seats::places).field("doors", &Seats::doors); }
