/*
 * Drives the widgets of colliderui with strokes and touches and compares what they report, show
 * and where they stand. Ready-made objects are found by name or type, while lists, cameras and
 * ribbons are mostly built inside a test from sizes that make the expected numbers easy to work
 * out. Changes that take time need frames() or wait() between the input and the check. Several
 * tests go on from the state that their earlier steps left, so the order of their steps matters.
 */
#include "devtools/colliderui/collider_button.h"
#include "devtools/colliderui/list_layouts.h"
#include "devtools/colliderui/object_placement.h"
#include "devtools/colliderui/projection_switcher.h"
#include "devtools/colliderui/slider_control.h"
#include "devtools/colliderui/transform_handle.h"
#include "tests/devtools/toolkit.h"

using namespace colliderui;

namespace {
// Button events are written down as words in heard, so one comparison checks which events came,
// how often and in what order. Each test gets a fresh fixture and so begins with an empty string.
struct ColliderKit : Toolkit {
    // World positions: the first lies on the button "Press", the second on no button that a test
    // listens to.
    static constexpr Vec2 onButton{-6, 2}, beside{0, 4};
    std::string heard;

    // Every word ends in a space, and so must the expected strings. Listeners add up: calling this
    // twice for one button would write each word twice.
    ColliderButton& listenTo(const std::string& name) {
        auto& button = *find(name)->get<ColliderButton>();
        button.buttonDownEvent.add([this](auto&) { heard += "down "; });
        button.buttonHeldDownEvent.add([this](auto&) { heard += "held "; });
        button.buttonUpEvent.add([this](auto&) { heard += "up "; });
        return button;
    }
    // Makes a list with a square area and one square item for each size, in that order. It does
    // not arrange them: a test that reads positions calls arrangeItems() or runs frames first,
    // after its own settings.
    template <class List>
    static List& listOf(const std::vector<float>& sizes, float area = 4) {
        auto& list = make<List>("list", {});
        list.contentAreaCollider = make<BoxCollider>();
        list.contentAreaCollider->size = {area, area};
        for (float size : sizes) {
            auto& item = make<ListItem>();
            item.width = item.height = size;
            list.add(item);
        }
        return list;
    }
};
}  // namespace

TEST_F(ColliderKit, AButtonCountsOnlyWhatBeganOnIt) {
    auto& button = listenTo("Press");
    struct Case {
        bool mustBeginOnIt;
        std::vector<Vec2> way;
        std::string heard;
    };
    // In the first way the button goes down, is held at the second point, is silent while the
    // finger is beside it, and is held again and let go at the last. In the second the finger is
    // lifted beside the button, so no "up" comes. The last two ways are the same and differ only
    // in mustFirstClickDown.
    for (auto& one : {Case{true, {onButton, onButton, beside, onButton}, "down held held up "},
                      Case{true, {onButton, beside}, "down "}, Case{true, {beside, onButton}, ""},
                      Case{false, {beside, onButton}, "held up "}}) {
        heard.clear();
        button.mustFirstClickDown = one.mustBeginOnIt;
        stroke(one.way);
        EXPECT_EQ(heard, one.heard);
    }
}

TEST_F(ColliderKit, ABoxInFrontShieldsAButtonUnlessItsLayerIsLeftOut) {
    auto& button = listenTo("Press");
    Object& shield = make<BoxCollider>("shield", onButton).object();
    shield.layer = 5;
    // The shield keeps the x and y of the button, so only the depth decides: at z 1 it lies behind
    // the button, at -1 in front of it.
    auto isReached = [&](float z) {
        setWorldPosition(shield, {onButton.x, onButton.y, z});
        return button.isInputPositionWithinButtonBounds(view::toScreen(onButton));
    };
    EXPECT_TRUE(isReached(1));
    EXPECT_FALSE(isReached(-1));
    // The shield is still in front, but its layer 5 is not among those that the button now looks
    // at.
    button.raycastLayer = 1;
    EXPECT_TRUE(isReached(-1));
}

TEST_F(ColliderKit, OnAPhoneAButtonFollowsTheFirstTouchOnly) {
    ColliderButton::isOnPhone = true;
    listenTo("Press").alwaysUseMouseInput = false;
    touch(Touch::begin, beside);
    // The finger with number 1 does land on the button, but the first finger is still down beside
    // it, so nothing may be heard.
    touch(Touch::begin, onButton, 1);
    touch(Touch::end, onButton, 1);
    touch(Touch::end, beside);
    EXPECT_EQ(heard, "");
    touch(Touch::begin, onButton);
    // A cancelled touch ends without "up": the first "down" below is from this touch, the "down
    // up" after it from the stroke.
    touch(Touch::cancelled, onButton);
    stroke({onButton});
    EXPECT_EQ(heard, "down down up ");
}

TEST_F(ColliderKit, ButtonsShowTheirState) {
    // The cast is valid only because the object "Toggle" carries a ColliderToggleButton;
    // listenTo() knows it as the base class.
    auto& toggle = static_cast<ColliderToggleButton&>(listenTo("Toggle"));
    toggle.buttonSelectedStateChangedEvent.add([this](auto&) { heard += "changed "; });
    toggle.buttonToggleEvent.add([this](auto&) { heard += "toggled "; });
    stroke({toggle.object().position});
    // The stroke has already selected the toggle, so setting the same state again must add no
    // second "changed".
    toggle.setSelected(true);
    EXPECT_EQ(heard, "down changed toggled up ");
    EXPECT_EQ(toggle.object().get<Sprite>()->drawing, "button-green");

    Object& press = *find("Press");
    touch(Touch::begin, onButton);
    // The scale moves over several frames, so it is compared only after 30 of them, both here and
    // after the release.
    frames(30);
    EXPECT_AT(press.scale, 1.2f, 1.2f);
    EXPECT_EQ(press.get<Sprite>()->colour, press.get<ButtonColorModifier>()->holdDownColor);
    touch(Touch::end, onButton);
    frames(30);
    EXPECT_AT(press.scale, 1, 1);
}

TEST_F(ColliderKit, ModifiersChangeDrawingAndClipWhileAButtonIsHeld) {
    Object& press = *find("Press");
    auto& drawings = press.add<ButtonTextureModifier>();
    drawings.normalTexture = "button-green";
    drawings.holdDownTexture = "button-teal";
    auto& clips = press.add<ButtonAnimationModifier>();
    clips.targetAnimation = makeAnimator();
    clips.buttonNormalClip = "rest";
    clips.buttonDownClip = "down";
    // Runs two frames first, so that the modifiers and the animator can follow the change, then
    // joins drawing and clip into one string.
    auto look = [&] {
        frames(2);
        return press.get<Sprite>()->drawing + " " + clips.targetAnimation->state();
    };
    touch(Touch::begin, onButton);
    EXPECT_EQ(look(), "button-teal down");
    press.get<ColliderButton>()->setEnabled(false);
    EXPECT_EQ(look(), "button-teal rest") << "no drawing is named for a disabled button";
    // The finger has not been lifted, yet the button comes back in its normal look: disabling it
    // has ended the hold.
    press.get<ColliderButton>()->setEnabled(true);
    EXPECT_EQ(look(), "button-green rest");
}

TEST_F(ColliderKit, AToggleIsTintedOnlyWhileItsModifierIsEnabled) {
    Object& toggle = *find("Toggle");
    auto& tint = toggle.add<ToggleButtonColorModifier>();
    tint.selectedColor = {255, 0, 0};
    // Each stroke flips the toggle, so it is selected, not selected and selected again. In the
    // last case only the disabled modifier keeps the tint away.
    for (auto [isEnabled, isTinted] : {std::pair{true, true}, {true, false}, {false, false}}) {
        tint.setEnabled(isEnabled);
        stroke({toggle.position});
        EXPECT_EQ(toggle.get<Sprite>()->colour, isTinted ? tint.selectedColor : tint.normalColor);
    }
}

TEST_F(ColliderKit, AFlingGlidesOnUnlessPausedOrDisturbed) {
    auto& scroll = make<ScrollingController>();
    // The finger moves just 0.4 across, so an amount above 1.5 shows the glide. It also dips from
    // 4 to 3 and back, which must not scroll y.
    stroke({{0, 4}, {0.2f, 3}, {0.4f, 4}});
    frames(60);
    EXPECT_GT(scroll.scrollAmount.x, 1.5f);
    EXPECT_EQ(scroll.scrollAmount.y, 0);

    scroll.reset();
    // While time stands still the drag itself counts, 1 unit, but leaves no glide. Time runs again
    // before the frames, for otherwise a glide could not show.
    Time::setScale(0);
    stroke({{0, 4}, {1, 4}});
    Time::setScale(1);
    frames(10);
    EXPECT_AT(scroll.scrollAmount, 1, 0);

    // There is no reset here, so this drag adds its 1 to the 1 from before. The second finger
    // spoils the fling, and the amount stays at exactly 2.
    touch(Touch::begin, {0, 4});
    touch(Touch::move, {1, 4});
    touch(Touch::begin, beside, 1);
    touch(Touch::end, {1, 4});
    frames(10);
    EXPECT_AT(scroll.scrollAmount, 2, 0);
}

TEST_F(ColliderKit, AScrollAmountComesBackIntoItsRange) {
    using enum BoundsExceedingBehaviour;
    // The amount starts at 10.5, half a unit past the end at 10. Clamp cuts the excess at once,
    // Bounce eases back by way of 10.37, and Wrap carries it over to the start: 10.5 - 10 = 0.5.
    for (auto [behaviour, soon, later] : {std::tuple{Clamp, 10.f, 10.f}, {Bounce, 10.37f, 10.f}, {Wrap, 0.5f, 0.5f}}) {
        auto& scroll = make<ScrollingController>();
        scroll.boundsExceedingBehaviour = behaviour;
        scroll.target = World::the().add("target");
        scroll.targetPositionSmoothDampTime = 0.2f;
        scroll.scrollAmountYMax = 0;
        scroll.scrollAmount.x = 10.5f;
        frames();
        EXPECT_AT(scroll.scrollAmount, soon, 0);
        // The target follows the amount with a delay of its own, so it needs time to arrive.
        frames(60);
        EXPECT_AT(scroll.target->position, later, 0);
    }
}

TEST_F(ColliderKit, AListSelectsByATapAndSnapsAfterADrag) {
    auto& list = *find<WrapItemList>();
    auto& view = *find<ItemListViewController>();
    int snaps = 0;
    list.snapCompletedEvent.add([&] { ++snaps; });
    play.wait(1).tap("Item 2").wait(0.1f);
    EXPECT_EQ(view.selectedListItem, list.getListItemAt(1));

    // The last point is given twice, so the finger rests before it lifts and the list snaps
    // instead of flinging. Moving right goes back past the first item to the last: index 7 is
    // "Item 8". A drag must not change the selection made by the tap.
    stroke({{0, -3}, {1, -3}, {2, -3}, {2, -3}});
    play.wait(3);
    EXPECT_EQ(view.selectedListItem, list.getListItemAt(1));
    EXPECT_EQ(snaps, 1);
    EXPECT_EQ(list.currentItemIndex, 7);
    EXPECT_AT(find("Item 8")->worldPosition(), 0, -3);

    // Now a short drag of half a unit is enough to go on by one item.
    list.enableQuickSlideSnap = true;
    stroke({{0, -3}, {-0.5f, -3}});
    play.wait(3);
    EXPECT_EQ(list.currentItemIndex, 0) << "a flick goes on from the last item to the first";
}

TEST_F(ColliderKit, ASlideListSnapsToTheNearestItemThatAllowsIt) {
    auto& list = listOf<SlideItemList>({2, 2, 2});
    auto snapFrom = [&](float amount) {
        list.scrollAmount = amount;
        return list.getDesiredSnapScrollAmount();
    };
    // Items of size 2 with a gap of 1 lie 3 apart, so the stops are 0, 3 and 6. The border between
    // the last two is 4.5, hence 4.4 goes to 3 and 4.6 to 6.
    EXPECT_EQ(list.getAvailableScrollAmount(), 6);
    EXPECT_EQ(snapFrom(4.4f), 3);
    EXPECT_EQ(snapFrom(4.6f), 6);
    // Without the middle stop the border between 0 and 6 is 3. At exactly 3 the earlier item wins.
    list.getListItemAt(1)->canSnap = false;
    EXPECT_EQ(snapFrom(3), 0);
    EXPECT_EQ(snapFrom(3.1f), 6);

    list.scrollAmount = 0;
    // The place of insertion depends on where the items lie, so they are arranged first, with
    // centres at 0, 3 and 6. A point at 4 falls between the last two, which gives index 2.
    list.arrangeItems(true);
    Object& late = make<ListItem>().object();
    list.insertAtScreenPoint(view::toScreen({4, 0}), late);
    // Adding an item that is already in the list must not move it to the end. Once destroyed, it
    // leaves the list by itself.
    list.add(late);
    EXPECT_EQ(list.indexOf(late), 2);
    late.destroy();
    EXPECT_EQ(list.getListItemsCount(), 3);
}

TEST_F(ColliderKit, AWrapListJoinsItsEnds) {
    auto& five = listOf<WrapItemList>({1, 1, 1, 1, 1});
    five.itemsGap = 0;
    five.arrangeItems(true);
    // The last item stands left of the first one, at -1, not at 4.
    EXPECT_AT(five.getListItemAt(4)->center(), -1, 0);
    // Five items of size 1 make a round of 5. An amount of -2.4 is the same as 2.6, whose nearest
    // item is 3; -0.6 is the same as 4.4 and gives 4.
    for (auto [amount, item] : {std::pair{-0.4f, 0}, {-0.6f, 4}, {0.4f, 0}, {2.4f, 2}, {-2.4f, 3}})
        EXPECT_EQ(five.getNearestSnappableItemIndex(amount), item) << amount;

    // Two items without width or gap make a round of length 0, and the positions must still come
    // out as numbers.
    auto& flat = listOf<WrapItemList>({0, 0});
    flat.itemsGap = 0;
    flat.snapToNearestItem = true;
    frames(3);
    EXPECT_AT(flat.getListItemAt(1)->center(), 0, 0);
}

TEST_F(ColliderKit, GridsAndStacksBeginAtTheEdgeOfTheirArea) {
    auto& grid = listOf<GridItemList>(std::vector(7, 1.f));
    grid.orientation = ListItemsOrientation::Vertical;
    grid.arrangeItems(true);
    // Seven items stand in threes and so fill 3 lines. With gaps of 1 these take 3 + 2 = 5, which
    // is 1 more than the area of 4.
    EXPECT_EQ(grid.getAvailableScrollAmount(), 1);
    // Item 5 is the third of the second line. The lines begin at the edge, -2, so the centre of
    // the second is -2 + 0.5 + 2 = 0.5. Turning the orientation swaps the axes.
    EXPECT_AT(grid.getListItemAt(5)->center(), 2, 0.5f);
    grid.orientation = ListItemsOrientation::Horizontal;
    grid.arrangeItems(true);
    EXPECT_AT(grid.getListItemAt(5)->center(), 0.5f, -2);
    // The lines are 2 apart, so the stops are 0, 2 and 4; an amount far past them takes the last.
    for (auto [amount, snap] : {std::pair{0.9f, 0}, {1.1f, 2}, {99.f, 4}}) {
        grid.scrollAmount = amount;
        EXPECT_EQ(grid.getDesiredSnapScrollAmount(), snap);
    }

    auto& stack = listOf<StackItemList>({2, 1, 3});
    // With gaps of 1 the items begin at 0, 3 and 5 and end at 8. Item 2 would need an amount of 5,
    // but the area of 4 allows only 8 - 4 = 4. Its centre is then -2 + 5 - 4 + 1.5 = 0.5.
    stack.setScrollAmountAt(2);
    stack.arrangeItems(true);
    EXPECT_EQ(stack.scrollAmount, 4);
    EXPECT_AT(stack.getListItemAt(2)->center(), 0.5f, 0);
    stack.scrollAmount = 3.4f;
    EXPECT_EQ(stack.getDesiredSnapScrollAmount(), 3);
}

TEST_F(ColliderKit, ASliderFollowsAPressThatBeganOnIt) {
    auto& slider = *find<SliderControl>();
    // The press began beside the slider, so the value stays as it was, although the finger ends on
    // the bar.
    stroke({beside, {-2.8f, 0}});
    EXPECT_EQ(slider.selectedValue(), 2.5f);
    stroke({{-2.8f, 0}});
    EXPECT_NEAR(slider.selectedValue(), 7.5f, 0.01f);
    // This press began on the bar, so the slider follows it even outside; the thumb stops at the
    // end of the bar.
    stroke({{-2.8f, 0}, {5, 4}});
    EXPECT_AT(find("Thumb")->worldPosition(), -1.3f, 0);
    // A bar without length has no ratio to work out, and the progress must still be a number.
    slider.sliderBar->size.x = 0;
    stroke({{-1.3f, 0}});
    EXPECT_EQ(slider.progressRatio(), 1);
}

TEST_F(ColliderKit, HandlesMoveTurnAndScale) {
    Object& picture = *find("Picture");
    int lost = 0;
    find<ObjectTransformHandle2D>()->lostFocusEvent.add([&] { ++lost; });
    picture.rotation = 0;
    stroke({{4, 1}, {5, 2}});
    EXPECT_AT(picture.position, 5, 2);
    // Seen from the centre (5, 2), the finger goes from (1, 1) to (-1.5, 1.5). That is a turn from
    // 45 to 135 degrees, and the distance grows from 1.414 to 2.121. The scale grows by the
    // difference: 2 + 0.707 = 2.707.
    stroke({{6, 3}, {3.5f, 3.5f}});
    EXPECT_NEAR(picture.rotation, 90, 0.1f);
    EXPECT_AT(picture.scale, 2.707f, 2.707f);
    // The first vertex is the lower left corner, turned along with the picture: half of 2.707 is
    // 1.354, so it lies at (5 + 1.354, 2 - 1.354).
    EXPECT_AT(find<BoundsOutlineRenderer2D>()->vertices()[0], 6.354f, 0.646f);

    picture.rotation = 0;
    picture.scale = {2, 1};
    frames();
    // The finger moves straight towards the centre, so nothing turns. The limit must stop both
    // sides together, or the picture would lose its shape.
    stroke({{6, 2.5f}, {5.1f, 2.05f}});
    EXPECT_AT(picture.scale, 2, 1) << " at the limit the proportion holds";
    EXPECT_EQ(lost, 0);
    // Working with the handles has kept the focus; only a press elsewhere gives it up, and it is
    // reported once.
    stroke({beside});
    EXPECT_EQ(lost, 1);
}

TEST_F(ColliderKit, ARibbonIsMitredAtEveryCorner) {
    auto& line = make<CustomLineRenderer>();
    // A line of no points or of one has no direction, and building its mesh must still work.
    line.setVertexCount(0);
    line.updateMesh();
    line.setVertexCount(1);
    line.updateMesh();
    EXPECT_EQ(line.points()[0].width, 1);
    line.setVertexCount(5);
    // The sixth corner has index 5, past the five vertices set above, and must not disturb the
    // mesh.
    for (int i = 0; Vec3 corner : {Vec3{0, 0, 0}, {4, 0, 0}, {4, 4, 0}, {0, 4, 0}, {0, 0, 0}, {9, 9, 9}})
        line.setPosition(i++, corner);
    line.updateMesh();
    // Each corner has two vertices, the outer one first, half the width of 1 away along the
    // diagonal: 0.5 * 0.707 = 0.354. The path ends where it began, so its first corner is mitred
    // too. Vertex 3 is the inner one at (4, 0).
    EXPECT_AT(line.mesh().vertices[0], -0.354f, -0.354f);
    EXPECT_AT(line.mesh().vertices[3], 3.646f, 0.354f);
    EXPECT_FLOAT_EQ(line.mesh().normals[3].z, -1);
}

TEST_F(ColliderKit, ObjectsKeepToTheEdgesOfTheView) {
    view::resize({1000, 600});
    auto& camera = make<RayCamera>();
    // Half the height is 3, and at 1000 to 600 half the width is 5. With margins of 1 the left
    // edge for objects is -5 + 1 = -4 and the top 3 - 1 = 2.
    camera.orthographicSize = 3;
    using H = HorizontalAlignment;
    using V = VerticalAlignment;
    struct Case {
        H across;
        V down;
        Vec2 before, place, scale;
    };
    // Stretching across gives a width of 10 - 2 = 8, and the height follows in proportion: 2 by 1
    // becomes 8 by 4. The last object has no width and thus no proportion to keep, so its height
    // stays 1.
    for (auto [across, down, before, place, scale] : {Case{H::Left, V::Top, {2, 1}, {-4, 2}, {2, 1}},
                                                      {H::Stretch, V::Bottom, {2, 1}, {0, -2}, {8, 4}},
                                                      {H::Right, V::Stretch, {2, 1}, {4, 0}, {12, 6}},
                                                      {H::Stretch, V::None, {0, 1}, {0, 0}, {8, 1}}}) {
        Object& object = World::the().add("placed");
        object.scale = before;
        auto& placement = object.add<ObjectPlacementController>();
        placement.renderCamera = camera;
        placement.margin = {1, 1, 1, 1};
        placement.horizontalAlignment = across;
        placement.verticalAlignment = down;
        placement.setPlacement();
        EXPECT_AT(object.position, place.x, place.y);
        EXPECT_AT(object.scale, scale.x, scale.y);
    }
}

TEST_F(ColliderKit, RaysSpreadOnceTheCameraHasGoneIntoPerspective) {
    auto& camera = *find<RayCamera>();
    auto topAt = [&](float depth) { return camera.viewportToWorldPoint({0.5f, 1}, depth); };
    // A copy, taken before the switch starts, since the camera's own matrix changes from then on.
    glm::mat4 flat = camera.projection();
    camera.start(CameraProjectionSwitcher::switchPerspective(camera, 1, 0.2f));
    frames(15);
    // The blend does not run evenly: after 15 of the 31 frames it has covered only a tenth of the
    // way.
    EXPECT_NEAR(camera.projection()[1][1], mix(flat[1][1], camera.perspectiveMatrix()[1][1], 0.1f), 0.01f);
    frames(16);
    // The upper edge now rises with depth: 10 * tan(30°) = 5.774, and twice that at depth 20.
    EXPECT_AT(topAt(10), 0, 5.774f);
    EXPECT_AT(topAt(20), 0, 11.547f);
    // A duration of 0 finishes at once, so no frames are needed before the check. The edge is at 4
    // whatever the depth.
    camera.start(CameraProjectionSwitcher::switchOrthographic(camera, 4, 0, 1));
    EXPECT_AT(topAt(20), 0, 4);
}
