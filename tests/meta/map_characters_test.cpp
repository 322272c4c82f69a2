#include "meta/map/map_characters.h"
#include "devtools/play.h"
#include "engine/core/random.h"
#include "engine/draw/view.h"
#include "engine/input/picking.h"
#include "hud/gui_manager.h"

#include <gtest/gtest.h>

TEST(PeopleOnTheMap, StrollFromPlaceToPlaceAndTalk) {
    dice::seed(4);
    Play play{"MainMenu"};
    auto people = World::the().all<CharacterBehaviour_Map>();
    ASSERT_EQ(people.size(), 3u);
    auto* one = people[0];
    EXPECT_NE(one->look, people[1]->look);

    int rests = 0, words = 0, looksBack = 0;
    Vec2 last;
    for (int i = 0; i < 3000; ++i) {
        play.wait(0.1f);
        Vec2 now = one->object().position;
        bool moves = i && now != last;
        EXPECT_TRUE(moves || std::ranges::count(one->way, now)) << "it rests at one of its places";
        EXPECT_TRUE(i == 0 || (now - last).length() <= one->moveSpeed * 0.11f);
        rests += !moves;
        looksBack += one->body->drawing == one->look + "-back";
        words += one->messageText->object().isActive();
        last = now;
    }
    EXPECT_GT(rests, 100);
    EXPECT_GT(words, 20);
    EXPECT_GT(looksBack, 20) << "it also goes up the map";
}

TEST(PeopleOnTheMap, TalkWhereThePlayerCanReadIt) {
    Play play{"MainMenu"};
    auto countBubbles = [&] {
        int bubbles = 0;
        float buttons = picking::placeOf(*find("GemFree")).x - 50 * view::pixel();
        for (auto* one : World::the().all<CharacterBehaviour_Map>()) {
            Object& bubble = *one->messageText->object().parent();
            if (!bubble.isActive()) continue;
            ++bubbles;
            Vec2 half{bubble.get<Sprite>()->size.x / 2 * bubble.pixel(), 0};
            EXPECT_GE(view::toScreen(bubble.matrix()(half * -1)).x, -1);
            EXPECT_LE(view::toScreen(bubble.matrix()(half)).x, buttons);
        }
        return bubbles;
    };
    int talks = 0;
    for (int i = 0; i < 1000 || !countBubbles(); ++i) {
        play.wait(0.3f);
        talks += countBubbles();
    }
    EXPECT_GT(talks, 20);
    play.tap("Kitchen");
    for (int i = 0; i < 300; ++i) {
        play.wait(0.3f);
        EXPECT_EQ(countBubbles(), 0) << "nobody talks behind a panel";
    }
}
