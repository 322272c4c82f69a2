/*
 * Works out from the clock which particles are alive and where, and keeps no state for single
 * ones. emit only notes the time, the first number and the count of a burst; the steady stream
 * follows from start and rate alone. paint goes through the numbers that can be alive and paintOne
 * turns number and age into a picture, so the same number must give the same chances in every
 * frame.
 */
#include "engine/draw/particles.h"

#include "engine/scene/object.h"

// Always the same part of 1 for the same number: the dice of the game are not for show.
static float chance(std::uint32_t number, std::uint32_t kind) {
    // kind gives one particle several unrelated chances: 1 for its angle, 2 for its speed, 3 and 4
    // for its starting place.
    std::uint32_t mixed = number * 0x9E3779B9u + kind * 0x85EBCA6Bu;
    mixed = (mixed ^ mixed >> 16) * 0x7FEB352Du;
    mixed = (mixed ^ mixed >> 15) * 0x846CA68Bu;
    // 24 bits fit into a float exactly, so the result is at least 0 and stays below 1.
    return static_cast<float>((mixed ^ mixed >> 16) >> 8) / (1 << 24);
}

void Particles::enabled() {
    // start and the times of bursts are read from the clock that realTime selects, so it has to be
    // set before this.
    start = now();
    bursts.clear();
    emit(burst);
}

void Particles::emit(int count) {
    std::erase_if(bursts, [&](const Burst& one) { return now() - one.at > life; });
    if (count > 0) bursts.push_back({now(), emitted, count});
    // Not set back by enabled, so the next burst gets new numbers and looks different.
    emitted += count;
}

void Particles::paint(Frame& frame) {
    const Drawing& shown = Atlas::game().get(drawing);
    for (const Burst& one : bursts)
        for (int i = 0; i < one.count; ++i) paintOne(frame, shown, one.first + i, now() - one.at);
    if (rate <= 0) return;
    const double passed = now() - start;
    // Particle i starts at i / rate. With rate 10, life 1 and 5 seconds passed, i runs from 40 to
    // 50; number 40 is just over and paintOne drops it. The inverted bits count down from the top,
    // away from the numbers of bursts, which count up from 0.
    for (auto i = static_cast<std::int64_t>(std::max((passed - life) * rate, 0.)); i <= passed * rate; ++i)
        paintOne(frame, shown, ~static_cast<std::uint32_t>(i), passed - i / rate);
}

void Particles::paintOne(Frame& frame, const Drawing& drawing, std::uint32_t number, float age) const {
    if (age < 0 || age >= life) return;
    const float part = age / life, scale = mix(growth.x, growth.y, part);
    // Direction 90 with spread 40 gives 70 to 110 degrees; the factor turns them into radians.
    const float angle = (direction + (chance(number, 1) - 0.5f) * spread) * 0.017453293f;
    const float way = speed * (1 - variety * chance(number, 2)) * age;
    // y runs down, so the sine is taken off and gravity added: straight up at speed 100 with
    // gravity 100, it is 50 pixels above its start after a second.
    Vec2 place{std::cos(angle) * way, gravity * age * age / 2 - std::sin(angle) * way};
    place += area * Vec2{chance(number, 3) - 0.5f, chance(number, 4) - 0.5f};
    // The origin is scaled along, so that point stays on the path while the picture grows.
    const Vec2 corner = place - drawing.origin * scale;
    frame.picture(drawing.page, drawing.source, {corner.x, corner.y, drawing.size.x * scale, drawing.size.y * scale},
                  colour.faded(std::clamp(mix(alpha.x, alpha.y, part), 0.f, 1.f)));
}

std::string Particles::problem() const { return Atlas::game().find(drawing) ? "" : Atlas::game().suggest(drawing); }

void Particles::describe(Type<Particles>& type) {
    type.base<Drawn>()
        .field("drawing", &Particles::drawing, "its name on the sheets")
        .field("rate", &Particles::rate, "how many a second, all the time")
        .field("burst", &Particles::burst, "how many at once, whenever it is switched on")
        .field("life", &Particles::life, "seconds until each is gone")
        .field("area", &Particles::area, "pixels across and up in which they start")
        .field("direction", &Particles::direction, "degrees: 90 is up")
        .field("spread", &Particles::spread, "degrees between the outermost ones; 360: all around")
        .field("speed", &Particles::speed, "pixels a second")
        .field("variety", &Particles::variety, "0.3: each is up to 30 % slower")
        .field("gravity", &Particles::gravity, "pixels a second and second, downwards")
        .field("growth", &Particles::growth, "size at the start and at the end; 1: as drawn")
        .field("alpha", &Particles::alpha, "at the start and at the end")
        .field("realTime", &Particles::realTime, "goes on while the game is paused")
        .method("Emit", &Particles::emit)
        .check(&Particles::problem);
}
