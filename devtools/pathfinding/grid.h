#pragma once

#include "devtools/line_renderer.h"
#include "engine/scene/object.h"

namespace pathfinding {

// A cell: column and row. Rows count downwards.
struct Point {
    int x = 0, y = 0;

    auto operator<=>(const Point&) const = default;
    Point operator+(Point step) const { return {x + step.x, y + step.y}; }
};

// From a node to its neighbours, in the order in which a search tries them.
inline constexpr Point surrounding[] = {{0, 2}, {-2, 0}, {2, 0}, {0, -2}, {-1, 1}, {-1, -1}, {1, 1}, {1, -1}};

struct NodeConnection {
    Point to;
    bool valid;  // no wall lies between, and both nodes are good
};

struct Node {
    bool badNode = false;  // outside the area, or hemmed in
    std::vector<NodeConnection> connections;
    Ref<Object> marker;

    void setColor(Colour colour) const;
};

// Tells on a marker which node it stands for.
class Debug123 : public Component {
public:
    Point cell;
};

// Lays a lattice of diamonds over an area as large as its object's scale, finds the links that shapes tagged "Wall"
// block, and at each click shows the way from the object "Player" on that object's LineRenderer.
// A node lies in each cell whose column + row is odd, measured from the world's origin. Walls are looked at only once.
class Grid : public Component {
public:
    Ref<Object> nodeTemplate, lineTemplate;  // with a Sprite, and with a LineRenderer; may be off
    int vertexOfLineRenderer = 100;          // a longer way is shown only that far
    float startWidth = 0.1f, endWidth = 0.2f;

    int width() const { return 2 * static_cast<int>(area.w) + 2; }
    int height() const { return 2 * static_cast<int>(area.h) + 2; }
    const std::map<Point, Node>& nodes() const { return lattice; }

    static Vec2 gridToWorld(Point cell) { return {cell.x * 0.5f, 0.5f - cell.y * 0.5f}; }
    std::optional<Point> worldToGrid(Vec2 world) const;
    bool connectionIsValid(Point from, Point to) const;  // the link of `from` that leads in the direction of `to`
    void drawConnections();

    void started() override;
    void update() override;
    static void describe(Type<Grid>& type);

private:
    void addNode(Point cell);
    void initializeConnections(Point cell, Node& node);
    void prune();
    void showWayTo(Vec2 world);

    Rect area;  // its y counts downwards, as the rows do
    std::map<Point, Node> lattice;
    Ref<Object> player;
};

// From the start to the end, both included; empty: there is no way, or they are the same cell.
// The search hurries towards the end, so the way is good but not always the shortest.
struct PathFinder {
    static std::vector<Point> findPath(const Grid& world, Point start, Point end);
    static std::vector<Point> findPathReversed(const Grid& world, Point start, Point end);
};

}  // namespace pathfinding
