/*
 * Walks an object along corners found by the WalkableFloor. walkTo sets the goal and searches at
 * once; update then searches again about once a second if replans is set, moves on, and raises
 * arrivedEvent when no corner is left.
 */
#include "engine/walking/path_follower.h"

#include "engine/scene/world.h"

void OnFloor::sort() {
    constexpr int ordersForParts = 16;  // in each row of pixels
    // One row of pixels further down gives 16 more, so what stands lower is in front.
    order = -static_cast<int>(object().worldPosition().y * pixelsPerUnit) * ordersForParts;
}

void PathFollower::walkTo(Vec2 place) {
    destination = place;
    isOnItsWay = true;
    searchPath();
}

void PathFollower::searchPath() {
    constexpr Seconds replanEvery = 1;
    untilReplan = replanEvery;
    std::vector<Vec2> bystanders;
    for (auto* other : World::the().all<PathFollower>())
        if (other->isAtEnd()) bystanders.push_back(other->object().worldPosition());
    auto* floor = find<WalkableFloor>();
    // Without a floor it goes straight there. If the way is empty, the next update that moves it
    // counts as the arrival.
    corners = floor ? floor->way(object().worldPosition(), destination, bystanders) : std::vector{destination};
}

Vec2 PathFollower::heading() const {
    Vec2 ahead = corners.empty() || !canMove ? Vec2{} : corners.front() - object().worldPosition();
    return ahead == Vec2{} ? ahead : ahead / ahead.length();
}

void PathFollower::update() {
    if (!isOnItsWay || !canMove || Time::delta() == 0) return;
    untilReplan -= Time::delta();
    if (replans && untilReplan <= 0) searchPath();
    advance(speed * Time::delta());
    if (!corners.empty()) return;
    // Cleared before the event, so a listener can call walkTo and that new walk stays.
    isOnItsWay = false;
    arrivedEvent();
}

void PathFollower::advance(float distance) {
    Vec2 place = object().worldPosition();
    // With 5 to go and corners 3 and then 4 away, it passes the first and stops half way to the
    // second.
    while (!corners.empty()) {
        float left = (corners.front() - place).length();
        if (left > distance) {
            place = mix(place, corners.front(), distance / left);
            break;
        }
        distance -= left;
        place = corners.front();
        corners.erase(corners.begin());
    }
    object().setWorldPosition(place);
    if (auto* standing = object().get<OnFloor>()) standing->sort();
}

void PathFollower::disabled() {
    // The walk is forgotten without an arrival; it needs a new walkTo.
    corners.clear();
    isOnItsWay = false;
}

void PathFollower::describe(Type<PathFollower>& type) {
    type.field("speed", &PathFollower::speed).field("replans", &PathFollower::replans);
}
