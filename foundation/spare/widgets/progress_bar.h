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

protected:
    float fillRatio() const { return totalValue > 0 ? currentValue / totalValue : 0; }
    virtual void updateProgressBar();

private:
    float currentValue = 0;
};

enum class ProgressBarDirection { Horizontal, Vertical };
inline const Names& namesOf(ProgressBarDirection) {
    static const Names names{{"Horizontal", 0}, {"Vertical", 1}};
    return names;
}

// Stretches the bar's object instead of cutting its sprite, so it can be more than full.
class ScaleProgressBarController : public ProgressBarController {
public:
    ProgressBarDirection progressBarDirection = ProgressBarDirection::Horizontal;

    void created() override;
    static void describe(Type<ScaleProgressBarController>& type);

protected:
    void updateProgressBar() override;

private:
    std::optional<Vec2> fullScale;
};
