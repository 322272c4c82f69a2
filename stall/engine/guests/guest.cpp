/*
 * Leads one guest from the door to the seat and out again. The routine walkIn ends by seating the
 * guest, update then drains the patience each frame, and take serves dishes and the dessert and
 * adds to the bill. When nothing is left to serve or the patience is used up, leave settles the
 * bill, tells the arrivals and hops to the door. The flag isSeated guards both update and take, so
 * neither does anything on the way in or out.
 */
#include "stall/engine/guests/guest.h"

#include "engine/core/random.h"
#include "engine/input/shape.h"
#include "engine/scene/world.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "meta/boosts/running_boosts.h"
#include "stall/engine/counter/draggable.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/guests/money.h"
#include "tables/stalls.h"

static constexpr Seconds joy = 0.5f;  // a served guest beams and hops that long

// From the guest's forehead the numbers rise to above the head, between the order and the neighbour's.
static constexpr Vec2 overHead{-1.2f, 2.95f}, halfNumber{0.62f, 0};

// A way of 12 units is 2.4 hops and becomes 2. The least number matters for short ways: leaving
// takes at least one hop.
static int hopsBetween(Vec2 from, Vec2 to, int least) {
    constexpr float hop = 5;  // world units
    return std::max<int>(least, std::abs(roundHalfEven((to.x - from.x) / hop)));
}

const std::vector<Look>& Guest::looks() const { return Looks::of(stallHere().file).guest; }

// Nobody is there twice, as long as there are looks enough.
void Guest::chooseLook() {
    std::vector<const Look*> choices;
    auto others = World::the().all<Figure>();
    for (auto& look : looks())
        if (std::ranges::none_of(others, [&](Figure* one) { return one->look().name == look.name; }))
            choices.push_back(&look);
    // When all looks are taken, the first is worn again; there must be at least one.
    if (choices.empty()) choices.push_back(&looks().at(0));
    figure->wear(*choices[dice::whole(0, static_cast<int>(choices.size()))]);
}

void Guest::comeIn(SeatedArrivals& sender, int itsSeat, const std::vector<Foods>& order) {
    arrivals = sender;
    seat = itsSeat;
    object().rename("Guest " + std::to_string(seat));
    object().setWorldPosition(arrivals->seats().anyDoor());
    // The seat is taken before the walk, so that firstFree doesn't offer it to the next guest
    // meanwhile.
    arrivals->seats().give(seat, object());
    patience = fullPatience = theLevel().patience;
    for (auto& foods : order) dishes.push_back({foods, {}});
    // The bubble is written before the empty dish is added below, which therefore never shows in
    // it.
    bubble->write(dishes);
    const DessertRule& rule = arrivals->dessert;
    if (!rule.food.empty() && theLevel().index() + 1 >= rule.from && (rule.inTutorials || !TutorialCore::tutorial))
        dessert->roll(rule, dishes.size());
    // Without this entry isFinished would be true at the first update, and the guest would leave
    // as if served.
    if (dishes.empty()) dishes.emplace_back();  // a guest without an order waits for what no plate can hold
    chooseLook();
    start(walkIn());
}

// Behind those who sit; the lower lane before the higher one.
Tween Guest::hopTo(Vec2 place, int lane, int hops, Seconds hopTime) {
    constexpr int depth = 100;  // orders enough for a whole figure with a dish, so that no other's arms get into it
    figure->object().get<Sprite>()->order = -depth * lane;
    // The whole way takes hops times hopTime, the same product that leave passes on to the
    // arrivals.
    return motion::jumpWorld(object(), place, 0.5f, hops, hops * hopTime);
}

Routine Guest::walkIn() {
    constexpr Seconds hopIn = 1 / 1.2f;
    if (arrivals->guests.atDoor > 0) co_await seconds(arrivals->guests.atDoor);
    SoundHandler::playSound("customer-enters");
    Vec2 place = arrivals->seats().placeOf(seat);
    figure->act(Gesture::walk);
    // With three places, arriving guests get the lanes 4 to 6 and leaving ones 1 to 3.
    int lane = seat + static_cast<int>(arrivals->seats().places.size());  // behind all who leave
    Tween way = hopTo(place, lane, hopsBetween(object().worldPosition(), place, 0), hopIn);
    co_await finished(way);
    sitDown();
    // Told only after sitDown, since a waiting lesson begins in this call and needs the guest
    // seated with an open bubble.
    arrivals->guestSatDown();
}

void Guest::sitDown() {
    figure->object().get<Sprite>()->order = 0;
    figure->act(Gesture::wave);
    object().get<Shape>()->setEnabled(true);
    bubble->open();
    isSeated = true;
}

void Guest::update() {
    if (!isSeated) return;
    wait();
    if (isFinished()) start(leave());
}

Mood Guest::mood() const {
    // Of 60 seconds, 30 left are already impatient and 12 are angry.
    double percent = 100. * patience / fullPatience;
    if (percent <= 20) return Mood::angry;
    return percent <= 50 ? Mood::impatient : Mood::content;
}

void Guest::wait() {
    // The boost works once for each guest, also when it starts while the guest sits. With 20 of 60
    // seconds left it gives 80 of 120, so the mood can rise as well.
    if (RunningBoosts::doubleCustomerTimeBoost && !std::exchange(isDoubled, true)) {
        patience += fullPatience;
        fullPatience *= 2;
    }
    if (RunningBoosts::infiniteCustomerTimeBoost)
        patience = std::max(patience, fullPatience);
    else if (!theLevel().standsStill())
        patience -= Time::delta();

    // Patience may exceed the full amount where the rules don't cap it, and may fall below zero
    // within a frame.
    float part = std::clamp(patience / fullPatience, 0.f, 1.f);
    // True only in the frame of the change. A rise from angry to impatient counts like a fall from
    // content.
    bool hasChanged = std::exchange(lastMood, mood()) != mood();
    bubble->showPatience(part, mood());
    dessert->wait(part, hasChanged && mood() == Mood::impatient);
    // While a served guest beams, the mood must wait, as showMood removes the food from the hands.
    if (Time::game() >= beamsUntil) showMood();
}

void Guest::showMood() {
    if (inHands) inHands->destroy();
    if (figure->mood() != mood()) figure->show(mood());
    bool drums = figure->gesture() == Gesture::drumFingers;
    if (mood() != Mood::content) figure->act(Gesture::drumFingers);
    // Only drumming is ended here, so that a content guest can finish other gestures, such as the
    // wave on sitting down.
    if (mood() == Mood::content && drums) figure->act(Gesture::rest);
}

bool Guest::take(Draggable& thing) {
    if (!isSeated) return false;
    // A tutorial's guest has ordered the dessert as a dish, and may wish for one besides.
    auto takes = [this](const Foods& foods) {
        return TutorialCore::tutorial ? takeDish(foods) || takeDessert(foods) : takeDessert(foods) || takeDish(foods);
    };
    if (!thing.canBeServed() || !takes(thing.foods)) {
        bubble->shake();
        return false;
    }
    ++theLevel().table().save().foodserve;
    // Comes before use, because the foods are still read from the thing.
    rejoice(thing.foods);
    thing.use();
    if (isFinished()) start(leave());
    return true;
}

bool Guest::takeDessert(const Foods& foods) {
    constexpr Seconds patienceForDessert = 10;
    // The wish is asked last, since a successful take closes it and marks it as served.
    if (foods.size() != 1 || !dessert->take(foods[0])) return false;
    float price = Pantry::the().priceOf(foods);
    // Otherwise settle adds the price, and only if the guest pays in full.
    if (arrivals->dessert.paid == DessertPaid::whenServed) {
        bill += price;
        showEarned(Rising::price, price, overHead);
    }
    // Where dishes may give more than the full patience, none of that is taken away.
    patience = std::max(patience, std::min(patience + patienceForDessert, fullPatience));
    return true;
}

bool Guest::takeDish(const Foods& foods) {
    // Only the first match goes, so a dish ordered twice has to be served twice.
    auto wanted = std::ranges::find_if(dishes, [&](const Dish& one) { return areSame(one.foods, foods); });
    if (wanted == dishes.end()) return false;
    const GuestRules& rules = arrivals->guests;
    // The tip is reckoned before the patience is raised. With 29 of 60 seconds left it is 2 coins;
    // 10 seconds more would make it 3.
    earn(Pantry::the().priceOf(foods), rules.tip == Tipping::eachDish ? tipFor(patience, fullPatience) : 0);
    // The bubble needs the dish, so it is crossed out before erase makes the iterator invalid.
    bubble->cross(*wanted);
    dishes.erase(wanted);
    // After the last dish, patience matters only where the tip is still to come.
    if (!dishes.empty() || rules.tip == Tipping::once) patience += rules.patienceForDish;
    if (rules.patienceIsCapped) patience = std::min(patience, fullPatience);
    dishServed();
    return true;
}

void Guest::earn(float price, int tip) {
    // Tips are part of the bill and are also summed up for the level.
    bill += price + tip;
    theLevel().tips += tip;
    showEarned(Rising::price, price, overHead - halfNumber);
    showEarned(Rising::tip, tip, overHead + halfNumber);
}

void Guest::showEarned(Rising what, float coins, Vec2 offset) const {
    // Zero amounts stay hidden, so earn can be called with a price or a tip alone.
    if (coins > 0) showRising(what, coins, object().worldPosition() + offset);
}

void Guest::rejoice(const Foods& foods) {
    if (inHands) inHands->destroy();
    inHands = foodPictures::served(foods, &figure->hands());
    inHands->scale = {0.7f, 0.7f};
    // Longer than the pause in leave, so that a guest with more to come goes on beaming for a full
    // second.
    beamsUntil = Time::game() + 2 * joy;
    figure->show(Mood::delighted);
    figure->act(Gesture::takeDish);
    SoundHandler::playSound("customer-served");
}

void Guest::settle() {
    const GuestRules& rules = arrivals->guests;
    // A guest who paid nothing for dishes never pays in full, whatever the rule for half-served
    // orders says.
    bool paysInFull = bill > 0 && (dishes.empty() || rules.halfServed == HalfServed::pays);
    if (paysInFull) {
        if (dessert->wasServed() && arrivals->dessert.paid == DessertPaid::withTheRest) {
            float price = Pantry::the().priceOf({dessert->food()});
            bill += price;
            showEarned(Rising::price, price, overHead + halfNumber * 3);  // where the order hung
        }
        // Both boosts together give six times the bill, with the tips for single dishes in it.
        if (RunningBoosts::doubleProfitBoost) bill *= 2;
        if (RunningBoosts::tripleProfitBoost) bill *= 3;
        // Added after the boosts: 10 coins doubled and a tip of 3 make 23.
        if (rules.tip == Tipping::once) earn(0, tipFor(patience, fullPatience));
    }
    // The guest gives up the seat first; below it may pass to the coins.
    arrivals->seats().release(object());
    if (bill <= 0) return;

    // A counter with something tall before a seat has another place for that seat's coins.
    const Object* payPlace = find("Pay place " + std::to_string(seat));
    Vec2 place = payPlace ? payPlace->worldPosition() : object().worldPosition() + Vec2{0, 0.55f};
    Money& pile = Money::leave(place, bill, paysInFull && mood() == Mood::content);
    bool holdsSeat = paysInFull && rules.seatFree == Freeing::onCollecting;
    // Number 0 marks coins that hold no seat.
    pile.object().rename("Money " + std::to_string(holdsSeat ? seat : 0));
    if (holdsSeat) arrivals->seats().give(seat, pile.object());
    // The listener captures the arrivals and not the guest, who is destroyed after hopping out
    // while the coins may still lie there.
    pile.collectedEvent.add(
        arrivals.get(), std::function<void()>([sender = arrivals.get(), &pile] { sender->collected(pile.object()); }));
}

Routine Guest::leave() {
    bool isServed = dishes.empty();
    // Cleared first, so that neither update nor take can act on a guest who is leaving.
    isSeated = false;
    object().get<Shape>()->setEnabled(false);
    object().rename("Leaving guest");
    object().tag.clear();
    bubble->close();
    dessert->close();
    settle();
    theLevel().guestLeaves(isServed);
    Vec2 door = arrivals->seats().anyDoor();
    int hops = hopsBetween(object().worldPosition(), door, 1);
    Seconds hopTime = arrivals->guests.hopOut;
    // Must follow settle, because the seat counts as freed only if no coins have taken it over.
    // The time is that of the hops alone: 4 hops of 0.5 seconds give 2.
    arrivals->guestGotUp(!arrivals->seats().isTaken(seat), hops * hopTime);

    if (isServed) {
        co_await seconds(joy);
        figure->act(Gesture::carryOff);
    } else {
        if (inHands) inHands->destroy();
        SoundHandler::playSound("customer-angry");
        figure->show(Mood::angry);
        figure->act(Gesture::stampOff);
    }
    Tween way = hopTo(door, seat, hops, hopTime);
    co_await finished(way);
    object().destroy();
}

void Guest::describe(Type<Guest>& type) {
    type.base<CounterPart>()
        .field("figure", &Guest::figure, {.needed = true})
        .field("bubble", &Guest::bubble, {.needed = true})
        .field("dessert", &Guest::dessert, {.needed = true});
}
