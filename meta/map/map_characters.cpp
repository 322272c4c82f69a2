#include "meta/map/map_characters.h"

#include "engine/draw/view.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/helpers/chance.h"
#include "foundation/texts/localization_manager.h"
#include "meta/map/main_menu_buttons_controller.h"

template <class T>
static const T& anyOf(const std::vector<T>& list) {
    return list[dice::whole(0, static_cast<int>(list.size()))];
}

void CharacterSpawner_Map::started() {
    if (way.empty() || looks.empty()) return;
    shuffle(looks);
    for (int i = 0; i < maxSpawn; ++i)
        World::the().build([&] {
            auto& one = *scenes::make("map/walker", &object()).get<CharacterBehaviour_Map>();
            one.look = looks[i % looks.size()];
            one.way = way;
            one.place = dice::whole(0, static_cast<int>(way.size()));
            one.object().position = way[one.place];
        });
}

Routine CharacterBehaviour_Map::live() {
    while (true) {
        body->drawing = look + "-happy";
        figure->play("stand");
        co_await seconds(dice::between(minWaitTime, maxWaitTime));
        if (dice::whole(0, 10) == 0) {
            say(anyOf(messages));
            co_await seconds(messageDuration);
            messageText->object().parent()->setActive(false);
        }
        int last = static_cast<int>(way.size()) - 1;
        if (last < 1) co_return;
        place += place == 0 ? 1 : place == last ? -1 : dice::whole(0, 2) * 2 - 1;
        Vec2 distance = way[place] - object().position;
        turn(distance);
        figure->play("walk");
        co_await finished(motion::move(object(), way[place], distance.length() / moveSpeed).ease(Ease::linear));
    }
}

void CharacterBehaviour_Map::turn(Vec2 towards) {
    if (towards.y > 0) body->drawing = look + "-back";
    body->flipX = (towards.x > 0) == (towards.y < 0);
}

void CharacterBehaviour_Map::say(const std::string& key) {
    messageText->words = LocalizationManager::localize(key);
    Object& bubble = *messageText->object().parent();
    bubble.get<Sprite>()->size.x = messageText->extent().x + 70;
    bubble.setActive(true);
}

// Nobody talks behind a panel, and the words keep clear of the screen's edges and the map's buttons.
void CharacterBehaviour_Map::update() {
    Object& bubble = *messageText->object().parent();
    if (!bubble.isActive()) return;
    if (!MainMenuButtonsController::isFree()) return bubble.setActive(false);
    bubble.position.x = 0;
    Vec2 place = view::toScreen(bubble.worldPosition());
    if (place.x < 0 || place.x > view::screen().x) return;
    float half = view::toScreen(bubble.matrix()({bubble.get<Sprite>()->size.x / 2 * bubble.pixel(), 0})).x - place.x;
    auto* buttons = find("side column");
    float end = buttons ? view::toScreen(buttons->worldPosition()).x - 70 * view::pixel() : view::screen().x;
    bubble.setWorldPosition(view::toWorld({std::clamp(place.x, half, std::max(half, end - half)), place.y}));
}

void CharacterBehaviour_Map::describe(Type<CharacterBehaviour_Map>& type) {
    type.field("messages", &CharacterBehaviour_Map::messages, "keys of texts")
        .field("moveSpeed", &CharacterBehaviour_Map::moveSpeed, "units of the map a second")
        .field("minWaitTime", &CharacterBehaviour_Map::minWaitTime, "seconds")
        .field("maxWaitTime", &CharacterBehaviour_Map::maxWaitTime, "seconds")
        .field("messageDuration", &CharacterBehaviour_Map::messageDuration, "seconds")
        .field("figure", &CharacterBehaviour_Map::figure)
        .field("body", &CharacterBehaviour_Map::body)
        .field("messageText", &CharacterBehaviour_Map::messageText, "its parent is the bubble");
}

void CharacterSpawner_Map::describe(Type<CharacterSpawner_Map>& type) {
    type.field("maxSpawn", &CharacterSpawner_Map::maxSpawn)
        .field("looks", &CharacterSpawner_Map::looks, "adik: the drawings adik-happy and adik-back")
        .field("way", &CharacterSpawner_Map::way,
               "places one after the other; they walk from each to the next or back");
}
