#include "stall/noodles/soup_pot.h"

#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "foundation/sound/sound_handler.h"

namespace noodles {
bool SoupPot::tapped() {
    if (!wants(stock())) return false;
    add(stock());
    if (!current()) SoundHandler::playSound(startSound);  // a full pot has made that sound itself
    return true;
}

std::vector<Recipe> SoupPot::recipes() const {
    Recipe told = recipe.at(0);
    told.gives = told.result();
    told.from = without(told.from, stock());
    return {told};
}

// One ladle stands for all that the pot gives, in place of a picture for each food.
void SoupPot::offer() {
    takeSound = doneness() == Doneness::raw ? "" : ladleSound;
    Cooker::offer();
    if (!isOut()) return;
    Draggable& soup = *lift();
    for (auto& food : soup.foods)
        if (Object* piece = soup.object().child(food)) piece->setActive(false);
    auto& picture = *soup.object().get<Sprite>();
    picture.drawing = ladleOf(doneness());
    picture.visible = true;
}

// Stock that waits for the rest shows a clock that hasn't started.
void SoupPot::shown() {
    Cooker::shown();
    if (current() || !has(Cooker::inside(), stock()[0])) return;
    Object& timer = *object().child("timer");
    motion::kill(timer);
    timer.get<Sprite>()->drawing = "timer-0";
    timer.setActive(true);
}

std::string SoupPot::ladleOf(Doneness soup) const {
    if (soup == Doneness::raw) return ladle + "-raw";
    return ladle + (soup == Doneness::done ? "-done" : "-burnt");
}

std::string SoupPot::problem() const {
    if (recipe.size() != 1) return "a soup pot needs exactly one recipe";
    if (!SoundHandler::exists(ladleSound)) return "no sound \"" + ladleSound + "\"";
    for (auto soup : {Doneness::raw, Doneness::done, Doneness::burnt})
        if (!Atlas::game().find(ladleOf(soup))) return Atlas::game().suggest(ladleOf(soup));
    return Cooker::problem();
}

void SoupPot::describe(Type<SoupPot>& type) {
    type.base<Cooker>()
        .field("ladle", &SoupPot::ladle)
        .field("ladleSound", &SoupPot::ladleSound)
        .check(&SoupPot::problem);
}
}  // namespace noodles
