/*
 * Turns window events into what one frame sees of touches, keys and wheel. feed() and the calls
 * for tests queue them, though scrolling also goes to the widgets at once. step() then takes one
 * act for each finger and everything the keyboard gathered, and after that tells the widgets and
 * the listeners of `touched`. The first finger has a track of its own, while further ones come and
 * go in a map.
 */
#include "engine/input/finger.h"

#include "engine/draw/view.h"
#include "engine/ui/touch.h"

namespace finger {
namespace {
// What one finger has done and will do, one act a frame.
struct Track {
    struct Act {
        Phase phase;
        Vec2 place;
    };
    Act now{Phase::away, {}};
    Vec2 moved;
    std::deque<Act> waiting;

    bool isDown() const { return now.phase == Phase::began || now.phase == Phase::moved || now.phase == Phase::held; }

    void add(Phase phase, Vec2 place) {
        // A cancelled touch brings no place of its own, so it ends where the finger was last known
        // to be.
        if (phase == Phase::cancelled) place = waiting.empty() ? now.place : waiting.back().place;
        // Moves that wait in a row shrink to the latest, so that the queue doesn't fall behind the
        // finger; beginnings and ends stay.
        if (phase == Phase::moved && !waiting.empty() && waiting.back().phase == Phase::moved) waiting.pop_back();
        waiting.push_back({phase, place});
    }

    void step() {
        Vec2 before = now.place;
        if (waiting.empty()) {
            // With nothing new, a finger that is down is held, and one that ended or was cancelled
            // is away a frame later.
            now.phase = isDown() ? Phase::held : Phase::away;
        } else {
            now = waiting.front();
            waiting.pop_front();
        }
        // A new touch may begin far from the last one, which is no movement.
        moved = now.phase == Phase::began ? Vec2{} : now.place - before;
    }
};

struct Keyboard {
    std::vector<Key> keys;
    std::string typed;
    float wheel = 0;
};

Track first;
std::map<int, Track> further;
Keyboard keyboard, waitingKeyboard;

Phase phaseOf(const Touch& touch) {
    // Indexed by the window's own value, so the order here must match the values of `touch.phase`.
    constexpr Phase phases[] = {Phase::began, Phase::moved, Phase::ended, Phase::cancelled};
    return phases[touch.phase];
}
}  // namespace

Event<> touched;

Phase phase() { return first.now.phase; }
bool isDown() { return first.isDown(); }
Vec2 screen() { return first.now.place; }
Vec2 world() { return view::toWorld(screen()); }
bool pressed(Key key) { return std::ranges::find(keyboard.keys, key) != keyboard.keys.end(); }
const std::string& typed() { return keyboard.typed; }
float wheel() { return keyboard.wheel; }

std::vector<Tip> all() {
    std::vector<Tip> tips;
    auto add = [&](int id, const Track& track) {
        if (track.now.phase != Phase::away) tips.push_back({id, track.now.phase, track.now.place, track.moved});
    };
    add(0, first);
    for (auto& [id, track] : further) add(id, track);
    return tips;
}

void begin(Vec2 screen) { first.add(Phase::began, screen); }
void move(Vec2 screen) { first.add(Phase::moved, screen); }
void end(Vec2 screen) { first.add(Phase::ended, screen); }
void cancel() { first.add(Phase::cancelled, {}); }
void press(Key key) { waitingKeyboard.keys.push_back(key); }

void feed(const WindowEvent& event) {
    switch (event.kind) {
    case WindowEvent::touched: return first.add(phaseOf(event.touch), event.touch.position);
    case WindowEvent::alsoTouched: return further[event.touch.number].add(phaseOf(event.touch), event.touch.position);
    case WindowEvent::pressed: return press(event.key);
    case WindowEvent::typed: waitingKeyboard.typed += event.text; return;
    case WindowEvent::scrolled:
        waitingKeyboard.wheel += event.scroll.y;
        return ui::scroll(event.touch.position, event.scroll);
    default: return;
    }
}

void step() {
    keyboard = std::exchange(waitingKeyboard, {});
    first.step();
    for (auto& [id, track] : further) track.step();
    // Comes after the steps, so that an ended finger is still listed for one frame and goes in the
    // next.
    std::erase_if(further, [](auto& one) { return one.second.now.phase == Phase::away; });
    // Further fingers alone don't raise `touched`; the first one has to be there.
    if (phase() == Phase::away) return;
    ui::follow();
    touched();
}

void reset() {
    first = {};
    further.clear();
    keyboard = waitingKeyboard = {};
    ui::forget();
}
}  // namespace finger
