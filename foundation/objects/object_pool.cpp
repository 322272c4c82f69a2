/*
 * Lends out copies of objects and takes them back, with one pool for each original. Within a pool
 * a copy moves from idle to spawned in spawn() and back in recycle(). The static methods reach the
 * pools through the(), which makes a pool object when there is none. Idle copies are switched off
 * and hang under that object.
 */
#include "foundation/objects/object_pool.h"

#include "engine/scene/world.h"

void ObjectPool::created() {
    // Has to come before createPool, which goes through the() and would otherwise add a second
    // pool object.
    live = this;
    for (auto& [size, original] : startupPools)
        if (original) createPool(*original, size);
}

ObjectPool& ObjectPool::the() {
    if (!live) live = World::the().add("ObjectPool").add<ObjectPool>();
    return *live;
}

// Originals are told apart by address, so two equal objects have two pools.
ObjectPool::Pool* ObjectPool::poolOf(const Object& original) {
    auto found = std::ranges::find_if(pools, [&](auto& pool) { return pool.original == &original; });
    return found == pools.end() ? nullptr : &*found;
}

void ObjectPool::createPool(Object& original, int size) {
    // A second call for the same original changes nothing, even with a larger size.
    if (the().poolOf(original)) return;
    Pool pool{original, {}, {}};
    for (int i = 0; i < size; ++i) {
        pool.idle.emplace_back(World::the().copy(original, &the().object()));
        pool.idle.back()->setActive(false);
    }
    the().pools.push_back(std::move(pool));
}

Object& ObjectPool::spawn(Object& original, Object* parent, Vec2 position, float rotation) {
    Object* copy = nullptr;
    Pool* pool = the().poolOf(original);
    // Empty entries are thrown away on the way: with idle {empty, A} the first round drops the
    // empty one and the second takes A.
    while (pool && !copy && !pool->idle.empty()) {
        copy = pool->idle.front().get();
        pool->idle.erase(pool->idle.begin());
    }
    if (!copy) copy = &World::the().copy(original, parent);
    copy->setParent(parent);
    copy->position = position;
    copy->rotation = rotation;
    copy->setActive(true);
    // A copy whose original has no pool is noted nowhere, so recycle() will destroy it.
    if (pool) pool->spawned.emplace_back(copy);
    return *copy;
}

void ObjectPool::recycle(Object& copy) {
    for (auto& pool : the().pools)
        if (std::erase(pool.spawned, &copy)) {
            pool.idle.emplace_back(copy);
            copy.setActive(false);
            return copy.setParent(&the().object());
        }
    copy.destroy();
}

void ObjectPool::recycleAll(const Object* original) {
    // Walks over a copy of the list, because recycle() erases from the real one meanwhile.
    for (auto& pool : the().pools)
        if (!original || pool.original == original)
            for (auto& copy : std::vector(pool.spawned))
                if (copy) recycle(*copy);
}

int ObjectPool::countPooled(const Object& original) {
    auto* pool = the().poolOf(original);
    return pool ? static_cast<int>(pool->idle.size()) : 0;
}
int ObjectPool::countSpawned(const Object& original) {
    auto* pool = the().poolOf(original);
    return pool ? static_cast<int>(pool->spawned.size()) : 0;
}

void ObjectPool::StartupPool::describe(Type<StartupPool>& type) {
    type.field("size", &StartupPool::size).field("template", &StartupPool::original);
}
void ObjectPool::describe(Type<ObjectPool>& type) {
    type.field("startupPools", &ObjectPool::startupPools, "made at the start");
}

Routine AutoRecycle::wait() {
    co_await seconds(duration);
    ObjectPool::recycle(object());
}
void AutoRecycle::describe(Type<AutoRecycle>& type) { type.field("duration", &AutoRecycle::duration, "seconds"); }
