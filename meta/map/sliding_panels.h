#pragma once

#include "engine/scene/component.h"

enum class Transition { None, Slide, Fade };
inline const Names& namesOf(Transition) {
    static const Names names{{"None", 0}, {"Slide", 1}, {"Fade", 2}};
    return names;
}

// The game doesn't use these, for its levels are chosen in scenes of their own. They are for a map that shows them
// itself.

// Slides to the middle of what it is part of, or fades in. Both begin quickly and slow down.
class GUIPanel {
public:
    Ref<Object> panel;
    Transition transition = Transition::None;
    Vec2 position;    // while hidden, if it slides
    float alpha = 1;  // of its picture while shown, if it fades

    bool isDisplay() const { return shown; }  // or on its way
    void init();                              // hidden
    void toggle();
    void moveOn(float part);  // of the way that is left
    static void describe(Type<GUIPanel>& type);

private:
    bool shown = false, moving = false;
    float alphaNow = 0;
};

// The choice of levels and what lies behind it. Whoever sets `start` shows or hides the chosen ones.
class NewGUIManager : public Component {
public:
    GUIPanel blockPanel, levelSelectPanel;
    bool toggles = false;  // `start` in scene files and clips
    bool levelSelect = false, block = false;
    float speed = 5;  // of the way that is left, in a second

    void started() override;
    void update() override;
    static void describe(Type<NewGUIManager>& type);
};
