#pragma once

#include "engine/draw/particles.h"
#include "meta/map/stall_icon.h"

namespace carnival {
// The Carnival on the map. Its shutters are up while an event runs, and go up in a puff of smoke.
class CarnivalButton : public StallIcon {
public:
    Ref<Object> carnivalPanel;
    Ref<Particles> smoke;

    bool isOpen() const override;
    void tapped() override;
    void started() override { start(followEvent()); }
    static void describe(Type<CarnivalButton>& type);

private:
    Routine followEvent();
    Routine openPanel();
};
}  // namespace carnival
