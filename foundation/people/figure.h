#pragma once

#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"
#include "engine/scene/object.h"
#include "foundation/people/looks.h"

// The states of assets/clips/figure.xml. Wave and takeDish end in rest by themselves, the others go on.
enum class Gesture { rest, walk, wave, drumFingers, takeDish, carryOff, stampOff };
const Names& namesOf(Gesture);

// Somebody at the counter, made of the parts of templates/figure.xml; its place is the middle of the counter's edge.
// It breathes, blinks and glances by itself, and leans into the hops of whatever carries it along.
class Figure : public Component {
public:
    std::string of;  // a list in assets/guests, for a figure that no code dresses
    int number = 1;  // in that list, from 1

    void wear(const Look& look);
    void show(Mood mood);
    void act(Gesture gesture);  // one that goes on already isn't begun anew

    const Look& look() const { return worn; }
    Mood mood() const { return shown; }
    Gesture gesture() const;
    // A dish made a child of this is held in both hands. With no layer of its own it lies between arms and fingers.
    Object& hands() const { return part("hands"); }

    void created() override;
    void enabled() override;
    void lateUpdate() override;
    std::string problem() const;
    static void describe(Type<Figure>& type);

private:
    Object& trunk() const { return *object().child("trunk"); }
    Object& pose() const { return *trunk().child("pose"); }
    Object& part(std::string_view path) const { return *pose().child(path); }
    Sprite& sprite(std::string_view path) const { return *part(path).get<Sprite>(); }
    void dressArm(const std::string& side);
    void showEyes();
    Routine lookAround();

    Look worn;
    Mood shown = Mood::content;
    bool isBlinking = false;
    Vec2 lastPlace;  // in the world, a frame ago
};
