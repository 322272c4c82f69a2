/*
 * Paints small scenes into a Painter and judges them by their pixels. box() puts a sprite into the
 * shared world, at() reads the colour at one place, and painted() finds the rectangle around all
 * that is not black; both show the stage first, so a test can change a field and look again. Later
 * tests check that painting only the changes gives the same picture as painting everything, and
 * when pages of drawings are held or let go.
 */
#include "engine/draw/stage.h"
#include "engine/draw/group.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/draw/view.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

namespace {

const Colour red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, black{0, 0, 0};

// A screen of half the reference size, whose canvas is measured in reference pixels from its middle.
struct StageTest : testing::Test {
    // One pixel here is two reference pixels, which is why the checks below allow differences of 2
    // or 4. The painter stands before the stage, which is built from it.
    Painter painter{Size{960, 540}};
    Stage stage{painter};
    Object& canvas = World::the().add("canvas");

    StageTest() {
        canvas.add<Canvas>();
        // painted() takes black for the background, so a black sprite would not be found.
        stage.behind = black;
    }
    ~StageTest() override { World::the().clear(); }

    Sprite& box(Object* parent, Vec2 place, Vec2 size, Colour colour) {
        auto& object = World::the().add("box", parent);
        object.position = place;
        auto& sprite = object.add<Sprite>();
        sprite.size = size;
        sprite.colour = colour;
        return sprite;
    }
    // Around all that differs from the background, in reference pixels from the middle, y up.
    Rect painted() {
        stage.show();
        Picture picture = painter.picture();
        // The edges start crossed over. When nothing is painted, the width comes out as (0 - 960)
        // * 2, below zero, and ParticlesFlyOffAndAreGone relies on that.
        int left = 960, right = 0, top = 540, bottom = 0;
        for (int y = 0; y < 540; ++y)
            for (int x = 0; x < 960; ++x)
                if (picture.at(x, y) != black) {
                    left = std::min(left, x), right = std::max(right, x + 1);
                    top = std::min(top, y), bottom = std::max(bottom, y + 1);
                }
        // Rows count downwards, so the lowest one gives y. Columns 380 to 430 and rows 245 to 295
        // become x = 380 * 2 - 960 = -200, y = 540 - 295 * 2 = -50, and a size of 100 by 100.
        return {left * 2.f - 960, 540 - bottom * 2.f, (right - left) * 2.f, (bottom - top) * 2.f};
    }
    Colour at(Vec2 place) {
        stage.show();
        // The other way round: {150, 0} is the pixel 480 + 75 = 555, 270.
        return painter.readPixel(480 + int(place.x / 2), 270 - int(place.y / 2));
    }
};

}  // namespace

TEST_F(StageTest, LayerThenOrderThenPlaceInTheHierarchyTellsWhatIsOnTop) {
    auto& first = box(&canvas, {}, {200, 200}, red);
    auto& second = box(&canvas, {}, {200, 200}, green);
    auto& street = box(nullptr, {}, {400, 400}, blue);
    EXPECT_EQ(at({}), green);
    // The street came last but is not on the canvas, so it lies beneath both and shows only
    // outside their 200 by 200.
    EXPECT_EQ(at({150, 0}), blue);
    first.order = 1;
    EXPECT_EQ(at({}), red);
    // The layer weighs more than the order: green now wins although red still has the order 1.
    second.layer = Layer::panels;
    EXPECT_EQ(at({}), green);
    street.layer = Layer::loading;
    EXPECT_EQ(at({}), blue);
}

TEST_F(StageTest, PartsGoWithTheLayerOfTheirWhole) {
    auto& plate = box(nullptr, {}, {200, 200}, red);
    plate.layer = Layer::food;
    box(&plate.object(), {}, {100, 100}, green);
    auto& other = box(nullptr, {}, {300, 300}, blue);
    other.layer = Layer::food;
    // Within one layer the later whole covers the earlier one with all its parts, so the green
    // part is hidden too.
    EXPECT_EQ(at({}), blue);
    plate.layer = Layer::dragged;
    // Only the plate was given a new layer; its part rises with it and still lies on top of it.
    // The part reaches 50 to each side, so 80 shows the plate itself.
    EXPECT_EQ(at({}), green);
    EXPECT_EQ(at({80, 0}), red);
}

TEST_F(StageTest, APanelKeepsItsCornersHoweverWideItIs) {
    auto& panel = box(&canvas, {}, {}, Colour{});
    panel.drawing = "panel";
    panel.size = {400, 300};
    // Looks at a place 20 from the left edge at whatever width. If the whole drawing were
    // stretched, this place would show another part of it at 1600 than at 400.
    auto rim = [&](float width) { return at({-width / 2 + 20, 0}); };  // within the corner's width
    Colour narrow = rim(400), corner = at({-400 / 2 + 6, 300 / 2 - 6});
    panel.size = {1600, 300};
    EXPECT_EQ(rim(1600), narrow);
    EXPECT_EQ(at({-1600 / 2 + 6, 300 / 2 - 6}), corner);
    EXPECT_NEAR(painted().w, 1600, 4);
}

TEST_F(StageTest, ShowsOnlyTheAmountOfABar) {
    auto& bar = box(&canvas, {}, {400, 100}, red);
    struct Case {
        Fill fill;
        Rect seen;
    };
    // A quarter of 400 is 100, lying at -200 from the left or at 100 from the right. A quarter of
    // 100 is 25, which starts at -50 from the bottom or at 25 from the top.
    for (auto [fill, seen] : {Case{Fill::fromLeft, {-200, -50, 100, 100}},
                              {Fill::fromRight, {100, -50, 100, 100}},
                              {Fill::fromBottom, {-200, -50, 400, 25}},
                              {Fill::fromTop, {-200, 25, 400, 25}}}) {
        bar.fill = fill;
        bar.amount = 0.25f;
        Rect found = painted();
        EXPECT_NEAR(found.x, seen.x, 2);
        EXPECT_NEAR(found.y, seen.y, 2);
        EXPECT_NEAR(found.w, seen.w, 2);
        EXPECT_NEAR(found.h, seen.h, 2);
    }
}

TEST_F(StageTest, AClockFillsFromTheTopInItsDirection) {
    auto& clock = box(&canvas, {}, {400, 400}, Colour{});
    clock.drawing = "tray-slot";
    clock.fill = Fill::clockwise;
    // A quarter clockwise from the top covers just the upper right; the other way round it covers
    // the upper left.
    clock.amount = 0.25f;
    EXPECT_NE(at({60, 60}), black);
    EXPECT_EQ(at({-60, 60}), black);
    EXPECT_EQ(at({60, -60}), black);
    clock.fill = Fill::counterclockwise;
    EXPECT_EQ(at({60, 60}), black);
    EXPECT_NE(at({-60, 60}), black);
}

TEST_F(StageTest, FadesAndClipsAllThatIsBelow) {
    auto& group = World::the().add("group", &canvas);
    box(&group, {}, {200, 200}, red);
    group.add<Fade>().alpha = 0.5f;
    // Half of 255 over black is about 128.
    EXPECT_NEAR(at({}).r, 128, 2);
    group.get<Fade>()->alpha = 0;
    EXPECT_EQ(at({}), black);
    group.get<Fade>()->alpha = 1;
    group.add<Clip>().size = {100, 60};
    Rect seen = painted();
    EXPECT_NEAR(seen.w, 100, 2);
    EXPECT_NEAR(seen.h, 60, 2);
}

TEST_F(StageTest, AQuietPictureIsPaintedOnce) {
    auto& sprite = box(&canvas, {}, {200, 200}, red);
    // show() tells whether it painted anything. A change of place or of being active has to be
    // noticed without the test announcing it; repaint() forces a painting when nothing changed.
    EXPECT_TRUE(stage.show());
    EXPECT_FALSE(stage.show());
    sprite.object().position.x += 10;
    EXPECT_TRUE(stage.show());
    sprite.object().setActive(false);
    EXPECT_TRUE(stage.show());
    EXPECT_FALSE(stage.show());
    stage.repaint();
    EXPECT_TRUE(stage.show());
}

TEST_F(StageTest, PaintingOnlyWhatChangedGivesTheSamePicture) {
    const char* drawings[] = {"coin", "plate", "panel", "star", ""};
    std::vector<Sprite*> sprites;
    for (int i = 0; i < 30; ++i) {
        // Six columns and five rows: number 7 stands at 1 * 300 - 750 = -450 and 1 * 200 - 400 =
        // -200. Neighbours are close enough for a moved or turned sprite to touch others.
        auto& sprite = box(&canvas, {i % 6 * 300.f - 750, i / 6 * 200.f - 400}, {i % 5 < 4 ? 0.f : 90, 90}, {});
        sprite.drawing = drawings[i % 5];
        sprites.push_back(&sprite);
    }
    auto& text = box(&canvas, {300, 300}, {20, 20}, red).object().add<Text>();
    stage.show();
    for (int i = 0; i < 40; ++i) {
        // 7 and 30 have no common factor, so the steps jump about the grid (0, 7, 14, ...) and
        // come to no sprite twice within 30 rounds.
        auto& sprite = *sprites[i * 7 % 30];
        switch (i % 5) {
        case 0: sprite.object().position += Vec2{37.5f, -21.3f}; break;
        case 1: sprite.object().rotation += 33; break;
        case 2: sprite.order = i % 3 - 1; break;
        case 3: sprite.object().setActive(!sprite.object().isOn()); break;
        case 4: text.words = std::to_string(i * 777); break;
        }
        // This paints only the change. The picture is taken before repaint() has everything
        // painted anew, and the two must agree.
        stage.show();
        Picture parts = painter.picture();
        stage.repaint();
        stage.show();
        Picture whole = painter.picture();
        int most = 0;
        for (std::size_t at = 0; at < whole.rgba.size(); ++at)
            most = std::max(most, std::abs(whole.rgba[at] - parts.rgba[at]));
        // A little difference is allowed for rounding. Stopping at the first failure matters,
        // because its number tells which change was painted wrongly.
        ASSERT_LE(most, 8) << "after change " << i;
    }
}

TEST_F(StageTest, PagesThatNothingShowsAreLetGoAndComeBackWhenNeeded) {
    auto& sprite = box(&canvas, {}, {}, Colour{});
    auto pictureOf = [&](const char* drawing) {
        sprite.drawing = drawing;
        stage.show();
        return painter.picture().rgba;
    };
    const auto first = pictureOf("stall-kitchen");
    // Compared inside EXPECT_TRUE because a failing EXPECT_NE would try to print the contents of
    // both pictures.
    EXPECT_TRUE(pictureOf("coin") != first);
    // The kitchen is no longer shown but its page is still there; showing something else does not
    // drop it, and only prepare() does so here.
    EXPECT_EQ(stage.pagesHeld(), 2u);
    stage.prepare();
    EXPECT_EQ(stage.pagesHeld(), 1u);
    // The page has to be loaded again for this, and the result must match to the last byte.
    EXPECT_TRUE(pictureOf("stall-kitchen") == first);
}

TEST_F(StageTest, WhatOutlivesASceneKeepsItsPagesOnlyWhileItIsSeen) {
    box(&canvas, {}, {}, Colour{}).drawing = "stall-kitchen";
    box(&canvas, {}, {}, Colour{}).drawing = "coin";
    stage.prepare();
    stage.show();
    // Comes between the two calls of prepare(), so only the second one meets it. It is off, so its
    // page has to be held without being seen.
    auto& ofNextScene = box(nullptr, {}, {}, Colour{});
    ofNextScene.drawing = "coin";
    ofNextScene.object().setActive(false);
    stage.prepare();
    stage.show();
    EXPECT_EQ(stage.pagesHeld(), 2u);
    canvas.setActive(false);
    // Here show() alone lets the kitchen go, with no further prepare().
    stage.show();
    EXPECT_EQ(stage.pagesHeld(), 1u);  // the scene's own stays, seen or not
}

TEST_F(StageTest, WordsStayInTheirBox) {
    auto& object = World::the().add("words", &canvas);
    auto& text = object.add<Text>();
    text.colour = red;
    const char* sentence = "Makcik wants nasi lemak with a fried egg, and she has been waiting for quite a while now";
    struct Case {
        const char* what;
        Typeface font;
        const char* words;
        Vec2 box;
    };
    // The words must shrink or break to fit, but not vanish: the label in the box of 180 has to be
    // wider than 72 and at most 184.
    for (auto [what, font, words, size] :
         {Case{"a label", Typeface::heading, "Main Semula", {180, 60}},
          {"a label of two lines", Typeface::heading, "Main Semula Sekarang", {180, 100}},
          {"a sentence", Typeface::text, sentence, {600, 180}},
          {"far too much", Typeface::bold, sentence, {200, 100}},
          {"one long word", Typeface::text, "Terengganuuuuuuuuuuuu", {150, 60}}}) {
        text.font = font;
        text.words = words;
        text.box = size;
        Rect seen = painted();
        EXPECT_GT(seen.w, size.x * 0.4f) << what;
        EXPECT_LE(seen.w, size.x + 4) << what;
        EXPECT_LE(seen.h, size.y + 4) << what;
        EXPECT_NEAR(seen.middle().x, 0, 8) << what;
    }
}

TEST_F(StageTest, ColoursAreNoLettersAndTypingNeverMovesWords) {
    auto& text = World::the().add("words", &canvas).add<Text>();
    text.font = Typeface::text;
    text.colour = red;
    text.across = Across::left;
    // Three times I, a space, < and 3 make six letters. The colour marks do not count, while a <
    // that begins no mark is a letter like any other.
    text.words = "I<color=#00FF00>I</color>I <3";
    EXPECT_EQ(text.letterCount(), 6);
    text.shown = 1;
    Rect one = painted();
    text.shown = 2;
    Rect two = painted();
    // The left edge must stay where it is as letters appear, or the words would slide about while
    // they are being typed.
    EXPECT_EQ(two.x, one.x);
    EXPECT_GT(two.w, one.w);
    Picture picture = painter.picture();
    int greens = 0;
    // Walks along the middle row from the centre to the right, looking for the second I, which is
    // the green one.
    for (int x = 480; x < 520; ++x) greens += picture.at(x, 270).g > 200 && picture.at(x, 270).r < 50;
    EXPECT_GT(greens, 0);
}

TEST_F(StageTest, ParticlesFlyOffAndAreGone) {
    auto& object = World::the().add("steam", &canvas);
    auto& steam = object.add<Particles>();
    steam.drawing = "coin";
    steam.life = 1;
    steam.speed = 200;
    steam.emit(3);
    float start = painted().y;
    Time::advance(0.1);
    // 200 a second for 0.1 seconds lifts the lower edge by 20.
    EXPECT_NEAR(painted().y, start + 20, 4);
    // Ten more steps bring the age to 1.1, past the life of 1.
    for (int i = 0; i < 10; ++i) Time::advance(0.1);
    EXPECT_LE(painted().w, 0);
}
