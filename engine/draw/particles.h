#pragma once

#include "engine/core/clock.h"
#include "engine/draw/atlas.h"
#include "engine/draw/drawn.h"

// Steam, sparkles, smoke: many small pictures that fly off and fade. Where each one is follows from its number and the
// time, so they cost nothing while they are not drawn. Lengths are pixels of the reference screen.
class Particles : public Drawn {
public:
    std::string drawing;
    float rate = 0;  // a second, all the time; 0: only when burst is called
    int burst = 0;   // at once, whenever it is switched on
    Seconds life = 1;
    Vec2 area;             // they start somewhere in it
    float direction = 90;  // degrees: 90 is up
    float spread = 0;      // degrees between the outermost ones
    float speed = 100;     // a second
    float variety = 0;     // 0.3: each is up to 30 % slower
    float gravity = 0;     // a second and second
    Vec2 growth{1, 1};     // size at the start and at the end
    Vec2 alpha{1, 0};
    bool realTime = false;  // goes on while the game is paused

    void emit(int count);
    void enabled() override;
    std::string problem() const;
    static void describe(Type<Particles>& type);

protected:
    void paint(Frame& frame) override;

private:
    double now() const { return realTime ? Time::real() : Time::game(); }
    void paintOne(Frame& frame, const Drawing& drawing, std::uint32_t number, float age) const;

    struct Burst {
        double at;
        std::uint32_t first;
        int count;
    };
    double start = 0;
    std::uint32_t emitted = 0;
    std::vector<Burst> bursts;
};
