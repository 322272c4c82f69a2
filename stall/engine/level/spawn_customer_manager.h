#pragma once

#include "stall/engine/blackboard.h"
#include "stall/engine/level/customer.h"
#include "stall/engine/level/goal_panel.h"
#include "stall/engine/level/stall_game_manager.h"

// Runs a level of a classic stall: shows its goal, sends the customers of its plan to the seats, and ends it when the
// last one has gone. Its fields say what this stall does in its own way.
class SpawnCustomerManager : public Component {
public:
    std::string stall = "Kitchen";   // whose table and plans
    Seconds patienceForDish = 10;    // given back to a customer for each thing served
    bool patienceIsCapped = true;    // never more than in the beginning
    bool freesSeatOnPaying = false;  // else when the coins are collected
    bool hasPowerUps = true;
    bool clockRunsInSecondGoal = false;  // while the goal is shown again after a second chance
    DessertRule dessert;

    std::vector<Ref<Object>> seats, spawnPoints;
    Ref<GoalPanel> panelGoal;
    Ref<Object> touchManager;  // off once the level is over

    static SpawnCustomerManager* the() { return live.get(); }
    StallTable& table() const { return StallTable::of(stall); }

    Seconds timeLeft() const;
    int customersToCome() const;
    float totalTips = 0;

    // The level goes on with the last five customers of its plan.
    void secondChance();

    // For customers.
    Vec2 seatPlace(int seat) const { return seats.at(seat - 1)->worldPosition(); }
    Vec2 wayOut() const;  // by chance
    void customerLeaves() { --amountCustomer; }

    void created() override { live = this; }
    void started() override;
    void update() override;
    static void describe(Type<SpawnCustomerManager>& type);

private:
    void onGameStateChanged(GameState state);
    void initializeLevel();
    Routine spawning();
    std::vector<DishType> nextOrder();
    std::string lesson;  // that the next order comes with
    Routine finishLevel();
    void openCounter(bool on);
    int freeSeat() const;  // from 1; 0: none
    bool isTimeOver() const { return timerLevel > GameplayData::timer; }

    bool startTime = false;  // the clock runs
    Seconds timerLevel = 0;  // how long already
    int customerCount = 0;   // sent so far
    int amountCustomer = 0;  // there now, without those on their way out
    static inline Ref<SpawnCustomerManager> live;
};
