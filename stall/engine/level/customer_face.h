#pragma once

#include "engine/draw/sprite.h"

// assets/customers.xml
struct CustomerLook {
    std::string body;   // drawing
    Vec2 head;          // the face's middle, pixels from the middle of the counter's edge
    float size = 1;     // of the face
    std::string beard;  // drawing that lies over the face
    static void describe(Type<CustomerLook>&);
};

enum class Mood { happy, impatient, angry };
Mood moodFor(Seconds patienceLeft, Seconds fullPatience);

// Somebody's looks, chosen by chance. The eyes blink and look around.
class CustomerFace : public Component {
public:
    Ref<Sprite> body, eyes, mouth, beard;
    Ref<Object> head, anger;

    void show(Mood mood);
    Mood mood() const { return shown; }
    void walk(bool on);  // in front of those who sit; the counter hides all but head and shoulders

    void created() override;
    void enabled() override { start(lookAround()); }
    static void describe(Type<CustomerFace>& type);

private:
    Routine lookAround();
    void showEyes();

    int look = 0;
    Mood shown = Mood::happy;
    std::string glance;  // where the eyes look
};
