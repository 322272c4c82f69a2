/*
 * Keeps a tray of at most six pieces, whose count is written to the save at each change. A tap on
 * a filled tray gives out a piece, and used() or cameBack() settles what became of it. A tap on an
 * empty tray opens or closes the panel, from which refillKuih() fills it again.
 */
#include "stall/engine/cooking/buy_kuih.h"

#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"

using Prefs = GameDataPlayerPrefs;

void BuyKuih::started() {
    // Moves the count to its new key once. Deleting the old key keeps the next start from
    // overwriting a newer count with it.
    if (!oldKey.empty() && Prefs::hasKey(oldKey)) {
        Prefs::setInt(key, Prefs::getInt(oldKey, 0));
        Prefs::deleteKey(oldKey);
    }
    // Without the key of stepOpen in the save the tray is empty. The clamp keeps to counts that
    // have a drawing: a saved 9 becomes 6.
    amount = Prefs::hasKey(stepOpen.key) ? std::clamp(Prefs::getInt(key, 0), 0, maxAmountKuih) : 0;
    show();
}

void BuyKuih::setAmount(int pieces) {
    amount = pieces;
    Prefs::setInt(key, amount);
    show();
}

void BuyKuih::show() {
    // A piece that is out still belongs to amount until used(), so 4 with one in the hand is drawn
    // as -3. The sign goes by amount alone and stays hidden while the last piece is out.
    object().get<Sprite>()->drawing = drawing + "-" + std::to_string(amount - (given ? 1 : 0));
    buyKuihBtn->setActive(amount == 0);
}

void BuyKuih::tapped() {
    if (given) return given->pickUp();  // caught on its way back
    if (amount == 0) return bgDessert->isOn() ? closeDessertPanel() : openDessertPanel();
    give(food);
    show();
}

void BuyKuih::used() {
    // Cleared before setAmount(), whose show() would otherwise subtract the piece twice: going
    // from 4 to 3 would be drawn as -2.
    given = nullptr;
    setAmount(amount - 1);
}

void BuyKuih::cameBack() {
    given = nullptr;
    show();
}

void BuyKuih::openDessertPanel() {
    price->words = std::to_string(TutorialCore::tutorial ? 0 : refillCost);
    gems->words = std::to_string(OtherData::gems());
    // A lesson needs the panel open until the tray is filled.
    for (auto* wayOut : {"wallet", "Cancel"}) bgDessert->child(wayOut)->setActive(!TutorialCore::tutorial);
    bgDessert->setActive(true);
    moves::openPanel(*bgDessert);
    stepOpen.done();  // the tutorial points at the panel
}

// The first time is a present.
void BuyKuih::refillKuih() {
    // Asked first because the answer decides about the price: true only if this very tap completed
    // the step. Other taps during a tutorial do nothing and leave the panel open.
    bool isPresent = stepRefill.done();
    if (TutorialCore::tutorial && !isPresent) return;
    closeDessertPanel();
    auto& hud = GUIManager::the();
    // With too few gems nothing is paid and the tray stays empty; the HUD shows another panel
    // instead.
    if (!isPresent && OtherData::gems() < refillCost) return hud.changePanel(hud.areyouSureGems);
    if (!isPresent) hud.updatePlayerGems(refillCost, false);
    setAmount(maxAmountKuih);
    moves::tap(object());
    SoundHandler::playSound(Sound::upgrade);
}

void BuyKuih::openGemPanel() {
    closeDessertPanel();
    GUIManager::the().changePanel(GUIManager::the().gemPanel);
}

void BuyKuih::closeDessertPanel() {
    if (bgDessert) bgDessert->setActive(false);
}

void BuyKuih::disabled() { closeDessertPanel(); }

std::string BuyKuih::problem() const {
    // show() builds the name from the count, so each one from 0 to 6 needs its drawing.
    for (int pieces = 0; pieces <= maxAmountKuih; ++pieces)
        if (auto one = drawing + "-" + std::to_string(pieces); !Atlas::game().find(one))
            return Atlas::game().suggest(one);
    return "";
}

void BuyKuih::describe(Type<BuyKuih>& type) {
    type.base<CounterPart>()
        .field("food", &BuyKuih::food)
        .field("drawing", &BuyKuih::drawing, "without its -0 to -6")
        .field("key", &BuyKuih::key, "how many are left, in the save")
        .field("oldKey", &BuyKuih::oldKey, "where older saves have it")
        .field("buyKuihBtn", &BuyKuih::buyKuihBtn, "a sign on the empty tray")
        .field("bgDessert", &BuyKuih::bgDessert, "the panel that sells more")
        .field("price", &BuyKuih::price, "on it, in gems")
        .field("gems", &BuyKuih::gems, "on it: how many the player has")
        .field("stepOpen", &BuyKuih::stepOpen, "of the tutorial that brings the dessert, done by opening the panel")
        .field("stepRefill", &BuyKuih::stepRefill, "of the same, done by the refill")
        .method("RefillKuih", &BuyKuih::refillKuih)
        .method("OpenDessertPanel", &BuyKuih::openDessertPanel)
        .method("OpenGemPanel", &BuyKuih::openGemPanel)
        .method("CloseDessertPanel", &BuyKuih::closeDessertPanel)
        .check(&BuyKuih::problem);
}
