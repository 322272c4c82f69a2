/*
 * Sends customers along paths to changing rooms, and keeps track of the rooms that are clicked.
 * GetPath draws a path at its start, moves its object there and writes the path's name into the
 * MovetoPath beside it. That walker then looks the name up and, on each update, steps towards the
 * current entry of pathObjs, which EnemyMovement has gathered from the objects below it. Detection
 * works apart from the walkers: click() leaves its result in hit and isChecking for the methods
 * beside it.
 */
#include "devtools/prototypes/changing_rooms.h"

#include "devtools/line_renderer.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/world.h"

namespace prototypes {

// Goes depth first, so a waypoint's own children come before its next sibling: A with a child A1,
// then B, gives A, A1, B. Walkers visit them in this order.
static void collectBelow(const Object& object, std::vector<Ref<Object>>& all) {
    for (auto& part : object.children()) {
        all.push_back(*part);
        collectBelow(*part, all);
    }
}

void EnemyMovement::collectWaypoints() {
    pathObjs.clear();
    collectBelow(object(), pathObjs);
}

void EnemyMovement::paint(Frame& frame) {
    if (!showGuides) return;
    constexpr float radius = 0.3f, width = 0.03f;
    auto onRing = [](int degrees) { return Matrix::of({}, degrees, {1, 1})({radius, 0}); };
    for (std::size_t i = 1; i < pathObjs.size(); ++i) {
        if (!pathObjs[i - 1] || !pathObjs[i]) continue;
        Vec2 place = pathObjs[i]->worldPosition();
        paintStroke(frame, pathObjs[i - 1]->worldPosition(), place, width, width, rayColor);
        for (int degrees = 0; degrees < 360; degrees += 20)
            paintStroke(frame, place + onRing(degrees), place + onRing(degrees + 20), width, width, rayColor);
    }
}

void MovetoPath::started() {
    if (auto* path = find(pathName)) pathToFollow = path->get<EnemyMovement>();
    lastPosition = object().worldPosition();
}

void MovetoPath::update() {
    if (!pathToFollow || currentWayPointID >= pathToFollow->pathObjs.size()) return;
    auto& waypoints = pathToFollow->pathObjs;
    // The index moves on only from a waypoint that was reached, so a null one halts the walker
    // here.
    if (!waypoints[currentWayPointID]) return;
    Vec2 here = object().worldPosition(), target = waypoints[currentWayPointID]->worldPosition();
    float distance = (target - here).length(), step = speed * Time::delta();
    // The last step lands on the target instead of passing it, which also keeps a distance of 0
    // out of the division. With a distance of 2 and a step of 0.5, the object goes a quarter of
    // the way.
    object().setWorldPosition(distance <= step ? target : mix(here, target, step / distance));
    if (distance <= reachDistance && currentWayPointID + 1 < waypoints.size()) ++currentWayPointID;
}

void GetPath::started() {
    num = dice::whole(0, static_cast<int>(allPaths.size()));
    if (allPaths.empty() || !allPaths[num]) return;
    object().setWorldPosition(allPaths[num]->worldPosition());
    if (auto* walker = object().get<MovetoPath>()) walker->pathName = allPaths[num]->name();
}

void CustomerCrRoomData::started() {
    randomCustomerType();
    // Has to come after randomCustomerType(), which sets isMale from the type. It stays false
    // until a type is drawn again, so until then changeClothes() picks from femaleClothes.
    isMale = false;
    changeClothes();
}

void CustomerCrRoomData::randomCustomerType() {
    customerType = CustomerType(dice::whole(0, static_cast<int>(CustomerType::MCustomerClothes) + 1));
    // Rests on the order of CustomerType, women first: a draw of 2 is FCustomerMakeup and female,
    // 3 is MCustomerMakeup and male.
    isMale = customerType >= CustomerType::MCustomerMakeup;
    inform(isMale ? "male" : "female");
}

void CustomerCrRoomData::changeClothes() {
    auto& clothes = isMale ? maleClothes : femaleClothes;
    if (clothes.empty()) return;
    int index = dice::whole(0, static_cast<int>(clothes.size()));
    wearing = clothes[index];
    if (isMale || !wearing) return;
    inform(std::to_string(index));
    inform(wearing->drawing);
}

void CustomerCrRoomData::detectedCustomerPath() {
    auto* paths = object().get<GetPath>();
    auto* walker = object().get<MovetoPath>();
    auto rename = [&](std::size_t index) {
        if (paths && walker && index < paths->allPaths.size() && paths->allPaths[index])
            paths->allPaths[index]->rename(walker->pathName);
    };
    if (customerType == CustomerType::FCustomerMakeup) rename(4);
    if (customerType == CustomerType::FCustomerShoe) rename(5);
}

void Crroom::checking() {
    auto* box = object().get<colliderui::BoxCollider>();
    if (!object().get<CustomerCrRoomData>() || !box || !box->isTrigger) return;
    // The place equals the size of reach if the room isn't listed there. Places 0 to 3 take the
    // room, and nothing here makes it walkable again.
    auto place = std::ranges::find(reach, &object(), &Ref<Object>::get) - reach.begin();
    if (place == std::ssize(reach) || place > 3) return;
    if (place == 0) inform("working");
    isWalkable = false;
}

Routine Detection::waitCustomer() {
    for (;;) {
        co_await seconds(20);
        inform("mahai");
        // The 20 seconds run from the start, not from the click: a lone room clicked at second 19
        // is forgotten at second 20.
        if (!detectedList.empty()) detectedList.pop_front();
        isChecking = false;
    }
}

void Detection::update() {
    if (!colliderui::pointer::wentDown()) return;
    // click() sets isChecking only when it hits a box. Without this reset, a click beside all
    // boxes could add the previous hit once more.
    isChecking = false;
    click();
    if (isChecking) detectedList.push_back(hit);
}

void Detection::click() {
    using colliderui::CameraHelper;
    auto* box = colliderui::pointer::hit(CameraHelper::findCameraByTag(CameraHelper::mainTag));
    if (!box) return;
    hit = box->object();
    inform(hit->name());
    isChecking = true;
}

void Detection::changePathChecking() {
    static const std::set<std::string> otherRooms{"CRroom2", "CRroom3", "CRroom4", "CRroom5", "CRroom6"};
    if (!wannaTesting || !hit) return;
    if (hit->name() == "CRroom1") {
        if (auto* paths = object().get<GetPath>()) paths->num = 1;
        changePath = true;
        // With isEmpty off, a later click on an object that is no room leaves changePath as it is.
        isEmpty = false;
    } else if (otherRooms.contains(hit->name())) {
        changePath = true;
    } else if (isEmpty) {
        changePath = false;
    }
}

void EnemyMovement::describe(Type<EnemyMovement>& type) {
    type.base<Drawn>().field("rayColor", &EnemyMovement::rayColor).field("showGuides", &EnemyMovement::showGuides);
}

void MovetoPath::describe(Type<MovetoPath>& type) {
    type.field("pathName", &MovetoPath::pathName)
        .field("speed", &MovetoPath::speed)
        .field("reachDistance", &MovetoPath::reachDistance);
}

void GetPath::describe(Type<GetPath>& type) {
    // The walker looks its path up at its own start.
    type.startOrder(-1).field("allPaths", &GetPath::allPaths);
}

void CustomerCrRoomData::describe(Type<CustomerCrRoomData>& type) {
    type.field("femaleClothes", &CustomerCrRoomData::femaleClothes)
        .field("maleClothes", &CustomerCrRoomData::maleClothes);
}

void Crroom::describe(Type<Crroom>& type) { type.field("reach", &Crroom::reach); }

void Detection::describe(Type<Detection>& type) {
    type.field("wannaTesting", &Detection::wannaTesting).field("isEmpty", &Detection::isEmpty);
}

}  // namespace prototypes
