#pragma once

#include "stall/engine/counter/cooker.h"

namespace kitchen {
// A wok that takes its sauce at any time, and keeps it until a dish with that sauce has been served from it.
class SauceWok : public Cooker {
public:
    std::string sauce;

    bool take(Draggable& thing) override;
    void used() override;
    static void describe(Type<SauceWok>& type) { type.base<Cooker>().field("sauce", &SauceWok::sauce); }

protected:
    void filled() override;

private:
    bool hasSauce = false;
};
}  // namespace kitchen
