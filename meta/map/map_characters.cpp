#include "meta/map/map_characters.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/draw/view.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"
#include "meta/map/main_menu_buttons_controller.h"

template <class T>
static const T& anyOf(const std::vector<T>& list) {
    return list[dice::whole(0, static_cast<int>(list.size()))];
}

MovePoint_Map* MovePoint_Map::selectNextPoint() const { return points.empty() ? nullptr : anyOf(points).get(); }

std::string WalkerLook::getRandomMessage() const {
    return messages.empty() ? "" : LocalizationManager::localize(anyOf(messages));
}

std::string WalkerLook::getMessageAtIndex(int index) const {
    if (index >= 0 && index < std::ssize(messages)) return LocalizationManager::localize(messages[index]);
    report("Out of index");
    return "";
}

void CharacterSpawner_Map::started() {
    for (int i = 0; i < maxSpawn; ++i) spawnCustomer();
}

void CharacterSpawner_Map::update() {
    if (std::exchange(spawn, false)) spawnCustomer();
}

void CharacterSpawner_Map::spawnCustomer() {
    scenes::make(characterTemplate, &object()).get<CharacterBehaviour_Map>()->setStartPoint(getRandomMovePoint());
}

MovePoint_Map* CharacterSpawner_Map::getRandomMovePoint() const {
    if (!points.empty()) return anyOf(points).get();
    report("There is no point in the array");
    return nullptr;
}

Vec2 CharacterSpawner_Map::getSpawnPoint() const {
    return points.empty() ? object().worldPosition() : anyOf(points)->pos();
}

void CharacterBehaviour_Map::setStartPoint(MovePoint_Map* point) {
    if (!point) return;
    currentMovePoint = point;
    object().setWorldPosition(point->pos());
}

void CharacterBehaviour_Map::started() {
    if (characterSets.empty()) return;
    selectedCharacter = dice::whole(0, static_cast<int>(characterSets.size()));
    start(live());
}

Routine CharacterBehaviour_Map::live() {
    while (true) {
        body->drawing = look().front;
        figure->play("stand");
        co_await seconds(dice::between(minWaitTime, maxWaitTime));
        if (dice::whole(0, 10) == 0) {
            displayMessageBox();
            co_await seconds(messageDuration);
            bubble().setActive(false);
        }
        if (!currentMovePoint) {
            report("There is no current point");
            co_return;
        }
        currentMovePoint = currentMovePoint->selectNextPoint();
        if (!currentMovePoint) co_return;
        Vec2 goal = currentMovePoint->pos(), way = goal - object().worldPosition();
        turn(way);
        figure->play("walk");
        co_await finished(motion::moveWorld(object(), goal, way.length() / moveSpeed).ease(Ease::linear));
    }
}

// The front is drawn looking down to the left, the back looking up to the right.
void CharacterBehaviour_Map::turn(Vec2 towards) {
    if (towards.x == 0 || towards.y == 0) return;
    if (towards.y > 0) body->drawing = look().back;
    body->flipX = (towards.x > 0) == (towards.y < 0);
}

void CharacterBehaviour_Map::displayMessageBox() {
    messageText->words = look().getRandomMessage();
    bubble().get<Sprite>()->size.x = messageText->extent().x + 70;
    bubble().setActive(true);
}

// Nobody talks behind a panel, and the words keep clear of the screen's edges and the map's buttons.
void CharacterBehaviour_Map::update() {
    Object& bubble = this->bubble();
    if (!bubble.isActive()) return;
    if (!MainMenuButtonsController::isFree()) return bubble.setActive(false);
    bubble.position = look().messagePosition;
    Vec2 place = view::toScreen(bubble.worldPosition());
    if (place.x < 0 || place.x > view::screen().x) return;
    float half = view::toScreen(bubble.matrix()({bubble.get<Sprite>()->size.x / 2 * bubble.pixel(), 0})).x - place.x;
    auto* buttons = find("side column");
    float end = buttons ? view::toScreen(buttons->worldPosition()).x - 70 * view::pixel() : view::screen().x;
    bubble.setWorldPosition(view::toWorld({std::clamp(place.x, half, std::max(half, end - half)), place.y}));
}

void MovePoint_Map::describe(Type<MovePoint_Map>& type) {
    type.field("points", &MovePoint_Map::points, "its neighbours, each reached in a straight line");
}

void WalkerLook::describe(Type<WalkerLook>& type) {
    type.field("front", &WalkerLook::front, "drawing")
        .field("back", &WalkerLook::back, "drawing")
        .field("messages", &WalkerLook::messages, "keys of texts")
        .field("messagePosition", &WalkerLook::messagePosition, "of the bubble, from the feet");
}

void CharacterBehaviour_Map::describe(Type<CharacterBehaviour_Map>& type) {
    type.field("look", &CharacterBehaviour_Map::characterSets, "one is drawn at the start")
        .field("moveSpeed", &CharacterBehaviour_Map::moveSpeed, "world units a second")
        .field("minWaitTime", &CharacterBehaviour_Map::minWaitTime, "seconds")
        .field("maxWaitTime", &CharacterBehaviour_Map::maxWaitTime, "seconds")
        .field("messageDuration", &CharacterBehaviour_Map::messageDuration, "seconds")
        .field("figure", &CharacterBehaviour_Map::figure)
        .field("body", &CharacterBehaviour_Map::body)
        .field("messageText", &CharacterBehaviour_Map::messageText, "its parent is the bubble");
}

void CharacterSpawner_Map::describe(Type<CharacterSpawner_Map>& type) {
    type.field("characterTemplate", &CharacterSpawner_Map::characterTemplate)
        .field("maxSpawn", &CharacterSpawner_Map::maxSpawn, "at the start")
        .field("points", &CharacterSpawner_Map::points, "where walkers may begin")
        .field("spawn", &CharacterSpawner_Map::spawn, "one more comes in the next frame");
}
