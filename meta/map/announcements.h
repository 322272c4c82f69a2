#pragma once

#include "engine/scene/object.h"

class PanWithMouse;

// What a player who comes to the map is told, one thing a visit: how to begin, or that a new stall has opened.
// Each comes again until the player has heard it to the end.
class Announcements : public Component {
public:
    Ref<Object> newStall;   // the newest one on the map, announced once under its name
    Ref<Object> playArrow;  // points at the first stall once the first visit's words are read

    void created() override;
    void arrive();
    static void describe(Type<Announcements>& type);

private:
    Routine pointTheWay();
    Routine showNewStall(Ref<PanWithMouse> map);

    static inline bool wasHere = false;  // in this run
};
