/*
 * Runs the game: frame() takes one step of everything, and play() repeats it in a window until
 * leave() is called. Events of the window pass through hear() to the stage and the finger before
 * the step that uses them. play() measures the time between steps, holds the pace to about 60 a
 * second at most, and presents a picture when frame() says that there is a new one.
 */
#include "engine/game.h"

#include "engine/core/clock.h"
#include "engine/draw/stage.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/motion/tween.h"
#include "engine/platform/services/services.h"
#include "engine/platform/speaker.h"
#include "engine/platform/window.h"
#include "engine/scene/world.h"

#include <chrono>
#include <thread>

namespace game {
Event<bool> backgrounded;
Event<> leaving;

static bool left = false, away = false;
static Stage* currentStage = nullptr;
static Speaker* currentSpeaker = nullptr;

Stage* stage() { return currentStage; }
Speaker* speaker() { return currentSpeaker; }
void setSpeaker(Speaker* speaker) { currentSpeaker = speaker; }
void leave() { left = true; }

bool frame(double elapsed, Stage* stage) {
    currentStage = stage;
    Time::advance(elapsed);
    answerServices(Time::real());
    finger::step();
    World::the().update();
    motion::update();
    World::the().startNew();
    if (currentSpeaker) currentSpeaker->rest(Time::scale() == 0);
    // Done here as well as in show(), so that canvases and anchors are in place in a game without
    // a stage too.
    view::settle();
    bool painted = stage && stage->show();
    World::the().sweep();
    return painted;
}

static Vec2 sizeOf(Painter& painter) {
    auto size = painter.size();
    return {static_cast<float>(size.w), static_cast<float>(size.h)};
}

static void hear(const WindowEvent& event, Window& window, Stage& stage) {
    switch (event.kind) {
    case WindowEvent::closed: leave(); break;
    case WindowEvent::hidden:
    case WindowEvent::focusLost: backgrounded(away = true); break;
    case WindowEvent::shown:
    case WindowEvent::focusGained: backgrounded(away = false); break;
    // Has to repaint even if the number of tiles stays the same, by which changes() could not tell
    // the new size: 1910 and 1920 pixels across both make 60 columns.
    case WindowEvent::resized: view::resize(sizeOf(window.painter())); [[fallthrough]];
    case WindowEvent::uncovered: stage.repaint(); break;
    default: break;
    }
    finger::feed(event);
}

void play(Window& window) {
    constexpr double shortest = 1.0 / 60, untilRest = 5;  // seconds
    auto now = [] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
    Stage stage(window.painter());
    view::resize(sizeOf(window.painter()));
    double last = now(), lastEvent = last;
    for (left = away = false; !left;) {
        if (away) window.wait(1);
        for (auto& event : window.events()) {
            hear(event, window, stage);
            lastEvent = now();
        }
        // Work from here on counts against the sixtieth of a second: after 6 ms about 10.7 ms of
        // sleep remain, after 20 ms none.
        double start = now();
        // As on a phone, nothing burns and nobody loses patience while the player is away.
        if (window.isVisible() && frame(away ? 0 : start - last, &stage)) window.painter().present();
        // Where the processor paints, a game that is left alone shows half as many pictures, until it is touched.
        const bool rests = start - lastEvent > untilRest && !finger::isDown() && window.painter().keepsPicture();
        // Where presenting does not wait for the screen, and while nothing moves, this keeps the machine cool.
        std::this_thread::sleep_for(std::chrono::duration<double>((rests ? 2 : 1) * shortest - (now() - start)));
        // Also set while the player is away and frames get 0 seconds, so that coming back doesn't
        // bring the whole absence as one step.
        last = start;
    }
    leaving();
}
}  // namespace game
