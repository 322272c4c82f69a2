#pragma once

#include "engine/core/matrix.h"
#include "engine/scene/component.h"

#include <memory>
#include <string>
#include <vector>

// World units in a pixel of the 1920 x 1080 reference screen.
constexpr float pixelsPerUnit = 108;

// A thing with a place, a name, parts (children) and abilities (components).
// Made by World, by a scene file or as a copy; owned by its parent.
class Object final : public Mortal {
public:
    Vec2 position, scale{1, 1};
    float rotation = 0;  // degrees, against the clock
    std::string tag;
    int layer = 0;  // untouchableLayer: never picked by a finger
    static constexpr int untouchableLayer = 2;

    const std::string& name() const { return ownName; }
    void rename(std::string name) { ownName = std::move(name); }

    Object* parent() const { return above; }
    void setParent(Object* parent);  // same position, scale and rotation, but within the new one
    const std::vector<std::unique_ptr<Object>>& children() const { return parts; }
    Object* child(std::size_t index) const;
    Object* child(std::string_view path) const;  // "Canvas/Water"; off or on
    std::size_t indexInParent() const;
    void moveTo(std::size_t index);  // among its siblings; the last one is drawn on top

    bool isOn() const { return on; }          // itself
    bool isActive() const { return active; }  // and all above it
    void setActive(bool on);

    // Refs to it read empty at once; it leaves its parent's children at the end of the frame.
    void destroy();
    void destroy(Seconds delay);  // in game time; there until then

    template <class T>
    T& add() {
        return static_cast<T&>(add(typeOf<T>()));
    }
    Component& add(const TypeInfo& type);
    template <class T>
    T* get() const {
        return static_cast<T*>(get(typeOf<T>()));
    }
    Component* get(const TypeInfo& type) const;
    template <class T>
    T* getBelow() const {  // here or in any part, off ones too
        if (T* found = get<T>()) return found;
        for (auto& part : parts)
            if (T* found = part->getBelow<T>()) return found;
        return nullptr;
    }
    template <class T>
    T* getAbove() const {  // here or in whatever it is part of
        for (auto* object = this; object; object = object->above)
            if (T* found = object->get<T>()) return found;
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& components() const { return abilities; }

    Matrix matrix() const;  // from its own units to the world's
    Vec2 worldPosition() const { return matrix().origin; }
    void setWorldPosition(Vec2 place);

    // Below a canvas all sizes are pixels of the reference screen, elsewhere world units.
    bool isOnCanvas() const { return onCanvas; }
    float pixel() const { return onCanvas ? 1 : 1 / pixelsPerUnit; }

private:
    friend class World;
    explicit Object(std::string name) : ownName(std::move(name)) {}
    void refreshUnits();
    template <class Do>
    void forAll(const Do& act) {
        act(*this);
        for (std::size_t i = 0; i < parts.size(); ++i) parts[i]->forAll(act);
    }

    std::string ownName;
    Object* above = nullptr;
    std::vector<std::unique_ptr<Object>> parts;
    std::vector<std::unique_ptr<Component>> abilities;
    bool on = true, active = false;
    bool onCanvas = false;
    bool survives = false;
};
