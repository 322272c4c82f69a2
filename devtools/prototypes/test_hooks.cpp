/*
 * Hooks to try single effects by key, button or timer, and a panel with a stock of desserts.
 * DummyKuihManager loads amountKuih at its start; from then on update() derives the plus button
 * and the picture from that number and saves it, so tamabahKuih() only has to change the number.
 * The stock is static and thus shared by all such panels, while the gems are read from the game's
 * own OtherData.
 */
#include "devtools/prototypes/test_hooks.h"

#include "engine/core/log.h"
#include "engine/input/finger.h"
#include "engine/motion/tween.h"
#include "engine/platform/services/services.h"
#include "hud/gui_manager.h"
#include "save/device_settings.h"
#include "save/other_data.h"
#include "tables/stall_table.h"
#include "tables/stalls.h"

namespace prototypes {

void Testingabc::update() {
    if (finger::pressed(Key::up)) test();
}

void Testingabc::test() {
    if (!container || sauceTemplates.empty() || !sauceTemplates[0]) return;
    // Makes room before copying: with four there, the oldest goes, three are left and the new one
    // is the fourth. An entry that has become null is taken out all the same.
    if (copies.size() > 3) {
        if (copies.front()) copies.front()->destroy();
        copies.pop_front();
    }
    Object& copy = World::the().copy(*sauceTemplates[0], container.get());
    copy.setActive(true);
    copy.moveTo(0);
    copies.push_back(copy);
}

void Testing::update() {
    if (finger::pressed(Key::up)) test();
}

void Testing::test() {
    if (abc) abc->trigger("gg");
}

void MalayTutor::masakLekor() {
    show(false);
    motion::after(*this, 5, [this] { lekorSiap(); });
}

void MalayTutor::show(bool cooked) {
    if (lekorRaw) lekorRaw->setActive(!cooked);
    if (lekorCooked) lekorCooked->setActive(cooked);
}

void ActiveOrDeactive::activeIt() {
    if (cabbageRaw) cabbageRaw->setActive(true);
}

static constexpr auto amountKey = "amountKuih";
// showPicture() counts down from this number, so kuih needs as many entries.
static constexpr int fullStock = 5;

void DummyKuihManager::started() {
    amountKuih = services().preferences.getInt(amountKey, 0);
    inform(std::to_string(amountKuih) + " left");
    showPlusButton();
    // No picture stands for 0, so this hides them all until the first update.
    showPicture(0);
}

void DummyKuihManager::update() {
    showPlusButton();
    // Any other amount leaves the last picture in place.
    if (amountKuih >= 0 && amountKuih <= fullStock) showPicture(amountKuih);
    saveData();
}

void DummyKuihManager::showPlusButton() {
    // With an empty stock, a level() of 6 still hides the button, and 7 shows it.
    if (plusButton) plusButton->setActive(amountKuih <= 0 && StallTable::of(stall).level() >= 7);
}

void DummyKuihManager::showPicture(int amount) {
    // The first picture stands for 5 and the last for 1: an amount of 4 shows the second.
    for (int shows = fullStock; auto& picture : kuih) {
        if (picture) picture->setActive(shows == amount);
        --shows;
    }
}

void DummyKuihManager::saveData() {
    services().preferences.setInt(amountKey, amountKuih);
    // Read back from the preferences, so the log tells what they hold and not just what was meant.
    inform("Data is saved :" + std::to_string(services().preferences.getInt(amountKey, 0)));
}

void DummyKuihManager::tamabahKuih() {
    auto& hud = GUIManager::the();
    // Comes before the check for a full stock, so without a gem the panel opens even when nothing
    // could be added.
    if (OtherData::gems() < 1) {
        hud.changePanel(hud.areyouSureGems);
        return inform("Not Enough Gems");
    }
    if (amountKuih == fullStock) return;
    amountKuih += fullStock;
    // Reached only after the stock was raised, so a refused refill doesn't touch the gems.
    hud.updatePlayerGems(refillValue, false);
}

// The store can't list its keys, so these are all that the game writes there.
void DummyKuihManager::deleteData() {
    using namespace GameSettings;
    // A new key in the preferences has to be added here too, or it outlives the deletion.
    for (auto key : {amountKey, "ShouldPromptRateApp", "NextPromptRateAppTime", MusicVolume.name, SoundVolume.name,
                     JoystickSensitivity.name, Language.name, DynamicJoystickControl.name, EnableCloudSync.name})
        services().preferences.remove(key);
}

void DummyKuihManager::testText() {
    if (gemsText) gemsText->words = std::to_string(OtherData::gems());
}

void Testingabc::describe(Type<Testingabc>& type) {
    type.field("container", &Testingabc::container)
        .field("sauceTemplates", &Testingabc::sauceTemplates)
        .method("Test", &Testingabc::test);
}

void Testing::describe(Type<Testing>& type) { type.field("abc", &Testing::abc).method("Test", &Testing::test); }

void MalayTutor::describe(Type<MalayTutor>& type) {
    type.field("lekorRaw", &MalayTutor::lekorRaw)
        .field("lekorCooked", &MalayTutor::lekorCooked)
        .method("MasakLekor", &MalayTutor::masakLekor)
        .method("LekorSiap", &MalayTutor::lekorSiap);
}

void ActiveOrDeactive::describe(Type<ActiveOrDeactive>& type) {
    type.field("cabbageRaw", &ActiveOrDeactive::cabbageRaw).method("ActiveIt", &ActiveOrDeactive::activeIt);
}

void DummyKuihManager::describe(Type<DummyKuihManager>& type) {
    using This = DummyKuihManager;
    type.field("kuih", &This::kuih)
        .field("plusButton", &This::plusButton)
        .field("stall", &This::stall)
        .field("refillValue", &This::refillValue)
        .field("gemsText", &This::gemsText)
        .method("TamabahKuih", &This::tamabahKuih)
        .method("DeleteData", &This::deleteData)
        .method("TestText", &This::testText);
}

}  // namespace prototypes
