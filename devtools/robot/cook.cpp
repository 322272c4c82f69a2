#include "devtools/robot/cook.h"

#include "engine/scene/world.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/buy_kuih.h"
#include "stall/engine/cooking/dispenser.h"
#include "stall/engine/cooking/generic_cooking.h"
#include "stall/engine/cooking/store_dish.h"
#include "stall/engine/cooking/touch_manager.h"
#include "stall/engine/cooking/tray.h"
#include "stall/engine/level/customer.h"
#include "stall/engine/level/money.h"

namespace {
template <class T>
std::vector<T*> all() {
    return World::the().all<T>();
}

// How often it is among them.
auto count(const auto& all, const auto& one) { return std::ranges::count(all, one); }

bool isWithin(const std::vector<std::string>& foods, const std::vector<std::string>& order) {
    return std::ranges::all_of(foods, [&](auto& food) { return count(foods, food) <= count(order, food); });
}

struct Wish {
    CustomerCore* guest;
    const Dish* dish;
    StoreDish* plate = nullptr;  // or bowl, being filled for it

    bool isDrink() const { return !dish->custDrink.empty(); }
    std::string kind() const {  // of what it comes on
        return isDrink()                     ? "glass"
               : dish->dishesOrdered.empty() ? "plate"
                                             : BinController::food(dish->dishesOrdered[0]).dish;
    }

    std::vector<std::string> missing() const {
        std::vector<std::string> foods;
        for (auto& food : dish->dishesOrdered)
            if (!plate || !plate->has(food)) foods.push_back(food);
        return foods;
    }
};

class Look {
public:
    explicit Look(Seconds pace) {
        for (auto* guest : all<CustomerCore>())
            if (guest->isWaiting())
                for (auto& dish : guest->order()) wishes.push_back({guest, &dish});
        // The most impatient guest first, but nobody who will be gone before it is done.
        auto urgency = [pace](const Wish& wish) {
            Seconds left = wish.guest->patienceLeft();
            return std::pair(left < pace * (wish.dish->dishesOrdered.size() + 3), left);
        };
        std::ranges::stable_sort(wishes, {}, urgency);
        spare = all<StoreDish>();
        for (auto& wish : wishes) {
            if (wish.isDrink()) continue;
            auto fits = [&](StoreDish* plate) {
                return plate->kind == wish.kind() && isWithin(plate->listFood, wish.dish->dishesOrdered);
            };
            auto best = std::ranges::max_element(spare, {}, [&](StoreDish* plate) {
                return fits(plate) ? 1 + static_cast<int>(plate->listFood.size()) : 0;
            });
            if (best == spare.end() || !fits(*best)) continue;
            wish.plate = *best;
            spare.erase(best);
        }
        for (auto* utensil : all<GenericCooking>())
            if (!utensil->isEmpty()) cooking.push_back(utensil->food());
    }

    std::optional<Act> next() {
        for (auto step : {&Look::fillTray, &Look::collectCoins, &Look::serve, &Look::rescueFood, &Look::addSauce})
            if (auto act = (this->*step)()) return act;
        // The next guest's order is begun while that of the first one cooks.
        for (auto& wish : wishes)
            if (auto act = wish.isDrink() ? pour(wish) : wish.kind() == "hand" ? Maybe{} : prepare(wish)) return act;
        return {};
    }

private:
    using Maybe = std::optional<Act>;

    static Maybe act(const Object& thing, const std::string& onto = "") {
        return TouchManager::isAllowed(thing) ? Maybe{{thing.name(), onto}} : Maybe{};
    }
    static Maybe throwAway(const Object& thing) { return TutorialCore::tutorial ? Maybe{} : act(thing, "trash bin"); }

    Maybe collectCoins() {
        for (auto* coins : all<Money>())
            if (auto tap = act(coins->object())) return tap;
        return {};
    }

    Maybe serve() {
        for (auto& wish : wishes) {
            if (wish.plate && wish.missing().empty())
                if (auto drag = act(wish.plate->object(), wish.guest->object().name())) return drag;
            for (auto* glass : all<StoreOtherDish>())
                if (glass->isFull() && glass->dish == wish.dish->custDrink)
                    if (auto drag = act(glass->object(), wish.guest->object().name())) return drag;
            for (auto* tray : all<BuyKuih>())
                if (tray->left() && (wish.guest->dessert->isOpen() || wish.kind() == "hand"))
                    if (auto drag = act(tray->object(), wish.guest->object().name())) return drag;
        }
        return {};
    }

    // What is done goes onto its plate before it burns, and what has burnt into the bin.
    Maybe rescueFood() {
        for (auto* utensil : all<GenericCooking>()) {
            if (utensil->looks() == Doneness::burnt) {
                if (auto drag = throwAway(utensil->object())) return drag;
            } else if (utensil->looks() == Doneness::done) {
                for (auto& wish : wishes)
                    if (count(wish.missing(), utensil->food())) {
                        auto next =
                            wish.plate ? act(utensil->object(), wish.plate->object().name()) : takeDish(wish.kind());
                        if (next) return next;
                    }
            }
        }
        return {};
    }

    Maybe addSauce() {
        for (auto* utensil : all<GenericCooking>())
            for (auto* basket : all<Supply>())
                if (basket->food == utensil->lacks()) return act(basket->object(), utensil->object().name());
        return {};
    }

    // With desserts, but only while they are a present; else the panel that sells them is in the way.
    Maybe fillTray() {
        Object* refill = find("Refill");
        if (!TutorialCore::tutorial) return refill ? act(*find("Cancel")) : Maybe{};
        for (auto* tray : all<BuyKuih>())
            if (!tray->left()) return act(refill ? *refill : tray->object());
        return {};
    }

    Maybe prepare(const Wish& wish) {
        for (auto& food : wish.missing()) {
            if (auto there = std::ranges::find(cooking, food); there != cooking.end()) {
                cooking.erase(there);
                continue;
            }
            for (auto* basket : all<Ingredient>())
                if (basket->food == food && basket->into && basket->into->isEmpty())
                    if (auto tap = act(basket->object())) return tap;
        }
        if (!wish.plate) return takeDish(wish.kind());
        for (auto& food : wish.missing())
            for (auto* basket : all<Supply>())
                if (auto& needs = BinController::food(food).needs;
                    basket->food == food && (needs.empty() || wish.plate->has(needs)))
                    if (auto drag = act(basket->object(), wish.plate->object().name())) return drag;
        return {};
    }

    Maybe pour(const Wish& wish) {
        auto& wanted = wish.dish->custDrink;
        auto dispensers = all<Dispenser>();
        auto found = std::ranges::find_if(
            dispensers, [&](Dispenser* one) { return wanted.starts_with(one->drink) && !count(used, one); });
        if (found == dispensers.end()) return {};
        used.push_back(*found);
        Dispenser& dispenser = **found;
        if (dispenser.isBusy()) return {};
        auto* glass = dispenser.itsGlass();
        if (!glass || !glass->isFull()) return act(dispenser.object());
        for (auto& [part, basket] : {std::pair{"ais", "Ice"}, {"susu", "Milk"}}) {
            bool needs = wanted.find(part) != wanted.npos, has = glass->dish.find(part) != glass->dish.npos;
            if (has && !needs) return throwAway(glass->object());
            if (needs && !has && find(basket)) return act(*find(basket), glass->object().name());
        }
        return {};
    }

    // If the tray is full, one that nobody wants any more has to go.
    Maybe takeDish(const std::string& kind) {
        if (auto* place = TrayPlace::firstFree()) {
            if (!place->gives.empty()) return act(place->object());
            for (auto* pile : all<DishPile>())
                if (pile->dish == kind) return act(pile->object());
        }
        return spare.empty() ? Maybe{} : throwAway(spare[0]->object());
    }

    std::vector<Wish> wishes;          // in the order of their urgency
    std::vector<StoreDish*> spare;     // plates for none of them
    std::vector<std::string> cooking;  // and promised to nobody yet
    std::vector<Dispenser*> used;
};
}  // namespace

std::optional<Act> nextAct(Seconds pace) { return Look(pace).next(); }
