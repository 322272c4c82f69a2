#pragma once

#include "engine/draw/sprite.h"

// A bar that shows how much of a whole there is. From where it fills is the sprite's own `fill`.
class ProgressBarController : public Component {
public:
    Ref<Sprite> progressBar;
    float totalValue = 100, initialValue = 100;

    float getCurrentValue() const { return currentValue; }
    void setCurrentValue(float value);
    void setTotalValue(float value);  // the current one stays, even if it is more
    void add(float value) { setCurrentValue(currentValue + value); }

    void started() override { setCurrentValue(initialValue); }
    static void describe(Type<ProgressBarController>& type);

private:
    void updateProgressBar();

    float currentValue = 0;
};
