/*
 * Cooks one batch at a time from raw to done and, where it can burn, to burnt. put() starts it,
 * take() adds what else the dish needs, and update() lets cookingTime run once nothing is lacking.
 * doneness() is derived from that time, and show() compares it with shown to switch picture, parts
 * and sounds. tapped() gives out portions; cameBack() takes one back, while used() counts it off
 * and empties the utensil after the last. An Ingredient is what calls put() when tapped.
 */
#include "stall/engine/cooking/generic_cooking.h"

#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/bin_controller.h"

void GenericCooking::created() { note({}); }

bool GenericCooking::put(const std::string& food, Vec2 from) {
    // One batch at a time: a refused put() tells the Ingredient that its tutorial step isn't done.
    if (!isEmpty()) return false;
    content = food;
    if (!portions) portions = batch();
    maxCookTime = timeNeeded();

    Object& flying = World::the().add(food);
    flying.setWorldPosition(from);
    auto& sprite = flying.add<Sprite>();
    sprite.drawing = BinController::food(food).inHand(Doneness::raw);
    sprite.layer = Layer::dragged;
    motion::jumpWorld(flying, object().worldPosition(), 1, 1, 0.2f).then([&flying] { flying.destroy(); });
    // Marks the flight: while it is set, show() draws the utensil as empty and there is no timer,
    // though the cooking time already runs.
    coming = flying;
    return true;
}

const GenericCooking::Dish* GenericCooking::cooking() const {
    auto found = std::ranges::find(dish, content, &Dish::food);
    return found == dish.end() ? nullptr : &*found;
}

// The first extra that is still to come, or "" if there is none. Until it comes the time stands
// still and the food counts as raw.
std::string GenericCooking::lacks() const {
    if (cooking())
        for (auto& food : cooking()->with)
            if (!std::ranges::count(added, food)) return food;
    return "";
}

// Sauce in an empty wok is there for the next dish.
bool GenericCooking::take(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    auto wants = [&](const Dish& one) { return std::ranges::count(one.with, portion->food); };
    // The null check has to stay in front, because wants() dereferences portion.
    if (!portion || std::ranges::none_of(dish, wants)) return false;
    if (!std::ranges::count(added, portion->food)) added.push_back(portion->food);
    // Looked up before use(), so that nothing below needs the portion any more.
    auto& food = BinController::food(portion->food);
    portion->use();
    show();
    for (auto& one : food.step) one.done();
    return true;
}

void GenericCooking::used() {
    given = nullptr;
    if (--portions) return show();
    // Removes only the extras of this dish: if it needs egg, then egg and sauce in the wok leave
    // the sauce for the next one. It must happen before empty(), which clears the content that
    // cooking() searches for.
    if (cooking())
        std::erase_if(added, [with = cooking()->with](auto& food) { return std::ranges::count(with, food); });
    empty();
}

void GenericCooking::empty() {
    given = nullptr;
    content.clear();
    cookingTime = 0;
    // Lets the next batch be announced from the start again.
    announced = {};
    show();
}

void GenericCooking::tapped() {
    if (given) return given->pickUp();  // caught on its way back
    if (!shown || (*shown == Doneness::raw && !givesRaw)) return;
    Portion& portion = give(content, *shown);
    if (*shown != Doneness::raw) {
        Object& cloud =
            World::the().copy(*object().child(*shown == Doneness::done ? "steam" : "smoke"), &portion.object());
        cloud.position = {0, 0.3f};
        cloud.get<Particles>()->layer = Layer::inherited;
    }
    SoundHandler::playSound(takeSound);
    // Comes last because it may change shown, which the lines above still read.
    show();
}

void GenericCooking::cameBack() {
    given = nullptr;
    show();
}

void GenericCooking::update() {
    // While the time stands still nothing cooks, and the noise stops too.
    bool isCooking = portionsInside() && Time::delta() > 0;
    if (isCooking) {
        if (lacks().empty()) cook();
        if (!coming) {
            // show() sets shown under the same conditions that hold here, so it has a value when
            // showTimer() reads it.
            if (shown != doneness()) show();
            showTimer(*shown);
        }
    }
    hum(isCooking && shown == Doneness::raw);
}

// Counts up to maxCookTime, or jumps there with the power-up, and then on towards untilBurnt. Food
// that doesn't burn is set back there and calls the player again and again: with a cooking time of
// 5, untilBurnt 8 and untilNextCall 3, it calls at 13, falls back to 10 and calls 3 seconds later.
void GenericCooking::cook() {
    if (cookingTime < maxCookTime) {
        cookingTime = GameplayData::instaCookBoost ? maxCookTime : cookingTime + Time::delta();
    }
    if (cookingTime >= maxCookTime && cookingTime < maxCookTime + untilBurnt &&
        (countsOn || !burns || !GameplayData::superBurnerBoost))
        cookingTime += Time::delta();
    if (!burns && cookingTime >= maxCookTime + untilBurnt) {
        cookingTime -= untilNextCall;
        call();
    }
}

bool GenericCooking::canBurn() const { return burns && !TutorialCore::tutorial && !GameplayData::superBurnerBoost; }

Doneness GenericCooking::doneness() const {
    if (cookingTime < maxCookTime || !lacks().empty()) return Doneness::raw;
    // With a cooking time of 5 and untilBurnt 8, food is done from 5 and burnt from 13. Once shown
    // as burnt it stays so, even if a power-up or tutorial then rules out burning.
    bool burnt = cookingTime >= maxCookTime + untilBurnt && (canBurn() || shown == Doneness::burnt);
    return burnt ? Doneness::burnt : Doneness::done;
}

void GenericCooking::show() {
    std::optional<Doneness> now;
    if (portionsInside() && !coming) now = doneness();
    std::string wanted = now && cooking() ? drawingOf(*cooking(), *now) : drawing + "-empty";
    auto& picture = object().get<Sprite>()->drawing;
    // Keeps the number of a utensil that has its own drawings: "wok-empty-2" passes its "-2" on to
    // the next name. This takes a single digit and a drawing that isn't empty.
    if (std::isdigit(static_cast<unsigned char>(picture.back()))) wanted += picture.substr(picture.size() - 2);
    picture = wanted;
    // Only after the picture is set, since an extra can change that while the doneness stays the
    // same.
    if (now == shown) return;

    shown = now;
    note(now);
    setPart("flame", now.has_value());
    setPart("steam", now && now != Doneness::burnt);
    setPart("smoke", now == Doneness::burnt);
    if (!now) setPart("timer", false);
    // Relies on the order raw, done, burnt: only a stage beyond the last one announced is heard.
    if (now && (!announced || *now > *announced)) announce(*now);
}

// Heard once a batch, even if the food is taken out and comes back.
void GenericCooking::announce(Doneness doneness) {
    announced = doneness;
    switch (doneness) {
    case Doneness::raw: SoundHandler::playSound(startSound); break;
    case Doneness::done:
        call();
        TutorialCore::foodDoneEvent();
        break;
    case Doneness::burnt: SoundHandler::playSound("burnt"); break;
    }
}

void GenericCooking::call() {
    SoundHandler::playSound(Sound::foodDone);
    motion::punch(object(), object().position, {0, 0.1f}, 1.5f, 3);
    motion::punch(object(), object().rotation, 5, 1.5f);
}

void GenericCooking::showTimer(Doneness doneness) {
    bool isOn = lacks().empty();
    setPart("timer", isOn);
    if (!isOn) return;
    std::string wanted = "timer-ready";
    // The factor just below 8 gives signs 1 to 8 and never 9: at half the time 3.995 is cut to 3,
    // which shows timer-4.
    if (doneness == Doneness::raw)
        wanted = "timer-" + std::to_string(1 + static_cast<int>(7.99f * cookingTime / maxCookTime));
    else if (doneness == Doneness::burnt)
        wanted = "timer-bin";
    else if (canBurn() && cookingTime >= maxCookTime + untilBurnt - warning)
        wanted = "timer-burn";

    Object& timer = *object().child("timer");
    auto& sign = timer.get<Sprite>()->drawing;
    // update() comes here again and again; leaving on an unchanged sign makes the movement and the
    // warning start once per sign.
    if (sign == wanted) return;
    sign = wanted;
    motion::kill(timer);
    if (doneness != Doneness::raw) moves::callAttention(timer);
    if (wanted == "timer-burn") SoundHandler::playSound("burn-warning");
}

void GenericCooking::setPart(const char* name, bool on) const {
    if (Object* part = object().child(name)) part->setActive(on);
}

// However many utensils make the same noise, it is heard once.
void GenericCooking::hum(bool on) {
    struct Noise {
        int users = 0, sound = 0;
    };
    // Shared by all utensils and counted by sound: with two users the loop starts with the first
    // and stops when the second has left. The humming flag counts each utensil only once.
    static std::map<std::string, Noise> noises;
    if (on == humming || cookingSound.empty()) return;
    humming = on;
    Noise& noise = noises[cookingSound];
    if (on && noise.users++ == 0) noise.sound = SoundHandler::playLoop(cookingSound);
    if (!on && --noise.users == 0) SoundHandler::stop(noise.sound);
}

// Otherwise a utensil that is switched off would remain a user and the loop would never end.
void GenericCooking::disabled() { hum(false); }

// Raw food with extras is named after them, in the order of the dish and not of their arrival:
// "noodle" with egg and sauce gives "noodle-egg-sauce". Without extras, or once done, it takes one
// of the endings, which follow the order of Doneness.
std::string GenericCooking::drawingOf(const Dish& dish, Doneness doneness) const {
    constexpr const char* endings[] = {"-raw", "-done", "-burnt"};
    std::string with;
    if (doneness == Doneness::raw)
        for (auto& food : dish.with)
            if (std::ranges::count(added, food)) with += "-" + food;
    return dish.drawing + (with.empty() ? endings[static_cast<int>(doneness)] : with);
}

void GenericCooking::Dish::describe(Type<Dish>& type) {
    type.field("food", &Dish::food, "what comes out of it")
        .field("drawing", &Dish::drawing, "without its -raw, -done or -burnt")
        .field("with", &Dish::with, "foods that have to come into it too");
}

void GenericCooking::describe(Type<GenericCooking>& type) {
    type.base<CounterPart>()
        .field("dish", &GenericCooking::dish, "what it can cook")
        .field("drawing", &GenericCooking::drawing, "without its -empty")
        .field("startSound", &GenericCooking::startSound)
        .field("cookingSound", &GenericCooking::cookingSound, "goes on while the food is raw")
        .field("takeSound", &GenericCooking::takeSound)
        .field("givesRaw", &GenericCooking::givesRaw, "raw food can be taken out")
        .field("burns", &GenericCooking::burns, "else it calls the player until he comes")
        .check(&GenericCooking::problem);
}

std::string GenericCooking::problem() const {
    for (auto& sound : {startSound, cookingSound, takeSound})
        if (!sound.empty() && !SoundHandler::exists(sound)) return "no sound \"" + sound + "\"";
    // "flame" isn't asked for because setPart() skips parts that don't exist, while the timer,
    // steam and smoke are also used directly.
    return missing({"steam", "smoke", "timer"});
}

void Ingredient::tapped() {
    if (waits && TutorialCore::tutorial && !step.isReached()) return;
    // The step counts only if the utensil accepted the food; one that is occupied or inactive
    // leaves the tutorial where it is.
    if (into && into->object().isActive() && into->put(food, object().worldPosition())) step.done();
}

std::string Ingredient::problem() const {
    // A missing utensil is reported just like one that has no dish for this food.
    if (into && std::ranges::count(into->dish, food, &GenericCooking::Dish::food)) return "";
    return "there is nothing that cooks \"" + food + "\"";
}

void Ingredient::describe(Type<Ingredient>& type) {
    type.base<CounterPart>()
        .field("food", &Ingredient::food)
        .field("into", &Ingredient::into, "the utensil that cooks it")
        .field("step", &Ingredient::step, "of a tutorial, done by this")
        .field("waits", &Ingredient::waits, "in a tutorial it can't be taken before that step")
        .check(&Ingredient::problem);
}
