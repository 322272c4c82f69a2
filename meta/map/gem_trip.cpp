/*
 * Sells a bus trip for coins and pays out gems when it is over. The whole state lies in the save:
 * busTime is the moment the trip ends, and "ClaimGem" tells whether its gem is still to come.
 * startGemTrip() sets both, finishTrip() clears them, and update() chooses the view from them each
 * frame, so a trip runs on while the game is closed.
 */
#include "meta/map/gem_trip.h"

#include "engine/core/numbers.h"
#include "foundation/date_time.h"
#include "foundation/sound/sound_handler.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

static constexpr double tripTime = 4 * 60 * 60;

// What "ClaimGem" says in the save, from the first trip on.
enum { gemToCome = 1, gemCollected = 2 };

double GemTrip::secondsLeft() {
    // A reference, so the cut below also changes the save: an end 10 hours ahead becomes 4 hours
    // ahead for good.
    double& end = SaveData::gameData().busTime;
    if (end <= 0) return 0;
    end = std::min(end, DateTimeHelper::unixNow() + tripTime);  // longer: the clock was wrong when it left
    return end - DateTimeHelper::unixNow();
}

bool GemTrip::gemWaits() { return secondsLeft() <= 0 && GameDataPlayerPrefs::getInt("ClaimGem", 0) == gemToCome; }

void GemTrip::startGemTrip() {
    // A gem that waits must be collected first, since a new trip would use the same "ClaimGem"
    // entry.
    if (secondsLeft() > 0 || gemWaits()) return;
    // Paid before anything is noted: if the purchase fails, no trip begins.
    if (!GUIManager::the().buy(tripCost, 0)) return;
    SoundHandler::playSound(Sound::click);
    SaveData::gameData().busTime = DateTimeHelper::unixNow() + tripTime;
    GameDataPlayerPrefs::setInt("ClaimGem", gemToCome);
    bus->movingBus();
}

void GemTrip::finishTrip() {
    if (!gemWaits()) return;
    // From here gemWaits() is false, so a second tap on the button pays nothing.
    GameDataPlayerPrefs::setInt("ClaimGem", gemCollected);
    SaveData::gameData().busTime = 0;
    GUIManager::the().updatePlayerGems(gemGain, true);
    SoundHandler::playSound(Sound::gemWon);
    flyCoins(gem->worldPosition(), "GemPoints", "gem", gemGain);
}

void GemTrip::update() {
    bool isAway = secondsLeft() > 0;
    atHome->setActive(!isAway && !gemWaits());
    away->setActive(isAway);
    back->setActive(gemWaits());
    price->words = toText(tripCost);
    timeText->words = DateTimeHelper::countdown(secondsLeft());
}

void GemTrip::describe(Type<GemTrip>& type) {
    type.field("atHome", &GemTrip::atHome, "seen before a trip")
        .field("away", &GemTrip::away, "seen during a trip")
        .field("back", &GemTrip::back, "seen after a trip")
        .field("price", &GemTrip::price)
        .field("timeText", &GemTrip::timeText)
        .field("gem", &GemTrip::gem, "flies to the wallet")
        .field("bus", &GemTrip::bus)
        .field("tripCost", &GemTrip::tripCost, "coins")
        .field("gemGain", &GemTrip::gemGain)
        .method("StartGemTrip", &GemTrip::startGemTrip)
        .method("FinishTrip", &GemTrip::finishTrip);
}
