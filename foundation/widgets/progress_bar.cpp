/*
 * Turns a current value and a total into the filled share of a sprite.
 */
#include "foundation/widgets/progress_bar.h"

void ProgressBarController::setCurrentValue(float value) {
    // The inner max keeps the upper bound from falling below 0, for std::clamp needs its bounds in
    // order.
    currentValue = std::clamp(value, 0.f, std::max(0.f, totalValue));
    updateProgressBar();
}

void ProgressBarController::setTotalValue(float value) {
    totalValue = value;
    updateProgressBar();
}

void ProgressBarController::updateProgressBar() {
    // A lowered total may leave the current value above it: 150 of 100 fills 1, not 1.5.
    if (progressBar) progressBar->amount = totalValue > 0 ? std::min(1.f, currentValue / totalValue) : 0;
}

void ProgressBarController::describe(Type<ProgressBarController>& type) {
    type.field("progressBar", &ProgressBarController::progressBar)
        .field("totalValue", &ProgressBarController::totalValue, "what fills it")
        .field("initialValue", &ProgressBarController::initialValue);
}
