#pragma once

#include "engine/scene/component.h"

enum class Scenes { all, play, menus, map, lists, boutique };
inline const Names& namesOf(Scenes) {
    static const Names names{{"all", 0}, {"play", 1}, {"menus", 2}, {"map", 3}, {"lists", 4}, {"boutique", 5}};
    return names;
}

// A part of the HUD that is only there in some scenes; GUIManager switches it.
class ShownIn : public Component {
public:
    Scenes scenes = Scenes::menus;  // all: but the title; menus: all but play; lists: of levels, and item shops

    bool includes(const std::string& scene) const;
    static void describe(Type<ShownIn>& type) { type.field("scenes", &ShownIn::scenes); }
};
