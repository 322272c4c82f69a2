/*
 * Adds a stirring spoon to a Cooker. shown() switches the "stirring" part on only while the bowl
 * is working, and update() moves the spoon during that time.
 */
#include "stall/sarawak/mix_bowl.h"

#include "foundation/sound/sound_handler.h"

#include <cmath>

namespace sarawak {
void SarawakMixBowl::update() {
    constexpr Vec2 reach{0.36f, 0.08f};  // world units
    constexpr double speed = 10;         // radians a second
    Cooker::update();
    if (readiness() != Readiness::working) return;
    // At 10 radians a second one round takes about 0.63 seconds; the unequal reach flattens the
    // circle into an ellipse.
    double angle = Time::game() * speed;
    object().child("stirring/spoon")->position = reach * Vec2(std::cos(angle), std::sin(angle));
}

void SarawakMixBowl::filled() {
    Cooker::filled();
    if (!current()) SoundHandler::playSound(Sound::foodDown);
}

void SarawakMixBowl::shown() {
    Cooker::shown();
    object().child("stirring")->setActive(readiness() == Readiness::working);
}
}  // namespace sarawak
