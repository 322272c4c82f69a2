/*
 * Runs the heroine's route and her hands. A tap on a stop goes through BoutiqueTouch to addStop,
 * and followRoute walks to the stops in turn and awaits each one's serve. Her work, take and give
 * await their animations, so a stop that awaits them holds the route until they are done. The
 * HUD's slots and the figure's hand are redrawn from items, and handsAreBusy keeps a tap on a slot
 * from changing that list in the meantime.
 */
#include "stall/boutique/heroine.h"

#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "hud/inventory_strip.h"

namespace boutique {
static constexpr Vec2 toHands{0, 0.7f};  // from the feet

void Heroine::started() {
    InventoryStrip::the().tappedEvent.add(this, &Heroine::removeSomething);
    showItems();
}

// The stop being served stays at the front until it is done, so a size of 1 after the push means
// that no followRoute is running. Later taps only lengthen the deque, and the running loop gets to
// them.
bool Heroine::addStop(Stop& stop) {
    if (stops.size() >= mostStops) return false;
    stops.push_back({stop, stop.standPoint()});
    numberStops();
    if (stops.size() == 1) start(followRoute());
    return true;
}

// A place that is on the route twice shows its later turn.
void Heroine::numberStops() {
    for (int turn = 0; auto& visit : stops) visit.stop->showNumber(++turn);
}

Routine Heroine::followRoute() {
    auto* follower = object().get<PathFollower>();
    while (!stops.empty()) {
        Stop* stop = stops.front().stop.get();
        Vec2 point = stops.front().point;
        follower->walkTo(point);
        co_await until([follower] { return follower->isAtEnd(); });
        if (stop->standPoint() == point)
            co_await stop->serve(this);
        else
            shrug();
        figure->rest();
        // Cleared before the renumbering, so a stop that comes again later on the route gets its
        // new number back.
        stop->showNumber(0);
        stops.pop_front();
        numberStops();
    }
}

Routine Heroine::work(Seconds time, Facing towards, const char* tool) {
    handsAreBusy = true;
    figure->work(towards, tool);
    waitingBar->object().parent()->setActive(true);
    waitingBar->amount = 0;
    co_await finished(motion::to(*waitingBar, waitingBar->amount, 1, std::max(time, 0.f)).ease(Ease::linear));
    waitingBar->object().parent()->setActive(false);
    figure->rest();
    handsAreBusy = false;
}

bool Heroine::hasRoom() const { return items.size() < InventoryStrip::the().slots.size(); }

// The item joins the list before it flies, so its slot is the last one: a third item flies to slot
// 2.
Routine Heroine::take(const UpgradeItem* item) {
    handsAreBusy = true;
    items.push_back(item);
    showItems();
    co_await finished(InventoryStrip::the().flyIn(items.size() - 1, object().worldPosition() + toHands));
    SoundHandler::playSound("food-down");
    handsAreBusy = false;
}

// The item must be one she holds; of two equal ones the first goes. Its slot is found before the
// flight and erased after it, and stays right because removeSomething does nothing while the hands
// are busy.
Routine Heroine::give(const UpgradeItem* item, Vec2 to) {
    handsAreBusy = true;
    figure->turn(Facing::right);
    std::size_t slot = std::ranges::find(items, item) - items.begin();
    co_await finished(InventoryStrip::the().flyOut(slot, to + toHands));
    items.erase(items.begin() + slot);
    showItems();
    handsAreBusy = false;
}

void Heroine::shrug() {
    Object& body = figure->object();
    motion::punch(body, body.rotation, 6, 0.3f, 4);
}

void Heroine::showItems() {
    std::vector<std::string> drawings;
    for (auto* item : items) drawings.push_back(item->upgradeStat.front().sprite);
    InventoryStrip::the().show(drawings);
    figure->carry(drawings.empty() ? "" : drawings.back(), 0.45f);
}

// Erasing closes the gap: with three items, a tap on slot 0 moves the others to slots 0 and 1. A
// tap at 10 s leaves the slots deaf until 10.25 s of game time.
void Heroine::removeSomething(std::size_t slot) {
    constexpr Seconds doubleTap = 0.25f;
    if (handsAreBusy || Time::game() < slotsDeafUntil || slot >= items.size() || GUIManager::paused()) return;
    if (!TutorialCore::allowsTouch(InventoryStrip::the().slots[slot]->object())) return;
    items.erase(items.begin() + slot);
    slotsDeafUntil = Time::game() + doubleTap;
    showItems();
    SoundHandler::playSound("trash");
}

void Heroine::describe(Type<Heroine>& type) {
    type.base<Awaited>().field("figure", &Heroine::figure).field("waitingBar", &Heroine::waitingBar);
}

void BoutiqueTouch::enabled() { finger::touched.add(this, &BoutiqueTouch::follow); }
void BoutiqueTouch::disabled() { finger::touched.remove(this, &BoutiqueTouch::follow); }

// A customer who wants nothing more lets a tap through to what stands behind her.
static Stop* stopAt(Vec2 place) {
    for (auto& touched : picking::all(place))
        if (auto* stop = touched->getAbove<Stop>(); stop && stop->takesTap()) return stop;
    return nullptr;
}

void BoutiqueTouch::follow() {
    if (finger::phase() != finger::Phase::began || GUIManager::paused() || ui::raycast(finger::screen())) return;
    Stop* stop = stopAt(finger::world());
    if (!stop || !TutorialCore::allowsTouch(stop->object())) return;
    // A tap that a full route refuses still reaches playPress, but the badge stays still and the
    // tutorial isn't told.
    bool isTaken = heroine->addStop(*stop);
    SoundHandler::playPress(isTaken);
    if (!isTaken) return;
    moves::tap(*stop->badge->object().parent());
    TutorialCore::tapped(stop->object());
}
}  // namespace boutique
