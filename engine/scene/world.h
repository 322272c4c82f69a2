#pragma once

#include "engine/core/event.h"
#include "engine/scene/object.h"

#include <functional>
#include <map>
#include <unordered_map>

// All objects there are, and their lives.
class World {
public:
    static World& the();

    Object& add(std::string name, Object* parent = nullptr);
    // Described fields are copied, running state is not. Named "name(Clone)"; beside the original if no parent is
    // given.
    Object& copy(const Object& original, Object* parent = nullptr);

    // Looking up sees active objects only.
    Object* find(std::string_view name) const;
    Object* findTagged(std::string_view tag) const;
    template <class T>
    T* find() const {
        return static_cast<T*>(findFirst(typeOf<T>()));
    }
    template <class T>
    std::vector<T*> all() const {
        std::vector<T*> found;
        forAllActive([&](Object& object) {
            for (auto& one : object.components())
                if (one->type().is(typeOf<T>()) && !one->isGone()) found.push_back(static_cast<T*>(one.get()));
        });
        return found;
    }
    const std::vector<std::unique_ptr<Object>>& roots() const { return top; }
    void forAllActive(const std::function<void(Object&)>& act) const;

    // What `make` adds sleeps until it is done, then wakes together: all created, all enabled, all started.
    void build(const std::function<void()>& make);
    // The same for a scene: the old one goes first, and sceneLoaded is raised before the starts.
    void replaceScene(const std::string& name, const std::function<void()>& make);
    const std::string& scene() const { return sceneName; }
    Event<const std::string&> sceneLoaded;
    void keep(Object& object);  // lives on when the scene is replaced, with its whole root

    void update();    // starts, routines, update, late update
    void startNew();  // starts the components made since, before they are first drawn
    void sweep();     // what was let go is destroyed
    void clear();

    // Whose step runs, or ran last: if the game goes down in it, the check names its line.
    const Component* acting() const { return actor.get(); }

private:
    friend class Object;
    friend class Component;
    struct Running {
        Ref<Component> owner;
        Routine routine;
        int number;
        bool stopped = false, inStep = false;
    };

    Component* findFirst(const TypeInfo& type) const;
    void wake(const std::vector<Object*>& objects);
    void follow(Object& object);  // its switch, or something above it, has changed
    void setRunning(Component& component, bool run);
    int start(Component& owner, Routine routine);
    void stopRoutines(const Component& owner, int number);
    void stepRoutines();
    void doom(Object& object);
    void bury(Object& object);
    Object& copyTree(const Object& original, Object* parent, std::map<const Object*, Object*>& copies);

    std::vector<std::unique_ptr<Object>> top;
    std::vector<Component*> updating, updatingLate;  // null: has left; closed up before the next frame
    std::vector<Ref<Component>> unstarted;
    std::vector<std::shared_ptr<Running>> routines;
    std::vector<std::pair<Ref<Object>, double>> doomed;  // destroyed at that game time
    std::vector<Object*> dead;
    std::vector<Object*> asleep;  // made in a running build
    std::string sceneName;
    int lastRoutine = 0, building = 0;
    Ref<Component> actor;
    Component& act(Component& one) {
        actor = &one;
        return one;
    }
};

// Shorthands for play code.
inline Object* find(std::string_view name) { return World::the().find(name); }
template <class T>
T* find() {
    return World::the().find<T>();
}
