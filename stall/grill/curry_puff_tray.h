#pragma once

#include "stall/engine/counter/dessert_tray.h"

namespace grill {
// Its tutorial empties the spare tray too, which need not stand in the scene.
class CurryPuffTray : public DessertTray {
public:
    std::string spareKey;  // how many the spare tray has left, in the save

    void started() override;
    static void describe(Type<CurryPuffTray>& type);
};
}  // namespace grill
