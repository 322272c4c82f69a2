/*
 * Owns the objects without a parent and runs the life of the components. New or switched-on
 * objects pass through wake(), which leads to created() and enabled(); started() waits in a queue
 * that startNew() works off. Each frame, update() starts the new ones, steps the routines, then
 * calls update() and lateUpdate(). Destroying has two halves: doom() makes an object gone at once,
 * sweep() frees it later, when nobody may hold a plain pointer to it. A step may add, switch or
 * destroy others, so the lists being run must bear changes midway.
 */
#include "engine/scene/world.h"

#include <algorithm>

World& World::the() {
    static World& one = *new World;  // never torn down: objects may be asked until the very end
    return one;
}

Object& World::add(std::string name, Object* parent) {
    auto& list = parent ? parent->parts : top;
    Object& object = *list.emplace_back(new Object(std::move(name)));
    object.above = parent;
    object.refreshUnits();
    // Stays inactive until the outermost build() ends and wake() decides.
    if (building)
        asleep.push_back(&object);
    else
        object.active = !parent || parent->active;
    return object;
}

// ---- looking up

void World::forAllActive(const std::function<void(Object&)>& act) const {
    auto below = [&](auto& self, const std::vector<std::unique_ptr<Object>>& list) -> void {
        for (std::size_t i = 0; i < list.size(); ++i) {
            Object& object = *list[i];
            if (!object.active || object.isGone()) continue;
            act(object);
            self(self, object.parts);
        }
    };
    below(below, top);
}

// Depth first; an object that is inactive or gone hides all below it.
template <class Test>
static Object* firstActive(const std::vector<std::unique_ptr<Object>>& list, const Test& test) {
    for (auto& object : list) {
        if (!object->isActive() || object->isGone()) continue;
        if (test(*object)) return object.get();
        if (auto* found = firstActive(object->children(), test)) return found;
    }
    return nullptr;
}

Object* World::find(std::string_view name) const {
    return firstActive(top, [&](const Object& object) { return object.name() == name; });
}

Object* World::findTagged(std::string_view tag) const {
    return firstActive(top, [&](const Object& object) { return object.tag == tag; });
}

Component* World::findFirst(const TypeInfo& type) const {
    auto* object = firstActive(top, [&](const Object& one) { return one.get(type); });
    return object ? object->get(type) : nullptr;
}

// ---- waking and sleeping

void World::build(const std::function<void()>& make) {
    ++building;
    make();
    if (--building) return;
    // Taken out first, as a created() may build again and fill the list anew.
    auto made = std::move(asleep);
    asleep.clear();
    wake(made);
}

void World::wake(const std::vector<Object*>& objects) {
    const Ref<Component> waker = actor;  // whose step goes on afterwards
    std::vector<Ref<Component>> woken;
    // Parents must stand before their parts, whose state is worked out from them.
    for (auto* object : objects) {
        object->active = object->on && (!object->above || object->above->active);
        if (object->active)
            for (auto& one : object->abilities) woken.push_back(one.get());
    }
    // The whole batch is created before its first enabled() is called from here. The references
    // read empty if a created() destroys one of them, and components created earlier are passed
    // over.
    for (auto& one : woken)
        if (one && !one->wasCreated) {
            one->wasCreated = true;
            act(*one).created();
        }
    for (auto& one : woken)
        if (one && one->on && one->owner->active) setRunning(*one, true);
    actor = waker;
}

// A build settles this at its end. Otherwise nothing happens unless the result changes: switching
// on an object below one that is off leaves it inactive.
void World::follow(Object& object) {
    if (building) return;
    bool active = object.on && (!object.above || object.above->active);
    if (active == object.active) return;
    std::vector<Object*> changed;
    auto collect = [&](auto& self, Object& one) -> void {
        // A part that is off itself stays as it is, with all below it.
        if (&one != &object && !one.on) return;
        changed.push_back(&one);
        for (auto& part : one.parts) self(self, *part);
    };
    collect(collect, object);
    if (active) return wake(changed);
    // All are marked inactive before the first disabled() runs, so none sees the tree half off.
    for (auto* one : changed) one->active = false;
    for (auto* one : changed)
        for (std::size_t i = 0; i < one->abilities.size(); ++i) {
            stopRoutines(*one->abilities[i], 0);
            setRunning(*one->abilities[i], false);
        }
}

void World::setRunning(Component& component, bool run) {
    if (component.isRunning == run || !component.wasCreated) return;
    component.isRunning = run;
    // A null keeps the places of the others, as update() may be going through the list; the nulls
    // are dropped at the next frame.
    auto enlist = [&](std::vector<Component*>& list, bool wanted) {
        if (!wanted) return;
        if (run)
            list.push_back(&component);
        else
            std::ranges::replace(list, &component, nullptr);
    };
    enlist(updating, component.info->updates);
    enlist(updatingLate, component.info->updatesLate);
    if (!run) return component.disabled();
    // Can be listed twice if switched off and on before it starts; startNew() checks wasStarted.
    if (!component.wasStarted) unstarted.push_back(&component);
    act(component).enabled();
}

void World::startNew() {
    // A started() may enable others, which are taken in the next round. Equal startOrder keeps the
    // order of enabling.
    while (!unstarted.empty()) {
        auto now = std::move(unstarted);
        unstarted.clear();
        std::ranges::stable_sort(now, {}, [](auto& one) { return one ? one->info->startOrder : 0; });
        for (auto& one : now)
            if (one && one->isRunning && !one->wasStarted) {
                one->wasStarted = true;
                act(*one).started();
            }
    }
}

// ---- one frame

void World::update() {
    std::erase(updating, nullptr);
    std::erase(updatingLate, nullptr);
    startNew();
    stepRoutines();
    startNew();
    // The count is fixed: whoever is enabled during this loop gets its first update next frame,
    // but is started below and can have its lateUpdate in this one.
    for (std::size_t i = 0, count = updating.size(); i < count; ++i)
        if (updating[i]) act(*updating[i]).update();
    startNew();
    for (std::size_t i = 0, count = updatingLate.size(); i < count; ++i)
        if (updatingLate[i]) act(*updatingLate[i]).lateUpdate();
}

int World::start(Component& owner, Routine routine) {
    if (!owner.owner->active || owner.isGone()) return 0;
    auto running = std::make_shared<Running>(Running{&owner, std::move(routine), ++lastRoutine});
    // Listed before the first step, so that a stop from within that step finds it. The shared
    // pointer holds it while the step may start more and the list grows.
    routines.push_back(running);
    running->inStep = true;
    if (!running->routine.step()) running->stopped = true;
    running->inStep = false;
    return running->number;
}

// They are just marked, since one may be stopping itself; stepRoutines() takes them out.
void World::stopRoutines(const Component& owner, int number) {
    for (auto& one : routines)
        if (one->owner == &owner && (!number || one->number == number)) one->stopped = true;
}

void World::stepRoutines() {
    for (std::size_t i = 0, count = routines.size(); i < count; ++i) {
        auto one = routines[i];
        if (one->stopped || !one->owner) continue;
        act(*one->owner);
        one->inStep = true;
        if (!one->routine.step()) one->stopped = true;
        one->inStep = false;
    }
    std::erase_if(routines, [](auto& one) { return !one->inStep && (one->stopped || !one->owner); });
}

// ---- dying

void World::doom(Object& object) {
    object.forAll([&](Object& one) {
        one.letGo();
        for (auto& ability : one.abilities) {
            stopRoutines(*ability, 0);
            std::ranges::replace(updating, ability.get(), nullptr);
            std::ranges::replace(updatingLate, ability.get(), nullptr);
            ability->letGo();
        }
    });
    dead.push_back(&object);
}

void World::sweep() {
    for (std::size_t i = 0; i < doomed.size();) {
        auto [object, due] = doomed[i];
        if (object && due > Time::game()) {
            ++i;
            continue;
        }
        doomed.erase(doomed.begin() + i);
        if (object) object->destroy();
    }
    while (!dead.empty()) {
        Object* object = dead.back();
        dead.pop_back();
        bury(*object);
    }
}

void World::bury(Object& object) {
    object.forAll([&](Object& one) {
        // A part destroyed before its parent is listed as well; left in, it would be buried again
        // after being freed with the parent.
        std::erase(dead, &one);
        for (auto& ability : one.abilities) {
            setRunning(*ability, false);
            if (ability->wasCreated) ability->destroyed();
        }
    });
    auto& list = object.above ? object.above->parts : top;
    std::erase_if(list, [&](auto& one) { return one.get() == &object; });
}

void World::keep(Object& object) {
    // replaceScene() looks at the marks of top objects alone, so the whole tree lives on.
    Object* root = &object;
    while (root->above) root = root->above;
    root->survives = true;
}

void World::replaceScene(const std::string& name, const std::function<void()>& make) {
    for (std::size_t i = 0; i < top.size(); ++i)
        if (!top[i]->survives) top[i]->destroy();
    // The old scene goes before the new one is built; its disabled() and destroyed() still run
    // under the old name.
    sweep();
    sceneName = name;
    build(make);
    sceneLoaded(name);
    startNew();
}

void World::clear() {
    for (std::size_t i = 0; i < top.size(); ++i) top[i]->destroy();
    sweep();
    sceneName.clear();
    doomed.clear();
}

// ---- copying

Object& World::copy(const Object& original, Object* parent) {
    Object* made = nullptr;
    build([&] {
        std::map<const Object*, Object*> copies;
        made = &copyTree(original, parent ? parent : original.above, copies);
        made->rename(original.name() + "(Clone)");
        // References between the parts of the original become references between the parts of the copy.
        auto redirect = [&](const ValueType& type, void* reference) {
            if (auto inside = copies.find(type.pointsTo(reference)); inside != copies.end())
                type.point(reference, inside->second);
        };
        made->forAll([&](Object& one) {
            for (auto& ability : one.abilities)
                for (auto& field : ability->info->fields)
                    eachReference(*field.type, field.in(ability->info->self(ability.get())), redirect);
        });
    });
    return *made;
}

// Parts and components that are gone are left out, and survives is not copied.
Object& World::copyTree(const Object& original, Object* parent, std::map<const Object*, Object*>& copies) {
    Object& made = add(original.name(), parent);
    copies[&original] = &made;
    made.position = original.position;
    made.scale = original.scale;
    made.rotation = original.rotation;
    made.tag = original.tag;
    made.layer = original.layer;
    made.on = original.on;
    for (auto& ability : original.abilities) {
        if (ability->isGone()) continue;
        Component& twin = made.add(*ability->info);
        twin.on = ability->on;
        twin.written = ability->written;
        for (auto& field : ability->info->fields)
            field.type->copy(field.in(ability->info->self(ability.get())), field.in(ability->info->self(&twin)));
    }
    for (auto& part : original.parts)
        if (!part->isGone()) copyTree(*part, &made, copies);
    return made;
}
