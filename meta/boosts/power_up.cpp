/*
 * Reads the list of boosts from XML and ties each boost to its stock in the player's save. A
 * PowerUp does not hold its amount: storeAmount() looks the record up at each call and returns a
 * reference, so callers write straight into the save.
 */
#include "meta/boosts/power_up.h"

#include "engine/data/xml.h"
#include "engine/draw/atlas.h"
#include "foundation/texts/localization_manager.h"
#include "save/save_data.h"

int& PowerUp::storeAmount() const {
    return SaveData::gameData()
        .powerUpNewData.getRecordData(ID, name, type, infinite, static_cast<float>(duration))
        .amount;
}

void PowerUp::describe(Type<PowerUp>& type) {
    type.noNegatives()
        .field("ID", &PowerUp::ID, "of its stock in the player's file: must never change", {.isName = true})
        .field("name", &PowerUp::name, {.needed = true, .missing = missingText})
        .field("description", &PowerUp::description, {.needed = true, .missing = missingText})
        .field("drawing", &PowerUp::sprite, {.needed = true, .missing = missingDrawing})
        .field("type", &PowerUp::type)
        .field("infinite", &PowerUp::infinite, "works until the level is left or played again")
        .field("seconds", &PowerUp::duration)
        .field("gems", &PowerUp::price, {.needed = true});
}

const std::vector<PowerUp>& PowerUpData::all() {
    // Read at the first call and not changed afterwards. Other classes keep pointers to these
    // entries and compare them by address, so the vector must stay as it is.
    static const PowerUpData data = [] {
        PowerUpData read;
        readXml("player/power-ups.xml", read);
        return read;
    }();
    return data.powerUp;
}

void PowerUpData::describe(Type<PowerUpData>& type) { type.field("powerUp", &PowerUpData::powerUp); }
