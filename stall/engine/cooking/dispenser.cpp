/*
 * Serves a drink in steps, which it follows by the state of its place on the blackboard. tapped()
 * first puts a glass there and then starts pour(), a routine that shows the stream, waits and
 * hands over to poured(), which fills the glass unless a subclass does otherwise. Later taps go to
 * the glass itself. With the cooking power-up one tap does all of this.
 */
#include "stall/engine/cooking/dispenser.h"

#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/cooking/bin_controller.h"

using DrinkState = GameplayData::DrinkState;

void Dispenser::tapped() {
    auto& state = GameplayData::cawan(dispenserNo);
    // Without a glass the place counts as empty, whatever the blackboard still says, so this tap
    // can put a new one.
    if (!glass) state = DrinkState::empty;
    if (fillsAtOnce()) {
        if (!glass) putGlass();
        finish();
    } else if (state == DrinkState::empty) {
        putGlass();
    } else if (state == DrinkState::ready) {
        stepPour.done();
        // The state stays ready while it pours, so only isBusy() keeps another tap from starting a
        // second pouring.
        if (!isBusy()) start(pour());
    } else {
        glass->tapped();
    }
}

void Dispenser::putGlass() {
    Object& made = scenes::make("glass");
    made.rename(glassName.empty() ? drink + "drink" : glassName);
    made.tag = object().name();  // a tutorial that points at the dispenser means its glass too
    made.setWorldPosition(object().child("glass")->worldPosition());
    glass = made.get<StoreOtherDish>();
    glass->dispenser = this;
    glass->drink = drink;
    glass->drawing = drawing;
    glass->noGlass = dispenserNo;
    glass->priceOnGlass = BinController::the().returnPrice(price);
    // Read after the glass was moved to its place, because goHome() brings it back to this point.
    glass->home = made.worldPosition();
    GameplayData::cawan(dispenserNo) = DrinkState::ready;
    moves::tap(made);
    SoundHandler::playSound("glass");
    stepGlass.done();
}

Seconds Dispenser::pourTime() const {
    constexpr Seconds unset = 2;
    // Half speed factor 0.5 and a level time of 6 give 3 seconds; a product of zero or less counts
    // as unset and gives 2.
    Seconds time = enableSpeed * GameplayData::maxRefillDrink;
    return time > 0 ? time : unset;
}

bool Dispenser::isBusy() const { return object().child("stream")->isOn(); }

bool Dispenser::fillsAtOnce() const {
    // A full glass is left out so that the tap reaches the glass and doesn't fill it again.
    return isInstant && GameplayData::instaCookBoost && !TutorialCore::tutorial && !(glass && glass->isFull());
}

// Ends with the pouring, also when that is broken off.
struct Murmur {
    int sound = SoundHandler::playLoop("pour-loop");
    ~Murmur() { SoundHandler::stop(sound); }
};

Routine Dispenser::pour() {
    // Remembered because the glass can be gone or replaced by the time the waiting is over.
    Ref<StoreOtherDish> filled = glass;
    Seconds time = pourTime();

    // A better dispenser has a shorter stream.
    constexpr float lengths[] = {1, 0.833f, 0.467f};
    Object& stream = *object().child("stream");
    // Level 0, also given for an unknown item, has the full length and level 1 has 0.833; from
    // level 2 on it is 0.467.
    stream.scale.y = lengths[std::clamp(BinController::the().itemLevel("Dispenser"), 0, 2)];
    stream.setActive(true);

    Object& rising = World::the().add("rising", &glass->object());
    auto& sprite = rising.add<Sprite>();
    sprite.drawing = drawing;
    sprite.fill = Fill::fromBottom;
    sprite.amount = 0;
    sprite.order = 1;
    motion::to(sprite, sprite.amount, 1, time).ease(Ease::linear);
    // The picture hangs on the glass and may vanish with it, hence the check before it is
    // destroyed below.
    Ref<Object> full = rising;

    SoundHandler::playSound("pour-start");
    {
        // The inner block ends the loop before the closing sound plays.
        Murmur murmur;
        // A little longer than the rise, so that the picture gets to the top before it is removed.
        co_await seconds(time + 0.1f);
    }

    object().child("stream")->setActive(false);
    SoundHandler::playSound("pour-end");
    if (full) full->destroy();
    // Only the glass that the pouring began with is filled, and only if nothing else has changed
    // its state meanwhile.
    if (glass && glass == filled && GameplayData::cawan(dispenserNo) == DrinkState::ready) poured();
}

std::string Dispenser::problem() const {
    if (!StoreOtherDish::stateOf(drink)) return "unknown drink \"" + drink + "\"";
    return missing({"glass", "stream"});
}

void Dispenser::describe(Type<Dispenser>& type) {
    type.base<CounterPart>()
        .field("dispenserNo", &Dispenser::dispenserNo, "the place of its glass, from 1")
        .field("enableSpeed", &Dispenser::enableSpeed, "times the level's time for a drink")
        .field("drink", &Dispenser::drink, "as in orders")
        .field("drawing", &Dispenser::drawing, "of the full glass")
        .field("price", &Dispenser::price, "row of the prices")
        .field("glassName", &Dispenser::glassName, "where several give the same drink")
        .field("isInstant", &Dispenser::isInstant, "the power-up for cooking fills the glass with one tap")
        .field("stepGlass", &Dispenser::stepGlass, "of a tutorial, done by the first tap")
        .field("stepPour", &Dispenser::stepPour, "of a tutorial, done by the second tap")
        .check(&Dispenser::problem);
}
