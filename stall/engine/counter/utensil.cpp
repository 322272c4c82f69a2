/*
 * Collects foods and turns them into others by recipes. They come in through put(), flying from a
 * basket or another utensil, or through take() when dropped, and both end in add(). Recipes are
 * matched against the first food of each portion, and what came along with it is kept apart.
 * Readiness is worked out from the contents on each call and decides what a touch does: offer()
 * gives the result to the hand, tapped() folds it or sends it into another utensil. Once the food
 * is used, empty() clears everything. Each change of contents must be followed by show().
 */
#include "stall/engine/counter/utensil.h"

#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/pantry.h"

static bool putIntoFirst(const std::vector<Ref<Utensil>>& utensils, const Foods& foods, Vec2 from) {
    // Stops at the first that accepts, so the food goes into one utensil, by the order of the
    // list.
    return std::ranges::any_of(utensils,
                               [&](auto& one) { return one && one->object().isActive() && one->put(foods, from); });
}

static std::vector<CounterPart*> asParts(const std::vector<Ref<Utensil>>& utensils) {
    std::vector<CounterPart*> parts;
    for (auto& one : utensils) parts.push_back(one.get());
    return parts;
}

void Utensil::started() {
    // Read before the first show(), which replaces the sprite's drawing.
    emptyDrawing = object().get<Sprite>()->drawing;
    if (Object* front = object().child("front")) {
        auto& drawing = front->get<Sprite>()->drawing;
        drawing = drawingAfter(StallTable::here().steps(item), drawing);
    }
    show();
}

// Of two recipes that are met, the one that uses more foods.
const Recipe* Utensil::current() const {
    const Recipe* best = nullptr;
    // An empty utensil meets no recipe, and of two with equally many foods the first listed stays.
    for (auto& one : recipe)
        if (!isEmpty() && one.isMetBy(content) && (!best || one.from.size() > best->from.size())) best = &one;
    return best;
}

Foods Utensil::result() const {
    const Recipe* made = current();
    if (!made) return inside();
    // What the recipe doesn't use survives as it is: from a and b, giving c, with a, b, d inside
    // and e carried, the result is c, d, e.
    return together(together(made->result(), without(content, made->from)), carried);
}

bool Utensil::wants(const Foods& portion) const {
    // While its food is in the hand the contents are still kept, since that food may come back, so
    // nothing may be added.
    if (isOut() || isFolded || doneness() == Doneness::burnt) return false;
    // Only the first food is matched; what it carries comes in unchecked. An empty portion throws
    // here.
    auto& food = portion.at(0);
    return std::ranges::any_of(recipe, [&](const Recipe& one) {
        // An extra must also find room among the contents, which a food of the recipe proper
        // needn't.
        return one.takesNext(content, food) && (!has(one.extras, food) || Pantry::foods().hasRoom(content, food));
    });
}

bool Utensil::takesByDrop(const std::string& food) const {
    return std::ranges::any_of(recipe, [&](const Recipe& one) {
        // With x and y as its foods and no other result, the recipe gives x, so y can be dropped
        // but x can't.
        return has(one.extras, food) || (has(one.from, food) && food != one.result().at(0));
    });
}

void Utensil::add(const Foods& portion) {
    content.push_back(portion.at(0));
    // A portion of a, b, c leaves a in the content and b, c here. The at(0) above has made sure
    // that there is a first one.
    carried.insert(carried.end(), portion.begin() + 1, portion.end());
    // Called before show(), so that the drawing reflects what a derived class changes here.
    filled();
    show();
}

bool Utensil::put(const Foods& foods, Vec2 from) {
    if (!wants(foods)) return false;
    // Must come before add(), because flyIn() asks whether the utensil is still empty.
    flyIn(foods, from);
    add(foods);
    return true;
}

void Utensil::flyIn(const Foods& foods, Vec2 from) {
    Object& flying = foodPictures::inHand(foods, Doneness::raw);
    flying.setWorldPosition(from);
    // Only the first food hides the contents until it lands. Later ones are drawn at once, while
    // their pictures are still flying.
    if (isEmpty()) coming = flying;
    Object* place = object().child("food");
    motion::jumpWorld(flying, (place ? *place : object()).worldPosition(), 1, 1, 0.2f)
        .then([&flying, self = Ref(this)] {
            // Destroyed before show(), since isSeen() stays false while the first food is still
            // coming.
            flying.destroy();
            if (self) self->show();
        });
}

bool Utensil::take(Draggable& thing) {
    auto* portion = Portion::edible(thing);
    // The first test asks whether the recipes allow a drop of this food at all, the second whether
    // it fits what is inside now.
    if (!portion || !takesByDrop(portion->foods[0]) || !wants(portion->foods)) return false;
    add(portion->foods);
    portion->use();
    moves::tap(object());
    return true;
}

void Utensil::empty() {
    content.clear();
    carried.clear();
    isFolded = false;
    emptied();
    show();
}

Readiness Utensil::readiness() const {
    // Foods that meet no recipe yet leave it open, however many there are.
    if (!current()) return Readiness::open;
    if (doneness() == Doneness::burnt) return Readiness::spoilt;
    // A first food in flight counts as work, so a recipe that needs no time can't be sent on
    // before it lands.
    if (doneness() == Doneness::raw || coming) return Readiness::working;
    return needsFolding() ? Readiness::needsTap : Readiness::ready;
}

std::vector<CounterPart*> Utensil::tapsInto() const { return asParts(into); }

void Utensil::offer() {
    if (!isSeen() || readiness() == Readiness::needsTap) return;
    // Raw food needs permission. Done food stays if there is somewhere to send it, so that the
    // touch becomes a tap. Burnt food passes both tests and can be dragged out.
    if (doneness() == Doneness::raw ? !givesItRaw() : doneness() == Doneness::done && !into.empty()) return;
    give(result(), doneness());
    SoundHandler::playSound(takeSound.empty() ? "food-down" : takeSound);
    // By now isOut() is true, so it is drawn without its food, though the contents stay until
    // used() and reappear with cameBack().
    show();
}

bool Utensil::tapped() {
    // This tap only folds; sending the result on takes another.
    if (readiness() == Readiness::needsTap) {
        isFolded = true;
        SoundHandler::playSound(foldSound);
        show();
        return true;
    }
    // If every target refuses, the contents stay and the tap counts as having done nothing.
    if (readiness() != Readiness::ready || !putIntoFirst(into, result(), object().worldPosition())) return false;
    used();
    return true;
}

std::vector<std::string> Utensil::drawingsOfContent() const {
    const Recipe* made = current();
    if (readiness() != Readiness::ready && readiness() != Readiness::spoilt)
        for (auto& one : look)
            if (areSame(one.foods, content)) return one.drawings;
    if (!made) return {};
    // Three portions with two drawings give min(3, 2) - 1 = 1, the last one. There must be at
    // least one portion, which show() ensures by asking isSeen() first.
    if (!made->counted.empty())
        return {made->counted[std::min<std::size_t>(portionsInside(), made->counted.size()) - 1]};
    if (made->drawing.empty()) return {};
    // Indexed by the value of Doneness, so the order must match it.
    constexpr const char* endings[] = {"-raw", "-done", "-burnt"};
    std::string state = made->drawing + endings[static_cast<int>(doneness())];
    std::string folded = made->drawing + (doneness() == Doneness::burnt ? "-folded-burnt" : "-folded");
    // Without a folded drawing the one for its doneness is used, and without that the recipe's
    // plain one.
    if (isFolded && Atlas::game().find(folded)) state = folded;
    return {Atlas::game().find(state) ? state : made->drawing};
}

void Utensil::show() {
    if (emptyDrawing.empty()) return;  // it hasn't started yet
    if (picture) picture->destroy();
    std::vector<std::string> drawings = isSeen() ? drawingsOfContent() : std::vector<std::string>{};
    // The first drawing then stands in for the utensil's own, and nothing is laid over it.
    bool isWhole = wholePictures && !drawings.empty();
    object().get<Sprite>()->drawing =
        drawingAfter(StallTable::here().steps(item), isWhole ? drawings[0] : emptyDrawing);
    if (isSeen() && !isWhole) {
        picture = foodPictures::addPiece(object(), "content", "", 0);
        for (auto& drawing : drawings) foodPictures::addPiece(*picture, drawing, drawing, 0);
        Foods loose = doneness() == Doneness::raw ? inside() : result();
        // Beside a recipe's drawing only the foods it doesn't use are laid out, such as extras. A
        // look without a met recipe stands for everything.
        if (!drawings.empty()) loose = current() ? without(inside(), current()->from) : Foods{};
        if (Object* place = object().child("food"); place && !loose.empty()) {
            Object& heap = foodPictures::addPiece(*picture, "foods", "", 0);
            heap.position = place->position;
            heap.scale = place->scale;
            heap.rotation = place->rotation;
            // Foods that make nothing yet, or whose dish is "none", are drawn raw even when their
            // work is done.
            bool isUncooked = !current() || Pantry::foods().dishOf(result()) == "none";
            foodPictures::layTogether(heap, loose,
                                      isUncooked && doneness() == Doneness::done ? Doneness::raw : doneness());
        }
    }
    shown();
}

std::string Utensil::problem() const {
    for (auto& sound : {startSound, takeSound, foldSound})
        if (!sound.empty() && !SoundHandler::exists(sound)) return "no sound \"" + sound + "\"";
    auto& atlas = Atlas::game();
    for (auto& one : recipe) {
        if (one.from.empty()) return "a recipe needs foods to come from";
        // With no drawing of its own the result is shown as loose foods, which need this part to
        // lie at.
        if (one.drawing.empty() && one.counted.empty() && !object().child("food")) return missing({"food"});
        // Either drawing will do, as drawingsOfContent() falls back to the plain one.
        if (!one.drawing.empty() && !atlas.find(one.drawing + "-done") && !atlas.find(one.drawing))
            return atlas.suggest(one.drawing + "-done");
    }
    for (auto& one : look)
        for (auto& drawing : one.drawings)
            if (!atlas.find(drawing)) return atlas.suggest(drawing);
    return "";
}

// Its own sound is that of the finished work.
void Workplace::filled() { SoundHandler::playSound(startSound.empty() || !current() ? "food-down" : startSound); }

bool Ingredient::tapped() { return putIntoFirst(into, {food}, object().worldPosition()); }

std::vector<CounterPart*> Ingredient::tapsInto() const { return asParts(into); }

std::string Ingredient::problem() const {
    auto uses = [this](const Recipe& one) { return has(one.from, food) || has(one.extras, food); };
    auto takesIt = [&](auto& utensil) { return utensil && std::ranges::any_of(utensil->recipe, uses); };
    // Each target must use the food, as a recipe's own or as an extra. The list is tested for
    // being empty first, because all_of is true for an empty one.
    return !into.empty() && std::ranges::all_of(into, takesIt)
               ? ""
               : "it goes into something that doesn't use \"" + food + "\"";
}

void UtensilLook::describe(Type<UtensilLook>& type) {
    type.field("foods", &UtensilLook::foods).field("drawings", &UtensilLook::drawings);
}

void Utensil::describe(Type<Utensil>& type) {
    type.base<CounterPart>()
        .field("recipe", &Utensil::recipe)
        .field("look", &Utensil::look)
        .field("item", &Utensil::item)
        .field("wholePictures", &Utensil::wholePictures)
        .field("givesUnfinished", &Utensil::givesUnfinished)
        .field("into", &Utensil::into)
        .field("startSound", &Utensil::startSound)
        .field("takeSound", &Utensil::takeSound)
        .field("foldSound", &Utensil::foldSound)
        .check(&Utensil::problem);
}

void Ingredient::describe(Type<Ingredient>& type) {
    type.base<CounterPart>()
        .field("food", &Ingredient::food)
        .field("into", &Ingredient::into)
        .check(&Ingredient::problem);
}
