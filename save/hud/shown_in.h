#pragma once

#include "engine/scene/component.h"

enum class Scenes { play, menus, map, lists, boutique };
inline const Names& namesOf(Scenes) {
    static const Names names{{"play", 0}, {"menus", 1}, {"map", 2}, {"lists", 3}, {"boutique", 4}};
    return names;
}

// A part of the HUD that is only there in some scenes; GUIManager switches it.
class ShownIn : public Component {
public:
    Scenes scenes = Scenes::menus;  // menus: all but play; lists: of levels, and item shops

    bool includes(const std::string& scene) const;
    static void describe(Type<ShownIn>& type) { type.field("scenes", &ShownIn::scenes); }
};
