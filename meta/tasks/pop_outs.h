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
    float way = 160;        // down into sight, in pixels: where the HUD has room
    float wayInPlay = 160;  // there the boosts are at the top

    void tell(const std::string& occasion, const std::string& name);  // keys of texts
    static void describe(Type<PopOuts>& type);

private:
    Routine showAll();

    struct News {
        std::string occasion, name;
    };
    std::deque<News> waiting;  // the first one is being shown
};
