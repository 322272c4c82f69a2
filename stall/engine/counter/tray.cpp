/*
 * Puts dishes on the tray. A tap on a pile or on a free place leads to putDish(), which finds the
 * free place with the lowest number, makes the plate there and lets a picture of it slide over
 * from the tapped object. A place counts as free while its Ref to a plate is empty, and both the
 * search and the readiness go by that.
 */
#include "stall/engine/counter/tray.h"

#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/pantry.h"

static Readiness roomOnTheTray() { return TrayPlace::firstFree() ? Readiness::needsTap : Readiness::working; }

// Only its picture slides. The plate is in its place at once, where a quick finger expects it.
static void slideIn(Object& plate, Vec2 from) {
    Object& picture = foodPictures::addPiece(plate, "sliding", plate.get<Sprite>()->drawing, 0);
    picture.tag.clear();
    picture.setWorldPosition(from);
    plate.get<Sprite>()->visible = false;
    motion::move(picture, {}, 0.15f).then([&plate, &picture] {
        picture.destroy();
        plate.get<Sprite>()->visible = true;
    });
}

TrayPlace* TrayPlace::firstFree() {
    TrayPlace* first = nullptr;
    // The order in the world doesn't matter: if place 3 is found before place 2 and both are free,
    // 2 replaces it.
    for (auto* place : World::the().all<TrayPlace>())
        if (!place->plate && (!first || place->number < first->number)) first = place;
    return first;
}

Plate* TrayPlace::putDish(const std::string& dish, Vec2 from) {
    TrayPlace* place = firstFree();
    auto* kind = findNamed(Pantry::foods().dish, dish);
    // Tested before anything is made, so a full tray or an unknown dish leaves the scene as it
    // was.
    if (!place || !kind) return nullptr;

    Object& made = scenes::make("plate");
    made.tag = dish;
    // A "plate" on place 2 gets the tag "Plate" and the name "Plate 2".
    made.tag[0] = std::toupper(static_cast<unsigned char>(dish[0]));
    made.rename(made.tag + " " + std::to_string(place->number));
    made.scale = {place->dishSize, place->dishSize};
    // Places count from 1 but steps from 0, so place 1 passes 0 and place 3 passes 2.
    made.get<Sprite>()->drawing = drawingAfter(place->number - 1, kind->drawing);
    place->plate = made.get<Plate>();
    place->plate->dish = dish;
    place->plate->home = place->object().worldPosition();
    // Must come before slideIn(), which sets its picture at the start in world terms and then
    // moves it to the middle of the plate.
    made.setWorldPosition(place->plate->home);
    slideIn(made, from);
    if (place->sound.empty())
        SoundHandler::playSound(Sound::plate, place->number % 2 ? 0 : 1);
    else
        SoundHandler::playSound(place->sound);
    return place->plate.get();
}

std::vector<Recipe> TrayPlace::recipes() const {
    if (gives.empty()) return {};
    return {{.dish = gives, .written = written}};
}

// A place that gives nothing itself reports the same as an occupied one, since a tap does nothing
// on either.
Readiness TrayPlace::readiness() const { return plate || gives.empty() ? Readiness::working : Readiness::needsTap; }

std::string TrayPlace::problem() const {
    return sound.empty() || SoundHandler::exists(sound) ? "" : "no sound \"" + sound + "\"";
}

Readiness DishPile::readiness() const { return roomOnTheTray(); }

bool DishPile::tapped() {
    Plate* plate = TrayPlace::putDish(dish, object().worldPosition());
    // Added without put(), so what a dish holds from the start comes with it, with no landing and
    // no second sound.
    if (plate && !holding.empty()) plate->add(holding);
    return plate;
}

void TrayPlace::describe(Type<TrayPlace>& type) {
    type.base<CounterPart>()
        .field("number", &TrayPlace::number)
        .field("dishSize", &TrayPlace::dishSize)
        .field("gives", &TrayPlace::gives)
        .field("sound", &TrayPlace::sound)
        .check(&TrayPlace::problem);
}

void DishPile::describe(Type<DishPile>& type) {
    type.base<CounterPart>().field("dish", &DishPile::dish).field("holding", &DishPile::holding);
}
