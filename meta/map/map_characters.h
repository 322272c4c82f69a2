#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/motion/animator.h"
#include "engine/scene/object.h"

// A place on the map's roads where people stop.
class RoadPoint : public Component {
public:
    std::vector<Ref<RoadPoint>> points;  // its neighbours, each reached in a straight line

    Vec2 pos() const { return object().worldPosition(); }
    RoadPoint* selectNextPoint() const;  // nullptr: it has no neighbour
    static void describe(Type<RoadPoint>& type);
};

// Who a walker is.
struct WalkerLook {
    std::string front, back;            // drawings
    std::vector<std::string> messages;  // keys of texts
    Vec2 messagePosition;               // of the bubble, from the feet

    std::string getRandomMessage() const;  // in the player's language; empty: the look has none
    std::string getMessageAtIndex(int index) const;
    static void describe(Type<WalkerLook>& type);
};

// Somebody who strolls along the roads of the map, and now and then says something.
class MapWalker : public Component {
public:
    std::vector<WalkerLook> characterSets;  // one is drawn at the start
    float moveSpeed = 1;                    // world units a second
    Seconds minWaitTime = 1, maxWaitTime = 5;
    Seconds messageDuration = 1;
    Ref<Animator> figure;
    Ref<Sprite> body;
    Ref<Text> messageText;  // its parent is the bubble

    void setStartPoint(RoadPoint* point);
    const WalkerLook& look() const { return characterSets[selectedCharacter]; }

    void started() override;
    void update() override;
    static void describe(Type<MapWalker>& type);

private:
    Routine live();
    void turn(Vec2 towards);
    void displayMessageBox();
    Object& bubble() const { return *messageText->object().parent(); }

    int selectedCharacter = 0;
    Ref<RoadPoint> currentMovePoint;
};

// Puts the walkers on the map.
class WalkerSpawner : public Component {
public:
    std::string characterTemplate = "map/walker";
    int maxSpawn = 1;                    // at the start
    std::vector<Ref<RoadPoint>> points;  // where walkers may begin
    bool spawn = false;                  // set it, and one more comes in the next frame

    void spawnCustomer();
    RoadPoint* getRandomMovePoint() const;  // nullptr: there is none
    Vec2 getSpawnPoint() const;             // the place of one of the points, or else the spawner's own

    void started() override;
    void update() override;
    static void describe(Type<WalkerSpawner>& type);
};
