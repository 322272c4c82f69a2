#pragma once

#include "engine/scene/world.h"

// A component of which there is one at a time: found once, and again when a new scene has brought another.
template <class T, class Base = Component>
class Singleton : public Base {
public:
    static T* the() {  // nullptr: no scene has one now
        if (!one) one = find<T>();
        return one.get();
    }

protected:
    void becomeTheOneIfNone() {
        if (!one) one = static_cast<T*>(this);
    }

private:
    static inline Ref<T> one;
};
