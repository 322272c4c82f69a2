#pragma once

#include "engine/scene/object.h"
#include "tables/stalls.h"

// A stall on the map with its name and stars; pale and with a padlock as long as it is locked.
class StallIcon : public Component {
public:
    ShopName shop = ShopName::Kitchen;

    bool isOpen() const { return !stallOf(shop).isLocked() && stallOf(shop).isBuilt(); }

    void created() override;
    void show();
    static void showAll();  // a lock has changed
    static void describe(Type<StallIcon>& type);
};
