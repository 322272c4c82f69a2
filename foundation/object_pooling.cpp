/*
 * Keeps one list of switched-off copies, made when the component is created, and lends them out by
 * tag. Whether a copy is in use is read from its active state alone, so switching it off anywhere
 * gives it back and no call here is needed. Copies of different things lie mixed in that list, and
 * a search walks through it until tag and state fit.
 */
#include "foundation/object_pooling.h"

#include "engine/scene/world.h"

void ObjectPooling::created() {
    if (!shareInstance) shareInstance = this;
    for (auto& item : itemsToPool)
        for (int i = 0; item.objectToPool && i < item.amountToPool; ++i) addCopy(item);
}

// The returned reference is to the object and not to its entry in the list, so it outlasts a later
// growth of the vector.
Object& ObjectPooling::addCopy(const ObjectPoolItem& item) {
    Object& copy = World::the().copy(*item.objectToPool, world.get());
    copy.scale = {1.5f, 1.5f};
    copy.setActive(false);
    pooledObjects.push_back(copy);
    return copy;
}

Object* ObjectPooling::getPooledObject(std::string_view tag) {
    auto use = [](Object& object) {
        object.setActive(true);
        return &object;
    };
    for (auto& object : pooledObjects)
        if (object && !object->isActive() && object->tag == tag) return use(*object);
    // Reached only when no idle copy has the tag. An item with amountToPool 0 and shouldExpand
    // therefore begins empty and grows by one copy at a time.
    for (auto& item : itemsToPool)
        if (item.shouldExpand && item.objectToPool && item.objectToPool->tag == tag) return use(addCopy(item));
    return nullptr;
}

int ObjectPooling::getItemCountActived(std::string_view tag) const {
    return std::ranges::count_if(pooledObjects,
                                 [&](auto& object) { return object && object->isActive() && object->tag == tag; });
}

void ObjectPooling::ObjectPoolItem::describe(Type<ObjectPoolItem>& type) {
    type.field("amountToPool", &ObjectPoolItem::amountToPool, "copies made at the start")
        .field("objectToPool", &ObjectPoolItem::objectToPool, "its tag names the pool")
        .field("shouldExpand", &ObjectPoolItem::shouldExpand, "more are made when all are in use");
}

void ObjectPooling::describe(Type<ObjectPooling>& type) {
    type.field("itemsToPool", &ObjectPooling::itemsToPool)
        .field("world", &ObjectPooling::world, "what the copies become part of");
}
