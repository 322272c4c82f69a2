/*
 * Plays the game as a finger would. The constructor sets the stall's level if one is asked for and
 * opens a scene; after that each gesture changes the finger and runs frames, so the game sees it
 * happen step by step. Names are turned into places by placeOf(), which notes a miss instead of
 * stopping. The gestures return the object, so they can be chained.
 */
#include "devtools/play.h"

#include "app/types.h"
#include "devtools/await_carnival.h"
#include "engine/core/log.h"
#include "engine/draw/text.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/scene/scene_file.h"
#include "engine/ui/touch.h"
#include "hud/gui_manager.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/services/server/web_service.h"
#include "meta/tutorials/tutorials.h"
#include "save/save_data.h"
#include "tables/stall_table.h"
#include "tables/stalls.h"

#include <cmath>

static void comeTo(StallTable& stall, int level) {
    // The table counts levels from 0: level 5 is set as 4. The items whose first entry in `from`
    // is 5 or less are then unlocked.
    stall.setLevel(level - 1);
    for (std::size_t i = 0; i < stall.item.size(); ++i)
        if (!stall.item[i].from.empty() && stall.item[i].from[0] <= level) stall.upgradeItem[i].unlock() = true;
    for (auto& tutorial : Tutorial::all())
        if (tutorial.file == stall.stall->file && tutorial.menu.empty()) tutorial.setDone(true);
}

Play::Play(const std::string& scene, Level level) {
    addAllTypes();
    // No wheel and no news get in the way, unless somebody gives them an address or clears it for the stand-in.
    for (auto& service : {newsService, purchaseService, eventService})
        phone.settings[service.settingName] = WebService::off;
    finger::reset();
    if (stallOwning(scene) == &stallOf(ShopName::Carnival)) {
        GUIManager::the();
        awaitCarnival(*this);
        if (level.number) StallTable::of("Carnival").setLevel(level.number - 1);
    } else if (auto* stall = stallPlayedIn(scene); stall && level.number) {
        comeTo(StallTable::of(stall->name), level.number);
    }
    GUIManager::the();
    scenes::open(scene);
    frames(1);
}

void Play::frames(int count) {
    for (int i = 0; i < count; ++i) game::frame(step, stage);
}

Play& Play::wait(Seconds time) {
    // The hundredth swallows rounding errors: 18.000001 steps stay 18 frames, while 18.5 become
    // 19.
    frames(static_cast<int>(std::ceil(time / step - 0.01f)));
    return *this;
}

Play& Play::waitUntil(const std::function<bool()>& over, Seconds atMost) {
    // Asks before each frame, so nothing runs if it is already over. Running out of time isn't
    // reported; the caller has to ask again.
    for (double end = Time::real() + atMost; !over() && Time::real() < end;) frames(1);
    return *this;
}

static bool isInReach(Vec2 place) {
    const float edge = 100 * view::pixel();  // who stands in a door there is seen in part, and touched on that
    return Rect{-edge, -edge, view::screen().x + 2 * edge, view::screen().y + 2 * edge}.contains(place);
}

// By a panel or a message.
static bool isMapCovered() {
    return find<PanWithMouse>() && (GUIManager::the().panelOpened() || ui::raycast(view::screen() / 2));
}

Vec2 Play::placeOf(const std::string& name) const {
    Object* object = find(name);
    const Vec2 place = object ? picking::placeOf(*object) : Vec2{-1, -1};
    if (object && isInReach(place)) return place;
    // A panel may come while the map is being pulled. Then it can't go on, and the finger touches nothing.
    if (object && !object->isOnCanvas() && isMapCovered()) return place;
    // The place is still returned, so the gesture goes on; the miss is only noted and complained
    // about.
    missed = true;
    const Origin where = object && !object->components().empty() ? object->components()[0]->written : Origin{};
    where.complain(object ? "\"" + name + "\" lies off the screen" : "there is no \"" + name + "\" to touch");
    return place;
}

// Pulls the map along its lower edge, where no button lies.
void Play::panTo(const std::string& name) {
    auto* map = find<PanWithMouse>();
    Ref<Object> thing = map ? find(name) : nullptr;
    if (!thing || thing->isOnCanvas() || isMapCovered()) return;
    const Vec2 start = view::screen() * Vec2{0.5f, 0.99f};
    for (int pulls = 0; pulls < 8 && thing && !map->sees(*thing); ++pulls) {
        // The finger goes the opposite way: for a thing right of the middle on a screen 900 wide
        // it moves 300 to the left. This is worked out anew for each pull.
        float way = std::copysign(view::screen().x / 3, start.x - picking::placeOf(*thing).x);
        finger::begin(start);
        frames(1);
        moveTo(start + Vec2{way, 0}).release();
    }
}

Play& Play::hold(const std::string& name) {
    // Comes first, since pulling the map changes the place that is looked up next.
    panTo(name);
    finger::begin(placeOf(name));
    frames(1);
    return *this;
}

Play& Play::moveTo(const std::string& name) { return moveTo(placeOf(name)); }

Play& Play::moveTo(Vec2 to) {
    Vec2 from = finger::screen();
    constexpr int steps = 4;
    for (int i = 1; i <= steps; ++i) {
        // From x = 100 to 500 the game sees 200, 300, 400 and 500, one a frame.
        finger::move(mix(from, to, static_cast<float>(i) / steps));
        frames(1);
    }
    return *this;
}

Play& Play::release() {
    finger::end(finger::screen());
    frames(1);
    return *this;
}

Play& Play::tap(const std::string& name) { return hold(name).release(); }
// The target is looked up only after the press, where it then lies.
Play& Play::drag(const std::string& name, const std::string& to) { return hold(name).moveTo(to).release(); }

Play& Play::swipe(const std::string& name, Vec2 way) {
    // `way` counts y upwards and the screen downwards, so (0, 200) moves the finger up.
    return hold(name).moveTo(finger::screen() + way * Vec2{1, -1} * view::pixel()).wait(0.3f).release();  // no glide
}

std::string Play::words(const std::string& path) {
    auto slash = path.find('/');
    // For "Shop/Price/Label" it finds "Shop" and then asks that for its child "Price/Label". A
    // missing or switched-off object gives "", just as an empty text does.
    Object* thing = find(path.substr(0, slash));
    if (thing && slash != path.npos) thing = thing->child(path.substr(slash + 1));
    auto* text = thing && thing->isActive() ? thing->getBelow<Text>() : nullptr;
    return text ? text->words : "";
}

Play& Play::back() {
    finger::press(Key::back);
    frames(1);
    return *this;
}
