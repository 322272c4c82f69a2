#pragma once

#include "engine/scene/call.h"
#include "engine/ui/widget.h"

class Button : public Widget, public TakesClick {
public:
    std::vector<Call> click;  // bound in scene files; called first, and never taken away by code
    Event<> onClick;          // added in code: onClick.count() and clear() leave `click` alone

    // Clicks it even if it can't be used. Listeners that ask for a real tap need it selected first:
    // ui::select(&button.object()).
    void fire();

    void pressed(const Contact& contact) override;
    void clicked(const Contact& contact) override;
    void draw(Frame& frame) override;
    static void describe(Type<Button>& type);
};
