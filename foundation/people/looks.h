#pragma once

#include <string>
#include <vector>

#include "engine/data/type.h"

enum class Mood { content, impatient, angry, delighted };
const Names& namesOf(Mood);

enum class Sleeves { toWrist, toElbow, none };
const Names& namesOf(Sleeves);

// What one guest is put together from; assets/art/people/README.md shows the choices.
struct Look {
    std::string name;  // the drawings NAME-body and NAME-head, and NAME-back and NAME-front if there are such
    std::string eyes, brows, nose, mouth;
    Colour skin{0, 0, 0, 0}, sleeve{0, 0, 0, 0};
    Colour cuff{0, 0, 0, 0};  // or bangle; a long sleeve without one ends in its own colour
    Sleeves sleeves = Sleeves::toWrist;
    float face = 1;  // size of eyes, nose and mouth
    float size = 1;  // of the whole guest

    std::string eyesWhen(Mood mood) const;
    std::string browsWhen(Mood mood) const;
    std::string mouthWhen(Mood mood) const;
    std::string closedEyes() const { return "eyes-" + eyes + "-closed"; }

    std::string problem() const;
    static void describe(Type<Look>& type);
};

// Who comes to a stall: assets/guests/NAME.xml.
struct Looks {
    std::vector<Look> guest;
    std::vector<Look> special;  // the rare ones

    static const Looks& of(const std::string& name);  // read once, and kept
    static void describe(Type<Looks>& type);
};
