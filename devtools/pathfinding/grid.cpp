/*
 * Builds a lattice of nodes over an area, joins neighbours by links that walls can block, and
 * searches it for a way from the player to a click. started() does the building in a fixed order:
 * nodes, links, pruning. After that the links are only read: worldToGrid() turns places into
 * cells, the search asks connectionIsValid() about each step, and showWayTo() puts the cells found
 * on the player's line.
 */
#include "devtools/pathfinding/grid.h"

#include "devtools/pathfinding/min_heap.h"
#include "devtools/shape_hits.h"
#include "engine/draw/sprite.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/scene/world.h"

namespace pathfinding {

static constexpr Colour red{255, 0, 0}, yellow{255, 235, 4}, blue{0, 0, 255}, green{0, 255, 0};

// Only the first shape on the way counts.
static bool hitsWall(Vec2 from, Vec2 to) {
    const Shape* nearest = nullptr;
    float least = INFINITY;
    for (auto* shape : picking::shapes) {
        if (shape->object().isOnCanvas()) continue;
        // Strictly less: of two shapes hit equally near, the earlier in the list counts. A shape
        // without the tag that stands before a wall hides it, and the link stays valid.
        if (auto part = firstHit(*shape, from, to - from); part && *part < least) {
            least = *part;
            nearest = shape;
        }
    }
    return nearest && nearest->object().tag == "Wall";
}

static Object& copyOf(const Object& original) {
    Object& copy = World::the().copy(original);
    copy.setActive(true);
    return copy;
}

void Node::setColor(Colour colour) const {
    if (auto* sprite = marker ? marker->get<Sprite>() : nullptr) sprite->colour = colour;
}

// Not at creation: the walls can be hit only once the whole scene is awake.
void Grid::started() {
    player = find("Player");
    area = {object().worldPosition().x, object().worldPosition().y, object().scale.x, object().scale.y};
    // Even columns begin at row 1 and odd ones at row 0, so column + row is odd. All nodes must
    // exist before the first link is made, because links go only to cells found in the lattice.
    for (int column = 0; column < width(); ++column)
        for (int row = 1 - column % 2; row < height(); row += 2) addNode({column, row});
    for (auto& [cell, node] : lattice) initializeConnections(cell, node);
    prune();
}

void Grid::addNode(Point cell) {
    Node& node = lattice[cell];
    Vec2 place = gridToWorld(cell);
    // The world's y is negated because the area counts downwards. A 3 x 3 area at the origin has 8
    // columns and 8 rows; column 7 lies at x = 3.5 and row 0 at y = 0.5, so both are outside.
    node.badNode = place.x < area.x || place.x > area.x + area.w || -place.y < area.y || -place.y > area.y + area.h;
    if (!nodeTemplate) return;
    node.marker = copyOf(*nodeTemplate);
    node.marker->setWorldPosition(place);
    node.marker->add<Debug123>().cell = cell;
}

void Grid::initializeConnections(Point cell, Node& node) {
    for (Point step : surrounding) {
        Point to = cell + step;
        // The two outermost columns have no links outwards, not even the slanting ones.
        bool leadsOutwards = (step.x < 0 && cell.x <= 1) || (step.x > 0 && cell.x >= width() - 2);
        if (leadsOutwards || !lattice.contains(to)) continue;
        bool valid = !node.badNode && !lattice.at(to).badNode && !hitsWall(gridToWorld(cell), gridToWorld(to));
        // A blocked link is kept too, so whoever reads the links has to look at the flag.
        node.connections.push_back({to, valid});
    }
}

// Links are counted only once: a node that loses links to a pruned neighbour stays good.
void Grid::prune() {
    for (auto& [cell, node] : lattice) {
        if (std::ranges::count(node.connections, true, &NodeConnection::valid) <= 2) node.badNode = true;
        node.setColor(node.badNode ? red : yellow);
    }
    // A second pass, after each node has been judged: clearing links during the count would make
    // the result depend on the order of the cells.
    for (auto& [cell, node] : lattice)
        for (auto& link : node.connections)
            if (node.badNode || lattice.at(link.to).badNode) link.valid = false;
}

std::optional<Point> Grid::worldToGrid(Vec2 world) const {
    auto rounded = [](float value) { return static_cast<int>(value) + (std::fmod(value, 1.f) >= 0.5f); };
    // The inverse of gridToWorld(). The place (1.3, -0.9) gives 2.6 and 2.8, so cell (3, 3), whose
    // sum is even: no node. Of its four side neighbours (2, 3) at (1, -1) is the nearest and is
    // taken if it is good.
    Point cell{rounded(2 * world.x), rounded(1 - 2 * world.y)};
    if (cell.x < 0 || cell.y < 0 || cell.x >= width() || cell.y >= height()) return std::nullopt;
    if (lattice.contains(cell)) return cell;
    std::optional<Point> nearest;
    float least = INFINITY;
    for (Point step : {Point{1, 0}, {0, 1}, {-1, 0}, {0, -1}}) {
        auto found = lattice.find(cell + step);
        float distance = (gridToWorld(cell + step) - world).length();
        if (found == lattice.end() || found->second.badNode || distance >= least) continue;
        least = distance;
        nearest = cell + step;
    }
    return nearest;
}

bool Grid::connectionIsValid(Point from, Point to) const {
    auto found = lattice.find(from);
    // Only the signs count, so `to` may lie further off: from (2, 3) to (2, 9) asks about the link
    // to (2, 5). A cell compared with itself matches no link.
    auto directionOf = [&](Point other) { return std::pair{other.x <=> from.x, other.y <=> from.y}; };
    return found != lattice.end() && std::ranges::any_of(found->second.connections, [&](auto& link) {
               return link.valid && directionOf(link.to) == directionOf(to);
           });
}

void Grid::drawConnections() {
    if (!lineTemplate || !lineTemplate->get<LineRenderer>()) return;
    for (auto& [cell, node] : lattice)
        for (auto& link : node.connections) {
            if (!link.valid) continue;
            auto& line = *copyOf(*lineTemplate).get<LineRenderer>();
            line.points = {gridToWorld(cell), gridToWorld(link.to)};
            line.startWidth = 0.06f;
            line.endWidth = 0;
            line.colour = green;
        }
}

void Grid::update() {
    if (finger::phase() == finger::Phase::began && player) showWayTo(finger::world());
}

void Grid::showWayTo(Vec2 world) {
    auto target = worldToGrid(world), start = worldToGrid(player->worldPosition());
    auto* line = player->get<LineRenderer>();
    if (!target || target->x < 1 || target->y < 1 || !start || !line) return;
    lattice.at(*start).setColor(blue);
    line->startWidth = startWidth;
    line->endWidth = endWidth;
    line->colour = yellow;
    line->points.clear();
    for (Point cell : PathFinder::findPath(*this, *start, *target))
        if (std::ssize(line->points) < vertexOfLineRenderer) line->points.push_back(gridToWorld(cell));
}

void Grid::describe(Type<Grid>& type) {
    type.named("pathfinding.Grid")
        .field("nodeTemplate", &Grid::nodeTemplate)
        .field("lineTemplate", &Grid::lineTemplate)
        .field("vertexOfLineRenderer", &Grid::vertexOfLineRenderer)
        .field("startWidth", &Grid::startWidth)
        .field("endWidth", &Grid::endWidth)
        .method("DrawConnections", &Grid::drawConnections);
}

namespace {
struct BreadCrumb {
    Point position;
    const BreadCrumb* previous = nullptr;
    long long cost = std::numeric_limits<long long>::max();  // with the estimates of all earlier steps
    bool onClosedList = false, onOpenList = false;
};

struct Cheaper {
    bool operator()(const BreadCrumb* a, const BreadCrumb* b) const { return a->cost < b->cost; }
};

// The estimate is the larger distance to the end, squared. A slanting step to (3, 4) with the end
// at (7, 6) costs 2 + 4 * 4 = 18.
int stepCost(Point step, Point to, Point end) {
    int far = std::max(std::abs(end.x - to.x), std::abs(end.y - to.y));
    return (step.x != 0) + (step.y != 0) + far * far;
}
}  // namespace

std::vector<Point> PathFinder::findPathReversed(const Grid& world, Point start, Point end) {
    // The heap and the way back hold pointers to these crumbs. A std::map never moves its
    // elements, so the pointers stay good as it grows.
    std::map<Point, BreadCrumb> crumbs{{start, {.position = start, .cost = 0}}};
    MinHeap<BreadCrumb*, Cheaper> open(256);
    for (open.add(&crumbs[start]); open.count() > 0;) {
        BreadCrumb& current = *open.extractFirst();
        current.onClosedList = true;
        for (Point step : surrounding) {
            Point cell = current.position + step;
            if (!world.connectionIsValid(current.position, cell)) continue;
            BreadCrumb& crumb = crumbs.try_emplace(cell, BreadCrumb{cell}).first->second;
            // The start is closed at once, so if it is also the end, the search runs through all
            // it can reach and returns nothing.
            if (crumb.onClosedList) continue;
            if (auto cost = current.cost + stepCost(step, cell, end); cost < crumb.cost) {
                crumb.cost = cost;
                crumb.previous = &current;
            }
            if (cell == end) {
                std::vector<Point> way;
                for (const BreadCrumb* back = &crumb; back; back = back->previous) way.push_back(back->position);
                return way;
            }
            // The flag is never taken back, so a crumb enters the heap a single time.
            if (!std::exchange(crumb.onOpenList, true)) open.add(&crumb);
        }
    }
    return {};
}

std::vector<Point> PathFinder::findPath(const Grid& world, Point start, Point end) {
    auto way = findPathReversed(world, start, end);
    std::ranges::reverse(way);
    return way;
}

}  // namespace pathfinding
