#pragma once

#include "engine/scene/object.h"

namespace pathfinding {

// Sends waves of copies to random points, one wave after the other and then the first again.
class WaveSpawner : public Component {
public:
    enum class SpawnState { SPAWNING, WAITING, COUNTING };
    struct Wave {
        std::string name;
        Ref<Object> enemy;  // is copied; may be off
        int count = 0;
        float rate = 1;  // copies a second; 0: the wave never gets past its first
        static void describe(Type<Wave>& type);
    };

    std::vector<Wave> waves;
    std::vector<Ref<Object>> spawnPoints;
    Seconds timeBetweenWaves = 5;
    Seconds searchCountDown = 1;  // of waiting in all, before it looks for customers

    std::size_t nextWaves = 0;
    SpawnState state = SpawnState::COUNTING;

    Routine spawnWave(Wave wave);
    void spawnEnemy(const Object& enemy);
    bool enemyIsAlive() const;
    void waveCompleted();

    void started() override;
    void update() override;
    static void describe(Type<WaveSpawner>& type);

private:
    Seconds waveCountdown = 0;
};

}  // namespace pathfinding
