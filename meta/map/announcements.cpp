#include "meta/map/announcements.h"

#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/scene/scene_file.h"
#include "foundation/loading.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/hud/gui_manager.h"
#include "save/hud/pan_with_mouse.h"
#include "save/profile/stalls.h"
#include "save/save_data.h"

void Announcements::created() {
    Loading::loadedEvent.add(this, [this](const std::string&) { arrive(); });
}

void Announcements::arrive() {
    if (TutorialCore::tutorial) return;
    auto tell = [](const std::string& key, const std::string& tutorial) {
        TutorialCore::tutorial = true;
        TutorialCore::begin(key, tutorial);
    };
    auto& kitchen = SaveData::gameData().kitchenData;
    if (!kitchen.tutorialMenu.done()) return tell("FirstTimePlaying", "firstVisit");
    if (scenes::exists(std::string(stallOf(ShopName::Burger).play)) && !kitchen.tutorialNewStallBurger.done())
        return tell("NewStall_Burger", "newBurgerStall");

    if (!newStall || GameDataPlayerPrefs::getString("NewStallRelease", "") == newStall->name()) return;
    tell("NewStallRelease", "newStall");
    GameDataPlayerPrefs::setString("NewStallRelease", newStall->name());
    start(moveScreenTo(newStall->worldPosition().x));
}

// The map's camera goes where its panner wants it.
Routine Announcements::moveScreenTo(float x) {
    Ref<PanWithMouse> panner = find<PanWithMouse>();
    co_await until([panner] { return !panner || panner->map; });
    if (!panner) co_return;
    Vec2 middle = panner->map->worldPosition();
    float edge = panner->map->get<Sprite>()->bounds().w / 2 / pixelsPerUnit - view::screen().x / view::unit() / 2;
    float target = std::clamp(x - middle.x, -std::max(edge, 0.f), std::max(edge, 0.f));
    while (panner && panner->cameraOffset.x != target) {
        float way = target - panner->cameraOffset.x;
        float step = std::clamp(std::abs(way), 3.5f, 10.f) * Time::delta();
        panner->cameraOffset.x = std::abs(way) <= step + 0.05f ? target : panner->cameraOffset.x + std::copysign(step, way);
        co_await nextFrame();
    }
}

void Announcements::describe(Type<Announcements>& type) {
    type.field("newStall", &Announcements::newStall, "the newest one on the map, announced once");
}
