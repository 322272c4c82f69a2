#include "stall/breakfast/teh_tarik.h"

#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"

using DrinkState = GameplayData::DrinkState;

void TehTarikDispenser::tapped() {
    if (!isPoured() || fillsAtOnce()) return Dispenser::tapped();
    if (teaPull) return;
    stepPull.done();
    start(tarikTeh());
}

// Not yet what guests want.
void TehTarikDispenser::poured() {
    glass->object().get<Sprite>()->drawing = drawing;
    GameplayData::cawan(dispenserNo) = DrinkState::teh;
}

void TehTarikDispenser::finish() {
    glass->drawing = "teh-tarik";
    glass->fill();
    GameplayData::cawan(dispenserNo) = DrinkState::tehtarik;
}

// The jugs pull the tea apart and together again, once on each side.
Routine TehTarikDispenser::tarikTeh() {
    constexpr float up = 2.3f, aside = 0.42f;  // world units
    Seconds half = pourTime() / 2;
    teaPull = this;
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
        // A power-up ends it at once.
        co_await until([this, end = Time::game() + half] { return Time::game() >= end || !glass || glass->isFull(); });
    }
    putJugsAway();
    if (!glass) co_return;
    glass->object().setActive(true);
    if (!glass->isFull()) finish();
    moves::tap(glass->object());
    SoundHandler::playSound("pour-end");
}

void TehTarikDispenser::putJugsAway() {
    if (teaPull != this) return;
    teaPull = nullptr;
    if (tarikCanvas) tarikCanvas->setActive(false);
}

void TehTarikDispenser::disabled() { putJugsAway(); }

void TehTarikDispenser::describe(Type<TehTarikDispenser>& type) {
    type.base<Dispenser>()
        .field("tarikCanvas", &TehTarikDispenser::tarikCanvas, "the jugs, with the parts upper, lower and tea")
        .field("stepPull", &TehTarikDispenser::stepPull, "of a tutorial, done by the third tap");
}
