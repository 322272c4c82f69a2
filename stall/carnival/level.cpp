/*
 * Plays one level of the running event on the counter of an ordinary stall. The set-up asks
 * whether the level can begin, writes the event's levels into the Carnival's table and builds the
 * counter. The arrivals then take the plan and the guests' looks from the same event, and the
 * result uploads the score and picks what comes next. Both the set-up and the step to the next
 * level go through eventWith(), so a level that can't begin ends in the list.
 */
#include "stall/carnival/level.h"

#include "engine/core/random.h"
#include "engine/data/files.h"
#include "engine/scene/scene_file.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "stall/carnival/client.h"
#include "stall/engine/counter/pantry.h"
#include "tables/stalls.h"

namespace carnival {
static void openList() { GUIManager::the().openScene(stallOf(ShopName::Carnival).levels); }

// nullptr: the level with that index can't begin.
static const CarnivalEvent* eventWith(int level) {
    auto* event = CarnivalClient::currentEvent();
    return event && event->obstacleTo(level).empty() ? event : nullptr;
}

void CarnivalSetUp::created() {
    auto* event = eventWith(StallTable::here().level());
    if (!event) {
        start(leave());
        return;
    }
    event->setUpTable();
    scenes::make(event->menu()->counter, &object());
    // Without its picture the view stays as the scene has it; the size below can be asked for only
    // once the drawing exists.
    if (!has(event->pictures, event->gameSceneBackground)) return;
    Vec2 whole = Atlas::game().get(event->gameSceneBackground).size;
    background->drawing = event->gameSceneBackground;
    // The larger ratio makes the picture cover the whole area in its own proportions: 500 by 400
    // on an area of 1000 by 600 gives 2 and 1.5, so it is drawn at 1000 by 800.
    background->size = whole * std::max(background->size.x / whole.x, background->size.y / whole.y);
    background->visible = true;
}

Routine CarnivalSetUp::leave() {
    co_await until([] { return !Loading::isLoading(); });
    openList();
}

static const Looks& visitorsOf(const Stall& played) {
    std::vector<std::string> others;
    for (auto& stall : allStalls())
        if (&stall != &played && std::filesystem::exists(assets::folder() / "guests" / (stall.file + ".xml")))
            others.push_back(stall.file);
    // At least one other stall must have a file of guests, for at() throws on an empty list.
    return Looks::of(others.at(dice::whole(0, static_cast<int>(others.size()))));
}

// Only one other stall visits at a time, for each keeps its guests on a page of drawings of its own.
void CarnivalArrivals::prepare() {
    if (!find<Pantry>()) return;  // no counter was set up
    const CarnivalEvent& event = *CarnivalClient::currentEvent();
    plan = event.levels.at(StallTable::here().level()).plan;
    dessert.food = event.menu()->dessert;
    const Stall& played = stallNamed(event.menu()->stall);
    looks = Looks::of(played.file).guest;
    std::ranges::copy(visitorsOf(played).guest, std::back_inserter(looks));
}

const std::vector<Look>& CarnivalGuest::looks() const { return find<CarnivalArrivals>()->looks; }

void CarnivalResult::keepResult() {
    if (starsWon) CarnivalClient::the()->uploadScore(score);
}

void CarnivalResult::continueGame() {
    // A star leads on, none repeats the level: index 4 is followed by 5 or by 4, and 29 stays 29.
    int next = std::min(RunningLevel::the()->index() + (starsWon ? 1 : 0), CarnivalEvent::lastLevel);
    if (!eventWith(next)) return openList();
    // Comes before the restart, because the set-up reads the level from the table.
    StallTable::here().setLevel(next);
    GUIManager::the().restart();
}
}  // namespace carnival
