/*
 * Small components that react to touches, a flag, overlaps and saved purchases. Trigger::update()
 * asks overlapping() in each frame and passes the newcomers to entered(); DestroyItem answers with
 * Shapes, WokFried with BoxColliders. The other components stand alone and share no state with
 * these.
 */
#include "devtools/prototypes/small_scripts.h"

#include "devtools/colliderui/space.h"
#include "devtools/shape_hits.h"
#include "engine/core/log.h"
#include "engine/input/picking.h"
#include "engine/scene/world.h"
#include "save/game_data_player_prefs.h"

namespace prototypes {

void HandleTouch::update() {
    if (finger::phase() != finger::Phase::began) return;
    // A touch that hits nothing keeps the object of the one before.
    if (auto hits = picking::all(finger::world(), 0); !hits.empty()) gObj = hits.front();
}

void ShowInterior::update() {
    inform("flag now is " + std::to_string(flags));
    if (flags >= 1 && flags <= 3) showOnly(flags);
}

// Pictures count from 1, so 0 turns all three off, as at the start.
void ShowInterior::showOnly(int number) {
    for (int one = 1; auto& picture : {g1, g2, g3}) {
        if (picture) picture->setActive(one == number);
        ++one;
    }
}

void Trigger::update() {
    // The list of the last update tells newcomers from objects that stayed. What overlaps at the
    // very first update counts as a newcomer, and so does an object that left and came back.
    auto before = std::exchange(inside, overlapping());
    // entered() may destroy objects, so each Ref is checked just before its use.
    for (auto& other : std::vector(inside))
        if (other && std::ranges::find(before, other) == before.end()) entered(*other);
}

std::vector<Ref<Object>> DestroyItem::overlapping() const {
    std::vector<Ref<Object>> found;
    auto* own = object().get<Shape>();
    for (auto* shape : picking::shapes)
        if (own && shape != own && overlap(*own, *shape)) found.push_back(shape->object());
    return found;
}

void DestroyItem::entered(Object& other) {
    if (!other.tag.empty()) return;
    if (auto* first = World::the().findTagged("")) first->destroy();
}

std::vector<Ref<Object>> WokFried::overlapping() const {
    std::vector<Ref<Object>> found;
    auto* own = object().get<colliderui::BoxCollider>();
    for (auto* box : World::the().all<colliderui::BoxCollider>())
        if (own && box != own && own->bounds().overlaps(box->bounds())) found.push_back(box->object());
    return found;
}

void WokFried::entered(Object& other) {
    if (other.name() != "SideDish") return;
    other.destroy();
    if (cabbageRaw) cabbageRaw->setActive(true);
}

void InteriorUpgradeData::showUpgrade(const std::string& item, Sprite& image) const {
    static const std::map<std::string, std::size_t> beforeBuying{
        {"Chair1", 0}, {"Chair2", 0},  {"Chair3", 0},  {"Chair4", 0},   {"TV1", 2},
        {"TV2", 3},    {"Poster1", 3}, {"Poster2", 3}, {"Speaker1", 3}, {"Speaker2", 3}};
    auto found = beforeBuying.find(item);
    // An item that was never saved counts as 0, not bought.
    int state = GameDataPlayerPrefs::getInt(item, 0);
    if (found == beforeBuying.end() || (state != 0 && state != 1)) return;
    // TV1 gets entry 2 while its state is 0, and entry 1 once it is 1. If the list is too short
    // for the index, the image stays as it is.
    if (std::size_t index = state == 1 ? 1 : found->second; index < imageUpgrade.size())
        image.drawing = imageUpgrade[index];
}

void ShowInterior::describe(Type<ShowInterior>& type) {
    type.field("g1", &ShowInterior::g1).field("g2", &ShowInterior::g2).field("g3", &ShowInterior::g3);
}

void WokFried::describe(Type<WokFried>& type) { type.field("cabbageRaw", &WokFried::cabbageRaw); }

void InteriorUpgradeData::describe(Type<InteriorUpgradeData>& type) {
    type.field("imageUpgrade", &InteriorUpgradeData::imageUpgrade);
}

}  // namespace prototypes
