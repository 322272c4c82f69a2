#include "engine/input/finger.h"

#include "engine/draw/view.h"
#include "engine/ui/touch.h"

namespace finger {
namespace {
struct Act {
    Phase phase;
    Vec2 place;
};
std::deque<Act> waiting;
std::vector<Key> keys, waitingKeys;
Act now{Phase::away, {}};
}  // namespace

Event<> touched;

Phase phase() { return now.phase; }
bool isDown() { return now.phase == Phase::began || now.phase == Phase::moved || now.phase == Phase::held; }
Vec2 screen() { return now.place; }
Vec2 world() { return view::toWorld(now.place); }
bool pressed(Key key) { return std::ranges::find(keys, key) != keys.end(); }

void begin(Vec2 screen) { waiting.push_back({Phase::began, screen}); }
void end(Vec2 screen) { waiting.push_back({Phase::ended, screen}); }
void cancel() { waiting.push_back({Phase::cancelled, waiting.empty() ? now.place : waiting.back().place}); }
void press(Key key) { waitingKeys.push_back(key); }

void move(Vec2 screen) {
    if (waiting.empty() || waiting.back().phase != Phase::moved) waiting.push_back({Phase::moved, {}});
    waiting.back().place = screen;
}

void feed(const WindowEvent& event) {
    if (event.kind == WindowEvent::pressed) press(event.key);
    if (event.kind == WindowEvent::scrolled) ui::scroll(event.touch.position, event.scroll);
    if (event.kind != WindowEvent::touched) return;
    switch (event.touch.phase) {
    case Touch::begin: return begin(event.touch.position);
    case Touch::move: return move(event.touch.position);
    case Touch::end: return end(event.touch.position);
    case Touch::cancelled: return cancel();
    }
}

void step() {
    keys = std::exchange(waitingKeys, {});
    if (!waiting.empty()) {
        now = waiting.front();
        waiting.pop_front();
    } else {
        now.phase = isDown() ? Phase::held : Phase::away;
    }
    if (now.phase == Phase::away) return;
    ui::follow();
    touched();
}

void reset() {
    waiting.clear();
    waitingKeys.clear();
    keys.clear();
    now = {Phase::away, {}};
    ui::forget();
}
}  // namespace finger
