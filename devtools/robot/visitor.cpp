/*
 * Drives the running game through its menus and levels by touching objects by name. Presses,
 * lesson steps and cooking go through `act`, which gives each touch its time and keeps the
 * device's clock in step. `answer` clears whatever lies over a menu, and `tap`, `goTo` and `cook`
 * call it so that the next search for a button meets an open screen. Waiting that leads nowhere
 * ends in an exception.
 */
#include "devtools/robot/visitor.h"

#include "engine/core/random.h"
#include "engine/ui/button.h"
#include "foundation/loading.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/guests/money.h"
#include "tables/stall_table.h"

static std::chrono::milliseconds timePlayed() { return std::chrono::milliseconds(std::llround(Time::real() * 1000)); }

void Visitor::setClock(DateTime now) {
    // The moment at which the played time stood at 0. Set to 12:00:00 after 5 s of play it is
    // 11:59:55, so `act` sets 12:00:03 once 8 s are played.
    clockAtZero = now - timePlayed();
    DateTimeHelper::setNow(now);
}

void Visitor::act(const Act& act, Seconds time) {
    // At an impatience of 0 no random number is drawn. The game is closed before the step is
    // performed.
    if (impatience > 0 && TutorialCore::tutorial && dice::between(0, 1) < impatience) throw GameClosed{};
    // Taken before the act, so the time that performing it costs comes off the wait.
    double end = Time::real() + time;
    perform(play, act);
    play.wait(static_cast<float>(end - Time::real()));
    if (clockAtZero) DateTimeHelper::setNow(*clockAtZero + timePlayed());
}

bool Visitor::canPress(const std::string& name) {
    Object* thing = Loading::isLoading() ? nullptr : find(name);
    auto* button = thing ? thing->get<Button>() : nullptr;
    return button && button->isInteractable();
}

void Visitor::press(const std::string& name) { act({name, ""}, 1); }

void Visitor::tap(const std::string& name) {
    answer();
    if (find(name)) press(name);
}

void Visitor::turnWheel() {
    play.wait(1).swipe("hub", {0, -150}).wait(6);
    ++wheelTurns;
}

bool Visitor::clearOneThing() {
    // Tried in this order and before the lesson's own step, so a dialog that offers both No and Ok
    // gets No.
    static const char* const answers[] = {"Next", "No", "Ok", "Skip", "Great", "Understood"};
    if (Loading::isLoading())
        play.waitUntil([] { return !Loading::isLoading(); }, 20).wait(1);
    else if (auto* button = std::ranges::find_if(answers, canPress); button != std::end(answers))
        press(*button);
    else if (auto asked = tutorialAct())
        act(*asked, 1);
    else if (find("WheelPanel"))
        turnWheel();
    else if (find("NewsPanel"))
        play.wait(1).tap("Close").wait(1);
    else
        return false;
    return true;
}

void Visitor::answer() {
    // A hundred things may be cleared in a row and the next one throws, or a panel that keeps
    // coming back would hold the robot for ever.
    for (int things = 0; clearOneThing(); ++things)
        if (things == 100) throw std::runtime_error("Something stays in the way in " + World::the().scene() + ".");
}

void Visitor::awaitScene(Play& play, const std::string& scene) {
    auto isThere = [&] { return World::the().scene() == scene && !Loading::isLoading(); };
    play.waitUntil(isThere, 20);
    if (!isThere()) throw std::runtime_error("The robot can't get from " + World::the().scene() + " to " + scene + ".");
}

void Visitor::goTo(const std::string& scene, const std::string& button) {
    tap(button);
    awaitScene(play, scene);
    play.wait(1);
    answer();
}

void Visitor::playLevel(const Stall& stall, int number) {
    tap("Level " + std::to_string(number));
    if (StallTable::of(stall.name).shops.boosts) tap("Start");
    awaitScene(play, stall.play);
    play.wait(1);
    cook();
}

// A level waits for ever for its tutorial, and for the coins that the tutorial's guest has left on a seat.
static std::optional<Act> leastAct() {
    auto* coins = find<Money>();
    return coins && !TutorialCore::tutorial ? Act{coins->object().name(), ""} : tutorialAct();
}

void Visitor::cook() {
    auto player = playerOf(stallHere());
    for (double end = Time::real() + 900; !find("Continue");) {
        if (Time::real() > end) throw std::runtime_error("A level in " + World::the().scene() + " doesn't end.");
        // A pace of 0 picks the least act and still gives it a second. With nothing to do the game
        // must run on, or Continue would never appear.
        if (auto next = pace ? player->next(pace) : leastAct())
            act(*next, pace ? pace : 1);
        else
            play.wait(0.3f);
    }
    play.wait(4);
    answer();
}
