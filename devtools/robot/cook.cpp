#include "devtools/robot/cook.h"

#include "engine/scene/world.h"
#include "stall/engine/counter/draggable.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/counter/trash_bin.h"
#include "stall/engine/guests/arrivals.h"

namespace {
using Way = Cookbook::Way;

template <class T>
std::vector<T*> all() {
    return World::the().all<T>();
}

struct Wish {
    Guest* guest;
    Foods foods;
    Serving* serving = nullptr;  // being filled for it
};

// What comes first. Among acts of one rank, those for the most impatient guest do.
enum class Rank { collect, serve, rescue, clear, work, makeRoom };

// One look at the counter: each wish claims the things that it needs, and proposes what to do with them.
class Plan {
public:
    Plan(const Cookbook& book, Seconds pace) : book(book) {
        findWishes(pace);
        giveOutServings();
        for (auto& wish : wishes) {
            workOn(wish);
            ++turn;
        }
        tidyUp();
    }

    std::optional<Act> best() const {
        if (proposals.empty()) return {};
        return std::ranges::min_element(proposals, {}, &Proposal::place)->act;
    }

private:
    struct Proposal {
        std::tuple<Rank, int, bool> place;
        Act act;
    };

    // What starts to cook goes before the other work on the same wish.
    void propose(Rank rank, const CounterPart& thing, const CounterPart* onto = nullptr, bool startsCooking = false) {
        proposals.push_back({{rank, turn, !startsCooking}, {thing.object().name(), onto ? onto->object().name() : ""}});
    }

    // The most impatient guest first, but nobody who will be gone before it is done.
    void findWishes(Seconds pace) {
        for (auto* guest : all<Guest>()) {
            if (!guest->isWaiting()) continue;
            if (guest->dessert->isOpen()) wishes.push_back({guest, {guest->dessert->food()}});
            for (auto& dish : guest->order()) wishes.push_back({guest, dish.foods});
        }
        std::ranges::stable_sort(wishes, {}, [pace](const Wish& wish) {
            Seconds left = wish.guest->patienceLeft();
            return std::pair(left < pace * (wish.foods.size() + 3), left);
        });
    }

    // The fullest one that can still become the dish. An empty glass is its dispenser's business.
    void giveOutServings() {
        spare = all<Serving>();
        std::erase_if(spare, [](Serving* one) { return one->readiness() != Readiness::ready; });
        std::ranges::stable_sort(spare, std::greater{}, [](Serving* one) { return one->foods.size(); });
        for (auto& wish : wishes) {
            auto found = std::ranges::find_if(spare, [&](Serving* one) {
                return one->dish == Pantry::foods().dishOf(wish.foods) && book.portionsFor(one->foods, wish.foods);
            });
            if (found == spare.end()) continue;
            wish.serving = *found;
            spare.erase(found);
        }
    }

    void workOn(const Wish& wish) {
        if (Pantry::foods().dishOf(wish.foods) == "hand") {
            for (auto* way : book.waysTo(wish.foods))
                if (way->part->readiness() == Readiness::ready) propose(Rank::serve, *way->part, wish.guest);
        } else if (!wish.serving) {
            beginDish(wish);
        } else if (auto portions = *book.portionsFor(wish.serving->foods, wish.foods); portions.empty()) {
            propose(Rank::serve, *wish.serving, wish.guest);
        } else {
            for (auto& portion : portions) {
                bool fitsNow = wish.serving->wants(portion) &&
                               book.portionsFor(together(wish.serving->foods, portion), wish.foods);
                fetch(portion, fitsNow ? wish.serving : nullptr, nullptr);
            }
        }
    }

    void beginDish(const Wish& wish) {
        auto assemblies = book.assembliesOf(wish.foods);
        if (assemblies.empty()) return;
        bool mayBurn = false;
        for (auto& portion : assemblies[0].portions) mayBurn |= fetch(portion, nullptr, nullptr);

        // A dispenser that is at work is further than one that has to begin.
        std::ranges::stable_sort(assemblies, std::greater{}, [](auto& one) { return one.dish->part->inside().size(); });
        for (auto& assembly : assemblies) {
            CounterPart& giver = *assembly.dish->part;
            bool isAtWork = !giver.isSupply() && giver.readiness() == Readiness::working;
            if (claimed.contains(&giver) || (giver.readiness() != Readiness::needsTap && !isAtWork)) continue;
            if (!giver.isSupply()) claimed.insert(&giver);
            if (!isAtWork) propose(mayBurn ? Rank::rescue : Rank::work, giver);
            return;
        }
        // There is no room: something that nobody wants any more has to go.
        bool needsGlass = Pantry::foods().dishOf(wish.foods) == "glass";
        for (auto* one : spare) {
            bool isInTheWay = needsGlass ? isWithin(assemblies[0].dish->gives, one->foods) : one->dish != "glass";
            if (isInTheWay) return propose(mayBurn ? Rank::rescue : Rank::work, *one, find<TrashBin>());
        }
    }

    // The thing that is furthest with that portion, and promised to nobody else.
    const Way* chooseWay(const Foods& portion, const CounterPart* utensil) {
        const Way* best = nullptr;
        auto progress = [](const Way* way) { return std::pair(way->part->inside().size(), way->part->isReady()); };
        for (auto* way : book.waysTo(portion)) {
            CounterPart& part = *way->part;
            if (claimed.contains(&part) || (utensil ? !Cookbook::reaches(*way, *utensil) : !part.tapsInto().empty()))
                continue;
            if (!missingInputs(*way, portion) || part.readiness() == Readiness::spoilt)
                inTheWay.insert(&part);
            else if (!best || progress(way) > progress(best))
                best = way;
        }
        return best;
    }

    // None: it holds something that doesn't belong to the portion.
    static std::optional<std::vector<Foods>> missingInputs(const Way& way, const Foods& portion) {
        Foods there = way.part->inside();
        std::vector<Foods> missing;
        for (auto& input : Cookbook::inputsOf(way, portion))
            if (isWithin(input, there))
                there = without(there, input);
            else
                missing.push_back(input);
        if (!there.empty() || (!missing.empty() && !way.part->wants(missing[0]))) return {};
        return missing;
    }

    // Brings a portion to `target`, or only gets it ready while that is nullptr. `utensil` is what it is meant for, if
    // that is no dish. True: it is done, and may burn where it is.
    bool fetch(const Foods& portion, const CounterPart* target, const CounterPart* utensil) {
        const Way* way = chooseWay(portion, utensil);
        if (!way) return false;
        CounterPart& part = *way->part;
        if (!part.isSupply()) claimed.insert(&part);
        auto missing = *missingInputs(*way, portion);
        for (auto& input : missing) fetch(input, part.wants(input) ? &part : nullptr, &part);
        if (!missing.empty() || !part.isReady()) return false;

        Rank rank = part.canBurn() ? Rank::rescue : Rank::work;
        if (part.readiness() == Readiness::needsTap)
            propose(rank, part);
        else if (target)
            propose(rank, part, part.tapsInto().empty() ? target : nullptr, utensil);
        return part.canBurn();
    }

    // Coins and gifts are taken; what is burnt, or holds up a utensil for nobody, goes into the bin.
    void tidyUp() {
        for (auto* part : all<CounterPart>()) {
            Readiness state = part->readiness();
            if (state == Readiness::needsTap && part->recipes().empty() && !part->object().get<Serving>())
                propose(Rank::collect, *part);
            if (state == Readiness::spoilt) propose(Rank::clear, *part, find<TrashBin>());
            if (!inTheWay.contains(part) || claimed.contains(part) || state == Readiness::working) continue;
            bool isTapped = state == Readiness::needsTap || !part->tapsInto().empty();
            propose(state == Readiness::open ? Rank::makeRoom : Rank::work, *part,
                    isTapped ? nullptr : find<TrashBin>());
        }
    }

    const Cookbook& book;
    std::vector<Wish> wishes;     // in the order of their urgency
    std::vector<Serving*> spare;  // for none of them
    std::set<const CounterPart*> claimed, inTheWay;
    std::vector<Proposal> proposals;
    int turn = 0;  // of the wish that is being worked on
};
}  // namespace

std::optional<Act> Cook::think(Seconds pace) {
    if (find("Refill")) return Act{"Cancel", ""};  // the robot buys no desserts, and their panel is in the way
    return Plan(book, pace).best();
}

void Cook::checkLevel() {
    const StallTable& table = StallTable::here();
    std::string level = " in level " + std::to_string(table.level() + 1);
    for (auto& order : table.order) {
        auto foods = order.from <= table.level() + 1 ? table.foodsOf(order.dish, order.sides) : std::nullopt;
        bool isNew = order.from == table.level() + 1;
        if (foods && (isNew || table.level() + 1 == table.levels.count) && !book.canMake(*foods))
            order.written.complain("nothing on the counter makes " + listed(*foods) + level);
    }
    const DessertRule& dessert = find<SeatedArrivals>()->dessert;
    if (!dessert.food.empty() && dessert.from == table.level() + 1 && !book.canMake({dessert.food}))
        dessert.written.complain("nothing on the counter gives " + dessert.food + level);
}

std::vector<std::string> Cook::troubles() {
    std::vector<std::string> found;
    const Seats& seats = *find<Seats>();
    std::set<std::string> names;
    for (auto* guest : all<Guest>()) {
        auto& name = guest->object().name();
        if (guest->isWaiting() && (!names.insert(name).second || !seats.isTaken(name.back() - '0')))
            found.push_back("has two guests on a seat, or one on a free seat");
    }
    for (auto* serving : all<Serving>())
        if (!names.insert(serving->object().name()).second) found.push_back("has doubled " + serving->object().name());
    if (find("Continue") && !seats.areAllFree()) found.push_back("ended with a taken seat");
    return found;
}
