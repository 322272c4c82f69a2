/*
 * Checks path finding in three parts: a heap by itself, a grid of staggered nodes, and a map of
 * tiles with a unit and waves. The scene tests tap or call the components, let frames or seconds
 * pass, then read the resulting points, tiles and objects. Steps within a test build on earlier
 * ones, so a changed setting such as the map's width stays in force until that test ends.
 */
#include "devtools/pathfinding/min_heap.h"
#include "devtools/pathfinding/tile_map.h"
#include "devtools/pathfinding/wave_spawner.h"
#include "engine/input/shape.h"
#include "tests/devtools/toolkit.h"

using namespace pathfinding;

namespace {
struct StaggeredGrid : Toolkit {
    StaggeredGrid() : Toolkit("demos/StaggeredGrid") {}
};
struct Tiles : Toolkit {
    Tiles() : Toolkit("demos/TileMap") {}
};
}  // namespace

TEST(MinHeap, HandsOutInOrderAndSaysWhenItIsEmpty) {
    MinHeap<int> heap(2);
    for (int item : {5, 1, 4, 1, 9, 2, 6}) heap.add(item);
    for (int item : {1, 1, 2, 4, 5, 6, 9}) EXPECT_EQ(heap.extractFirst(), item);
    EXPECT_THROW(heap.peek(), std::runtime_error);
}

TEST_F(StaggeredGrid, AClickShowsAWayAroundTheWalls) {
    play.tap("Goal").wait(0.1f);
    auto& way = find("Player")->get<LineRenderer>()->points;
    ASSERT_GT(way.size(), 10u);
    EXPECT_AT(way.front(), 1, -1);
    EXPECT_AT(way.back(), 11, -1);
    for (std::size_t i = 1; i < way.size(); ++i) {
        EXPECT_LE((way[i] - way[i - 1]).length(), 1.001f);
        // The middle of a step is tested because two nodes can both be clear of a wall that stands
        // between them.
        for (auto* wall : World::the().all<Shape>()) EXPECT_GT(wall->distance(mix(way[i - 1], way[i], 0.5f)), 0);
    }
    find<Grid>()->vertexOfLineRenderer = 4;
    play.tap("Goal").wait(0.1f);
    EXPECT_EQ(way.size(), 4u);
}

TEST_F(StaggeredGrid, OnlyLinksThatCanBeWalkedAreDrawn) {
    find<Grid>()->drawConnections();
    auto lines = World::the().all<LineRenderer>();
    EXPECT_GT(lines.size(), find<Grid>()->nodes().size());
    for (auto* line : lines) {
        if (line->points.empty()) continue;  // the player's
        for (auto* wall : World::the().all<Shape>())
            EXPECT_GT(wall->distance(mix(line->points[0], line->points[1], 0.5f)), 0);
    }
}

TEST_F(StaggeredGrid, NodesOutsideTheAreaAreBadAndClicksSnapToGoodOnes) {
    // With the walls off, the bad nodes found below must come from the edge of the area.
    for (auto* wall : World::the().all<Shape>()) wall->object().setActive(false);
    auto& grid = make<Grid>();
    grid.object().scale = {3, 2};
    frames();
    EXPECT_EQ(grid.nodes().size(), 24u);
    for (Point bad : {Point{1, 0}, {7, 0}, {7, 2}, {7, 4}}) EXPECT_TRUE(grid.nodes().at(bad).badNode);
    EXPECT_EQ(grid.worldToGrid({1, -0.4f}), (Point{2, 1}));
    EXPECT_EQ(grid.worldToGrid({1.1f, -0.5f}), (Point{3, 2}));
    EXPECT_EQ(grid.worldToGrid({9, 0}), std::nullopt);
    EXPECT_TRUE(PathFinder::findPath(grid, {3, 2}, {3, 2}).empty());
    EXPECT_TRUE(PathFinder::findPath(grid, {3, 2}, {7, 2}).empty());

    auto& wide = make<Grid>();
    // The goal lies 596 columns from the start, so the path has to grow past 256 nodes without
    // being cut short.
    wide.object().scale = {300, 3};
    frames();
    EXPECT_GT(PathFinder::findPath(wide, {2, 3}, {598, 3}).size(), 256u);
}

TEST_F(Tiles, TheUnitTakesTheCheapestRouteThroughTheCorridor) {
    auto& unit = *find<Unit>();
    auto& map = *find<TileMap>();
    int open = 0;
    // The cell number runs row by row through 20 by 20 tiles: cell 45 is x = 5, y = 2.
    for (int cell = 0; cell < 400; ++cell) open += map.unitCanEnterTile({cell % 20, cell / 20});
    EXPECT_EQ(open, 56);
    EXPECT_FALSE(map.unitCanEnterTile({20, 10}));
    map.mapSizeX = 21;
    EXPECT_TRUE(map.unitCanEnterTile({20, 10})) << "a wider map is open beyond the walls";
    for (Point nowhere : {Point{3, 8}, {0, 0}, {-1, 40}}) {
        map.generatePathTo(nowhere);
        EXPECT_TRUE(unit.currentPath.empty());
    }
    map.generatePathTo({8, 8});
    frames();
    EXPECT_EQ(unit.tile, (Point{6, 8})) << "half of a route of six in one frame";
    map.generatePathTo({17, 12});
    // From (6, 8) the goal is 11 columns and 4 rows away. Moves along rows and columns alone would
    // take 15 steps, so a route of 12 cells has to use diagonals.
    EXPECT_EQ(unit.currentPath.size(), 12u);
    for (Point cell : unit.currentPath) EXPECT_TRUE(map.unitCanEnterTile(cell));
    map.generatePathTo(unit.tile);
    play.tap("Goal").wait(1);
    EXPECT_AT(unit.object().position, 17, 12);
}

TEST_F(Tiles, WavesTakeTurnsOnceThereIsAPlaceForThem) {
    auto& spawner = make<WaveSpawner>();
    auto& idle = make<WaveSpawner>();  // has a place, but no waves
    idle.spawnPoints = {find("Goal")};
    Object& camp = World::the().add("camp");
    spawner.timeBetweenWaves = 1;
    for (auto [name, count] : {std::pair{"a", 2}, {"b", 1}})
        spawner.waves.push_back({name, World::the().add(name, &camp), count, 2});
    play.wait(3);
    // The two children are the models "a" and "b" themselves: without a place nothing is sent.
    EXPECT_EQ(camp.children().size(), 2u);
    spawner.spawnPoints = {find("Goal")};
    play.wait(5.6f);
    std::string sent;
    // Copies stand on the goal and add the first letter of their name, while the models stand
    // elsewhere and add nothing. After a, a, b the waves start again with a, a.
    for (auto& one : camp.children()) sent += one->position == Vec2{17, 12} ? one->name().substr(0, 1) : "";
    EXPECT_EQ(sent, "aabaa");
    EXPECT_EQ(idle.state, WaveSpawner::SpawnState::COUNTING);
}
