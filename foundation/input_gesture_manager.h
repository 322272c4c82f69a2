#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"

// Turns a pinch of two fingers into a number. The first one lives through the whole run; a later one removes itself.
class InputGestureManager : public Component {
public:
    // How much further apart the fingers are than in the last frame, in widths of the screen.
    static inline Event<float> pinchInputEvent;

    static InputGestureManager* the() { return live.get(); }
    void updateTouchPinchGesture();
    void updateMousePinch();  // the wheel in place of two fingers, for whoever calls it each frame

    void created() override;
    void update() override { updateTouchPinchGesture(); }

private:
    static inline Ref<InputGestureManager> live;
};
