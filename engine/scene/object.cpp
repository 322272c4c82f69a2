/*
 * Keeps the tree of objects: each is owned by its parent's list, or by the World's top list if it
 * has no parent, so moving an object means moving that ownership. Changes that can alter who is
 * active are passed to the World, which wakes components or puts them to sleep. Destroying goes
 * there too, and frees nothing yet.
 */
#include "engine/scene/object.h"

#include "engine/scene/world.h"

#include <algorithm>

static auto placeOf(std::vector<std::unique_ptr<Object>>& list, const Object* object) {
    return std::ranges::find(list, object, &std::unique_ptr<Object>::get);
}

void Object::setParent(Object* parent) {
    if (parent == above) return;
    auto& world = World::the();
    auto& from = above ? above->parts : world.top;
    auto& to = parent ? parent->parts : world.top;
    // Found before the parent changes. The holder owns the object between the two lists; without
    // it, erase() would free the object.
    auto self = placeOf(from, this);
    auto holder = std::move(*self);
    from.erase(self);
    above = parent;
    to.push_back(std::move(holder));
    refreshUnits();
    world.follow(*this);
}

Object* Object::child(std::size_t index) const { return index < parts.size() ? parts[index].get() : nullptr; }

Object* Object::child(std::string_view path) const {
    auto slash = path.find('/');
    auto first = path.substr(0, slash);
    // The first part of that name decides: with two named "a", "a/b" is sought in the first alone.
    for (auto& part : parts)
        if (part->name() == first) return slash == path.npos ? part.get() : part->child(path.substr(slash + 1));
    return nullptr;
}

std::size_t Object::indexInParent() const {
    auto& siblings = above ? above->parts : World::the().top;
    return placeOf(siblings, this) - siblings.begin();
}

void Object::moveTo(std::size_t index) {
    auto& siblings = above ? above->parts : World::the().top;
    auto from = placeOf(siblings, this), to = siblings.begin() + std::min(index, siblings.size() - 1);
    // Of a b c d, moving a to 2 gives b c a d; the others keep their order.
    if (from < to) std::rotate(from, from + 1, to + 1);
    if (to < from) std::rotate(to, from, from + 1);
}

void Object::setActive(bool wanted) {
    if (on == wanted) return;
    on = wanted;
    World::the().follow(*this);
}

void Object::destroy() {
    if (isGone()) return;
    World::the().doom(*this);
}

void Object::destroy(Seconds delay) { World::the().doomed.push_back({this, Time::game() + delay}); }

Component& Object::add(const TypeInfo& type) {
    auto& component = abilities.emplace_back(type.create());
    component->owner = this;
    component->info = &type;
    if (type.inPixels) refreshUnits();
    // Taken before waking: a created() may add more components, and when the list grows, the
    // reference into it is no longer valid.
    Component& made = *component;
    if (active) World::the().wake({this});
    return made;
}

Component* Object::get(const TypeInfo& type) const {
    for (auto& one : abilities)
        if (one->info->is(type) && !one->isGone()) return one.get();
    return nullptr;
}

Matrix Object::matrix() const {
    Matrix own = Matrix::of(position, rotation, scale);
    return above ? above->matrix() * own : own;
}

void Object::setWorldPosition(Vec2 place) { position = above ? above->matrix().back(place) : place; }

void Object::refreshUnits() {
    auto isCanvas = [](auto& one) { return one->info->inPixels; };
    onCanvas = (above && above->onCanvas) || std::ranges::any_of(abilities, isCanvas);
    for (auto& part : parts) part->refreshUnits();
}
