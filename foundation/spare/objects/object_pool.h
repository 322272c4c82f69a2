#pragma once

#include "engine/scene/object.h"

enum class StartupPoolMode { OnCreation, OnFirstFrame, CallManually };
inline const Names& namesOf(StartupPoolMode) {
    static const Names names{{"OnCreation", 0}, {"OnFirstFrame", 1}, {"CallManually", 2}};
    return names;
}

// Copies of anything, kept for the next time instead of being destroyed.
class ObjectPool : public Component {
public:
    struct StartupPool {
        int size = 0;
        Ref<Object> original;
        static void describe(Type<StartupPool>& type);
    };
    std::vector<StartupPool> startupPools;
    StartupPoolMode startupPoolMode = StartupPoolMode::OnCreation;  // when they are made

    static void createStartupPools();  // once
    static void createPool(Object& original, int size);
    static Object& spawn(Object& original, Object* parent = nullptr, Vec2 position = {}, float rotation = 0);
    static void recycle(Object& copy);  // one that was not spawned here is destroyed
    static void recycleAll(const Object* original = nullptr);
    static void destroyPooled(const Object& original);  // its idle copies
    static void destroyAll(const Object& original);

    static bool isSpawned(const Object& copy);
    static std::vector<Ref<Object>> getPooled(const Object& original);
    static std::vector<Ref<Object>> getSpawned(const Object& original);
    static int countPooled(const Object& original) { return static_cast<int>(getPooled(original).size()); }
    static int countSpawned(const Object& original) { return static_cast<int>(getSpawned(original).size()); }
    static int countAllPooled();

    void created() override;
    void started() override;
    static void describe(Type<ObjectPool>& type);

private:
    struct Pool {
        Ref<Object> original;
        std::vector<Ref<Object>> idle, spawned;
    };
    static ObjectPool& the();
    Pool* poolOf(const Object& original);

    static inline Ref<ObjectPool> live;
    bool startupPoolsCreated = false;
    std::deque<Pool> pools;  // stay where they are when a copy that wakes asks for another one
};

// A base for what is used again instead of being destroyed.
class Pooling : public Component {
public:
    virtual void onObjectReuse() {}
    void destroy() { object().setActive(false); }
    static void describe(Type<Pooling>& type) { type.method("Destroy", &Pooling::destroy); }
};

// Gives its object back to the pool after that long.
class AutoRecycle : public Component {
public:
    Seconds duration = 0;

    void enabled() override { start(wait()); }
    static void describe(Type<AutoRecycle>& type);

private:
    Routine wait();
};
