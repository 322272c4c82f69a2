/*
 * Runs the shop of the dining room, where paying for a thing and getting it are separate steps. A
 * tap on a thing, or on its entry in the list, ends in detectImage(), which sets item and
 * chosenThing; the price shown and buy() depend on item. buy() takes the payment, marks the item
 * as upgrading and notes the time, but the level rises in finishUpgrade(), when the player
 * collects. initializeUpgrade() redraws the room from the stall's table, so it has to run after a
 * change of level or state.
 */
#include "stall/engine/shops/interior_shop.h"

#include "engine/core/named.h"
#include "engine/scene/world.h"
#include "foundation/date_time.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/other_data.h"
#include "tables/stalls.h"

// A tutorial speaks of the first thing only.
static bool isForbidden(const UpgradeItem& item, const StallTable& table) {
    // Compares addresses, so the item must be a reference into the table itself; a copy of the
    // first item would count as forbidden.
    return TutorialCore::tutorial && &item != &table.upgradeInteriorItem[0];
}

void InteriorShop::started() {
    for (auto* thing : World::the().all<InteriorThing>()) listen(*thing);
    payment->buyEvent.add(this, &InteriorShop::buy);
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { showTexts(); });
    initializeUpgrade(false);
}

void InteriorShop::listen(InteriorThing& thing) {
    auto on = [this](Button& button, std::function<void()> act) { button.onClick.add(this, std::move(act)); };
    on(*thing.object().get<Button>(), [this, &thing] { detectImage(thing); });
    on(*thing.info, [this] { btnInfo(); });
    on(*thing.upgradeButton, [this] { buyAtOnce(); });
    on(*thing.collect, [this, &thing] { finishUpgrade(thing); });
}

// Words are set while things are drawn, so a new language means drawing again: the room, the open
// panel and, if its window is up, the list.
void InteriorShop::showTexts() {
    initializeUpgrade(false);
    if (chosenThing) detectImage(*chosenThing);
    if (info->isActive()) showInfo();
}

// The object's name is the link between scene and table. The result is null where the table has no
// such item, and callers must expect that.
static const UpgradeItem* itemOf(const InteriorThing& thing) {
    return findNamed(StallTable::here().upgradeInteriorItem, thing.object().name());
}

// Shows what stands in the room already, and what is being built.
void InteriorShop::initializeUpgrade(bool effect) {
    for (auto* thing : World::the().all<InteriorThing>()) {
        auto* its = itemOf(*thing);
        if (!its) continue;
        int level = its->level();
        // While it is being built the thing itself takes no tap; the collect button in its waiting
        // bar does.
        thing->object().get<Button>()->interactable = !its->upgrading() && isForSale(*its);
        thing->waitingBar->setActive(its->upgrading());
        showMore(*thing->more, *its);
        if (thing->guests) thing->guests->setActive(level > 0);
        if (level == 0) continue;
        // Level 1 shows entry 0. If looks is used at all it needs a drawing for each level, since
        // at() throws beyond its end.
        thing->image->drawing = thing->looks.empty() ? its->upgradeStat[level - 1].sprite : thing->looks.at(level - 1);
        motion::fade(*thing->image, 1, 0.1f);
        if (!effect) continue;
        Object& stars = World::the().copy(*sparkle, &thing->object());
        stars.setActive(true);
        stars.destroy(1);
    }
    patienceText->words = "+" + toText(StallTable::here().morePatience()) + " s";
}

// A thing can be better, now or with a later level.
void InteriorShop::showMore(Object& sign, const UpgradeItem& thing) const {
    // Three cases: nothing while it is being built or has no next step, a lock with the level that
    // brings it, or an arrow that calls for attention.
    bool isLocked = !isForSale(thing);
    sign.setActive(!thing.upgrading() && thing.nextStep());
    sign.get<Sprite>()->drawing = isLocked ? "lock" : "icon-up";
    sign.getBelow<Text>()->words = isLocked ? levelOf(thing) : "";
    if (sign.isActive() && !isLocked) moves::callAttention(sign);
}

void InteriorShop::detectImage(InteriorThing& thing) {
    auto* its = itemOf(thing);
    if (!its || isForbidden(*its, StallTable::here())) return;
    // Must come before item changes, because leaveThing reads the level of the old item to decide
    // whether the old image turns faint. If the same thing is tapped again, its image is made full
    // again below.
    leaveThing();
    item = its;
    chosenThing = thing;
    chosenThing->image->colour.a = 255;
    chosenThing->panel->setActive(true);
    moves::openPanel(*chosenThing->panel);
    auto* step = item->nextStep();
    // sellsAtOnce reads item, set above, and is true only if there is a next step; so the price
    // below is never read from a null step. Without a price the button says "Upgrade" or, after
    // the last step, "Max Level".
    bool showsPrice = !TutorialCore::tutorial && sellsAtOnce();
    Button& button = *thing.upgradeButton;
    button.interactable = step;
    button.object().child("price")->get<Text>()->words =
        showsPrice ? toText(step->price) : LocalizationManager::localize(step ? "Upgrade" : "Max Level");
    button.object().child("coin")->setActive(showsPrice);
}

// What is not bought yet becomes faint again.
void InteriorShop::leaveThing() {
    if (!chosenThing) return;
    chosenThing->panel->setActive(false);
    if (item->level() == 0) chosenThing->image->colour.a = 128;
    // item is kept on purpose of the list: btnInfo and showInfo still need to know what was chosen
    // last.
    chosenThing = nullptr;
}

void InteriorShop::btnInfo() {
    if (!item) return;
    info->setActive(true);
    moves::openPanel(*info);
    showInfo();
}

void InteriorShop::showInfo() {
    for (auto& entry : spacer->children()) entry->destroy();
    std::vector<const UpgradeItem*> things;
    // With B chosen among A, B and C the list reads B, A, C; with keepsOrder it stays A, B, C.
    for (auto& one : StallTable::here().upgradeInteriorItem)
        things.insert(&one == item && !keepsOrder ? things.begin() : things.end(), &one);
    for (auto* one : things) {
        Object& entry = World::the().copy(*itemButton, spacer.get());
        entry.rename(one->name + " entry");
        auto& button = *entry.get<ItemButton>();
        button.show(*one);
        if (!isForSale(*one)) button.showLocked(*one);
        entry.get<Button>()->interactable = !one->upgrading() && isForSale(*one);
        // one points into the stall's table and not into the local vector, so it outlives this
        // call.
        entry.get<Button>()->onClick.add(this,
                                         std::function<void()>([this, one, &button] { inputInfo(*one, button); }));
        entry.setActive(true);
        // Opens the list with the details and the offer of the chosen item already filled in.
        if (one == item) inputInfo(*one, button);
    }
    scroll->scrollTo(0);
}

// Seconds that guests wait longer after its next step; an earlier step may cease to count for it.
static float gainOf(const UpgradeItem& item) {
    // With patienceSteps 2 and level 3 the index is 1, so the benefit of the second step is taken
    // off the gain. At level 1 the index is -1 and the next benefit counts in full.
    if (!item.nextStep()) return 0;
    int dropped = item.level() - StallTable::here().shops.patienceSteps;
    return item.nextStep()->benefit - (dropped >= 0 ? item.upgradeStat[dropped].benefit : 0);
}

// With gainText the seconds follow the translated words; without it they are put into the sentence
// "Patience_Benefit", so a language can place them where it needs them.
std::string InteriorShop::promise(const UpgradeItem& thing) const {
    if (!gainText.empty()) return LocalizationManager::localize(gainText) + " " + toText(gainOf(thing));
    return withValues(LocalizationManager::localize("Patience_Benefit"), {toText(gainOf(thing))});
}

// Leaves before anything changes if the tutorial forbids the item, so highlight and offer stay
// with the earlier choice.
void InteriorShop::inputInfo(const UpgradeItem& chosen, ItemButton& button) {
    if (isForbidden(chosen, StallTable::here())) return;
    highlight.put(*button.object().get<Sprite>());
    // detectImage makes this the shop's item, which buy() works on. Without it the window would
    // offer one thing and sell another.
    for (auto* thing : World::the().all<InteriorThing>())
        if (itemOf(*thing) == &chosen) detectImage(*thing);
    infoItem->show(chosen);
    auto* step = chosen.nextStep();
    infoText->words = step ? promise(chosen) : LocalizationManager::localize("Max");
    payment->offer(step, true, TutorialCore::tutorial);
}

bool InteriorShop::sellsAtOnce() const {
    auto* step = item ? item->nextStep() : nullptr;
    // A step that needs coins and gems together is never sold at once, whatever coinsAtOnce says,
    // because this way pays with coins alone.
    return step && !step->both && (coinsAtOnce || StallTable::here().shops.payment == Payment::twoButtons);
}

// Where the way to pay is chosen first, or gems are due as well, the button on the thing opens the list.
void InteriorShop::buyAtOnce() {
    if (TutorialCore::tutorial) return;
    if (sellsAtOnce())
        buy(UpgradeMethod::Coin);
    else
        btnInfo();
}

void InteriorShop::buy(UpgradeMethod method) {
    // An item that is being built gives no step, so a second purchase before it is collected does
    // nothing.
    auto* step = item && !item->upgrading() ? item->nextStep() : nullptr;
    bool isGift = TutorialCore::tutorial;
    if (!step) return;
    // A player who lacks both is sent for the gems first.
    if (method == UpgradeMethod::CoinGem && OtherData::gems() < step->gems) method = UpgradeMethod::Gem;
    // In a tutorial an empty UpgradeStat is paid instead of the real step. If pay() says no,
    // nothing has been changed yet: the state and the timer are set only below.
    if (!PaymentPanel::pay(isGift ? UpgradeStat{} : *step, method)) return;
    const StallTable& table = StallTable::here();
    item->upgrading() = true;
    // The start is kept in whole seconds, under a name that finishUpgrade builds in the same way
    // to delete the record.
    table.timers().setUpgradeTimeRecords(table.timerName(*item), std::floor(DateTimeHelper::unixNow()));
    closeInfo();
    // The level hasn't risen yet, so after a first purchase the image turns faint again and stays
    // so until it is collected.
    leaveThing();
    initializeUpgrade(false);
    SoundHandler::playSound(Sound::upgrade);
}

void InteriorShop::finishUpgrade(InteriorThing& thing) {
    auto* its = itemOf(thing);
    // The flag is cleared right below, so a second tap on collect ends here and can't raise the
    // level twice.
    if (!its || !its->upgrading()) return;
    its->upgrading() = false;
    // Has to come before initializeUpgrade(true), which picks the drawing by level; the other way
    // round the room would still show the old look.
    build(*its);
    StallTable::here().timers().deleteUpgradeTimeRecords(StallTable::here().timerName(*its));
    celebrate(*thing.sparking);
    SoundHandler::playSound(Sound::upgrade);
    initializeUpgrade(true);
    collected();
}

void InteriorShop::close() {
    // During a tutorial the window stays open; buy() still closes it, as it calls closeInfo
    // directly.
    if (!TutorialCore::tutorial) closeInfo();
}

void InteriorShop::closeInfo() {
    // The window is switched off only when the closing motion has ended, else the motion would not
    // be seen.
    moves::closePanel(*info).then([this] { info->setActive(false); });
}

void InteriorShop::changeScene(std::string name) {
    // A tutorial stays in its scene: whatever name is asked for, just the panel is closed.
    if (TutorialCore::tutorial) return GUIManager::the().closePanel();
    for (auto* thing : World::the().all<InteriorThing>()) thing->waitingBar->setActive(false);
    GUIManager::the().openScene(sceneHere(name));
}

// guests is the one reference marked optional here, which is why initializeUpgrade tests it before
// use and not the others.
void InteriorThing::describe(Type<InteriorThing>& type) {
    type.field("image", &InteriorThing::image, "the thing as it stands there; faint until it is bought")
        .field("panel", &InteriorThing::panel, "what a tap shows")
        .field("info", &InteriorThing::info, "in that panel: opens the list")
        .field("upgradeButton", &InteriorThing::upgradeButton, "in that panel; its first part is the price")
        .field("waitingBar", &InteriorThing::waitingBar, "while it is being built")
        .field("collect", &InteriorThing::collect, "in the waiting bar")
        .field("sparking", &InteriorThing::sparking, "when it is done")
        .field("more", &InteriorThing::more, "says that it can be better")
        .field("guests", &InteriorThing::guests, "who come for it", {.optional = true})
        .field("looks", &InteriorThing::looks, "drawings after each step; none: as in the list",
               {.missing = missingDrawing});
}

// The methods are registered as "Close" and "ChangeScene", so renaming the C++ members doesn't
// change those names.
void InteriorShop::describe(Type<InteriorShop>& type) {
    type.field("info", &InteriorShop::info, "the window with the list")
        .field("infoItem", &InteriorShop::infoItem, "the chosen item in that window")
        .field("infoText", &InteriorShop::infoText, "what its next step does")
        .field("payment", &InteriorShop::payment)
        .field("itemButton", &InteriorShop::itemButton, "an entry to copy")
        .field("spacer", &InteriorShop::spacer, "where the copies go")
        .field("scroll", &InteriorShop::scroll)
        .field("sparkle", &InteriorShop::sparkle, "to copy onto what is finished")
        .field("patienceText", &InteriorShop::patienceText, "what all things do together")
        .field("coinsAtOnce", &InteriorShop::coinsAtOnce)
        .field("keepsOrder", &InteriorShop::keepsOrder)
        .field("gainText", &InteriorShop::gainText)

        .method("Close", &InteriorShop::close)
        .method("ChangeScene", &InteriorShop::changeScene);
}
