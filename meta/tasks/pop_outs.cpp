/*
 * Queues announcements and shows them one after another on a single sign. The first call starts a
 * routine that works through the queue, and later calls only add to it until it has run dry.
 */
#include "meta/tasks/pop_outs.h"

#include "engine/motion/tween.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "tables/stalls.h"

void PopOuts::tell(const std::string& occasion, const std::string& name) {
    waiting.push_back({occasion, name});
    // The news on show stays in the queue until its turn is over, so a size of 1 means that no
    // routine is running. A second routine would fight over the same sign.
    if (waiting.size() == 1) start(showAll());
}

Routine PopOuts::showAll() {
    Vec2 outside = sign->position;
    sign->setActive(true);
    for (; !waiting.empty(); waiting.pop_front()) {
        occasion->words = LocalizationManager::localize(waiting.front().occasion);
        name->words = LocalizationManager::localize(waiting.front().name);
        SoundHandler::playSound("reward", 0.5f);  // softly: the end of a level has its own tune
        // Chosen anew for each news, as the scene may have changed while others were shown.
        Vec2 inSight = isPlayScene(World::the().scene()) ? placeInPlay : place;
        // Set at once, so that the sign moves straight down.
        sign->position.x = inSight.x;
        motion::move(*sign, inSight, 1);
        motion::fade(*fade, 0, 5).delay(1);
        // One second to drop and five to fade make 6; the rest is a small margin before the sign
        // is reset.
        co_await seconds(6.1f);
        sign->position = outside;
        fade->alpha = 1;
    }
    sign->setActive(false);
}

void PopOuts::describe(Type<PopOuts>& type) {
    type.field("sign", &PopOuts::sign, "off, and above the screen")
        .field("fade", &PopOuts::fade)
        .field("occasion", &PopOuts::occasion)
        .field("name", &PopOuts::name)
        .field("place", &PopOuts::place, "to which the sign drops, in pixels")
        .field("placeInPlay", &PopOuts::placeInPlay, "in a level");
}
