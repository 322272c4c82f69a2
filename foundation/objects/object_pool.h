#pragma once

#include "engine/scene/object.h"

// Copies of anything, kept for the next time instead of being destroyed.
class ObjectPool : public Component {
public:
    struct StartupPool {
        int size = 0;
        Ref<Object> original;
        static void describe(Type<StartupPool>& type);
    };
    std::vector<StartupPool> startupPools;  // made at the start

    static void createPool(Object& original, int size);
    static Object& spawn(Object& original, Object* parent = nullptr, Vec2 position = {}, float rotation = 0);
    static void recycle(Object& copy);  // one that was not spawned here is destroyed
    static void recycleAll(const Object* original = nullptr);
    static int countPooled(const Object& original);
    static int countSpawned(const Object& original);

    void created() override;
    static void describe(Type<ObjectPool>& type);

private:
    struct Pool {
        Ref<Object> original;
        std::vector<Ref<Object>> idle, spawned;
    };
    static ObjectPool& the();
    Pool* poolOf(const Object& original);

    static inline Ref<ObjectPool> live;
    std::deque<Pool> pools;  // stay where they are when a copy that wakes asks for another one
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
