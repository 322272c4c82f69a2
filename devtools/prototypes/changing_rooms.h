#pragma once

#include "devtools/colliderui/space.h"
#include "engine/draw/sprite.h"

namespace prototypes {

// First tries at a clothes shop: customers walk along paths to changing rooms.

enum class CustomerType {
    FCustomerClothes,
    FCustomerShoe,
    FCustomerMakeup,
    MCustomerMakeup,
    MCustomerShoe,
    MCustomerClothes
};

// A path. Its waypoints are all objects below its own.
class EnemyMovement : public Drawn {
public:
    Colour rayColor;
    bool showGuides = false;  // lines from waypoint to waypoint, and a ring where each line ends

    std::vector<Ref<Object>> pathObjs;
    void collectWaypoints();

    void created() override { collectWaypoints(); }
    static void describe(Type<EnemyMovement>& type);

protected:
    void paint(Frame& frame) override;
};

// Walks a path, and stays at its end.
class MovetoPath : public Component {
public:
    std::string pathName;  // of the object with the path; looked up at the start
    float speed = 1;       // world units a second
    float reachDistance = 0.1f;

    Ref<EnemyMovement> pathToFollow;
    std::size_t currentWayPointID = 0;
    Vec2 lastPosition;  // where it started

    void started() override;
    void update() override;
    static void describe(Type<MovetoPath>& type);
};

// Draws a path for the MovetoPath beside it, and puts its object at that path's place.
class GetPath : public Component {
public:
    std::vector<Ref<Object>> allPaths;
    int num = 0;  // of the chosen one

    void started() override;
    static void describe(Type<GetPath>& type);
};

// Gives a customer a type and clothes. The first clothes are a woman's, whatever the type.
class CustomerCrRoomData : public Component {
public:
    std::vector<Ref<Sprite>> femaleClothes, maleClothes;

    CustomerType customerType{};
    Ref<Sprite> wearing;
    bool isMale = false;

    void randomCustomerType();
    void changeClothes();
    void detectedCustomerPath();  // the make-up or shoe path takes the name of the path that is walked

    void started() override;
    static void describe(Type<CustomerCrRoomData>& type);
};

// A changing room, which is taken if its own trigger is one of the first four rooms of its list.
class Crroom : public Component {
public:
    std::vector<Ref<Object>> reach;
    bool isWalkable = true;

    void checking();

    void started() override { checking(); }
    static void describe(Type<Crroom>& type);
};

// Remembers which rooms were clicked, and forgets the oldest every 20 seconds.
class Detection : public Component {
public:
    bool wannaTesting = false, isEmpty = false;

    bool isChecking = false, changePath = false;
    std::deque<Ref<Object>> detectedList;

    void click();
    void changePathChecking();

    void started() override { start(waitCustomer()); }
    void update() override;
    static void describe(Type<Detection>& type);

private:
    Routine waitCustomer();

    Ref<Object> hit;
};

}  // namespace prototypes
