#pragma once

#include "engine/core/event.h"
#include "engine/draw/drawn.h"
#include "engine/walking/walkable_floor.h"

// Its object stands on a floor: it hides what stands farther up, with all its parts. Name it before the object's
// sprite.
class OnFloor : public Drawn {
public:
    void sort();  // after the object has moved

    void enabled() override { sort(); }
    static void describe(Type<OnFloor>& type) { type.base<Drawn>(); }

protected:
    void paint(Frame&) override {}
};

// Walks its object over the scene's WalkableFloor, around other followers that stand.
class PathFollower : public Component {
public:
    float speed = 3;      // world units a second
    bool canMove = true;  // off: it stands, and keeps its way
    bool replans = true;  // looks for a better way now and then, since others come and go

    void walkTo(Vec2 place);  // or as near to it as the floor allows
    bool isAtEnd() const { return !isOnItsWay; }
    Vec2 heading() const;  // of length 1; 0 while it stands
    Event<> arrivedEvent;  // once for each walk, and never within walkTo

    void update() override;
    void disabled() override;
    static void describe(Type<PathFollower>& type);

private:
    void searchPath();
    void advance(float distance);

    Vec2 destination;
    std::vector<Vec2> corners;  // still ahead
    bool isOnItsWay = false;
    Seconds untilReplan = 0;
};
