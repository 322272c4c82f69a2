#pragma once

#include "engine/core/routine.h"
#include "engine/data/type.h"

class Object;
class Frame;

// What an object can do. Steps in the order of a life:
// created, enabled, started, then update and lateUpdate each frame, disabled, destroyed.
// An object that is off at first is created, enabled and started when first switched on.
class Component : public Mortal {
public:
    virtual ~Component() = default;
    Component(const Component&) = delete;

    Origin written;  // empty: code made it

    Object& object() const { return *owner; }
    const TypeInfo& type() const { return *info; }

    bool isEnabled() const { return on; }
    void setEnabled(bool on);

    // Its first step runs now. The routine's number can be given to stop(); 0: none.
    int start(Routine routine);
    void stop(int routine);
    void stopRoutines();

    // Public, so that the engine can see which types override update: only those are called each frame.
    virtual void created() {}
    virtual void enabled() {}
    virtual void started() {}
    virtual void update() {}
    virtual void lateUpdate() {}
    virtual void draw(Frame&) {}  // never called in a game without a picture
    virtual void disabled() {}
    virtual void destroyed() {}

protected:
    Component() = default;

private:
    friend class Object;
    friend class World;
    Object* owner = nullptr;
    const TypeInfo* info = nullptr;
    bool on = true;
    bool wasCreated = false, isRunning = false, wasStarted = false;
};
