#pragma once

#include "engine/scene/object.h"
#include "tables/stalls.h"

// A stall on the map with its sign, name and stars. While it is locked its shutters are down and the sign has a
// padlock.
class StallIcon : public Component {
public:
    ShopName shop = ShopName::Kitchen;

    virtual bool isOpen() const { return !stallOf(shop).isLocked(); }
    virtual void tapped();

    Rect onScreen() const;  // what its house takes up, in device pixels

    void created() override;
    void show();
    static void showAll();  // a lock has changed
    static void describe(Type<StallIcon>& type);
};
