/*
 * Loads the foods of a stall and turns them into pictures. Foods::read() fills the records from
 * XML and reports their mistakes, and find() looks them up by name. A Food then tells which
 * drawing the hand shows and lays its piece on a plate. TutorialStep compares saved progress with
 * its own number and moves it on by one.
 */
#include "stall/engine/cooking/food.h"

#include "engine/core/log.h"
#include "engine/core/named.h"
#include "engine/data/xml.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"

// With from = 3 a saved 3 or more is enough; nothing saved counts as 0.
bool TutorialStep::isReached() const { return key.empty() || GameDataPlayerPrefs::getInt(key, 0) >= from; }

bool TutorialStep::done() const { return !key.empty() && TutorialCore::advance(key, from, from + 1, name); }

// A raw or burnt drawing goes before held. Burnt food without a burnt drawing looks like done
// food: held if there is one, else drawing.
const std::string& Food::inHand(Doneness doneness) const {
    if (doneness == Doneness::raw && !raw.empty()) return raw;
    if (doneness == Doneness::burnt && !burnt.empty()) return burnt;
    return held.empty() ? drawing : held;
}

Object& Food::layOn(Object& plate) const {
    Object& piece = World::the().add(name, &plate);
    piece.layer = Object::untouchableLayer;
    // The file counts y downwards and the scene upwards, hence the minus: {10, 20} lies 10 pixels
    // to the right and 20 below the plate's origin.
    piece.position = Vec2{at.x, -at.y} * piece.pixel();
    piece.scale = {scale, scale};
    auto& sprite = piece.add<Sprite>();
    sprite.drawing = drawing;
    sprite.order = order + 1;
    return piece;
}

std::string Food::problem() const {
    // Each drawing may be left out, so only names that are given are looked up.
    for (auto& one : {drawing, raw, burnt, held})
        if (!one.empty() && !Atlas::game().find(one)) return Atlas::game().suggest(one);
    return "";
}

void TutorialStep::describe(Type<TutorialStep>& type) {
    type.field("key", &TutorialStep::key, "how far the player has come in that tutorial")
        .field("from", &TutorialStep::from, "goes on to the next number")
        .field("name", &TutorialStep::name, "of the tutorial");
}

void Food::describe(Type<Food>& type) {
    type.field("name", &Food::name, "on plates and in orders")
        .field("price", &Food::price, "whose price it has; none: it doesn't go on plates")
        .field("wasted", &Food::wasted, "whose price is lost in the bin, if another one")
        .field("dish", &Food::dish, "plate or bowl: what it is served on; hand: on nothing")
        .field("kind", &Food::kind, "a dish takes one food of each kind")
        .field("needs", &Food::needs, "a food that must lie on the dish first")
        .field("drawing", &Food::drawing)
        .field("raw", &Food::raw)
        .field("burnt", &Food::burnt)
        .field("held", &Food::held, "in the hand, if it looks different there")
        .field("at", &Food::at, "on the plate, y down")
        .field("scale", &Food::scale, "on the plate")
        .field("order", &Food::order, "on the plate; the greater one hides the other")
        .field("step", &Food::step, "of tutorials, done by putting it where it belongs")
        .check(&Food::problem);
}

Foods Foods::read(const std::string& stall) {
    std::string file = "stalls/" + stall + "-food.xml";
    // "Kitchen" leads to stalls/kitchen-food.xml. The letter is taken as unsigned char because
    // std::tolower is undefined for other negative values than EOF.
    std::ranges::transform(file, file.begin(), [](unsigned char letter) { return std::tolower(letter); });
    Foods foods;
    readXml(file, foods);
    // Reporting removes nothing: a food with a mistake stays in the list.
    findProblems(typeOf<Foods>(), &foods, [&](const std::string& what) { report(file + ": " + what); });
    return foods;
}

const Food* Foods::find(const std::string& name) const { return findNamed(food, name); }

void Foods::describe(Type<Foods>& type) { type.field("food", &Foods::food); }
