/*
 * Watches the people who walk about the map in the running MainMenu scene, sampling their
 * positions and bubbles at short steps. The first test follows one walker, the second measures the
 * bubbles on the screen, and the third asks a spawner for one more person and tries its parts
 * alone.
 */
#include "meta/map/map_characters.h"
#include "devtools/play.h"
#include "engine/core/random.h"
#include "engine/draw/view.h"
#include "engine/input/picking.h"
#include "hud/gui_manager.h"

#include <gtest/gtest.h>

TEST(PeopleOnTheMap, StrollFromPlaceToPlaceAndTalk) {
    // A fixed seed makes the walks repeatable, as the counts at the end depend on chance.
    dice::seed(4);
    Play play{"MainMenu"};
    auto people = World::the().all<MapWalker>();
    ASSERT_FALSE(people.empty());
    auto points = World::the().all<RoadPoint>();
    auto* one = people[0];

    int rests = 0, words = 0, looksBack = 0;
    Vec2 last;
    for (int i = 0; i < 3000; ++i) {
        play.wait(0.1f);
        Vec2 now = one->object().worldPosition();
        bool moves = i && now != last;
        auto isHere = [&](auto* point) { return (point->pos() - now).length() < 0.001f; };
        EXPECT_TRUE(moves || std::ranges::any_of(points, isHere)) << "it rests at one of the places";
        // A step lasts 0.1 s; the 0.11 leaves a tenth for rounding, yet a jump would be noticed.
        EXPECT_TRUE(i == 0 || (now - last).length() <= one->moveSpeed * 0.11f);
        rests += !moves;
        looksBack += one->body->drawing == one->look().back;
        words += one->messageText->object().isActive();
        last = now;
    }
    EXPECT_GT(rests, 100);
    EXPECT_GT(words, 20);
    EXPECT_GT(looksBack, 20) << "it also goes up the map";
}

TEST(PeopleOnTheMap, TalkWhereThePlayerCanReadIt) {
    Play play{"MainMenu"};
    // Counts the bubbles whose middle is on the screen and checks that each lies wholly between
    // the left side and the column of buttons.
    auto countBubbles = [&] {
        int bubbles = 0;
        float buttons = picking::placeOf(*find("TasksButton")).x - 50 * view::pixel();
        for (auto* one : World::the().all<MapWalker>()) {
            Object& bubble = *one->messageText->object().parent();
            float x = view::toScreen(bubble.worldPosition()).x;
            if (!bubble.isActive() || x < 0 || x > view::screen().x) continue;
            ++bubbles;
            Vec2 half{bubble.get<Sprite>()->size.x / 2 * bubble.pixel(), 0};
            EXPECT_GE(view::toScreen(bubble.matrix()(half * -1)).x, -1);
            EXPECT_LE(view::toScreen(bubble.matrix()(half)).x, buttons);
        }
        return bubbles;
    };
    int talks = 0;
    // Goes on after 1000 rounds until a bubble is visible, so that the panel below opens while
    // somebody talks and has something to hide.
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

TEST(PeopleOnTheMap, OneMoreComesWhenAskedFor) {
    Play play{"MainMenu"};
    auto before = World::the().all<MapWalker>().size();
    find<WalkerSpawner>()->spawn = true;
    play.wait(1);
    EXPECT_EQ(World::the().all<MapWalker>().size(), before + 1);

    WalkerLook look{.messages = {"Street_1", "Street_2"}};
    // Messages are keys of texts, counted from 0, and come back translated.
    EXPECT_EQ(look.getMessageAtIndex(1), "Have you eaten?");
    WalkerSpawner& nowhere = World::the().add("spawner").add<WalkerSpawner>();
    nowhere.object().position = {3, 1};
    // Without any spawn points it falls back on its own position.
    EXPECT_EQ(nowhere.getSpawnPoint(), (Vec2{3, 1}));
}
