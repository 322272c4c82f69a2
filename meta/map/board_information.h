#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "tables/stalls.h"

// What was reached in a stall, and the ways into it.
class BoardInformation : public Component {
public:
    Ref<Sprite> picture, progressBar;
    Ref<Text> title, levelProgress, totalStarsGet, totalcustomerserved, totalfoodserved, ItemUpgrade, ItemUnlock;
    Ref<Button> itemButton, interiorButton;
    Ref<Object> playArrow;  // carries on the map's own hand, at the first visit

    void open(ShopName shop);
    void play();
    void openItems();
    void openInterior();
    static void describe(Type<BoardInformation>& type);

private:
    void enter(const std::string& scene) const;

    ShopName shop = ShopName::Kitchen;
};
