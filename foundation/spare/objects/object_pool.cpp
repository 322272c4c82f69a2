/*
 * Keeps copies of objects asleep and hands them out again, so that repeated spawning need not copy
 * each time. A pool belongs to one original, and its copies move between two lists: spawn takes
 * one from idle to spawned, recycle takes it back. The static calls all work on the one live
 * ObjectPool. An original without a pool can still be spawned, but its copies are then destroyed
 * by recycle.
 */
#include "foundation/spare/objects/object_pool.h"

#include "engine/scene/world.h"

void ObjectPool::created() {
    // The component created last is the one that the static calls use from then on.
    live = this;
    if (startupPoolMode == StartupPoolMode::OnCreation) createStartupPools();
}

void ObjectPool::started() {
    if (startupPoolMode == StartupPoolMode::OnFirstFrame) createStartupPools();
}

void ObjectPool::createStartupPools() {
    // The flag is set before the first pool is made, so that a second call does nothing, whichever
    // mode or caller it comes from.
    if (std::exchange(the().startupPoolsCreated, true)) return;
    for (auto& [size, original] : the().startupPools)
        if (original) createPool(*original, size);
}

ObjectPool& ObjectPool::the() {
    // Lets the static calls work in a scene that has no pool of its own.
    if (!live) live = World::the().add("ObjectPool").add<ObjectPool>();
    return *live;
}

ObjectPool::Pool* ObjectPool::poolOf(const Object& original) {
    auto found = std::ranges::find_if(pools, [&](auto& pool) { return pool.original == &original; });
    return found == pools.end() ? nullptr : &*found;
}

void ObjectPool::createPool(Object& original, int size) {
    // A second call for the same original changes nothing, even if it asks for a larger size.
    if (the().poolOf(original)) return;
    Pool& pool = the().pools.emplace_back(Pool{original, {}, {}});
    // The pool stays registered even when it is empty: spawn then makes copies as needed and
    // recycle keeps them.
    if (size < 1) return;
    const bool wasOn = original.isOn();
    original.setActive(false);  // so that the copies sleep until they are spawned
    for (int i = 0; i < size; ++i) pool.idle.emplace_back(World::the().copy(original, &the().object()));
    original.setActive(wasOn);
}

Object& ObjectPool::spawn(Object& original, Object* parent, Vec2 position, float rotation) {
    Object* copy = nullptr;
    Pool* pool = the().poolOf(original);
    // An idle copy may have been destroyed meanwhile and left an empty reference. Those are
    // dropped until a living copy turns up or the list runs out.
    while (pool && !copy && !pool->idle.empty()) {
        copy = pool->idle.front().get();
        pool->idle.erase(pool->idle.begin());
    }
    // Only a copy from the idle list hears of its reuse, while it still has its old parent and
    // place.
    if (auto* reused = copy ? copy->get<Pooling>() : nullptr) reused->onObjectReuse();
    if (!copy) copy = &World::the().copy(original, parent);
    copy->setParent(parent);
    copy->position = position;
    copy->rotation = rotation;
    // Comes after parent, position and rotation, so that a copy that slept wakes where it belongs.
    copy->setActive(true);
    if (pool) pool->spawned.emplace_back(copy);
    return *copy;
}

void ObjectPool::recycle(Object& copy) {
    // The spawned lists alone decide. A copy that is already idle is in none of them, so it is
    // destroyed like a stranger.
    for (auto& pool : the().pools)
        if (std::erase(pool.spawned, &copy)) {
            pool.idle.emplace_back(copy);
            copy.setActive(false);
            return copy.setParent(&the().object());
        }
    copy.destroy();
}

void ObjectPool::recycleAll(const Object* original) {
    // Goes through a copy of each spawned list, because recycle erases from the list itself.
    // Without an original, every pool is emptied this way.
    for (auto& pool : the().pools)
        if (!original || pool.original == original)
            for (auto& copy : std::vector(pool.spawned))
                if (copy) recycle(*copy);
}

void ObjectPool::destroyPooled(const Object& original) {
    // The idle list is emptied before the first copy is destroyed; the pool itself stays and can
    // fill again.
    if (Pool* pool = the().poolOf(original))
        for (auto& copy : std::exchange(pool->idle, {}))
            if (copy) copy->destroy();
}

void ObjectPool::destroyAll(const Object& original) {
    // Must come first: with 3 idle and 2 spawned copies, it makes 5 idle ones, and the next call
    // destroys them all.
    recycleAll(&original);
    destroyPooled(original);
}

bool ObjectPool::isSpawned(const Object& copy) {
    return std::ranges::any_of(the().pools, [&](const Pool& pool) {
        return std::find(pool.spawned.begin(), pool.spawned.end(), &copy) != pool.spawned.end();
    });
}

std::vector<Ref<Object>> ObjectPool::getPooled(const Object& original) {
    auto* pool = the().poolOf(original);
    return pool ? pool->idle : std::vector<Ref<Object>>{};
}

std::vector<Ref<Object>> ObjectPool::getSpawned(const Object& original) {
    auto* pool = the().poolOf(original);
    return pool ? pool->spawned : std::vector<Ref<Object>>{};
}

int ObjectPool::countAllPooled() {
    std::size_t count = 0;
    for (const Pool& pool : the().pools) count += pool.idle.size();
    return static_cast<int>(count);
}

void ObjectPool::StartupPool::describe(Type<StartupPool>& type) {
    type.field("size", &StartupPool::size).field("template", &StartupPool::original);
}
void ObjectPool::describe(Type<ObjectPool>& type) {
    type.field("startupPools", &ObjectPool::startupPools)
        .field("startupPoolMode", &ObjectPool::startupPoolMode, "when they are made");
}

Routine AutoRecycle::wait() {
    co_await seconds(duration);
    ObjectPool::recycle(object());
}
void AutoRecycle::describe(Type<AutoRecycle>& type) { type.field("duration", &AutoRecycle::duration, "seconds"); }
