/*
 * Plays made-up fingers into the engine and checks what gets picked, clicked, dragged, toggled and
 * scrolled. The fixture starts from an emptied world, a reset finger and an empty `heard`, then
 * sets a 1920 by 1080 screen and a canvas. Tests place boxes and buttons by screen pixels and send
 * touches, which take effect as frames run. Listeners write to `heard` or a local log, and the
 * tests compare that with the expected names in their order.
 */
#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"

#include <gtest/gtest.h>

using Log = std::vector<std::string>;
static Log heard;
static void note(const Component& who, const std::string& what) { heard.push_back(who.object().name() + " " + what); }

struct DragNotes : Component, TakesDrag {
    void dragged(const Contact&) override {}
    void dragEnded(const Contact&) override { note(*this, "dragEnded"); }
};

class Touching : public testing::Test {
protected:
    Touching() {
        World::the().clear();
        finger::reset();
        // The first test adds a listener that refers to one of its local variables, so listeners
        // must not live on into the next test.
        finger::touched.clear();
        heard.clear();
        view::resize({1920, 1080});
        canvas = &World::the().add("canvas");
        canvas->add<Canvas>();
    }
    // A plain rectangle, around a place on the screen.
    Object& box(const std::string& name, Vec2 screen, Vec2 size, Object* parent = nullptr) {
        Object& object = World::the().add(name, parent);
        object.add<Sprite>().size = size;
        // Set in world coordinates once the parent is known, so `screen` means the same place
        // under whichever parent.
        object.setWorldPosition(view::toWorld(screen));
        return object;
    }
    Button& button(const std::string& name, Vec2 screen, Vec2 size = {200, 100}, Object* parent = nullptr) {
        // Without a parent a button goes on the canvas, while box() alone would leave the object
        // outside it. The listener below is the first one added, so "clicked" stands in the log
        // before whatever a test's own listeners write.
        auto& made = box(name, screen, size, parent ? parent : canvas).add<Button>();
        made.onClick.add(&made, std::function<void()>([&made] { note(made, "clicked"); }));
        return made;
    }
    void frames(int count = 1) {
        while (count--) {
            // A frame is 0.02 s, so frames(30) is 0.6 s. The finger steps before the world
            // updates, which lets components meet this frame's touch and not the last one's.
            Time::advance(0.02);
            finger::step();
            World::the().update();
            World::the().sweep();
        }
    }
    // Down at the first place, along the others, and up at the last one.
    void touch(std::initializer_list<Vec2> way) {
        // The first move goes to the place of the beginning, so a touch with one place doesn't
        // travel. Two frames follow each place and two the end: a plain tap takes 4 frames or 0.08
        // s, a touch with two places 6.
        finger::begin(*way.begin());
        for (Vec2 place : way) {
            finger::move(place);
            frames(2);
        }
        finger::end(*std::prev(way.end()));
        frames(2);
    }
    Object* canvas;
};

TEST_F(Touching, EveryTouchArrivesOneStepAFrame) {
    std::string seen;
    // The phase's number picks the letter, so 1 gives b and 5 gives c; h is a finger that stays
    // down with nothing new.
    finger::touched.add([&] { seen += " bmhec"[static_cast<int>(finger::phase())]; });
    // Both touches are handed over before a single frame runs. The two neighbouring moves fold
    // into one m, but beginning, move and end still get a frame of their own, so a quick tap
    // between two frames isn't lost.
    for (int i = 0; i < 2; ++i) {
        finger::begin({10, 10});
        finger::move({20, 10});
        finger::move({30, 10});
        finger::end({30, 10});
    }
    finger::begin({10, 10});
    // Exactly enough for "bmebmebh": three for each finished touch, then b and h for the one still
    // down. Of the three frames after the cancel, one gives c and the others nothing.
    frames(8);
    finger::cancel();
    frames(3);
    EXPECT_EQ(seen, "bmebmebhc");
}

TEST_F(Touching, TheBackKeyIsPressedForOneFrame) {
    finger::feed({.kind = WindowEvent::pressed, .key = Key::back});
    // A fed key waits for the next step, so it isn't pressed yet.
    EXPECT_FALSE(finger::pressed(Key::back));
    frames();
    EXPECT_TRUE(finger::pressed(Key::back));
    frames();
    EXPECT_FALSE(finger::pressed(Key::back));
}

TEST_F(Touching, PickingTakesTheFrontMost) {
    struct Case {
        const char* why;
        std::function<void(Object& back, Object& front)> change;
        const char* expected;
    };
    for (auto& [why, change, expected] : std::vector<Case>{
             {"later siblings lie on top", [](auto&, auto&) {}, "front"},
             {"a higher order counts more", [](auto&back, auto&) { back.template get<Sprite>()->order = 1; }, "back"},
             {"a layer counts most",
              [](auto&back, auto&front) {
                  back.template get<Sprite>()->layer = Layer::food;
                  front.template get<Sprite>()->order = 9;
              },
              "back"},
             {"some are untouchable", [](auto&, auto&front) { front.layer = Object::untouchableLayer; }, "back"},
             {"a shape can be off", [](auto&, auto&front) { front.template get<Shape>()->setEnabled(false); }, "back"},
             {"inactive", [](auto&, auto&front) { front.setActive(false); }, "back"},
             {"gone at once", [](auto&, auto&front) { front.destroy(); }, "back"},
             {"there until its time has come", [](auto&, auto&front) { front.destroy(0.1f); }, "front"},
             {"only brushed", [](auto&, auto&front) { front.position.x += 0.6f; }, "back"}}) {
        // Both boxes are centred on the middle of the screen, which is {0, 0} in the world. In the
        // last case the front one moves 0.6 units, about 65 pixels, which is more than its half
        // width of 50: the point now lies beside it, and the box that really contains the point
        // wins.
        Object& back = box("back", {960, 540}, {100, 100});
        Object& front = box("front", {960, 540}, {100, 100});
        back.add<Shape>();
        front.add<Shape>();
        change(back, front);
        Object* found = picking::first({0, 0});
        EXPECT_EQ(found ? found->name() : "nothing", expected) << why;
        back.destroy();
        front.destroy();
        // Lets the destroyed pair go before the next case makes boxes of the same names.
        frames();
    }
    EXPECT_FALSE(picking::first({0, 0}));
}

TEST_F(Touching, ADropFindsAllThatTheFingertipTouches) {
    // The point is in the middle of tray and plate. The left edge of near is at 1060 - 80 = 980,
    // 20 pixels away and within the fingertip; that of far is at 1090 - 50 = 1040, 80 pixels away
    // and beyond it.
    box("tray", {960, 540}, {300, 300}).add<Shape>().form = Form::circle;
    box("plate", {960, 540}, {100, 100}).add<Shape>();
    box("near", {1060, 540}, {160, 100}).add<Shape>();
    box("far", {1090, 540}, {100, 100}).add<Shape>();
    auto hits = picking::all({0, 0});
    Log names;
    for (auto& hit : hits) {
        if (hit) names.push_back(hit->name());
        // near comes after tray in the hits, so it is destroyed before its turn. Its entry then
        // tests as false but keeps its slot, which is why three hits give two names.
        if (hit && hit->name() == "tray") find("near")->destroy();
    }
    EXPECT_EQ(names, (Log{"plate", "tray"})) << "what is destroyed during the scan is gone";
    EXPECT_EQ(hits.size(), 3u);
}

TEST_F(Touching, AShapeFollowsItsDrawingHoweverTurned) {
    Object& pot = World::the().add("pot");
    auto& sprite = pot.add<Sprite>();
    sprite.drawing = "pot-kari-done";
    auto& shape = pot.add<Shape>();
    // Half the drawing's height above the origin is the middle of the drawing, where the distance
    // is 0 because the point is inside. After half a turn the drawing hangs below the origin, and
    // the mirrored point is the one inside.
    Vec2 upper{0, sprite.shown()->size.y / 2 / pixelsPerUnit};  // it stands on its origin
    EXPECT_EQ(shape.distance(upper), 0);
    EXPECT_GT(shape.distance(-upper), 0.3f);
    pot.rotation = 180;
    EXPECT_EQ(shape.distance(-upper), 0);
}

TEST_F(Touching, AButtonIsSelectedBeforeItsClick) {
    auto& one = button("one", {500, 500});
    Object* selected = nullptr;
    // Reads the selection while the click is under way; looking after the touch wouldn't show
    // which came first.
    one.onClick.add([&] { selected = ui::selected(); });
    touch({{500, 500}});
    EXPECT_EQ(selected, &one.object());
    EXPECT_EQ(heard, Log{"one clicked"});
    touch({{900, 900}});
    EXPECT_EQ(ui::selected(), nullptr);
}

TEST_F(Touching, ClicksOnlyWhereItWasPressed) {
    button("one", {500, 500});
    button("two", {800, 500});
    auto& off = button("off", {1100, 500});
    off.interactable = false;
    // Down on one and up on two clicks neither; nor does leaving two for an empty place, pressing
    // a button that isn't interactable, or a touch that is cancelled.
    touch({{500, 500}, {800, 500}});
    touch({{800, 500}, {800, 900}});
    touch({{1100, 500}});
    finger::begin({500, 500});
    finger::cancel();
    frames(3);
    EXPECT_EQ(heard, Log{});
    touch({{500, 500}, {800, 500}, {500, 500}});
    EXPECT_EQ(heard, Log{"one clicked"}) << "it may slide away and come back";
}

TEST_F(Touching, WhatCoversAButton) {
    struct Case {
        const char* why;
        std::function<void(Object& cover)> change;
        bool clicks;
    };
    for (auto& [why, change, clicks] : std::vector<Case>{
             {"a sprite on top takes the touch", [](Object&) {}, false},
             {"even one that can't be seen through its colour",
              [](Object& cover) { cover.get<Sprite>()->colour.a = 0; }, false},
             {"a disabled sprite does not", [](Object& cover) { cover.get<Sprite>()->setEnabled(false); }, true},
             {"nor an untouchable one", [](Object& cover) { cover.layer = Object::untouchableLayer; }, true},
             {"nor a panel that has faded out", [](Object& cover) { cover.add<Fade>().alpha = 0; }, true},
             {"nor one behind it", [](Object& cover) { cover.moveTo(0); }, true}}) {
        heard.clear();
        Object& under = button("under", {500, 500}).object();
        // Added to the same parent after the button, so it lies on top and fills the screen. The
        // last case moves it to the first place among the siblings and thereby behind the button.
        Object& cover = box("cover", {960, 540}, {1920, 1080}, canvas);
        change(cover);
        touch({{500, 500}});
        EXPECT_EQ(!heard.empty(), clicks) << why;
        under.destroy();
        cover.destroy();
        frames(30);  // longer than a double click
    }
}

TEST_F(Touching, ADoubleClickIsForWhatItsFirstHalfMet) {
    struct Case {
        const char* why;
        Vec2 second;
        int pause;  // frames
        Log expected;
    };
    // The second tap is 22 pixels from the first in the trembling case and 60 in the last one.
    // Both places are on the new button, which reaches from 400 to 600, so what differs is whether
    // the tap counts as the other half of a double click.
    for (auto& [why, second, pause, expected] :
         std::vector<Case>{{"not for a button that appears below it", {500, 500}, 2, {"first clicked"}},
                           {"though the hand trembles", {520, 510}, 2, {"first clicked"}},
                           {"a later tap is a new one", {500, 500}, 30, {"first clicked", "new clicked"}},
                           {"so is one elsewhere", {560, 500}, 2, {"first clicked", "new clicked"}}}) {
        heard.clear();
        auto& first = button("first", {500, 500});
        Ref<Object> appeared;
        // The click itself swaps the buttons, as when a tap opens a panel: the second tap meets a
        // button that wasn't there for the first.
        first.onClick.add([&] {
            first.object().setActive(false);
            appeared = &button("new", {500, 500}).object();
        });
        touch({{500, 500}});
        frames(pause);
        touch({second});
        EXPECT_EQ(heard, expected) << why;
        first.object().destroy();
        appeared->destroy();
        frames(30);
    }

    heard.clear();
    // This tap meets no button, and the five that follow keep the pair alive. The last begins 0.72
    // s after the first, later than the 0.68 s that make a new tap in the case above, so the wait
    // must count from the latest tap.
    touch({{500, 500}});
    button("new", {500, 500});
    for (int i = 0; i < 5; ++i) {
        touch({{500, 500}});
        frames(4);  // 0.16 s from one to the next
    }
    EXPECT_EQ(heard, Log{}) << "nor when the first half met the counter, nor for an impatient finger";
    frames(30);
    // Taps follow each other without a pause, but the button was there for the first of them, so
    // none is swallowed.
    for (int i = 0; i < 3; ++i) touch({{500, 500}});
    EXPECT_EQ(heard, (Log{"new clicked", "new clicked", "new clicked"})) << "quick taps on one button all count";
}

TEST_F(Touching, SmallButtonsAreLargerForAFinger) {
    box("panel", {500, 500}, {600, 600}, canvas);
    button("minus", {500, 500}, {50, 50});
    button("plus", {560, 500}, {50, 50});
    // minus ends at y = 525, so 545 is 20 pixels outside it, on the panel, and still clicks. 520
    // is inside minus and 15 pixels from plus, and minus keeps it. 600 is 75 pixels below the
    // edge, too far for either.
    touch({{500, 545}});
    touch({{520, 500}});
    touch({{500, 600}});
    EXPECT_EQ(heard, (Log{"minus clicked", "minus clicked"})) << "and take nothing from each other";
}

TEST_F(Touching, ListenersFromFilesAndFromCodeAreKeptApart) {
    auto& one = button("one", {500, 500});
    auto& other = button("other", {800, 500});
    // `click` holds entries that name an object and a call by text, `onClick` holds functions. The
    // entries run first, so "one clicked" is heard before "other clicked".
    other.click.push_back({.object = &one.object(), .call = "Click"});
    other.onClick.add([&] {
        // Empties the list from inside one of its own listeners, which must still be able to
        // finish and add "cleared".
        other.onClick.clear();
        heard.push_back("cleared");
    });
    touch({{800, 500}});
    EXPECT_EQ(heard, (Log{"one clicked", "other clicked", "cleared"}));
    EXPECT_EQ(other.onClick.count(), 0u);
    EXPECT_EQ(other.click.size(), 1u);
    // With onClick empty, what is left is the entry in `click`.
    other.fire();
    EXPECT_EQ(heard.back(), "one clicked");
}

TEST_F(Touching, DragsAndClicks) {
    // Button and drag taker are the same object here, so moving 30 pixels gives both the click and
    // the end of a drag. Below, the drag belongs to the list, the row's parent, and the same
    // movement costs the row its click.
    button("wheel", {500, 500}).object().add<DragNotes>();
    touch({{500, 500}, {500, 530}});
    EXPECT_EQ(heard, (Log{"wheel clicked", "wheel dragEnded"}));

    heard.clear();
    Object& list = box("list", {1200, 500}, {600, 600}, canvas);
    list.add<DragNotes>();
    button("row", {1200, 500}, {200, 100}, &list);
    touch({{1200, 500}, {1200, 530}});
    EXPECT_EQ(heard, Log{"list dragEnded"}) << "a list that moves does not click its rows";

    heard.clear();
    // Under 6 pixels of movement don't start a drag: the row clicks and the list hears no
    // dragEnded.
    touch({{1200, 500}, {1205, 503}});
    EXPECT_EQ(heard, Log{"row clicked"}) << "a finger trembles";
}

TEST_F(Touching, OneOfAGroupIsOn) {
    auto& group = World::the().add("group", canvas);
    group.add<ToggleGroup>();
    Log changes;
    std::vector<Toggle*> toggles;
    for (int i = 0; i < 3; ++i) {
        auto& toggle = box("t" + std::to_string(i), {400.f + 200 * i, 500}, {150, 100}, &group).add<Toggle>();
        toggle.onChange.add([&changes, i](bool on) { changes.push_back(std::to_string(i) + (on ? " on" : " off")); });
        toggles.push_back(&toggle);
    }
    toggles[0]->mark = &World::the().add("tick", &toggles[0]->object());
    toggles[0]->set(true);
    EXPECT_TRUE(toggles[0]->mark->isActive());
    // The first touch turns 1 on, and 0 reports its "off" before that. The second touch meets a
    // toggle that is already on and must change nothing, or the group would be left with none on.
    touch({{600, 500}});
    touch({{600, 500}});
    EXPECT_EQ(changes, (Log{"0 on", "0 off", "1 on"})) << "the one that is on stays so";
    EXPECT_FALSE(toggles[0]->mark->isActive());
}

TEST_F(Touching, ASliderFollowsTheFinger) {
    auto& slider = box("slider", {960, 540}, {512, 44}, canvas).add<Slider>();
    slider.knob = &box("knob", {960, 540}, {80, 80}, &slider.object());
    slider.set(0.5f);
    EXPECT_NEAR(slider.knob->position.x, 0, 0.1);
    // The finger lands on the knob, 15 pixels right of its middle, and the value follows the
    // movement alone: 100 pixels add 0.2, so 500 are the whole range. The height of the finger
    // doesn't matter once it drags.
    touch({{975, 580}, {1075, 200}});
    EXPECT_NEAR(slider.value(), 0.7f, 0.001f) << "it does not jump to a finger that is only near its middle";
    // Away from the knob the value does jump to the finger: 200 pixels left of the middle is 0.5 -
    // 200 / 500 = 0.1.
    touch({{760, 540}});
    EXPECT_NEAR(slider.value(), 0.1f, 0.001f);
    // Far beyond the left end the value stops at 0.
    touch({{760, 540}, {10, 540}});
    EXPECT_EQ(slider.value(), 0);
    slider.interactable = false;
    touch({{960, 540}});
    EXPECT_EQ(slider.value(), 0);
}

TEST_F(Touching, AListScrollsAndSettles) {
    Object& window = box("window", {960, 540}, {400, 400}, canvas);
    window.add<Clip>().size = {400, 400};
    Object& rows = World::the().add("rows", &window);
    rows.position = {0, 140};  // the first row begins 10 below the window's edge
    // The buttons start in one place; the layout spreads them 110 apart, which leaves gaps of 10.
    // The frame below must run before the touches, so that the rows are where these expect them.
    for (int i = 0; i < 10; ++i) button("row" + std::to_string(i), {960, 540}, {300, 100}, &rows);
    auto& layout = rows.add<Layout>();
    layout.columns = 1;
    layout.every = {0, 110};
    auto& list = window.add<ScrollView>();
    list.content = &rows;
    frames();

    // The window spans 340 to 740 on the screen and row0 350 to 450, so 420 hits the row. 320 is
    // within a fingertip's reach of it but outside the window.
    touch({{960, 420}});
    touch({{960, 320}});
    EXPECT_EQ(heard, Log{"row0 clicked"}) << "what is outside the window can't be touched";
    // Dragged up by 100 and then held still, so that no speed is left at the release: the content
    // goes from 140 to about 240 and stays.
    touch({{960, 700}, {960, 600}, {960, 600}, {960, 600}, {960, 600}});
    frames(60);
    EXPECT_NEAR(list.content->position.y, 240, 12);
    // Released right after a movement of 400, so the list keeps going by itself until its end.
    touch({{960, 700}, {960, 300}});
    frames(200);
    EXPECT_EQ(list.place(), 1) << "thrown to its end, where it comes to rest";
    // Ten rows with their gaps are 1090 high; 10 of margin at both ends make 1110. Less the
    // window's 400, the content can travel 710 from its start at 140, to 850.
    EXPECT_NEAR(list.content->position.y, 140 + 10 * 110 - 10 + 20 - 400, 1);
    touch({{960, 400}, {960, 700}, {960, 700}});
    // The list has just been dragged back by 300; scrollTo(0) must bring it to its start whatever
    // the drag left behind.
    list.scrollTo(0);
    frames(10);
    EXPECT_NEAR(list.content->position.y, 140, 0.1);
    // One step of the wheel moves the content about 120, from 140 to 260.
    ui::scroll({960, 500}, {0, -1});
    frames(200);
    EXPECT_NEAR(list.content->position.y, 260, 8);
    // Still just the click on row0: none of the drags, which began on rows, clicked one.
    EXPECT_EQ(heard.size(), 1u);
}

TEST_F(Touching, ALayoutClosesGaps) {
    Object& shelf = World::the().add("shelf");
    auto& layout = shelf.add<Layout>();
    // The shelf isn't on a canvas, so its children are placed in world units of 108 pixels: steps
    // of 1 across and 2 down. d, the fourth child, is in the second column of the second row, at
    // {1, -2}.
    layout.every = {108, 216};
    layout.columns = 2;
    for (auto name : {"a", "b", "c", "d"}) World::the().add(name, &shelf);
    frames();
    EXPECT_EQ(find("d")->position, (Vec2{1, -2}));
    find("a")->destroy();
    find("b")->setActive(false);
    // Without a and b, the remaining c and d share the first row; centred, they lie half a step to
    // either side of the middle.
    layout.centred = true;
    frames();
    EXPECT_EQ(find("d")->position, (Vec2{0.5f, 0}));
}
