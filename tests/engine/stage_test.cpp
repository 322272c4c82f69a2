#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/stage.h"
#include "engine/draw/view.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

namespace {

const Colour red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, black{0, 0, 0};

// A screen of half the reference size, whose canvas is measured in reference pixels from its middle.
struct StageTest : testing::Test {
    Painter painter{Size{960, 540}};
    Stage stage{painter};
    Object& canvas = World::the().add("canvas");

    StageTest() {
        canvas.add<Canvas>();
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
    Colour at(Vec2 place) {
        stage.show();
        return painter.readPixel(480 + int(place.x / 2), 270 - int(place.y / 2));
    }
};

}  // namespace

TEST_F(StageTest, LayerThenOrderThenPlaceInTheHierarchyTellsWhatIsOnTop) {
    auto& first = box(&canvas, {}, {200, 200}, red);
    auto& second = box(&canvas, {}, {200, 200}, green);
    auto& street = box(nullptr, {}, {400, 400}, blue);
    EXPECT_EQ(at({}), green);
    EXPECT_EQ(at({150, 0}), blue);
    first.order = 1;
    EXPECT_EQ(at({}), red);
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
    EXPECT_EQ(at({}), blue);
    plate.layer = Layer::dragged;
    EXPECT_EQ(at({}), green);
    EXPECT_EQ(at({80, 0}), red);
}
