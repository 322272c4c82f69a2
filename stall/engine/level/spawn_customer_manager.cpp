/*
 * Runs the level as one long routine. initializeLevel loads the plan and frees the seats, then
 * spawning shows the goal, sends one customer after another and waits until the seats are empty,
 * and finishLevel closes the counter and hands the time over for scoring. Customers report back
 * through customerLeaves and the seat flags in GameplayData, and the routine waits on both. Where
 * the game's states lead, Ready and Started set off the two halves, and the level isn't finished
 * from here.
 */
#include "stall/engine/level/spawn_customer_manager.h"

#include "engine/core/random.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "stall/engine/cooking/generic_cooking.h"
#include "stall/engine/level/level_score.h"
#include "stall/engine/table/stall_level.h"

void SpawnCustomerManager::started() {
    // Nothing is set up before the state Ready arrives.
    if (GameplayData::startFromStallScene)
        return StallGameManager::the()->gameStateChangedEvent.add(this, &SpawnCustomerManager::onGameStateChanged);
    initializeLevel();
    start(spawning());
}

void SpawnCustomerManager::onGameStateChanged(GameState state) {
    if (state == GameState::Ready) initializeLevel();
    if (state == GameState::Started) start(spawning());
}

void SpawnCustomerManager::initializeLevel() {
    auto& plan = object().add<DishSetupController>();
    // Levels count from 0 but plans from 1: the first level of "Kitchen" reads "KitchenDish1".
    plan.getAllInfoFromResource(stall, stall + "Dish" + std::to_string(table().level() + 1));
    if (auto* level = find<StallLevel>()) {
        level->resetEquipment();
        level->initializeLevelData();
        level->unlockable();
    }
    // The seats are kept outside this component, so what an earlier level left there must be
    // cleared.
    for (int seat : {1, 2, 3}) GameplayData::seatTaken(seat) = false;
}

Routine SpawnCustomerManager::spawning() {
    // The plan is added by initializeLevel, which therefore has to run first.
    auto& plan = *DishSetupController::Instance;
    co_await seconds(1);
    co_await seconds(panelGoal->show(table().level() + 1, GameplayData::ScoreStar1));
    startTime = true;
    if (hasPowerUps) PowerUpManager::the().powerUpActivateButtonInteractable(true);
    // customerCount is left alone here, because secondChance sets it to the place in the plan
    // where sending goes on.
    amountCustomer = 0;
    while (customerCount < plan.customerCount() && !isTimeOver()) {
        // The plan's questions below name no customer, so the coming one is chosen first.
        // customerCount is still his index, from 0.
        plan.getInfoDish(customerCount);
        // With a maximum of 0 the wait below would never end, so at least one may come.
        float atOnce = std::max(1.f, plan.maxCustomer());
        co_await until([this, atOnce] { return amountCustomer < atOnce; });
        // Coins may lie on all seats. When they are collected too late, nobody comes any more.
        co_await until([this] { return freeSeat() || isTimeOver(); });
        // Time is over and all seats are taken. If a seat is free, this guest still comes, even
        // when time has run out during the waits.
        if (!freeSeat()) break;
        if (amountCustomer > 0) co_await seconds(plan.timeInterval());

        // Asked anew after the pause, as a lower seat may have become free meanwhile.
        int seat = freeSeat();
        ++amountCustomer;
        ++customerCount;
        GameplayData::seatTaken(seat) = true;
        Object& guest = scenes::make("customer");
        guest.setWorldPosition(wayOut());
        Ref customer = guest.get<CustomerCore>();
        // Waits for the walk to the seat, so guests come in one at a time. nextOrder also fills
        // lesson when it picks something to teach.
        co_await finished(customer->comeIn(*this, seat, nextOrder()));
        customer->sitDown();
        // Emptying lesson keeps the next guest from starting the same tutorial again.
        if (auto* due = Tutorial::find(std::exchange(lesson, {})))
            TutorialCore::begin(due->key, due->name);  // it speaks of the order
        // This adds to the pause before the next guest: if somebody is still there, he waits for
        // both.
        co_await seconds(plan.timeInterval());
        co_await until([] { return !TutorialCore::tutorial; });
    }
    // Goes on when all three flags are false, so here true means that a seat is still in use.
    co_await until(
        [] { return !GameplayData::emptySeat01 && !GameplayData::emptySeat02 && !GameplayData::emptySeat03; });
    if (!GameplayData::startFromStallScene) co_await finishLevel();
}

// What a tutorial has to teach comes first. Its guests want only one thing.
std::vector<DishType> SpawnCustomerManager::nextOrder() {
    // Of the orders that are due and not yet learnt, the latest wins: in the third level, one from
    // level 3 goes before one from level 1, and one from level 4 must wait. Orders marked
    // onlyTaught count only while a tutorial runs.
    const MenuOrder* taught = nullptr;
    for (auto& order : table().order) {
        bool isDue = order.from <= table().level() + 1 && (TutorialCore::tutorial || !order.onlyTaught);
        auto* teaches = isDue ? Tutorial::find(order.lesson) : nullptr;
        if (teaches && !GameDataPlayerPrefs::hasKey(teaches->key) && (!taught || order.from > taught->from))
            taught = &order;
    }
    if (taught) {
        lesson = taught->lesson;
        return {inPlan(*taught)};
    }
    auto order = DishSetupController::Instance->dishType();
    // Keeps the first thing of the plan and drops the rest.
    if (TutorialCore::tutorial && order.size() > 1) order.resize(1);
    return order;
}

Routine SpawnCustomerManager::finishLevel() {
    // The clock stops before the pause, so those three seconds don't count in the score.
    startTime = false;
    PowerUpManager::the().powerUpActivateButtonInteractable(false);
    co_await seconds(3);
    openCounter(false);
    if (auto* result = find<LevelScore>()) result->finalizeScoring(timerLevel);
}

// Nothing may burn where nobody can take it off the fire: a second chance goes on with it.
void SpawnCustomerManager::openCounter(bool on) {
    if (touchManager) touchManager->setActive(on);
    for (auto* utensil : World::the().all<GenericCooking>()) utensil->setEnabled(on);
}

void SpawnCustomerManager::secondChance() {
    int planned = DishSetupController::Instance->customerCount();
    // Sending goes on five before the end: of 12 planned, customerCount becomes 7. A plan of fewer
    // than five starts again from 0.
    customerCount = std::max(0, planned - 5);
    GameplayData::noCustomer = planned;
    timerLevel = 0;
    // If false, spawning starts the clock after the goal.
    startTime = clockRunsInSecondGoal;
    openCounter(true);
    start(spawning());
}

int SpawnCustomerManager::freeSeat() const {
    // The lowest free number wins, so seats fill from 1 upwards.
    for (int seat : {1, 2, 3})
        if (!GameplayData::seatTaken(seat)) return seat;
    return 0;
}

Vec2 SpawnCustomerManager::wayOut() const {
    return spawnPoints.at(dice::whole(0, static_cast<int>(spawnPoints.size())))->worldPosition();
}

void SpawnCustomerManager::update() {
    // The clock also stands still during a tutorial.
    if (startTime && !isTimeOver() && !TutorialCore::tutorial) timerLevel += Time::delta();
    GUIManager::the().showLevel(timeLeft(), customersToCome());
}

// The clock may pass the limit by part of a frame, so this stops at 0.
Seconds SpawnCustomerManager::timeLeft() const { return std::max(0.f, GameplayData::timer - timerLevel); }
int SpawnCustomerManager::customersToCome() const { return GameplayData::noCustomer - customerCount; }

void SpawnCustomerManager::describe(Type<SpawnCustomerManager>& type) {
    using This = SpawnCustomerManager;
    type.startOrder(-10)  // all else in the scene reads what it sets up
        .field("stall", &This::stall, "whose table and plans")
        .field("patienceForDish", &This::patienceForDish, "seconds given back to a customer for each thing served")
        .field("patienceIsCapped", &This::patienceIsCapped, "never more than in the beginning")
        .field("freesSeatOnPaying", &This::freesSeatOnPaying, "else when the coins are collected")
        .field("hasPowerUps", &This::hasPowerUps)
        .field("clockRunsInSecondGoal", &This::clockRunsInSecondGoal,
               "while the goal is shown again after a second chance")
        .field("dessert", &This::dessert, "what guests want beside their order")
        .field("seats", &This::seats, "three")
        .field("spawnPoints", &This::spawnPoints, "where customers come from and go to")
        .field("panelGoal", &This::panelGoal)
        .field("touchManager", &This::touchManager, "off once the level is over");
}
