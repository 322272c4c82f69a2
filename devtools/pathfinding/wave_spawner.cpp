/*
 * Sends out waves of copies in a cycle of three states: counting down, spawning, waiting. update()
 * drives the cycle and starts spawnWave(), a routine that can run on over many frames and itself
 * sets the state at its start and end.
 */
#include "devtools/pathfinding/wave_spawner.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/world.h"

namespace pathfinding {

void WaveSpawner::started() {
    if (spawnPoints.empty()) report("No Spawn points referenced");
    waveCountdown = timeBetweenWaves;
}

// A wave ends while there are customers, not when they have gone.
void WaveSpawner::update() {
    if (waves.empty() || spawnPoints.empty()) return;
    if (state == SpawnState::WAITING) {
        // Nothing here refills it: while it lasts, a wave ends in its first waiting frame.
        searchCountDown -= Time::delta();
        if (!enemyIsAlive()) return;
        waveCompleted();
    }
    if (waveCountdown > 0)
        waveCountdown -= Time::delta();
    else if (state != SpawnState::SPAWNING)
        start(spawnWave(waves[nextWaves % waves.size()]));
}

bool WaveSpawner::enemyIsAlive() const { return searchCountDown > 0 || World::the().findTagged("Customer"); }

void WaveSpawner::waveCompleted() {
    inform("Wave Completed");
    state = SpawnState::COUNTING;
    waveCountdown = timeBetweenWaves;
    if (++nextWaves >= waves.size()) nextWaves = 0;
}

// Takes the wave by value, so the routine keeps its own copy even if the list changes while it
// waits.
Routine WaveSpawner::spawnWave(Wave wave) {
    state = SpawnState::SPAWNING;
    for (int i = 0; i < wave.count && wave.enemy; ++i) {
        spawnEnemy(*wave.enemy);
        // A rate of 2 waits half a second after each copy, the last one included.
        co_await seconds(wave.rate > 0 ? 1 / wave.rate : INFINITY);
    }
    state = SpawnState::WAITING;
}

void WaveSpawner::spawnEnemy(const Object& enemy) {
    if (spawnPoints.empty()) return;
    auto point = spawnPoints[dice::whole(0, static_cast<int>(spawnPoints.size()))];
    // An empty point still uses up one of the wave's copies.
    if (!point) return;
    Object& copy = World::the().copy(enemy);
    copy.setWorldPosition(point->worldPosition());
    copy.rotation = point->matrix().degrees();
    copy.setActive(true);
}

void WaveSpawner::Wave::describe(Type<Wave>& type) {
    type.field("name", &Wave::name)
        .field("enemy", &Wave::enemy)
        .field("count", &Wave::count)
        .field("rate", &Wave::rate);
}

void WaveSpawner::describe(Type<WaveSpawner>& type) {
    using This = WaveSpawner;
    type.field("waves", &This::waves)
        .field("spawnPoints", &This::spawnPoints)
        .field("timeBetweenWaves", &This::timeBetweenWaves)
        .field("searchCountDown", &This::searchCountDown);
}

}  // namespace pathfinding
