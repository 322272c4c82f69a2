/*
 * Runs a NewGUIManager through opening, turning back half way and closing. One toggle drives both
 * a sliding and a fading panel, and the test steps the frames itself, so positions can be checked
 * in mid-movement.
 */
#include "meta/map/sliding_panels.h"
#include "engine/draw/sprite.h"
#include "engine/game.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

TEST(SlidingPanels, ComeAndGoTogether) {
    auto& panels = World::the().add("panels").add<NewGUIManager>();
    Object& levels = World::the().add("levels");
    Object& behind = World::the().add("behind");
    auto& picture = behind.add<Sprite>();
    panels.levelSelectPanel.panel = levels;
    panels.levelSelectPanel.transition = Transition::Slide;
    panels.levelSelectPanel.position = {20, 0};
    panels.blockPanel.panel = behind;
    panels.blockPanel.transition = Transition::Fade;
    panels.blockPanel.alpha = 0.5f;
    panels.levelSelect = panels.block = true;
    auto wait = [&](int frames) {
        while (frames--) game::frame(0.05);
    };

    wait(1);
    // One frame is enough to put both panels in their closed state: the slider at its offset of
    // 20, the fader fully transparent.
    EXPECT_EQ(levels.position.x, 20);
    EXPECT_EQ(picture.colour.a, 0);
    panels.toggles = true;
    wait(3);
    float onItsWay = levels.position.x;
    EXPECT_TRUE(onItsWay > 5 && onItsWay < 15) << onItsWay;
    panels.toggles = true;
    wait(1);
    EXPECT_GT(levels.position.x, onItsWay) << "it turns round where it is";
    panels.toggles = true;
    wait(60);
    EXPECT_EQ(levels.position.x, 0);
    // Half of 255 is 127.5, which is rounded up to 128.
    EXPECT_EQ(picture.colour.a, 128);
    panels.toggles = true;
    wait(60);
    EXPECT_EQ(levels.position.x, 20);
    EXPECT_EQ(picture.colour.a, 0);
}
