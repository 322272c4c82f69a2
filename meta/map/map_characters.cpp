/*
 * Lets walkers stroll along the map's roads. WalkerSpawner makes them from a template and puts
 * each on a random RoadPoint; from then on MapWalker's live() repeats: stand, perhaps speak, walk
 * to a neighbouring point. The routine switches the bubble on and off, while update() places it
 * each frame and may hide it early.
 */
#include "meta/map/map_characters.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/draw/view.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"
#include "meta/map/stall_entrance.h"

template <class T>
static const T& anyOf(const std::vector<T>& list) {
    // The list must not be empty; the callers check that first. The upper bound is the size, as
    // whole() leaves it out.
    return list[dice::whole(0, static_cast<int>(list.size()))];
}

RoadPoint* RoadPoint::selectNextPoint() const { return points.empty() ? nullptr : anyOf(points).get(); }

std::string WalkerLook::getRandomMessage() const {
    return messages.empty() ? "" : LocalizationManager::localize(anyOf(messages));
}

std::string WalkerLook::getMessageAtIndex(int index) const {
    // A wrong index is reported and gives an empty text, so the caller can go on.
    if (index >= 0 && index < std::ssize(messages)) return LocalizationManager::localize(messages[index]);
    report("a walker has no message " + std::to_string(index));
    return "";
}

void WalkerSpawner::started() {
    for (int i = 0; i < maxSpawn; ++i) spawnCustomer();
}

void WalkerSpawner::update() {
    // The flag is cleared as it is read, so setting it once brings one walker and not one a frame.
    if (std::exchange(spawn, false)) spawnCustomer();
}

void WalkerSpawner::spawnCustomer() {
    scenes::make(characterTemplate, &object()).get<MapWalker>()->setStartPoint(getRandomMovePoint());
}

RoadPoint* WalkerSpawner::getRandomMovePoint() const {
    if (!points.empty()) return anyOf(points).get();
    report("the walkers have no places to go");
    return nullptr;
}

Vec2 WalkerSpawner::getSpawnPoint() const { return points.empty() ? object().worldPosition() : anyOf(points)->pos(); }

void MapWalker::setStartPoint(RoadPoint* point) {
    // Without a point the walker stays where it was made, and live() reports it and ends after the
    // first wait.
    if (!point) return;
    currentMovePoint = point;
    object().setWorldPosition(point->pos());
}

// The look is drawn once and kept for life. Without any looks the routine never starts.
void MapWalker::started() {
    if (characterSets.empty()) return;
    selectedCharacter = dice::whole(0, static_cast<int>(characterSets.size()));
    start(live());
}

Routine MapWalker::live() {
    while (true) {
        // Each stop begins with the front, which also undoes the back that turn() may have set.
        body->drawing = look().front;
        figure->play("stand");
        co_await seconds(dice::between(minWaitTime, maxWaitTime));
        // One stop in ten brings a message. It comes after the wait, so a talking walker stands
        // longer.
        if (dice::whole(0, 10) == 0) {
            displayMessageBox();
            co_await seconds(messageDuration);
            bubble().setActive(false);
        }
        if (!currentMovePoint) {
            report("a walker stands at no place");
            co_return;
        }
        currentMovePoint = currentMovePoint->selectNextPoint();
        // A point without neighbours is the end of the road: the walker stays there, standing, for
        // good.
        if (!currentMovePoint) co_return;
        Vec2 goal = currentMovePoint->pos(), way = goal - object().worldPosition();
        turn(way);
        figure->play("walk");
        // The time follows from the distance, so each walker keeps one speed: 6 units at a speed
        // of 1.5 take 4 seconds. Linear, or it would slow down and speed up on each piece of road.
        co_await finished(motion::moveWorld(object(), goal, way.length() / moveSpeed).ease(Ease::linear));
    }
}

// The front is drawn looking down to the left, the back looking up to the right.
void MapWalker::turn(Vec2 towards) {
    // A way straight along an axis fits neither drawing better, so the walker keeps the one it
    // has.
    if (towards.x == 0 || towards.y == 0) return;
    if (towards.y > 0) body->drawing = look().back;
    // Down to the right, (1, -1), mirrors the front; up to the right, (1, 1), leaves the back as
    // drawn; up to the left, (-1, 1), mirrors it.
    body->flipX = (towards.x > 0) == (towards.y < 0);
}

void MapWalker::displayMessageBox() {
    messageText->words = look().getRandomMessage();
    // The bubble is as wide as its words plus 70 for the margins, so the words must be set first.
    bubble().get<Sprite>()->size.x = messageText->extent().x + 70;
    bubble().setActive(true);
}

// Nobody talks behind a panel, and the words keep clear of the screen's edges and the map's buttons.
void MapWalker::update() {
    Object& bubble = this->bubble();
    if (!bubble.isActive()) return;
    // live() still waits out the message's time, so the bubble does not come back when the map is
    // free again.
    if (!StallEntrance::isFree()) return bubble.setActive(false);
    // Begun anew each frame from the look's own place; otherwise the shift made at an edge would
    // stay when the walker has moved on.
    bubble.position = look().messagePosition;
    Vec2 place = view::toScreen(bubble.worldPosition());
    // A bubble whose walker is off the screen is left there, not drawn in to the edge.
    if (place.x < 0 || place.x > view::screen().x) return;
    // Half the bubble's width in screen pixels: a point that far to the right of its middle is
    // brought to the screen, and the middle is taken off.
    float half = view::toScreen(bubble.matrix()({bubble.get<Sprite>()->size.x / 2 * bubble.pixel(), 0})).x - place.x;
    auto* buttons = find("side column");
    float end = buttons ? view::toScreen(buttons->worldPosition()).x - 70 * view::pixel() : view::screen().x;
    // With a half of 100 and an end at 800 the middle stays between 100 and 700. The max keeps the
    // upper limit from falling below the lower one, which std::clamp does not allow.
    bubble.setWorldPosition(view::toWorld({std::clamp(place.x, half, std::max(half, end - half)), place.y}));
}

void RoadPoint::describe(Type<RoadPoint>& type) {
    type.field("points", &RoadPoint::points, "its neighbours, each reached in a straight line");
}

void WalkerLook::describe(Type<WalkerLook>& type) {
    type.field("front", &WalkerLook::front, "drawing")
        .field("back", &WalkerLook::back, "drawing")
        .field("messages", &WalkerLook::messages, "keys of texts")
        .field("messagePosition", &WalkerLook::messagePosition, "of the bubble, from the feet");
}

void MapWalker::describe(Type<MapWalker>& type) {
    type.field("look", &MapWalker::characterSets, "one is drawn at the start")
        .field("moveSpeed", &MapWalker::moveSpeed, "world units a second")
        .field("minWaitTime", &MapWalker::minWaitTime, "seconds")
        .field("maxWaitTime", &MapWalker::maxWaitTime, "seconds")
        .field("messageDuration", &MapWalker::messageDuration, "seconds")
        .field("figure", &MapWalker::figure)
        .field("body", &MapWalker::body)
        .field("messageText", &MapWalker::messageText, "its parent is the bubble");
}

void WalkerSpawner::describe(Type<WalkerSpawner>& type) {
    type.field("characterTemplate", &WalkerSpawner::characterTemplate)
        .field("maxSpawn", &WalkerSpawner::maxSpawn, "at the start")
        .field("points", &WalkerSpawner::points, "where walkers may begin")
        .field("spawn", &WalkerSpawner::spawn, "one more comes in the next frame");
}
