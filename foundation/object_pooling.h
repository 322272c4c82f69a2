#pragma once

#include "engine/scene/object.h"

// Copies of the same few things, made beforehand and used again and again: a guest who has left becomes the next one.
// Each item's tag names its pool. To give a copy back, switch it off.
class ObjectPooling : public Component {
public:
    struct ObjectPoolItem {
        int amountToPool = 0;
        Ref<Object> objectToPool;
        bool shouldExpand = false;  // more are made when all are in use
        static void describe(Type<ObjectPoolItem>& type);
    };
    static inline Ref<ObjectPooling> shareInstance;

    std::vector<ObjectPoolItem> itemsToPool;
    Ref<Object> world;  // what they become part of

    Object* getPooledObject(std::string_view tag);  // switched on; nullptr: all are in use
    int getItemCountActived(std::string_view tag) const;
    bool checkedAllPoolObjectDisactive(std::string_view tag) const { return getItemCountActived(tag) == 0; }

    void created() override;
    static void describe(Type<ObjectPooling>& type);

private:
    Object& addCopy(const ObjectPoolItem& item);

    std::vector<Ref<Object>> pooledObjects;
};
