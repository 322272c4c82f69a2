#pragma once

#include "engine/draw/sprite.h"
#include "engine/scene/call.h"
#include "engine/ui/widget.h"

// A bar, its object's sprite, along which a knob can be pulled.
class Slider : public Widget, public TakesDrag {
public:
    Ref<Object> knob;
    Ref<Sprite> filling;       // seen as far as the knob
    std::vector<Call> change;  // bound in scene files
    Event<float> onChange;     // added in code

    float value() const { return part; }  // 0 to 1
    void set(float value);                // tells the listeners if that is new

    void enabled() override { show(); }
    void pressed(const Contact& contact) override;
    void dragged(const Contact& contact) override;
    static void describe(Type<Slider>& type);

private:
    void show();
    Rect track() const;
    float at(const Contact& contact) const;  // along the bar, in its pixels

    float part = 1;
    float grip = 0;  // from the knob's middle to the finger
};
