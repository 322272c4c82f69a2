#pragma once

#include "engine/draw/group.h"
#include "engine/draw/text.h"
#include "engine/scene/object.h"

#include <deque>

// Tells that a goal was reached: a sign that drops in from above and fades. Several take turns.
class PopOuts : public Component {
public:
    Ref<Object> sign;  // off, and above the screen
    Ref<Fade> fade;
    Ref<Text> occasion, name;
    Vec2 place;        // to which the sign drops, in pixels: where the HUD has room
    Vec2 placeInPlay;  // in a level: clear of the boosts and of the result's title

    void tell(const std::string& occasion, const std::string& name);  // keys of texts
    static void describe(Type<PopOuts>& type);

private:
    Routine showAll();

    struct News {
        std::string occasion, name;
    };
    std::deque<News> waiting;  // the first one is being shown
};
