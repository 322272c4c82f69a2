#include "stall/engine/shops/interior_shop.h"

#include "engine/core/named.h"
#include "engine/motion/moves.h"
#include "engine/scene/world.h"
#include "foundation/date_time.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/other_data.h"
#include "tables/stalls.h"

// A tutorial speaks of the first thing only.
static bool isForbidden(const UpgradeItem& item, const StallTable& table) {
    return TutorialCore::tutorial && &item != &table.upgradeInteriorItem[0];
}

void UpgradeInteriorManager::started() {
    for (auto* thing : World::the().all<InteriorUpgradeButton>()) listen(*thing);
    initializeUpgrade(false);
}

void UpgradeInteriorManager::listen(InteriorUpgradeButton& thing) {
    auto on = [this](Button& button, std::function<void()> act) { button.onClick.add(this, std::move(act)); };
    on(*thing.object().get<Button>(), [this, &thing] { detectImage(thing); });
    on(*thing.info, [this] { btnInfo(); });
    on(*thing.upgradeButton, [this] { buyAtOnce(); });
    on(*thing.collect, [this, &thing] { finishUpgrade(thing); });
}

static const UpgradeItem* itemOf(const InteriorUpgradeButton& thing) {
    return findNamed(StallTable::here().upgradeInteriorItem, thing.object().name());
}

// Shows what stands in the room already, and what is being built.
void UpgradeInteriorManager::initializeUpgrade(bool effect) {
    float patience = 0;
    for (auto* thing : World::the().all<InteriorUpgradeButton>()) {
        auto* its = itemOf(*thing);
        if (!its) continue;
        int level = its->level();
        for (int step = 0; step < level; ++step) patience += its->upgradeStat[step].benefit;
        thing->object().get<Button>()->interactable = !its->upgrading();
        thing->waitingBar->setActive(its->upgrading());
        thing->more->setActive(!its->upgrading() && its->nextStep());
        if (thing->more->isActive()) moves::callAttention(*thing->more);
        if (thing->guests) thing->guests->setActive(level > 0);
        if (level == 0) continue;
        thing->image->drawing = thing->looks.empty() ? its->upgradeStat[level - 1].sprite : thing->looks.at(level - 1);
        motion::fade(*thing->image, 1, 0.1f);
        if (!effect) continue;
        Object& stars = World::the().copy(*sparkle, &thing->object());
        stars.setActive(true);
        stars.destroy(1);
    }
    patienceText->words = "+" + toText(patience) + " s";
}

void UpgradeInteriorManager::detectImage(InteriorUpgradeButton& thing) {
    auto* its = itemOf(thing);
    if (!its || isForbidden(*its, StallTable::here())) return;
    leaveThing();
    item = its;
    imgvisible = thing;
    imgvisible->image->colour.a = 255;
    imgvisible->panel->setActive(true);
    moves::openPanel(*imgvisible->panel);
    auto* step = item->nextStep();
    Button& buy = *thing.upgradeButton;
    buy.interactable = step;
    buy.object().child(0)->get<Text>()->words = step ? toText(step->price) : LocalizationManager::localize("Max Level");
    buy.object().child(1)->setActive(step);
    TutorialCore::advance("FirstTimeInterior", 1, 2, "UpgradeInterior");
}

// What is not bought yet becomes faint again.
void UpgradeInteriorManager::leaveThing() {
    if (!imgvisible) return;
    imgvisible->panel->setActive(false);
    if (item->level() == 0) imgvisible->image->colour.a = 128;
    imgvisible = nullptr;
}

void UpgradeInteriorManager::btnInfo() {
    if (!item) return;
    info->setActive(true);
    moves::openPanel(*info);
    showInfo();
    TutorialCore::advance("FirstTimeInterior", 2, 3, "UpgradeInterior");
}

void UpgradeInteriorManager::showInfo() {
    for (auto& entry : spacer->children()) entry->destroy();
    std::vector<const UpgradeItem*> things{item};
    for (auto& one : StallTable::here().upgradeInteriorItem)
        if (&one != item) things.push_back(&one);
    for (auto* one : things) {
        Object& entry = World::the().copy(*itemButton, spacer.get());
        entry.rename(one->name + " entry");
        auto& button = *entry.get<ItemButton>();
        button.show(*one);
        entry.get<Button>()->interactable = !one->upgrading();
        entry.get<Button>()->onClick.add(this,
                                         std::function<void()>([this, one, &button] { inputInfo(*one, button); }));
        entry.setActive(true);
        if (one == item) inputInfo(*one, button);
    }
    scroll->scrollTo(0);
}

void UpgradeInteriorManager::inputInfo(const UpgradeItem& chosen, ItemButton& button) {
    if (isForbidden(chosen, StallTable::here())) return;
    highlight.put(*button.object().get<Sprite>());
    for (auto* thing : World::the().all<InteriorUpgradeButton>())
        if (itemOf(*thing) == &chosen) detectImage(*thing);
    infoItem->show(chosen);
    auto* step = chosen.nextStep();
    infoText->words = step ? LocalizationManager::localize(step->description) + " " + toText(step->benefit)
                           : LocalizationManager::localize("Max");
    if (step) priceText->words = toText(step->price), gemText->words = std::to_string(step->gems);
    showOffer(*upgradeButtonMoney, step);
    showOffer(*upgradeButtonGems, step);
}

void UpgradeInteriorManager::buyAtOnce() {
    if (!TutorialCore::tutorial) btnUpgrade();
}

void UpgradeInteriorManager::btnUpgrade() {
    auto* step = item && !item->upgrading() ? item->nextStep() : nullptr;
    if (!step) return;
    auto& hud = GUIManager::the();
    if (!TutorialCore::tutorial) {  // which makes a present of it
        if (OtherData::totalMoney() < step->price) return hud.changePanel(hud.areyouSureCoins);
        hud.updatePlayerTotalMoney(step->price, false);
    }
    startUpgrade();
}

void UpgradeInteriorManager::gemUpgrade() {
    auto* step = item && !item->upgrading() ? item->nextStep() : nullptr;
    if (step && GUIManager::the().buyWithGems(step->gems)) startUpgrade();
}

void UpgradeInteriorManager::startUpgrade() {
    item->upgrading() = true;
    item->save().setUpgradeTimeRecords(item->name, std::floor(DateTimeHelper::unixNow()));
    closeInfo();
    leaveThing();
    initializeUpgrade(false);
    SoundHandler::playSound(Sound::upgrade);
    TutorialCore::advance("FirstTimeInterior", 3, 4, "UpgradeInterior");
}

void UpgradeInteriorManager::finishUpgrade(InteriorUpgradeButton& thing) {
    auto* its = itemOf(thing);
    if (!its || !its->upgrading()) return;
    its->upgrading() = false;
    ++its->level();
    its->save().deleteUpgradeTimeRecords(its->name);
    celebrate(*thing.sparking);
    SoundHandler::playSound(Sound::upgrade);
    initializeUpgrade(true);
    collected();
}

void UpgradeInteriorManager::close() {
    if (!TutorialCore::tutorial) closeInfo();
}

void UpgradeInteriorManager::closeInfo() {
    moves::closePanel(*info).then([this] { info->setActive(false); });
}

void UpgradeInteriorManager::changeScene(std::string name) {
    if (TutorialCore::tutorial) return GUIManager::the().closePanel();
    for (auto* thing : World::the().all<InteriorUpgradeButton>()) thing->waitingBar->setActive(false);
    GUIManager::the().openScene(sceneHere(name));
}

void InteriorUpgradeButton::describe(Type<InteriorUpgradeButton>& type) {
    type.field("image", &InteriorUpgradeButton::image, "the thing as it stands there; faint until it is bought")
        .field("panel", &InteriorUpgradeButton::panel, "what a tap shows")
        .field("info", &InteriorUpgradeButton::info, "in that panel: opens the list")
        .field("upgradeButton", &InteriorUpgradeButton::upgradeButton, "in that panel; its first part is the price")
        .field("waitingBar", &InteriorUpgradeButton::waitingBar, "while it is being built")
        .field("collect", &InteriorUpgradeButton::collect, "in the waiting bar")
        .field("sparking", &InteriorUpgradeButton::sparking, "when it is done")
        .field("more", &InteriorUpgradeButton::more, "says that it can be better")
        .field("guests", &InteriorUpgradeButton::guests, "who come for it")
        .field("looks", &InteriorUpgradeButton::looks, "drawings after each step; none: as in the list");
}

void UpgradeInteriorManager::describe(Type<UpgradeInteriorManager>& type) {
    type.field("info", &UpgradeInteriorManager::info, "the window with the list")
        .field("infoItem", &UpgradeInteriorManager::infoItem, "the chosen item in that window")
        .field("infoText", &UpgradeInteriorManager::infoText, "what its next step does")
        .field("priceText", &UpgradeInteriorManager::priceText)
        .field("gemText", &UpgradeInteriorManager::gemText)
        .field("upgradeButtonMoney", &UpgradeInteriorManager::upgradeButtonMoney,
               "its first part is the caption, the second the price")
        .field("upgradeButtonGems", &UpgradeInteriorManager::upgradeButtonGems)
        .field("itemButton", &UpgradeInteriorManager::itemButton, "an entry to copy")
        .field("spacer", &UpgradeInteriorManager::spacer, "where the copies go")
        .field("scroll", &UpgradeInteriorManager::scroll)
        .field("sparkle", &UpgradeInteriorManager::sparkle, "to copy onto what is finished")
        .field("patienceText", &UpgradeInteriorManager::patienceText, "what all things do together")
        .method("BtnUpgrade", &UpgradeInteriorManager::btnUpgrade)
        .method("GemUpgrade", &UpgradeInteriorManager::gemUpgrade)
        .method("Close", &UpgradeInteriorManager::close)
        .method("ChangeScene", &UpgradeInteriorManager::changeScene);
}
