#pragma once

#include "engine/scene/component.h"

enum class Scenes { all, play, menus, map, boutique, listsAndShops };
inline const Names& namesOf(Scenes) {
    static const Names names{{"all", 0}, {"play", 1}, {"menus", 2}, {"map", 3}, {"boutique", 4}, {"listsAndShops", 5}};
    return names;
}

// A part of the HUD that is only there in some scenes; GUIManager switches it.
class ShownIn : public Component {
public:
    Scenes scenes = Scenes::menus;  // all: but the title; menus: all but play

    bool includes(const std::string& scene) const;
    static void describe(Type<ShownIn>& type) { type.field("scenes", &ShownIn::scenes); }
};
