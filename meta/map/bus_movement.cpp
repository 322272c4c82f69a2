/*
 * Drives the bus in and out of its stop, in step with the clock of GemTrip. started() and
 * movingBus() both start returnLater(), which waits until no trip time is left, drives the bus in
 * and only then sets isHere, so that a tap opens the panel. update() shows the sign with the
 * countdown meanwhile.
 */
#include "meta/map/bus_movement.h"

#include "engine/draw/group.h"
#include "engine/motion/tween.h"
#include "foundation/date_time.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "meta/map/gem_trip.h"
#include "meta/map/map_button.h"

static constexpr float way = 2.2f;  // to each side of the stop, in the bus's own units: so far the road is straight

void BusMovement::created() {
    bus->get<MapButton>()->onTap.add(this, [this] {
        if (isHere) GUIManager::the().changePanel(panel->object());
    });
}

void BusMovement::started() { start(returnLater()); }

Routine BusMovement::returnLater() {
    // Also lets a departure end first: drive() needs 1.8 seconds to take the bus away.
    co_await seconds(2);
    co_await until([] { return GemTrip::secondsLeft() <= 0; });
    drive(-way, 0, true);
    co_await seconds(0.5f);
    SoundHandler::playSound("bus-return");
    // With the half second above this makes 4 seconds, just over the 3.8 of the drive, so the bus
    // stands still before it can be tapped.
    co_await seconds(3.5f);
    isHere = true;
}

void BusMovement::movingBus() {
    SoundHandler::playSound("bus-move-out");
    drive(0, way, false);
    start(returnLater());
}

// Always to the right, as it is drawn; it appears and vanishes on the way.
void BusMovement::drive(float from, float to, bool comes) {
    isHere = false;
    bus->setActive(true);
    bus->position = {from, 0};
    auto& fade = *bus->get<Fade>();
    fade.alpha = comes ? 0 : 1;
    // Coming, it fades in at once. Leaving, it stays visible for 1 second and fades during the
    // last 0.8 of its 1.8.
    motion::fade(fade, comes ? 1 : 0, 0.8f).delay(comes ? 0 : 1);
    motion::move(*bus, {to, 0}, comes ? 3.8f : 1.8f).ease(comes ? Ease::outQuad : Ease::inQuad).then([this, comes] {
        bus->setActive(comes);
    });
}

void BusMovement::update() {
    double left = GemTrip::secondsLeft();
    // The bus is still active while it drives off, so the sign waits until it has gone.
    signBoard->setActive(left > 0 && !bus->isActive());
    timeText->words = DateTimeHelper::countdown(left);
}

void BusMovement::describe(Type<BusMovement>& type) {
    type.field("bus", &BusMovement::bus, "a part, since this one must stay on to wait for it")
        .field("signBoard", &BusMovement::signBoard, "seen while the bus is away")
        .field("timeText", &BusMovement::timeText)
        .field("panel", &BusMovement::panel, "opened by a tap on the bus");
}
