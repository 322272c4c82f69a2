#pragma once

#include "engine/scene/object.h"

enum class Form { drawing, box, circle };
inline const Names& namesOf(Form) {
    static const Names names{{"drawing", 0}, {"box", 1}, {"circle", 2}};
    return names;
}

// Where a finger feels an object. Off: it reaches through to what lies behind.
class Shape : public Component {
public:
    Form form = Form::drawing;  // the outline of the object's sprite
    Vec2 size{100, 100};        // of a box or circle, in pixels of the reference screen
    Vec2 offset;                // of its middle from the object's place, y up

    // Its corners in the world.
    std::vector<Vec2> corners() const;
    // World units from there to the shape, 0 within it.
    float distance(Vec2 world) const;

    void enabled() override;
    void disabled() override;
    static void describe(Type<Shape>& type);
};
