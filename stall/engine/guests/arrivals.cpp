/*
 * Turns a level's plan into guests at the seats, one entry after the other. Sending raises the
 * counts present and walkingIn, and each guest lowers them again by calling guestSatDown and
 * guestGotUp, which end in hooks for the kinds of arrivals. PlannedArrivals leaves the hooks empty
 * and waits for its conditions in one routine, while EagerArrivals lets them ask for the next
 * guest and PacedArrivals puts a cool-down before that question. The plan has to be filled by
 * prepare before anything is sent.
 */
#include "stall/engine/guests/arrivals.h"

#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorials.h"

void SeatedArrivals::prepare() { plan = planOf(theLevel().table(), theLevel().index()); }

// Somebody who was sent just before the end is still on the way.
int SeatedArrivals::toCome() const { return walkingIn + (isDue() ? static_cast<int>(plan.size()) - sent : 0); }

bool SeatedArrivals::isDue() const { return sent < static_cast<int>(plan.size()) && !theLevel().isTimeOver(); }

// Reads the entry of the guest who would come next, so isDue has to be checked first: at throws
// once sent has reached the end. At least one guest is let in, even if the entry says 0.
bool SeatedArrivals::hasRoom() const { return present < std::max(1.f, plan.at(sent).maxCustomer); }

// Before anybody is sent this is the first entry's interval. An empty plan makes at throw.
Seconds SeatedArrivals::interval() const { return plan.at(std::max(sent - 1, 0)).timeInterval; }

// What a tutorial has to teach comes first. Its guests want only one thing.
void SeatedArrivals::sendNext() {
    std::vector<DishType> order = plan.at(sent++).dishType;
    // The exchange empties the level's lesson, so that one guest alone gets the taught order.
    if (const MenuOrder* taught = std::exchange(theLevel().lesson, nullptr)) {
        order = {{taught->dish, taught->sides}};
        if (Tutorial::find(taught->lesson)->rules.begins == Beginning::order) lesson = taught->lesson;
    }
    if (TutorialCore::tutorial && order.size() > 1) order.resize(1);
    seat("guest", order);
}

void SeatedArrivals::seat(const std::string& guestTemplate, const std::vector<DishType>& order) {
    ++present;
    ++walkingIn;
    // Callers check for a free seat beforehand, since firstFree is used here without a test.
    scenes::make(guestTemplate).get<Guest>()->comeIn(*this, seats().firstFree(), orderOf(theLevel().table(), order));
}

void SeatedArrivals::guestSatDown() {
    --walkingIn;
    if (!lesson.empty()) TutorialCore::begin(std::exchange(lesson, {}));
    afterSitting();
}

void SeatedArrivals::guestGotUp(bool freedSeat, Seconds untilGone) {
    --present;
    afterGettingUp(freedSeat, untilGone);
}

void SeatedArrivals::collected(const Object& left) {
    // The seat is released before the hook, because ask looks for a free one.
    seats().release(left);
    afterCollecting();
}

Routine PlannedArrivals::send() {
    while (isDue()) {
        co_await until([this] { return hasRoom(); });
        // Coins may lie on all seats. When they are collected too late, nobody comes any more.
        co_await until([this] { return seats().firstFree() || theLevel().isTimeOver(); });
        if (!seats().firstFree()) break;
        // The first guest of an empty stall comes without this wait.
        if (present > 0) co_await seconds(plan.at(sent).timeInterval);
        // Time may have run out during the wait.
        if (!isDue()) break;
        sendNext();
        co_await until([this] { return walkingIn == 0; });
        co_await seconds(interval());
        co_await until([] { return !TutorialCore::tutorial; });
    }
    co_await until([this] { return seats().areAllFree(); });
}

// With 12 entries sent becomes 7, so entries 7 to 11 come again; with 3 it becomes 0.
void PlannedArrivals::planMore() { sent = std::max(0, static_cast<int>(plan.size()) - secondChanceGuests); }

Routine EagerArrivals::send() {
    ask();
    while (isDue() || !seats().areAllFree()) {
        // A tutorial keeps guests from being asked for, so its end asks.
        bool wasTeaching = TutorialCore::tutorial;
        co_await nextFrame();
        if (wasTeaching && !TutorialCore::tutorial) afterCollecting();
    }
}

void EagerArrivals::planMore() {
    DishPlan whole = std::exchange(plan, {});
    // A plan of three entries gives 0, 1, 2, 0, 1.
    for (int guest = 0; guest < secondChanceGuests; ++guest) plan.push_back(whole.at(guest % whole.size()));
    sent = 0;
}

void EagerArrivals::ask() {
    bool isTutorialsGuestThere = TutorialCore::tutorial && !theLevel().lesson;
    if (isDue() && seats().firstFree() && hasRoom() && !isTutorialsGuestThere) sendNext();
}

void EagerArrivals::afterSitting() { ask(); }

void EagerArrivals::afterGettingUp(bool freedSeat, Seconds) {
    if (freedSeat) ask();
}

Routine PacedArrivals::send() {
    co_await EagerArrivals::send();
    // The base routine ends when all seats are free, which may be while the last guest is still
    // hopping out.
    co_await until([this] { return Time::game() >= goneAt; });
}

bool PacedArrivals::hasRoom() const { return present < std::max(1.f, plan.at(std::max(sent - 1, 0)).maxCustomer); }

void PacedArrivals::afterSitting() { start(coolDown(interval())); }

void PacedArrivals::afterGettingUp(bool, Seconds untilGone) {
    goneAt = Time::game() + untilGone;
    start(coolDown(untilGone));
}

void PacedArrivals::afterCollecting() {
    goneAt = 0;
    start(coolDown(0));
}

Routine PacedArrivals::coolDown(Seconds delay) {
    co_await seconds(delay);
    // The delay before this doesn't count as cooling, so several routines may wait in it at once.
    // The first to get here sets isCooling, and those that follow during its interval give up.
    if (plan.empty() || std::exchange(isCooling, true)) co_return;
    co_await seconds(interval());
    isCooling = false;
    ask();
}

void SeatedArrivals::describe(Type<SeatedArrivals>& type) {
    type.base<Arrivals>().field("guests", &SeatedArrivals::guests).field("dessert", &SeatedArrivals::dessert);
}
