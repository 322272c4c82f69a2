#pragma once

#include "devtools/pathfinding/grid.h"

namespace pathfinding {

class TileMap;

struct TileType {
    std::string name;
    Ref<Object> tileVisualTemplate;  // with a Shape and a Clickable; may be off
    bool isWalkable = true;
    float movementCost = 1;
    static void describe(Type<TileType>& type);
};

struct NodeForTilemap {
    Point cell;
    std::vector<Point> neighbours;

    float distanceTo(const NodeForTilemap* other) const;  // 0 for none
};

// Hurries along the route that its map has planned: half of what is left in each frame.
class Unit : public Component {
public:
    float moveSpeed = 0.1f;  // cost a second; a step is made even if that is too little for it

    Ref<TileMap> map;
    Point tile;
    std::deque<Point> currentPath;  // begins at its own tile; empty: it stands
    bool moveLeft = false, moveRight = false, moveToward = false, moveFoward = false;  // it has ever gone that way

    void follow(std::deque<Point> route);  // its LineRenderer, if it has one, shows the route
    void moveNextTile();

    void update() override;
    static void describe(Type<Unit>& type);

private:
    void noteDirection(Point from, Point to);
};

// A tile that sends the map's unit to itself.
class Clickable : public Component {
public:
    Point tile;
    Ref<TileMap> map;

    void created() override;

private:
    void followFinger();

    bool isPressed = false;
};

// Tiles with a fixed corridor in a walled square of 20 x 20. One tile is one world unit, and here y counts upwards.
class TileMap : public Component {
public:
    int mapSizeX = 20, mapSizeY = 20;
    Ref<Unit> selectedUnit;
    std::vector<TileType> tileTypes;  // the corridor's, then that of all around it

    void generatePathTo(Point target);  // the cheapest route; none if the tile can't be reached
    float costToEnterTile(Point source, Point target) const;
    bool unitCanEnterTile(Point cell) const;
    static Vec2 tileCoordToWorldCoord(Point cell) { return {float(cell.x), float(cell.y)}; }

    void started() override;
    static void describe(Type<TileMap>& type);

private:
    const TileType* typeAt(Point cell) const;  // nullptr: outside the map
    void addTile(Point cell);

    std::map<Point, NodeForTilemap> graph;
};

}  // namespace pathfinding
