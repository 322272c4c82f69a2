#pragma once

#include <memory>
#include <string>
#include <vector>
#include "engine/core/vec.h"
#include "engine/platform/painter.h"

// Mouse and touch are one finger: the first that comes down, until it is lifted.
struct Touch {
    enum Phase { begin, move, end, cancelled };
    Phase phase = begin;
    Vec2 position;    // device pixels
    double time = 0;  // seconds since the program started
    int number = 0;   // 0: the one finger; further ones count up from 1
};

enum class Key { other, back, enter, tab, backspace, remove, left, right, up, down, home, end, debug };
// Keys without a name of their own.
constexpr Key keyOfSign(char sign) { return static_cast<Key>(100 + sign); }  // as it is without Shift: 'a', '7', ' '
constexpr Key functionKey(int number) { return static_cast<Key>(300 + number); }  // F2 to F12

struct WindowEvent {
    enum Kind {
        touched,
        alsoTouched,  // by a further finger, as in a pinch
        scrolled,     // the mouse wheel
        pressed,      // a key
        typed,        // letters
        resized,      // the painter has another size
        uncovered,    // the content was lost: draw again
        hidden,       // minimised, or sent to the background
        shown,
        focusLost,
        focusGained,
        closed,  // the player wants to leave
    };
    Kind kind;
    Touch touch = {};
    Vec2 scroll = {};  // notches, up and right are positive; touch.position is the pointer
    Key key = Key::other;
    std::string text = {};
};

class Window {
public:
    // Throws std::runtime_error with a sentence for the player if there is no screen.
    explicit Window(const std::string& title, Size size = {1280, 720}, bool fullScreen = false);
    ~Window();

    Painter& painter() { return *paint; }

    // What happened since the last call, in order. F11 and Alt+Enter have already switched the full screen.
    std::vector<WindowEvent> events();
    // Sleeps until something happens, at most that long.
    void wait(double seconds);

    bool isVisible() const;
    bool isFullScreen() const;
    void setFullScreen(bool on);

private:
    struct Finger;

    std::shared_ptr<PaintOutput> output;
    std::unique_ptr<Painter> paint;
    std::unique_ptr<Finger> finger;
};
