#include "devtools/play.h"
#include "engine/core/random.h"
#include "engine/draw/sprite.h"
#include "engine/input/finger.h"
#include "engine/scene/scene_file.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/counter/cooker.h"
#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/plate.h"
#include "stall/engine/counter/touch.h"

#include <gtest/gtest.h>

struct AnyCounter : testing::TestWithParam<const char*> {};
INSTANTIATE_TEST_SUITE_P(Of, AnyCounter, testing::Values("CookingScene", "BreakfastScene"));

TEST_P(AnyCounter, LosesAndDoublesNothingWhateverIsTouched) {
    dice::seed(7);
    Play play{GetParam(), Level{30}};
    find("Level")->setActive(false);
    std::vector<std::string> things;
    auto list = [&] {
        things.clear();
        for (auto* part : World::the().all<CounterPart>()) things.push_back(part->object().name());
    };
    auto any = [&] { return things[dice::whole(0, things.size())]; };
    for (int i = 0; i < 1500; ++i) {
        list();
        switch (dice::whole(0, 12)) {
        case 0: play.hold(any()).moveTo(any()), finger::cancel(); break;
        case 1: play.hold(any()).moveTo(any()), Time::setScale(0), play.wait(0.1f).release(), Time::setScale(1); break;
        case 2:
            play.hold(any()).moveTo(any()), find("TouchManager")->setActive(false), play.wait(0.1f).release();
            break;
        case 3: play.wait(dice::whole(1, 9)); break;
        case 4:
        case 5: play.tap(any()); break;
        default: play.drag(any(), any());
        }
        for (auto* stock : World::the().all<DessertTray>()) stock->closeDessertPanel();
        for (auto& root : World::the().roots())
            if (auto* touch = root->getBelow<TouchManager>()) touch->object().setActive(true);
    }
    play.wait(4);
    EXPECT_TRUE(World::the().all<Portion>().empty());
    int taken = 0;
    for (int place = 1; place <= 4; ++place)
        taken += GameplayData::hasplate(place) == GameplayData::PlateState::justplate;
    EXPECT_EQ(World::the().all<Plate>().size(), taken);
    for (auto* utensil : World::the().all<Cooker>())
        EXPECT_EQ(utensil->isEmpty(), utensil->object().get<Sprite>()->drawing.ends_with("-empty"))
            << utensil->object().name();
    for (auto* thing : World::the().all<Draggable>()) {
        EXPECT_LT((thing->object().worldPosition() - thing->home).length(), 0.01f) << thing->object().name();
        EXPECT_NEAR(thing->object().scale.x, thing->object().scale.y, 0.001f) << thing->object().name();
    }
    play.hold("Ayam");
    scenes::open(GetParam());
    play.wait(0.1f).release();
}
