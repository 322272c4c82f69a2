#pragma once

#include "engine/draw/atlas.h"
#include "engine/draw/drawn.h"

// Which part of a sprite is seen when its amount is less than 1.
enum class Fill { fromLeft, fromRight, fromBottom, fromTop, clockwise, counterclockwise };
inline const Names& namesOf(Fill) {
    static const Names names{{"fromLeft", 0}, {"fromRight", 1}, {"fromBottom", 2},
                             {"fromTop", 3},  {"clockwise", 4}, {"counterclockwise", 5}};
    return names;
}

// Shows a drawing of the sheets; its origin there is the object's place.
class Sprite : public Drawn {
public:
    std::string drawing;  // none: a plain rectangle of that size and colour
    Vec2 size;            // pixels of the reference screen; 0: as drawn. Corners of panels stay as they are
    bool tiled = false;   // fills the size side by side instead of being stretched
    Vec2 offset;          // how far the tiles have slid to the left and down, in tiles
    bool flipX = false, flipY = false;
    float amount = 1;  // how much of it is seen, for bars and clocks
    Fill fill = Fill::fromLeft;
    float alphaHitThreshold = 0;  // on a canvas, a finger misses pixels that are fainter than this

    const Drawing* shown() const;      // nullptr: a plain rectangle
    Rect bounds() const;               // around the object's place, in pixels of the reference screen, y down
    bool isSolidAt(Vec2 point) const;  // by that threshold, for a point within the bounds
    std::string problem() const;
    static void describe(Type<Sprite>& type);

protected:
    void paint(Frame& frame) override;

private:
    void paintRound(Frame& frame, const Drawing& drawing, Rect place) const;

    mutable const Drawing* found = nullptr;
    mutable std::string foundName;
};
