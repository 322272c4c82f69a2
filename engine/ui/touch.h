#pragma once

#include "engine/scene/object.h"

// Where the finger is while it deals with things on canvases.
struct Contact {
    Vec2 screen;  // device pixels
    Vec2 moved;   // since last time, in pixels of the reference screen, y up
    Object* over = nullptr;
};

// What a component below a canvas can learn of the finger: derive from those it wants, beside Component.
// The nearest object above what was touched that wants something gets it. On release the order is:
// released, clicked, dragEnded.
struct TakesPress {
    virtual void pressed(const Contact&) = 0;
    virtual void released(const Contact&) {}  // in any case, wherever the finger has gone
};
// Pressed and let go on the same object. A drag in between does no harm if that object takes the drag too;
// if another one does, as in a list that scrolls, there is no click.
struct TakesClick {
    virtual void clicked(const Contact&) = 0;
};
struct TakesDrag {
    virtual void mayDrag(const Contact&) {}  // the finger came down
    virtual void dragged(const Contact&) = 0;
    virtual void dragEnded(const Contact&) {}
};
struct TakesScroll {
    virtual void scrolled(Vec2 notches) = 0;
};

namespace ui {
constexpr double tapPause = 0.5;  // seconds; quicker taps belong together, as those of a double click

// The front-most thing on canvases there: any visible sprite counts, unless it is on the untouchable layer.
Object* raycast(Vec2 screen);

// The finger's tap is one of several quick ones, the first of which met another button, or none. Widgets heed this by
// themselves.
bool isStrayTap();

// The widget that was pressed last, until something else is. It is so before its click is heard.
Object* selected();
void select(Object* widget);

void follow();  // the finger's step of this frame
void scroll(Vec2 screen, Vec2 notches);
void forget();
}  // namespace ui
