/*
 * Decides for a scene's name whether a part of the HUD belongs there.
 */
#include "hud/shown_in.h"

#include "tables/stalls.h"

bool ShownIn::includes(const std::string& scene) const {
    switch (scenes) {
    case Scenes::all: return scene != "FirstScene";
    case Scenes::play: return isPlayScene(scene);
    case Scenes::menus: return !isPlayScene(scene);
    case Scenes::map: return scene == "MainMenu";
    case Scenes::boutique: return scene == stallOf(ShopName::Boutique).play;
    case Scenes::listsAndShops: {
        const Stall* stall = stallOwning(scene);
        // A scene without a stall shows nothing here, nor does a stall's play scene.
        return stall && (scene == stall->levels || scene == stall->shop);
    }
    }
    // Reached only by a value without a case above.
    return true;
}
