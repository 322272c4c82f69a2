/*
 * Turns taps into a drink: the first sets down an empty glass, the next starts a routine that lets
 * the drink rise in it and then fills it. What a tap does depends on whether there is a glass,
 * whether it is full and whether something pours. The glass sends its own taps back here, so both
 * share one state. With the boost for cooking, one tap does it all.
 */
#include "stall/engine/counter/dispenser.h"

#include "engine/draw/sprite.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "meta/boosts/running_boosts.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/pantry.h"

void Dispenser::started() {
    // Pouring may lean and move the object. Both places are taken once, so repeated pours do not
    // drift.
    foot = object().position;
    glassPlace = object().child("glass")->worldPosition();
}

Readiness Dispenser::readiness() const {
    if (isPouring) return Readiness::working;
    return glass && glass->isFull() ? Readiness::ready : Readiness::needsTap;
}

bool Dispenser::tapped() {
    if (fillsAtOnce()) {
        if (!glass) putGlass();
        glass->fill({drink});
    } else if (readiness() != Readiness::needsTap) {
        return false;
    } else if (!glass) {
        putGlass();
    } else {
        start(pour());
    }
    return true;
}

void Dispenser::putGlass() {
    const Object& place = *object().child("glass");
    Object& made = scenes::make("glass");
    made.rename(object().name() + " glass");
    made.tag = object().name();  // a tutorial that points at the dispenser means its glass too
    made.setWorldPosition(glassPlace);
    made.scale = place.scale;
    made.get<Sprite>()->drawing = place.get<Sprite>()->drawing;
    glass = made.get<Glass>();
    glass->dish = "glass";
    glass->dispenser = this;
    glass->liftsEmpty = liftsEmpty;
    glass->home = made.worldPosition();
    moves::tap(made);
    SoundHandler::playSound("glass");
}

Seconds Dispenser::pourTime() const {
    // `fixedTime` beats the table; if neither gives more than zero, the glass takes 2 seconds.
    constexpr Seconds unset = 2;
    Seconds needed = fixedTime > 0 ? fixedTime : StallTable::here().time(time);
    return needed > 0 ? needed : unset;
}

bool Dispenser::fillsAtOnce() const {
    // A full glass rules this out, or each further tap would add the drink again.
    return isInstant && RunningBoosts::instaCookBoost && !TutorialCore::tutorial && !(glass && glass->isFull());
}

namespace {
// Ends with the routine that pours, also when that is broken off.
struct PouringSound {
    int sound = SoundHandler::playLoop("pour-loop");
    ~PouringSound() { SoundHandler::stop(sound); }
};
}  // namespace

Routine Dispenser::pour() {
    constexpr Seconds lastDrops = 0.1f;
    Ref<Glass> filled = glass;
    Seconds needed = pourTime();
    showPouring(true);

    // The rising picture is tagged as a piece, so laying out the drink at the end takes it away.
    Object& rising = foodPictures::addPiece(
        glass->object(), "rising", pouring.empty() ? foodPictures::drawingOf(Pantry::foods()[drink]) : pouring, 1);
    auto& sprite = *rising.get<Sprite>();
    sprite.fill = Fill::fromBottom;
    sprite.amount = 0;
    motion::to(sprite, sprite.amount, 1, needed).ease(Ease::linear);
    {
        // The block ends the loop before the closing sound is played below.
        PouringSound sound;
        co_await seconds(needed + lastDrops);
    }
    showPouring(false);
    // By now the glass may be gone, or a tap with the boost may have filled it; filling it again
    // would double the drink.
    if (filled && !filled->isFull()) poured();
}

void Dispenser::showPouring(bool on) {
    isPouring = on;
    Object& stream = *object().child("stream");
    // With the lengths set in the header, 0 steps give 1, 1 step gives 0.833, and 2 or more give
    // 0.467.
    if (!streamItem.empty())
        stream.scale.y =
            streamLengths.at(std::min<std::size_t>(StallTable::here().steps(streamItem), streamLengths.size() - 1));
    stream.setActive(on);
    if (tilt != 0) motion::rotate(object(), on ? tilt : 0, 0.2f);
    if (raise != Vec2{}) motion::move(object(), on ? foot + raise : foot, 0.2f);
    SoundHandler::playSound(on ? "pour-start" : "pour-end");
}

std::string Dispenser::problem() const { return missing({"glass", "stream"}); }

void Dispenser::describe(Type<Dispenser>& type) {
    type.base<CounterPart>()
        .field("drink", &Dispenser::drink)
        .field("pouring", &Dispenser::pouring)
        .field("time", &Dispenser::time)
        .field("fixedTime", &Dispenser::fixedTime)
        .field("streamItem", &Dispenser::streamItem)
        .field("streamLengths", &Dispenser::streamLengths)
        .field("tilt", &Dispenser::tilt)
        .field("raise", &Dispenser::raise)
        .field("isInstant", &Dispenser::isInstant)
        .field("liftsEmpty", &Dispenser::liftsEmpty)
        .check(&Dispenser::problem);
}
