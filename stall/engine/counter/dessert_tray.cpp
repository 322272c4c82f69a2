/*
 * Keeps a stock of pieces in the save, gives them out one at a time and sells a full tray for
 * gems. The start reads the saved count, builds the panel and draws the tray. After that, a new
 * count goes through one method that saves and redraws together. A tap on the tray opens the
 * panel, whose button pays and fills. A second number in the save tells whether that refill is
 * free.
 */
#include "stall/engine/counter/dessert_tray.h"

#include "engine/draw/sprite.h"
#include "engine/scene/scene_file.h"
#include "engine/ui/touch.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "meta/services/statistics.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/guests/seats.h"
#include "stall/engine/level/running_level.h"
#include "tables/stalls.h"

using Prefs = GameDataPlayerPrefs;

namespace {
// Values of the first-use key. Nothing writes `promised` any more, but a save from an older game may hold it.
enum FirstUse { unused, promised, opened, refilled };
}  // namespace

void DessertTray::started() {
    // The old count replaces whatever the new key holds, so this has to come before the count is
    // read. With the old key deleted, later starts skip it.
    if (!oldKey.empty() && Prefs::hasKey(oldKey)) {
        Prefs::setInt(key, Prefs::getInt(oldKey, 0));
        Prefs::deleteKey(oldKey);
    }
    // A saved 9 counts as 6 and a -1 as 0, since the count picks a drawing.
    amount = std::clamp(Prefs::getInt(key, 0), 0, fullTray);
    if (!firstUseKey.empty() && !Prefs::hasKey(firstUseKey)) {
        Prefs::setInt(firstUseKey, unused);
        amount = 0;
    }
    // Its tutorial shows how to fill the tray, which only an empty one allows.
    if (auto* level = RunningLevel::the(); level && level->teaches(food)) setAmount(0);
    makePanel();
    show();
}

// It opens before the guest who sits nearest.
void DessertTray::makePanel() {
    panel = scenes::make("dessert-panel").child("dessert panel");
    auto distance = [this](auto& seat) { return std::abs(seat->worldPosition().x - object().worldPosition().x); };
    if (auto* seats = find<Seats>())
        panel->setWorldPosition((*std::ranges::min_element(seats->places, {}, distance))->worldPosition());
    panel->child("picture")->get<Sprite>()->drawing = drawing + "-" + std::to_string(fullTray);
    auto clickOf = [this](const char* name) -> auto& { return panel->child(name)->get<Button>()->onClick; };
    clickOf("Refill").add(this, &DessertTray::refill);
    clickOf("Cancel").add(this, &DessertTray::closePanel);
    clickOf("wallet").add(this,
                          std::function<void()>([] { GUIManager::the().changePanel(GUIManager::the().gemPanel); }));
    GUIManager::totalGemsEvent.add(this, &DessertTray::showGems);
}

void DessertTray::setAmount(int pieces) {
    amount = pieces;
    Prefs::setInt(key, amount);
    show();
}

void DessertTray::show() {
    // A piece in hand still belongs to the count but not to the picture: with 4 left and one out,
    // 3 are drawn. The sign below goes by the count alone, so it waits until the last piece is
    // used.
    object().get<Sprite>()->drawing = drawing + "-" + std::to_string(amount - (isOut() ? 1 : 0));
    object().child("buy")->setActive(amount == 0);
}

// The count stays as it is until used() lowers it, so a piece that comes back needs only a new
// picture.
void DessertTray::offer() {
    if (amount == 0) return;
    give({food});
    show();
}

// Where the bin charges, a piece thrown away is lost; elsewhere it stays in the count and is drawn
// on the tray again.
void DessertTray::wasted() {
    if (Pantry::the().binCharges)
        used();
    else
        show();
}

bool DessertTray::tapped() {
    auto* level = RunningLevel::the();
    if (!sells || (waitsForGoal && level && !level->hasBegun())) return false;
    if (!panel->isOn())
        openPanel();
    else if (Time::real() >= openedAt + ui::tapPause)  // else a double click closes what it has opened
        closePanel();
    return true;
}

bool DessertTray::isGift() const { return TutorialCore::tutorial || Prefs::getInt(firstUseKey, unused) == opened; }

void DessertTray::openPanel() {
    // A saved 1 turns into 2 here, which isGift() looks for, so this must precede the line that
    // writes the price.
    if (Prefs::getInt(firstUseKey, unused) == promised) Prefs::setInt(firstUseKey, opened);
    panel->child("Refill/price")->get<Text>()->words = std::to_string(isGift() ? 0 : refillCost);
    showGems(OtherData::gems());
    // A tutorial needs the panel open until the tray is filled.
    for (auto* wayOut : {"wallet", "Cancel"}) panel->child(wayOut)->setActive(!TutorialCore::tutorial);
    panel->setActive(true);
    openedAt = Time::real();
    moves::openPanel(*panel);
}

void DessertTray::showGems(int gems) { panel->child("wallet/gems")->get<Text>()->words = std::to_string(gems); }

void DessertTray::refill() {
    auto& hud = GUIManager::the();
    int gems = isGift() ? 0 : refillCost;
    if (OtherData::gems() < gems) return hud.changePanel(hud.areyouSureGems);
    // Only after payment does a free refill count as spent, so a refused purchase costs neither
    // the gift nor the count.
    if (!hud.buyWithGems(gems)) return;
    if (gems > 0) AttributionEventTracker::trackStallChoice(stallHere().name, StallChoice::BuyDessert);
    if (Prefs::getInt(firstUseKey, unused) == opened) Prefs::setInt(firstUseKey, refilled);
    closePanel();
    setAmount(fullTray);
    moves::tap(object());
    SoundHandler::playSound(Sound::upgrade);
}

void DessertTray::closePanel() {
    // disabled() comes here too, and the panel exists only once started() has run.
    if (panel) panel->setActive(false);
}

std::string DessertTray::problem() const {
    // Seven drawings are needed, as the empty tray has one of its own.
    for (int pieces = 0; pieces <= fullTray; ++pieces)
        if (auto one = drawing + "-" + std::to_string(pieces); !Atlas::game().find(one))
            return Atlas::game().suggest(one);
    return missing({"buy"});
}

void DessertTray::describe(Type<DessertTray>& type) {
    type.base<CounterPart>()
        .field("food", &DessertTray::food)
        .field("drawing", &DessertTray::drawing)
        .field("key", &DessertTray::key, {.needed = true})
        .field("oldKey", &DessertTray::oldKey)
        .field("firstUseKey", &DessertTray::firstUseKey)
        .field("sells", &DessertTray::sells)
        .field("waitsForGoal", &DessertTray::waitsForGoal)
        .check(&DessertTray::problem);
}
