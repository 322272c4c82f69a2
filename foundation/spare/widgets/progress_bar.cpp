/*
 * Shows a value as a part of a total, by cutting a sprite or by stretching its object. Setting the
 * value or the total ends in updateProgressBar, which the stretching class overrides.
 */
#include "foundation/spare/widgets/progress_bar.h"

#include "engine/scene/object.h"

void ProgressBarController::setCurrentValue(float value) {
    // The inner max keeps the upper bound from falling below the lower one, which std::clamp
    // forbids: a totalValue of -5 gives the range 0 to 0.
    currentValue = std::clamp(value, 0.f, std::max(0.f, totalValue));
    updateProgressBar();
}

void ProgressBarController::setTotalValue(float value) {
    totalValue = value;
    updateProgressBar();
}

void ProgressBarController::updateProgressBar() {
    // The total may have dropped below the value: 80 of 50 gives 1.6, cut to 1.
    if (progressBar) progressBar->amount = std::min(1.f, fillRatio());
}

void ProgressBarController::describe(Type<ProgressBarController>& type) {
    type.field("progressBar", &ProgressBarController::progressBar)
        .field("totalValue", &ProgressBarController::totalValue, "what fills it")
        .field("initialValue", &ProgressBarController::initialValue);
}

void ScaleProgressBarController::created() {
    // Kept because updates overwrite the scale; multiplying the scale itself would shrink the bar
    // further each time.
    if (progressBar) fullScale = progressBar->object().scale;
}

void ScaleProgressBarController::updateProgressBar() {
    if (!progressBar || !fullScale) return;
    Vec2& scale = progressBar->object().scale;
    if (progressBarDirection == ProgressBarDirection::Horizontal)
        scale.x = fullScale->x * fillRatio();
    else
        scale.y = fullScale->y * fillRatio();
}

void ScaleProgressBarController::describe(Type<ScaleProgressBarController>& type) {
    type.base<ProgressBarController>().field("progressBarDirection", &ScaleProgressBarController::progressBarDirection);
}
