#pragma once

#include "engine/scene/object.h"

// A rectangle by two of its corners, in pixels of the reference screen as `at` counts them.
struct FloorPatch {
    Vec2 from, to;
    static void describe(Type<FloorPatch>& type);
};

// Where feet may go in a scene that is seen from above, and the ways there. Its methods take places of the world.
class WalkableFloor : public Component {
public:
    std::vector<FloorPatch> area, obstacle;
    float margin = 20;  // pixels that feet keep from obstacles

    bool isWalkable(Vec2 place) const;
    bool connects(Vec2 from, Vec2 to) const;

    // The corners of a short way, without its start. It ends at `to`, or as near to it as feet can come, and leads
    // around bystanders where there is room.
    std::vector<Vec2> way(Vec2 from, Vec2 to, std::vector<Vec2> bystanders = {}) const;

    static void describe(Type<WalkableFloor>& type);

private:
    // Small squares over all areas. A cell is its index.
    struct Grid {
        Vec2 corner;
        int columns = 0, rows = 0;
        std::vector<int> island;  // the same number for cells that are connected; 0: not walkable

        int cellAt(Vec2 place) const;  // -1: outside
        Vec2 middleOf(int cell) const;
        std::vector<int> neighbours(int cell) const;
        int nearest(Vec2 place, int onIsland = 0) const;
        void numberIslands();
    };
    const Grid& grid() const;
    int islandAt(Vec2 place) const;
    bool isClear(Vec2 from, Vec2 to, const std::vector<Vec2>& bystanders) const;
    std::vector<Vec2> search(int from, int to, const std::vector<Vec2>& bystanders) const;

    mutable Grid scanned;  // at its first use
};
