/*
 * Moves numbers, places, colours and callbacks over time, and swings fields for punches. Each
 * builder appends one entry to a shared list and hands out its number; later settings look the
 * entry up by that number and do nothing once it is over or its target is gone. update steps the
 * entries once a frame and removes the finished ones at the end. The starting value is read at the
 * first step after the delay, not at the call.
 */
#include "engine/motion/tween.h"

#include "engine/motion/animator.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <numbers>

namespace {
using Values = std::array<float, 4>;

enum class What { number, place, worldPlace, byte, colour, call, nothing };

// One tween. For a punch `from` is the middle it swings around and `end` how far it goes, not
// where it arrives.
struct Moving {
    int id = 0;
    Ref<const Mortal> target;
    What what = What::number;
    void* field = nullptr;  // valid while the target is
    Object* object = nullptr;
    std::function<void(float)> set;
    Values from{}, end{};

    Ease ease = Ease::outQuad;
    double start = 0;
    Seconds time = 0;
    int loops = 1;
    bool backAndForth = false, realTime = false, begun = false, over = false;
    std::function<void()> then;

    float height = 0;  // of each arc
    int arcs = 0;

    int swings = 0;  // more than 0: swings around `from`, by `end`
    float elasticity = 1;
    // What the last step left in the field; a difference from it reveals that other code has
    // written there.
    Values written{};

    Values read() const {
        switch (what) {
        case What::number: return {*static_cast<float*>(field)};
        case What::place: return {static_cast<Vec2*>(field)->x, static_cast<Vec2*>(field)->y};
        case What::worldPlace: return {object->worldPosition().x, object->worldPosition().y};
        case What::byte: return {static_cast<float>(*static_cast<std::uint8_t*>(field))};
        case What::colour: {
            auto colour = *static_cast<Colour*>(field);
            return {float(colour.r), float(colour.g), float(colour.b), float(colour.a)};
        }
        // Nothing can be read back here, so begin keeps the `from` that count has put in.
        case What::call:
        case What::nothing: return from;
        }
        return {};
    }

    void write(const Values& now) {
        // Rounds to the nearest: 99.6 becomes 100. The clamp comes first, so 255 plus a half is
        // still cut to 255.
        auto byte = [](float value) { return static_cast<std::uint8_t>(std::clamp(value, 0.f, 255.f) + 0.5f); };
        switch (what) {
        case What::number: *static_cast<float*>(field) = now[0]; break;
        case What::place: *static_cast<Vec2*>(field) = {now[0], now[1]}; break;
        case What::worldPlace: object->setWorldPosition({now[0], now[1]}); break;
        case What::byte: *static_cast<std::uint8_t*>(field) = byte(now[0]); break;
        case What::colour:
            *static_cast<Colour*>(field) = {byte(now[0]), byte(now[1]), byte(now[2]), byte(now[3])};
            break;
        case What::call: set(now[0]); break;
        case What::nothing: break;
        }
    }

    double now() const { return realTime ? Time::real() : Time::game(); }
    // A time of 0 is done at once, even with endless loops; finish builds on that.
    bool isDone() const { return time <= 0 || (loops != Tween::endless && now() >= start + double(time) * loops); }

    float part() const {
        double turns = isDone() ? std::max(loops, 1) : (now() - start) / time;
        // When done, the last round counts as full instead of the next one as empty: 2 rounds give
        // whole 1 and part 1. Going back and forth, that ends at 0, where it began.
        double whole = isDone() ? turns - 1 : std::floor(turns);
        auto part = static_cast<float>(turns - whole);
        return backAndForth && std::fmod(whole, 2) == 1 ? 1 - part : part;
    }

    void moveTo(float part) {
        float way = eased(ease, part);
        Values now = end;
        // At the end `end` is taken as it is, free of rounding and of what the easing gives there.
        if (part < 1)
            for (std::size_t i = 0; i < now.size(); ++i) now[i] = from[i] + (end[i] - from[i]) * way;
        if (arcs > 0 && part < 1) {
            // Halfway through the way, one jump is at its peak: 4 * 0.5 * 0.5 = 1 times the
            // height. With two jumps that is a landing, and the peaks are at 0.25 and 0.75.
            float inArc = std::fmod(way * arcs, 1.f);
            now[1] += height * 4 * inArc * (1 - inArc);
        }
        write(now);
    }

    // If other code has set the field since the last step, the punch swings around that new value.
    void settle() {
        if (read() != written) from = read();
    }
    void swingTo(float part) {
        // A newer punch on the same field has taken it away; this one only runs out its time.
        if (!field) return;
        settle();
        // Each swing is half a wave, so every second one goes the other way. With 4 swings, part
        // 0.375 is the middle of the second: the sine is -1 and the strength 0.75 times the
        // elasticity.
        float swing = part < 1 ? std::sin(part * swings * std::numbers::pi_v<float>) : 0;
        float strength = (1 - std::floor(part * swings) / swings) * (swing < 0 ? elasticity : 1);
        for (std::size_t i = 0; i < from.size(); ++i) written[i] = from[i] + end[i] * swing * strength;
        write(written);
        written = read();
    }
    void goBack() {
        // Ordinary tweens, and punches that haven't begun, leave the field as it is.
        if (!swings || !begun || !field || !target) return;
        settle();
        write(from);
    }
};

// Grows while callbacks run, without moving what is in it. In the order of their numbers.
std::deque<Moving>& all() {
    static auto& tweens = *new std::deque<Moving>;
    return tweens;
}

Moving* find(int id) {
    // Numbers only rise and new entries go to the end, so the list is sorted for this search.
    auto found = std::ranges::lower_bound(all(), id, {}, &Moving::id);
    return found != all().end() && found->id == id && !found->over && found->target ? &*found : nullptr;
}

void begin(Moving& one) {
    one.begun = true;
    // An older punch on this field first puts its middle back, then lets go. Otherwise the new one
    // would take a value in mid-swing for its middle and leave the field there for good.
    if (one.swings)
        for (auto& other : all())
            if (&other != &one && other.swings && other.begun && !other.over && other.field == one.field) {
                other.goBack();
                other.field = nullptr;
            }
    one.from = one.written = one.read();
}

void step(Moving& one) {
    if (!one.target) one.over = true;
    // During the delay nothing is read or written, so tweens set up one after the other each start
    // from where the field is by then.
    if (one.over || one.now() < one.start) return;
    if (!one.begun) begin(one);
    bool done = one.isDone();
    if (one.swings)
        one.swingTo(one.part());
    else
        one.moveTo(one.part());
    // The setter may have killed this tween while it was being called; then `then` stays uncalled.
    if (!done || one.over) return;
    one.over = true;
    // `over` is set before, so within the call this tween no longer counts as running.
    if (one.then) std::exchange(one.then, {})();
}

Tween add(const Mortal& target, What what, void* field, Values end, Seconds time) {
    static int last = 0;
    auto& one = all().emplace_back();
    one.id = ++last;
    one.target = &target;
    one.what = what;
    one.field = field;
    one.end = end;
    one.time = time;
    one.start = Time::game();
    return {one.id};
}

Tween arc(Tween tween, float height, int jumps) {
    // Works on the newest entry, so it must follow the add directly. The same goes for swing and
    // for whatever fills in all().back() below.
    all().back().height = height;
    all().back().arcs = jumps;
    // Even progress gives all jumps the same duration; a caller may still choose another easing
    // afterwards.
    return tween.ease(Ease::linear);
}

Tween swing(Tween tween, int swings, float elasticity) {
    // At least 1, since swingTo divides by it and 0 marks an ordinary tween.
    all().back().swings = std::max(swings, 1);
    all().back().elasticity = elasticity;
    return tween;
}
}  // namespace

Tween Tween::ease(Ease ease) const {
    if (auto* one = find(id)) one->ease = ease;
    return *this;
}

Tween Tween::delay(Seconds time) const {
    if (auto* one = find(id)) one->start += time;
    return *this;
}

Tween Tween::inRealTime() const {
    if (auto* one = find(id); one && !one->realTime) {
        // Moves the start over to the other clock and keeps a delay already given: with game time
        // 10, real time 25 and a start at 12, it becomes 27. The check above stops a second shift.
        one->start += Time::real() - Time::game();
        one->realTime = true;
    }
    return *this;
}

Tween Tween::loop(int times, bool backAndForth) const {
    if (auto* one = find(id)) {
        one->loops = times;
        one->backAndForth = backAndForth;
    }
    return *this;
}

Tween Tween::then(std::function<void()> call) const {
    if (auto* one = find(id)) one->then = std::move(call);
    return *this;
}

bool Tween::isRunning() const { return find(id); }

void Tween::kill() const {
    auto* one = find(id);
    if (!one) return;
    // A punched field returns to its middle, any other stays where it is. `then` is not called.
    one->goBack();
    one->over = true;
}

void Tween::finish() const {
    auto* one = find(id);
    if (!one) return;
    // Without time it is done at this moment, whatever delay or rounds were left, so the step
    // writes the final value and calls `then`.
    one->start = one->now();
    one->time = 0;
    step(*one);
}

Routine::Wait finished(Tween tween) {
    // Also ends the wait when the tween is killed or its target destroyed.
    return until([tween] { return !tween.isRunning(); });
}

namespace motion {
Tween to(const Mortal& target, float& field, float end, Seconds time) {
    return add(target, What::number, &field, {end}, time);
}
Tween to(const Mortal& target, Vec2& field, Vec2 end, Seconds time) {
    return add(target, What::place, &field, {end.x, end.y}, time);
}
Tween to(const Mortal& target, Colour& field, Colour end, Seconds time) {
    return add(target, What::colour, &field, {float(end.r), float(end.g), float(end.b), float(end.a)}, time);
}
Tween to(const Mortal& target, std::uint8_t& field, float end, Seconds time) {
    return add(target, What::byte, &field, {end}, time);
}
Tween count(const Mortal& target, float from, float end, Seconds time, std::function<void(float)> set) {
    Tween tween = add(target, What::call, nullptr, {end}, time);
    all().back().from = {from};
    all().back().set = std::move(set);
    return tween;
}

Tween after(const Mortal& target, Seconds time, std::function<void()> call) {
    return add(target, What::nothing, nullptr, {}, time).then(std::move(call));
}

Tween move(Object& object, Vec2 position, Seconds time) { return to(object, object.position, position, time); }
Tween moveWorld(Object& object, Vec2 place, Seconds time) {
    // Writing goes through the object; the field is named so that kill and isMoving find this
    // tween by the object's position.
    Tween tween = add(object, What::worldPlace, &object.position, {place.x, place.y}, time);
    all().back().object = &object;
    return tween;
}
Tween scale(Object& object, Vec2 scale, Seconds time) { return to(object, object.scale, scale, time); }
Tween rotate(Object& object, float degrees, Seconds time) { return to(object, object.rotation, degrees, time); }
Tween jump(Object& object, Vec2 position, float height, int jumps, Seconds time) {
    return arc(move(object, position, time), height, jumps);
}
Tween jumpWorld(Object& object, Vec2 place, float height, int jumps, Seconds time) {
    return arc(moveWorld(object, place, time), height, jumps);
}

Tween punch(const Mortal& target, Vec2& field, Vec2 by, Seconds time, int swings, float elasticity) {
    return swing(to(target, field, by, time), swings, elasticity);
}
Tween punch(const Mortal& target, float& field, float by, Seconds time, int swings, float elasticity) {
    return swing(to(target, field, by, time), swings, elasticity);
}

static bool concerns(const Moving& one, const Mortal& target, const void* field) {
    // Without a field, all running tweens of the target are meant.
    return !one.over && one.target == &target && (!field || one.field == field);
}

void kill(const Mortal& target, const void* field) {
    for (auto& one : all())
        if (concerns(one, target, field)) Tween{one.id}.kill();
}

bool isMoving(const Mortal& target, const void* field) {
    return std::ranges::any_of(all(), [&](const Moving& one) { return concerns(one, target, field); });
}

void update() {
    // Animators write first, so a tween on the same field has the last word in the frame.
    Animator::updateAll();
    auto& tweens = all();
    if (tweens.empty()) return;
    std::size_t count = tweens.size();  // what callbacks add begins in the next frame
    // Moves go before punches, so a punch swings around the value that a move of the same field
    // has just written.
    for (bool swinging : {false, true})
        for (std::size_t i = 0; i < count; ++i)
            if ((tweens[i].swings > 0) == swinging) step(tweens[i]);
    // Entries are removed only here, after all steps, so the references held while callbacks run
    // stay valid.
    std::erase_if(tweens, &Moving::over);
}
}  // namespace motion
