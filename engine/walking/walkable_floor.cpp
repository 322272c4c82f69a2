/*
 * Turns rectangles drawn in screen pixels into a grid of small squares and finds short ways over
 * it. The grid is built at the first question that needs it and kept in `scanned`; connected cells
 * share an island number, so whether two places connect is a comparison of two numbers. A way is
 * tried as one straight line first. Failing that, A* runs over the cells and its zigzag is pulled
 * straight by line-of-sight tests.
 */
#include "engine/walking/walkable_floor.h"

#include <limits>
#include <queue>

namespace {
constexpr float cellSize = 20 / pixelsPerUnit;
constexpr float elbowRoom = 0.55f;  // world units around a bystander
constexpr float squeezing = 8;      // a step through that room counts as so many
constexpr int unnumbered = -1;
constexpr float far = std::numeric_limits<float>::max();

// Pixels count from the upper left with y downward, the world from the middle of a 1920 by 1080
// screen with y upward, so the patch's lower edge gives the least y. A patch from (960, 540) to
// (1060, 640) starts at (0, -100) and is 100 by 100, before the division. A margin of 20 makes
// that (-20, -120) and 140 by 140.
Rect inWorld(const FloorPatch& patch, float margin = 0) {
    Vec2 size = patch.to - patch.from + Vec2{margin, margin} * 2;
    Vec2 corner{patch.from.x - margin - 960, 540 - patch.to.y - margin};
    return {corner.x / pixelsPerUnit, corner.y / pixelsPerUnit, size.x / pixelsPerUnit, size.y / pixelsPerUnit};
}

bool isNear(Vec2 place, const std::vector<Vec2>& people) {
    return std::ranges::any_of(people, [&](Vec2 one) { return (one - place).length() < elbowRoom; });
}
}  // namespace

// The bounds are tested before the cast, which would turn -0.5 into column 0. With 10 columns, a
// place 2.7 cells right and 1.2 cells up is cell 12.
int WalkableFloor::Grid::cellAt(Vec2 place) const {
    Vec2 at = (place - corner) / cellSize;
    bool isInside = at.x >= 0 && at.y >= 0 && at.x < columns && at.y < rows;
    return isInside ? static_cast<int>(at.y) * columns + static_cast<int>(at.x) : -1;
}

Vec2 WalkableFloor::Grid::middleOf(int cell) const {
    return corner + Vec2{cell % columns + 0.5f, cell / columns + 0.5f} * cellSize;
}

// A slanting step must not cut the corner of an obstacle.
std::vector<int> WalkableFloor::Grid::neighbours(int cell) const {
    // Cells still marked `unnumbered` are nonzero and count as open, so this works while the
    // islands are being numbered.
    auto isOpen = [this](int x, int y) {
        return x >= 0 && y >= 0 && x < columns && y < rows && island[y * columns + x];
    };
    int column = cell % columns, row = cell / columns;
    std::vector<int> found;
    found.reserve(8);
    // A slanting step needs both cells beside it open. For a straight one, those two are the
    // target and the cell itself. The rule reads the same from either end, so a step that is
    // possible one way is possible back.
    for (int y = row - 1; y <= row + 1; ++y)
        for (int x = column - 1; x <= column + 1; ++x)
            if ((x != column || y != row) && isOpen(x, y) && isOpen(x, row) && isOpen(column, y))
                found.push_back(y * columns + x);
    return found;
}

// The place's own cell wins if it counts; otherwise all cells are measured by their middles. With
// `onIsland` 0 any walkable cell counts. The result is -1 if none does.
int WalkableFloor::Grid::nearest(Vec2 place, int onIsland) const {
    auto counts = [&](int cell) { return island[cell] && (!onIsland || island[cell] == onIsland); };
    int best = cellAt(place);
    if (best >= 0 && counts(best)) return best;
    best = -1;
    float least = far;
    for (int cell = 0; cell < columns * rows; ++cell)
        if (float distance = (middleOf(cell) - place).length(); counts(cell) && distance < least) {
            least = distance;
            best = cell;
        }
    return best;
}

// Floods outward from each cell that has no number yet. A neighbour is numbered as it is pushed,
// so it enters the list once; one that has a number already can only have this same one.
void WalkableFloor::Grid::numberIslands() {
    for (int first = 0, number = 0; first < columns * rows; ++first) {
        if (island[first] != unnumbered) continue;
        island[first] = ++number;
        for (std::vector<int> shore{first}; !shore.empty();) {
            int cell = shore.back();
            shore.pop_back();
            for (int next : neighbours(cell))
                if (std::exchange(island[next], number) == unnumbered) shore.push_back(next);
        }
    }
}

// A nonzero column count marks the grid as built, so later changes to the area, the obstacles or
// the margin have no effect on it. While there is no area it stays empty, and the next call tries
// again.
const WalkableFloor::Grid& WalkableFloor::grid() const {
    if (scanned.columns || area.empty()) return scanned;
    Vec2 least{far, far}, most{-far, -far};
    for (auto& patch : area) {
        Rect one = inWorld(patch);
        least = {std::min(least.x, one.x), std::min(least.y, one.y)};
        most = {std::max(most.x, one.x + one.w), std::max(most.y, one.y + one.h)};
    }
    scanned.corner = least;
    // Rounded up, so the last cells may stick out: 45 pixels give 3 columns, and the third, with
    // its middle at 50, is not walkable there.
    scanned.columns = static_cast<int>(std::ceil((most.x - least.x) / cellSize));
    scanned.rows = static_cast<int>(std::ceil((most.y - least.y) / cellSize));
    for (int cell = 0; cell < scanned.columns * scanned.rows; ++cell) {
        auto covers = [at = scanned.middleOf(cell)](const std::vector<FloorPatch>& patches, float margin) {
            return std::ranges::any_of(patches, [&](auto& one) { return inWorld(one, margin).contains(at); });
        };
        // The middle decides for the whole cell. The margin widens obstacles only, not the edge of
        // the area. Cells are pushed in the order of their indices.
        scanned.island.push_back(covers(area, 0) && !covers(obstacle, margin) ? unnumbered : 0);
    }
    scanned.numberIslands();
    return scanned;
}

int WalkableFloor::islandAt(Vec2 place) const {
    int cell = grid().cellAt(place);
    return cell < 0 ? 0 : grid().island[cell];
}

bool WalkableFloor::isWalkable(Vec2 place) const { return islandAt(place) != 0; }
// Without the first test, two places off the floor would connect, as both have island 0.
bool WalkableFloor::connects(Vec2 from, Vec2 to) const { return isWalkable(from) && islandAt(from) == islandAt(to); }

// Samples the line three times per cell, about 15 times for 100 pixels. The start isn't tested, so
// a walker that stands off the floor can still leave. If both places are the same there are no
// steps, and nothing is divided by 0.
bool WalkableFloor::isClear(Vec2 from, Vec2 to, const std::vector<Vec2>& bystanders) const {
    int steps = static_cast<int>(std::ceil((to - from).length() / cellSize * 3));
    for (int step = 1; step <= steps; ++step) {
        Vec2 place = mix(from, to, static_cast<float>(step) / steps);
        if (!isWalkable(place) || isNear(place, bystanders)) return false;
    }
    return true;
}

// A* between two cells of one island. The way comes backwards, without its start.
std::vector<Vec2> WalkableFloor::search(int from, int to, const std::vector<Vec2>& bystanders) const {
    const Grid& cells = grid();
    auto apart = [&](int one, int other) { return (cells.middleOf(one) - cells.middleOf(other)).length(); };
    std::vector<float> cost(cells.island.size(), far);
    std::vector<int> before(cells.island.size());
    using Open = std::pair<float, int>;
    std::priority_queue<Open, std::vector<Open>, std::greater<>> open;
    cost[from] = 0;
    // Both cells must lie on one island, or the queue would run empty before `to` comes up; `way`
    // sees to that.
    for (open.emplace(0, from); open.top().second != to;) {
        int cell = open.top().second;
        open.pop();
        for (int next : cells.neighbours(cell)) {
            // Crowded cells cost more but stay passable, so a narrow passage with somebody in it
            // is still a way. As no step costs less than its length, the straight distance added
            // below never overestimates the rest.
            float sum = cost[cell] + apart(cell, next) * (isNear(cells.middleOf(next), bystanders) ? squeezing : 1);
            if (sum >= cost[next]) continue;
            cost[next] = sum;
            before[next] = cell;
            // An older, dearer entry for the same cell stays in the queue. When it comes up it
            // improves nothing, since the cell's lower cost has been passed on by then.
            open.emplace(sum + apart(next, to), next);
        }
    }
    std::vector<Vec2> steps;
    for (int cell = to; cell != from; cell = before[cell]) steps.push_back(cells.middleOf(cell));
    return steps;
}

// Empty only if the floor has no walkable cell. The goal is looked for on the start's island,
// which holds at least the start, so it is found.
std::vector<Vec2> WalkableFloor::way(Vec2 from, Vec2 to, std::vector<Vec2> bystanders) const {
    int start = grid().nearest(from);
    if (start < 0) return {};
    int goal = grid().nearest(to, grid().island[start]);
    // A reachable `to` is kept exactly; otherwise the middle of the nearest reachable cell takes
    // its place.
    if (goal != grid().cellAt(to)) to = grid().middleOf(goal);
    std::erase_if(bystanders, [&](Vec2 one) { return isNear(one, {from, to}); });  // there is no way around these
    if (isClear(from, to, bystanders)) return {to};

    // From each corner straight to the farthest step in sight: the grid's own way is a zigzag.
    std::vector<Vec2> steps = search(start, goal, bystanders), corners;
    steps.insert(steps.begin(), to);
    while (!steps.empty()) {
        // The steps run from the goal back, so the first one in sight is the farthest. The last,
        // which is the nearest, is left out of the search and taken unseen if no other is clear;
        // so each round shortens the list. With {to, D, C, B} and C in sight, C becomes a corner,
        // C and B go, and {to, D} remain.
        auto seen =
            std::find_if(steps.begin(), steps.end() - 1, [&](Vec2 one) { return isClear(from, one, bystanders); });
        corners.push_back(from = *seen);
        steps.erase(seen, steps.end());
    }
    return corners;
}

void FloorPatch::describe(Type<FloorPatch>& type) {
    type.field("from", &FloorPatch::from, "upper left corner").field("to", &FloorPatch::to, "lower right corner");
}

void WalkableFloor::describe(Type<WalkableFloor>& type) {
    type.field("area", &WalkableFloor::area)
        .field("obstacle", &WalkableFloor::obstacle)
        .field("margin", &WalkableFloor::margin);
}
