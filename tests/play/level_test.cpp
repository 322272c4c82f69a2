#include "devtools/play.h"
#include "save/profile/other_data.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/level/customer.h"

#include <gtest/gtest.h>

static CustomerCore* guest(int seat) {
    auto* object = find("Customer " + std::to_string(seat));
    return object ? object->get<CustomerCore>() : nullptr;
}
static bool isWaiting(int seat) { return guest(seat) && guest(seat)->isWaiting(); }

// Fills the plate on the first tray with what a guest wants most.
static void cook(Play& play, int seat) {
    static const std::map<std::string, std::string> baskets{
        {"nasilemak", "NasiLemak"}, {"sambal", "Sambal"}, {"timun", "Timun"}, {"telurrebus", "TelurRebus"}};
    play.tap("Tray 1");
    for (auto& food : guest(seat)->order().at(0).dishesOrdered) play.drag(baskets.at(food), "Plate 1");
}

TEST(Level, AServedGuestPaysATipAndKeepsTheSeatUntilTheCoinsAreTaken) {
    Play play{"CookingScene", Level{2}};
    play.waitUntil([] { return isWaiting(1); });
    cook(play, 1);
    play.drag("Plate 1", "Customer 1").wait(1);
    EXPECT_FALSE(find("Plate 1"));
    EXPECT_FALSE(isWaiting(1));
    EXPECT_EQ(OtherData::moneyCollect(), 0);
    EXPECT_TRUE(GameplayData::emptySeat01);
    play.tap("Money 1").tap("Money 1").wait(1);
    EXPECT_EQ(OtherData::moneyCollect(), 7 + 4);
    EXPECT_FALSE(GameplayData::emptySeat01);
}
