/*
 * Lets the heroine fetch goods from shelves, clean booths and take payments, with times and looks
 * from the stall's table. A claimed booth is inUse, and becomes cantUse when its customer leaves,
 * or for a room as soon as she enters. Cleaning makes it canUse again, and then the first in its
 * queue is told to go on.
 */
#include "stall/boutique/places.h"

#include "engine/core/named.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/boutique/customer.h"
#include "stall/boutique/heroine.h"
#include "tables/stall_table.h"

namespace boutique {
// Only sets flags and clears none, so what was bought stays unlocked and a second call changes
// nothing.
void unlockBasics() {
    const StallTable& table = StallTable::here();
    for (auto* things : {&table.upgradeItem, &table.upgradeInteriorItem})
        for (auto& thing : *things) thing.unlock() |= thing._unlock;
}

const UpgradeItem& Shelf::item() const { return *findNamed(StallTable::here().upgradeItem, object().name()); }

// The first step bought changes no look.
void Shelf::started() {
    goods->drawing = item().upgradeStat.front().sprite;
    if (item().level() > 1) furniture->drawing += "-" + std::to_string(item().level());
}

// Room is checked before the search, so a full heroine spends no time on it. It can't run out
// while she searches, as only take adds items and her route serves one stop at a time.
Routine Shelf::serve(Heroine* heroine) {
    if (!heroine->hasRoom()) co_return heroine->shrug();
    SoundHandler::playSound("boutique-hanger");
    co_await heroine->work(item().searchingTimeNow(), isLow ? Facing::down : Facing::up);
    moves::tap(goods->object());
    co_await heroine->take(&item());
}

void Shelf::describe(Type<Shelf>& type) {
    type.base<Stop>().field("furniture", &Shelf::furniture).field("goods", &Shelf::goods).field("isLow", &Shelf::isLow);
}

const UpgradeItem& Furnishing::bought() const { return *findNamed(StallTable::here().upgradeInteriorItem, item); }

void Furnishing::started() {
    show();
    object().setActive(bought().unlock());
}

// Levels 0 and 1 both show the first drawing, level 3 the third.
void Furnishing::show(const std::string& state) {
    picture->drawing = bought().upgradeStat.at(std::max(bought().level() - 1, 0)).sprite + state;
}

void Furnishing::describe(Type<Furnishing>& type) {
    type.field("item", &Furnishing::item).field("picture", &Furnishing::picture);
}

// The steps aren't added up: only the benefit of the next one to buy counts, or that of the last.
Seconds workTime(const UpgradeItem& furnishing, int level) {
    auto& steps = furnishing.upgradeStat;
    // With three steps, level 1 subtracts the benefit of steps[1], and levels 2 and 3 both that of
    // steps[2]. Below level 1 nothing is subtracted.
    return furnishing.searchingTime() - (level < 1 ? 0 : steps[std::min<std::size_t>(level, steps.size() - 1)].benefit);
}

const Names& namesOf(Trying) {
    static const Names names{{"nothing", 0}, {"room", 1}, {"table", 2}};
    return names;
}

Vec2 Booth::entrancePoint() const { return object().worldPosition() + entrance / pixelsPerUnit; }

// Takes back a claim only: a dirty booth or an entered room stays cantUse.
void Booth::release() {
    if (now == State::inUse) now = State::canUse;
}

void Booth::enter() {
    SoundHandler::playSound(kind == Trying::room ? "boutique-curtain" : "boutique-puff");
    if (kind != Trying::room) return;
    now = State::cantUse;
    isDirty = false;
    furnishing().show("-in-use");
}

void Booth::leave() {
    now = State::cantUse;
    isDirty = true;
    furnishing().show("-dirty");
    if (kind == Trying::room) SoundHandler::playSound("boutique-curtain");
}

// The heroine cleans any booth that can't be used, even one with a customer in it.
Routine Booth::serve(Heroine* heroine) {
    if (now == State::cantUse) {
        const UpgradeItem& bought = furnishing().bought();
        SoundHandler::playSound("spray");
        co_await heroine->work(workTime(bought, bought.level()), Facing::up,
                               kind == Trying::room ? "boutique-duster" : "boutique-cloth");
        // Set only after the work, so freeBooth passes over the booth while it is being cleaned.
        now = State::canUse;
        isDirty = false;
        furnishing().show();
        moves::tap(furnishing().picture->object());
        SoundHandler::playSound("clean");
    }
    // Also reached when nothing needed cleaning, so serving a usable booth calls the next customer
    // too.
    if (auto& queue = ShopFloor::the().queueFor(kind); !queue.empty()) queue.front().customer->goNextPlace();
}

void Booth::describe(Type<Booth>& type) {
    type.base<Stop>().field("kind", &Booth::kind).field("entrance", &Booth::entrance);
}

Routine Cashier::serve(Heroine* heroine) {
    auto& queue = ShopFloor::the().waitingCounter;
    if (queue.empty()) co_return heroine->shrug();
    const UpgradeItem& bought = object().get<Furnishing>()->bought();
    co_await heroine->work(workTime(bought, bought.level()), Facing::up);
    // Asked again because the queue may have emptied while she worked. Whoever is first by now
    // pays.
    if (!queue.empty()) queue.front().customer->pay();
}
}  // namespace boutique
