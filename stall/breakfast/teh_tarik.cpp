/*
 * Adds a second stage to a dispenser: once tea is poured and its glass isn't full, a tap starts a
 * coroutine that moves two jugs and then fills the glass. While it runs, tarikCanvas is on, and
 * both readiness and tapped read that as the sign of work under way.
 */
#include "stall/breakfast/teh_tarik.h"

#include "engine/draw/sprite.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"

namespace breakfast {
Readiness TehTarikDispenser::readiness() const {
    return isPoured() && tarikCanvas->isOn() ? Readiness::working : Dispenser::readiness();
}

bool TehTarikDispenser::tapped() {
    if (!isPoured() || fillsAtOnce()) return Dispenser::tapped();
    // The jugs are shared, so a tap is refused while they are busy.
    if (tarikCanvas->isOn()) return false;
    start(tarikTeh());
    return true;
}

// The jugs pull the tea apart and together again, once on each side.
Routine TehTarikDispenser::tarikTeh() {
    constexpr float up = 2.3f, aside = 0.42f;  // world units
    constexpr Seconds settingDown = 0.22f;
    // With a pourTime of 1 s each side gets 0.61 s, which two loops of half / 2 fill exactly.
    Seconds half = (pourTime() + settingDown) / 2;
    glass->object().setActive(false);
    tarikCanvas->setActive(true);
    tarikCanvas->setWorldPosition(glass->home);

    for (float side : {1.f, -1.f}) {
        Object &upper = *tarikCanvas->child("upper"), &lower = *tarikCanvas->child("lower"),
               &tea = *tarikCanvas->child("tea");
        tarikCanvas->scale.x = side;
        upper.position = {aside, 0.6f};
        lower.position = {0, 0};
        tea.scale.y = 0.2f;
        SoundHandler::playSound("tea-pull");
        motion::move(upper, {aside, up}, half / 2).ease(Ease::inOutQuad).loop(2);
        motion::to(tea, tea.scale.y, 1, half / 2).ease(Ease::inOutQuad).loop(2);
        // A boost ends it at once.
        co_await until([this, end = Time::game() + half] { return Time::game() >= end || !glass || glass->isFull(); });
    }
    tarikCanvas->setActive(false);
    // The glass may have gone during the wait. The canvas is off by now, so the next tap isn't
    // refused.
    if (!glass) co_return;
    glass->object().setActive(true);
    // A boost may have filled it already.
    if (!glass->isFull()) glass->fill({drink});
    moves::tap(glass->object());
    SoundHandler::playSound("pour-end");
}

void TehTarikDispenser::describe(Type<TehTarikDispenser>& type) {
    type.base<Dispenser>().field("tarikCanvas", &TehTarikDispenser::tarikCanvas);
}
}  // namespace breakfast
