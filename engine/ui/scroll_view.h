#pragma once

#include "engine/ui/touch.h"

// A window, its object's Clip, in which a larger content can be moved. It also needs a sprite to be touched between
// the things in it.
class ScrollView : public Component, public TakesDrag, public TakesScroll {
public:
    Ref<Object> content;    // a part of this object; where the file puts it, it shows its start
    bool sideways = false;  // else up and down

    float place() const;         // 0: its start, 1: its end
    void scrollTo(float place);  // at once

    void mayDrag(const Contact&) override { halt(); }
    void dragged(const Contact& contact) override;
    void dragEnded(const Contact&) override;
    void scrolled(Vec2 notches) override;
    static void describe(Type<ScrollView>& type);

private:
    Routine glide();
    float hidden() const;  // how far it can be scrolled
    void show();
    void halt();
    Vec2 way() const;  // of the content, to show what comes later

    float scroll = 0, shown = 0;  // pixels from its start
    float speed = 0;              // pixels a second
    double lastMove = 0;
};
