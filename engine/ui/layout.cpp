/*
 * Collects the active children and the settings into a plan and, only if it differs from the last
 * one, places the children on a grid.
 */
#include "engine/ui/layout.h"

void Layout::arrange() {
    Plan plan{{}, every, columns, centred};
    auto& parts = plan.parts;
    for (auto& part : object().children())
        if (part->isOn() && !part->isGone()) parts.push_back(part.get());
    if (plan == arranged) return;
    arranged = plan;

    int count = static_cast<int>(parts.size()), across = columns > 0 ? std::min(columns, count) : count;
    // Leaves before the division below, since across is 0 when there are no parts.
    if (!count) return;
    Vec2 step = every * object().pixel() * Vec2{1, -1};
    // With 5 parts in 3 columns there are 2 rows, so the first part lies 1 step left and half a
    // step up.
    Vec2 first = centred ? step * Vec2{(across - 1) / -2.f, ((count - 1) / across) / -2.f} : Vec2{};
    for (int i = 0; i < count; ++i) parts[i]->position = first + step * Vec2{float(i % across), float(i / across)};
}

void Layout::describe(Type<Layout>& type) {
    type.field("every", &Layout::every, "from middle to middle, in pixels of the reference screen")
        .field("columns", &Layout::columns, "1: a column, 0: a single row")
        .field("centred", &Layout::centred, "around its place instead of starting there");
}
