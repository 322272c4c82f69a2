#include "devtools/play.h"
#include "engine/core/random.h"
#include "meta/map/map_characters.h"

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
