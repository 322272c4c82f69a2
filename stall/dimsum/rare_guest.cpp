#include "stall/dimsum/rare_guest.h"

#include "engine/core/random.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "meta/services/daily/gift_behaviour.h"
#include "stall/engine/counter/dessert_tray.h"

namespace dimsum {

// Only the desserts that are there when the level starts tempt a rare guest.
void TeaHouseArrivals::started() {
    auto* tray = find<DessertTray>();
    rareMayCome = rareChance > 0 && tray && tray->left() > 0;
}

void TeaHouseArrivals::sendNext() {
    if (!rareMayCome || TutorialCore::tutorial || dice::between(0, 1) > rareChance) return EagerArrivals::sendNext();
    rareMayCome = false;
    seat("dimsum/rare-guest", plan.at(dice::whole(0, static_cast<int>(plan.size()))).dishType);
}

void TeaHouseArrivals::describe(Type<TeaHouseArrivals>& type) {
    type.base<EagerArrivals>()
        .startOrder(10)  // after the dessert tray has read its stock
        .field("rareChance", &TeaHouseArrivals::rareChance);
}

const std::vector<Look>& RareGuest::looks() const { return Looks::of("dimsum").special; }

void RareGuest::sitDown() {
    Guest::sitDown();
    dessert->open(arrivals->dessert.food, 0);
}

void RareGuest::dishServed() {
    if (!order().empty()) return;
    for (auto& part : bubble->object().children())  // only the wish for the dessert stays
        if (part.get() != bubble->hanging.get() && part->name() != "tail") part->setActive(false);
    bubble->hanging->position = {0.65f, -1.25f};  // beside the tail, which points at the guest
    bubble->hanging->get<Sprite>()->order = -1;   // the tail covers its edge
}

bool RareGuest::isFinished() const { return dessert->wasServed() ? Guest::isFinished() : !dessert->isOpen(); }

void RareGuest::settle() {
    arrivals->seats().release(object());
    if (!order().empty() || !dessert->wasServed()) return;

    Object& box = scenes::make("dimsum/gift");
    box.setWorldPosition(object().worldPosition() + Vec2{1.2f, 0.12f});  // on the counter, where the order hung
    arrivals->seats().give(seat, box);
    box.get<GiftBehaviour>()->collected.add(
        arrivals.get(), std::function<void()>([sender = arrivals.get(), &box] { sender->collected(box); }));
    SoundHandler::playSound("dimsum-gift");
}

bool GiftBox::tapped() {
    if (std::exchange(isOpened, true)) return false;
    object().get<GiftBehaviour>()->openGift();
    return true;
}

}  // namespace dimsum
