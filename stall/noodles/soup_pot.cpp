#include "stall/noodles/soup_pot.h"

#include "engine/draw/sprite.h"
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
    Cooker::offer();
    if (!isOut()) return;
    Draggable& soup = *lift();
    for (auto& food : soup.foods)
        if (Object* piece = soup.object().child(food)) piece->setActive(false);
    auto& picture = *soup.object().get<Sprite>();
    picture.drawing = ladleOf(doneness());
    picture.visible = true;
}

std::string SoupPot::ladleOf(Doneness soup) const {
    if (soup == Doneness::raw) return ladle + "-raw";
    return ladle + (soup == Doneness::done ? "-done" : "-burnt");
}

std::string SoupPot::problem() const {
    if (recipe.size() != 1) return "a soup pot needs exactly one recipe";
    for (auto soup : {Doneness::raw, Doneness::done, Doneness::burnt})
        if (!Atlas::game().find(ladleOf(soup))) return Atlas::game().suggest(ladleOf(soup));
    return Cooker::problem();
}

void SoupPot::describe(Type<SoupPot>& type) {
    type.base<Cooker>().field("ladle", &SoupPot::ladle).check(&SoupPot::problem);
}
}  // namespace noodles
