/*
 * Lets a unit walk over a map of tiles to the one clicked. TileMap::started() builds the graph,
 * copies a visual for each tile whose type has one, and tells the clickables and the unit which
 * map they belong to. A click goes from Clickable to generatePathTo(), which plans the route and
 * gives it to Unit::follow(); the unit's update() then walks it frame by frame.
 */
#include "devtools/pathfinding/tile_map.h"

#include "engine/core/log.h"
#include "engine/input/finger.h"
#include "engine/input/shape.h"
#include "engine/scene/world.h"

namespace pathfinding {

// The rows 12 down to 8; a dot is the corridor. All other rows are closed.
static constexpr int topOfCorridor = 12;
static constexpr std::string_view corridor[] = {
    "###...............##",  //
    "#####.............##",  //
    "#####..###........##",  //
    "#####..###.#########",  //
    "###...............##",
};

// What a larger map has beyond the walled square is open too.
static bool isOpen(Point cell) {
    if (std::max(cell.x, cell.y) >= std::ssize(corridor[0])) return true;
    // The cell (5, 10) is corridor[2][5], a dot, so it is open. Negative columns must be kept out
    // by the caller, as typeAt() does.
    int row = topOfCorridor - cell.y;
    return row >= 0 && row < std::ssize(corridor) && corridor[row][cell.x] == '.';
}

float NodeForTilemap::distanceTo(const NodeForTilemap* other) const {
    if (other) return static_cast<float>(std::hypot(cell.x - other->cell.x, cell.y - other->cell.y));
    report("WTF?");
    return 0;
}

void Unit::follow(std::deque<Point> route) {
    currentPath = std::move(route);
    auto* line = object().get<LineRenderer>();
    if (!line) return;
    line->points.clear();
    for (Point cell : currentPath) line->points.push_back(TileMap::tileCoordToWorldCoord(cell));
}

void Unit::update() {
    // Each step shortens the path while the count grows, so they meet halfway: at one tile a call,
    // a path of 9 tiles has 8 steps ahead and 4 are made. The count grows even if nothing moves,
    // so the loop ends.
    for (std::size_t steps = 1; steps < currentPath.size(); ++steps) moveNextTile();
}

void Unit::moveNextTile() {
    for (float budget = moveSpeed * Time::delta(); budget > 0 && currentPath.size() > 1 && map;) {
        // Paid after the check, so any budget above 0 buys a whole step. What is left over isn't
        // kept for the next frame.
        budget -= map->costToEnterTile(currentPath[0], currentPath[1]);
        tile = currentPath[1];
        inform(std::to_string(tile.x) + " " + std::to_string(tile.y));
        noteDirection(currentPath[0], tile);
        object().setWorldPosition(TileMap::tileCoordToWorldCoord(tile));
        currentPath.pop_front();
        if (currentPath.size() == 1) currentPath.clear();
    }
}

void Unit::noteDirection(Point from, Point to) {
    auto note = [](bool goes, bool& flag, const char* word) {
        // A slanting step notes two directions: from (3, 12) to (4, 11) is Right and Toward.
        if (!goes) return;
        flag = true;
        inform(word);
    };
    note(to.x < from.x, moveLeft, "Left");
    note(to.x > from.x, moveRight, "Right");
    note(to.y > from.y, moveFoward, "Forward");
    note(to.y < from.y, moveToward, "Toward");
}

void Clickable::created() { finger::touched.add(this, &Clickable::followFinger); }

void Clickable::followFinger() {
    if (finger::phase() == finger::Phase::began) {
        auto* shape = object().get<Shape>();
        isPressed = object().isActive() && shape && shape->distance(finger::world()) == 0;
    }
    // The press is taken back only when the touch has ended, hence this order of the tests. Where
    // the finger ends doesn't matter, only where it began.
    if (finger::phase() != finger::Phase::ended || !std::exchange(isPressed, false) || !map) return;
    inform("Click!");
    map->generatePathTo(tile);
}

void TileMap::started() {
    for (int x = 0; x < mapSizeX; ++x)
        for (int y = 0; y < mapSizeY; ++y) addTile({x, y});
    if (!selectedUnit) return;
    Vec2 place = selectedUnit->object().worldPosition();
    selectedUnit->tile = {static_cast<int>(place.x), static_cast<int>(place.y)};
    selectedUnit->map = this;
}

void TileMap::addTile(Point cell) {
    NodeForTilemap& node = graph[cell] = {cell};
    // Closed tiles that have a type become neighbours too; their cost keeps the search out of them
    // if they can't be walked on.
    for (Point step : {Point{-1, 0}, {-1, -1}, {-1, 1}, {1, 0}, {1, -1}, {1, 1}, {0, -1}, {0, 1}})
        if (typeAt(cell + step)) node.neighbours.push_back(cell + step);

    auto* type = typeAt(cell);
    if (!type || !type->tileVisualTemplate) return;
    Object& visual = World::the().copy(*type->tileVisualTemplate);
    visual.setActive(true);
    visual.setWorldPosition(tileCoordToWorldCoord(cell));
    if (auto* clickable = visual.get<Clickable>()) {
        clickable->tile = cell;
        clickable->map = this;
    }
}

const TileType* TileMap::typeAt(Point cell) const {
    if (cell.x < 0 || cell.y < 0 || cell.x >= mapSizeX || cell.y >= mapSizeY) return nullptr;
    std::size_t type = isOpen(cell) ? 0 : 1;
    return type < tileTypes.size() ? &tileTypes[type] : nullptr;
}

bool TileMap::unitCanEnterTile(Point cell) const { return typeAt(cell) && typeAt(cell)->isWalkable; }

// The thousandth makes a straight route win over a zigzag of the same length.
float TileMap::costToEnterTile(Point source, Point target) const {
    if (!unitCanEnterTile(target)) return INFINITY;
    // At a movement cost of 1, four straight steps cost 4; four steps of which two slant cost
    // 4.002.
    return typeAt(target)->movementCost + (source.x != target.x && source.y != target.y ? 0.001f : 0);
}

// Dijkstra's search. Of equally cheap tiles the one further left is taken first, then the lower one.
void TileMap::generatePathTo(Point target) {
    if (!selectedUnit) return;
    // Whatever comes of the search, the old route is dropped and the unit stops on its current
    // tile.
    selectedUnit->follow({});
    Point source = selectedUnit->tile;
    if (!unitCanEnterTile(target) || !graph.contains(source)) return;
    std::map<Point, float> costs{{source, 0}};
    std::map<Point, Point> previous;
    for (std::set<std::pair<float, Point>> open{{0, source}}; !open.empty();) {
        auto [cost, cell] = open.extract(open.begin()).value();
        if (cell == target) break;
        for (Point next : graph.at(cell).neighbours) {
            float& known = costs.try_emplace(next, INFINITY).first->second;
            float better = cost + costToEnterTile(cell, next);
            if (better >= known) continue;
            // The set is sorted by cost, so the old entry has to go out under its old cost before
            // `known` changes. A tile that can't be entered never gets this far, since infinity
            // isn't less than infinity.
            open.erase({known, next});
            open.insert({known = better, next});
            previous[next] = cell;
        }
    }
    // Holds for a target that can't be reached and for the tile the unit already stands on.
    if (!previous.contains(target)) return;
    std::deque<Point> route{target};
    while (route.front() != source) route.push_front(previous.at(route.front()));
    selectedUnit->follow(std::move(route));
}

void TileType::describe(Type<TileType>& type) {
    type.field("name", &TileType::name)
        .field("tileVisualTemplate", &TileType::tileVisualTemplate)
        .field("isWalkable", &TileType::isWalkable)
        .field("movementCost", &TileType::movementCost);
}

void Unit::describe(Type<Unit>& type) { type.named("pathfinding.Unit").field("moveSpeed", &Unit::moveSpeed); }

void TileMap::describe(Type<TileMap>& type) {
    type.field("selectedUnit", &TileMap::selectedUnit)
        .field("tileTypes", &TileMap::tileTypes)
        .field("mapSizeX", &TileMap::mapSizeX)
        .field("mapSizeY", &TileMap::mapSizeY);
}

}  // namespace pathfinding
