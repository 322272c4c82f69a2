#pragma once

#include "engine/core/routine.h"
#include "engine/motion/ease.h"
#include "engine/scene/object.h"

// A value on its way to another one:
//
//     motion::scale(bubble, {1.1f, 1.2f}, 0.2f).ease(Ease::outBack);
//     motion::fade(*panel, 0, 0.5f).delay(1).inRealTime().then([this] { close(); });
//     walk = motion::jumpWorld(guest, seat, 0.5f, hops, hops / 1.2f);
//     co_await finished(walk);
//
// It begins at whatever the value is once its delay is over, and eases out (outQuad) in game time unless told
// otherwise. It runs on objects that are off too, and dies with its target. One of length 0 sets its end value and
// calls `then` in the same frame. Two on the same value don't end each other: kill the first one if it is in the way.
class Tween {
public:
    static constexpr int endless = -1;

    Tween ease(Ease ease) const;
    Tween delay(Seconds time) const;
    Tween inRealTime() const;                                         // goes on while the game is paused
    Tween loop(int times = endless, bool backAndForth = true) const;  // there and back count as two
    Tween then(std::function<void()> call) const;                     // when it has reached its end; not when killed

    bool isRunning() const;  // waiting for its delay counts
    void kill() const;       // stays where it is; what was punched goes back to its place
    void finish() const;     // goes to its end at once

    int id = 0;  // 0: none
};

// For routines. Also over when the tween is killed or its target is gone.
Routine::Wait finished(Tween tween);

namespace motion {
// Any field of a living thing: motion::to(*bar, bar->fill, 0.5f, 1).
Tween to(const Mortal& target, float& field, float end, Seconds time);
Tween to(const Mortal& target, Vec2& field, Vec2 end, Seconds time);
Tween to(const Mortal& target, Colour& field, Colour end, Seconds time);
Tween to(const Mortal& target, std::uint8_t& field, float end, Seconds time);
// Any number that has no field: a counting text, a loudness.
Tween count(const Mortal& target, float from, float end, Seconds time, std::function<void(float)> set);
// Only waits, then calls, unless its target is gone by then or it was killed.
Tween after(const Mortal& target, Seconds time, std::function<void()> call);

Tween move(Object& object, Vec2 position, Seconds time);
Tween moveWorld(Object& object, Vec2 place, Seconds time);
Tween scale(Object& object, Vec2 scale, Seconds time);
Tween rotate(Object& object, float degrees, Seconds time);
// In so many arcs of that height, at an even pace; 0 jumps just slide.
Tween jump(Object& object, Vec2 position, float height, int jumps, Seconds time);
Tween jumpWorld(Object& object, Vec2 place, float height, int jumps, Seconds time);
// Whatever has an alpha from 0 to 1 of its own, or a colour.
template <class T>
Tween fade(T& drawn, float alpha, Seconds time) {
    if constexpr (requires { drawn.alpha; })
        return to(drawn, drawn.alpha, alpha, time);
    else
        return to(drawn, drawn.colour.a, alpha * 255, time);
}

// Swings out by that much and back, weaker and weaker: motion::punch(pot, pot.position, {0, 0.1f}, 1.5f, 3).
// `swings` counts each side; with elasticity 0 it never swings to the other side.
// It lies on top of other tweens of the same field. A new one on the same field takes the place of the old one.
Tween punch(const Mortal& target, Vec2& field, Vec2 by, Seconds time, int swings = 10, float elasticity = 1);
Tween punch(const Mortal& target, float& field, float by, Seconds time, int swings = 10, float elasticity = 1);

// All its tweens, or those of one field: motion::kill(logo, &logo.scale).
void kill(const Mortal& target, const void* field = nullptr);
bool isMoving(const Mortal& target, const void* field = nullptr);

// Tweens and clips, once a frame after the late update.
void update();
}  // namespace motion
