/*
 * Plays clips written as XML on a small scene and checks what they do to a component's fields,
 * methods and child objects. A test writes its states to a file and opens the scene, then steps
 * time by tenths of a second and reads the stream, the animator and the collected reports. The
 * expected values follow from the key times, so the fixed step matters to nearly the whole suite.
 * Mistakes in a clip must end up as reports while the game goes on.
 */
#include "engine/motion/animator.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

#include <fstream>

using Lines = std::vector<std::string>;

// Stands for a pouring drink: is told things by its clip, and can be seen.
struct Stream : Component {
    std::string drawing = "none";
    float width = 0;
    Colour colour;
    // Words are kept in the order of the calls, so a test can see both the order and how often an
    // event came.
    Lines heard;

    void hear(std::string word) { heard.push_back(word); }
    // Called from within a clip, this stops the very animator that is working through its events.
    void rest() { object().get<Animator>()->setEnabled(false); }
    void leave() { object().destroy(); }
    // An empty answer means there is nothing to report. Otherwise the text ends up in the report
    // for the track that set the drawing.
    std::string problem() const { return drawing == "lost" ? "no drawing \"lost\"" : ""; }
    static void describe(Type<Stream>& type) {
        // Clips go by these names and not by the C++ ones: an event calls "Hear", not "hear".
        type.field("drawing", &Stream::drawing)
            .field("width", &Stream::width)
            .field("colour", &Stream::colour)
            .method("Hear", &Stream::hear)
            .method("Rest", &Stream::rest)
            .method("Leave", &Stream::leave)
            .check(&Stream::problem);
    }
};

class Clips : public testing::Test {
protected:
    Clips() {
        // The types have to be known before a scene that names them is opened.
        Types::add<Stream>();
        Types::add<Animator>();
        assets::setFolder(folder);
        onReport([this](const std::string& line) { reports.push_back(line); });
    }
    // The listener holds this fixture, so it must be taken away before the fixture goes.
    ~Clips() override { onReport({}); }

    void write(const std::string& path, const std::string& text) {
        std::filesystem::create_directories((folder / path).parent_path());
        std::ofstream(folder / path) << text;
    }
    // A stream with some foam that plays these states.
    void open(const std::string& states, const std::string& fields = "") {
        write("clips/stream.xml", "<clips>\n" + states + "\n</clips>");
        write("scenes/a.xml", "<scene><object name=\"stream\"><Stream/><Animator clips=\"stream\" " + fields +
                                  "/><object name=\"foam\"/></object></scene>");
        ASSERT_TRUE(scenes::open("a"));
        stream = find<Stream>();
        animator = find<Animator>();
    }
    // Time moves first, then components and motions follow it, and destroyed objects are swept
    // last, so that a Ref to one is empty once the frame is done.
    void frames(int count) {
        for (int i = 0; i < count; ++i) {
            Time::advance(0.1);
            World::the().update();
            motion::update();
            World::the().sweep();
        }
    }
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "clips-test";
    Lines reports;
    Ref<Stream> stream;
    Ref<Animator> animator;
};

TEST_F(Clips, MoveAnyFieldBelowTheObject) {
    open(R"(<state name="pour">
        <track frames="a, b, c" every="0.2"/>
        <track field="width"><key at="0" value="1"/><key at="0.4" value="3"/></track>
        <track field="colour"><key at="0" value="#000000"/><key at="0.4" value="#64C8FF"/></track>
        <track part="foam" field="position"><key at="0.2" value="0 0"/><key at="0.4" value="2 4" ease="inQuad"/></track>
        <track part="foam" field="active"><key at="0" value="true"/><key at="0.5" value="false"/></track></state>)");
    auto& foam = *stream->object().child("foam");
    EXPECT_EQ(stream->drawing, "a");  // from the moment it is there
    frames(3);
    EXPECT_EQ(stream->drawing, "b");
    // After 0.3 s the width is three quarters of the way from 1 to 3. So is the colour, whose blue
    // of 191.25 becomes 191. The foam is half-way between its keys, and inQuad turns 0.5 into
    // 0.25, so y is 4 * 0.25 = 1.
    EXPECT_NEAR(stream->width, 2.5, 1e-3);
    EXPECT_EQ(stream->colour, (Colour{75, 150, 191}));
    EXPECT_NEAR(foam.position.y, 1, 1e-3);
    EXPECT_TRUE(foam.isOn());
    frames(3);
    EXPECT_EQ(stream->drawing, "c");
    EXPECT_EQ(foam.position, (Vec2{2, 4}));
    EXPECT_FALSE(foam.isOn());
    EXPECT_TRUE(animator->isOver());
    EXPECT_EQ(reports, Lines{});
}

TEST_F(Clips, CallTheirEventsOnceEachAndInOrderOverLongFrames) {
    open(R"(<state name="a"><event at="0.3" call="Hear" with="last"/><event at="0" call="Hear" with="first"/>
            <event at="0.25" call="Hear" with="middle"/><next to="b"/></state>
        <state name="b" loops="true" length="0.5"><event at="0.5" call="Hear" with="round"/></state>)",
         "speed=\"10\"");
    // One frame plays a whole second at this speed: 0.3 s finish "a", whose length is that of its
    // last event, and 0.7 s go into "b", enough for one round and 0.2 s more. The next second ends
    // two further rounds, which makes six words.
    frames(1);
    EXPECT_EQ(stream->heard, (Lines{"first", "middle", "last", "round"}));
    frames(1);
    EXPECT_EQ(stream->heard.size(), 6);
    EXPECT_EQ(animator->state(), "b");
}

TEST_F(Clips, FollowTriggersSwitchesAndTheirEnd) {
    open(
        R"(<state name="flow" loops="true" length="0.2"><next to="end" on="IsTime"/><next to="dark" when="IsDark"/></state>
        <state name="end" length="0.2"><next to="flow"/></state>
        <state name="dark" length="0.2"><next to="flow" unless="IsDark"/></state>)");
    frames(5);
    EXPECT_EQ(animator->state(), "flow");
    animator->trigger("IsTime");
    frames(1);
    EXPECT_EQ(animator->state(), "end");
    // The new state starts from its beginning and does not use up part of the frame that brought
    // the change.
    EXPECT_EQ(animator->progress(), 0);
    frames(3);
    EXPECT_EQ(animator->state(), "flow");  // the trigger is used up
    animator->set("IsDark", true);
    // "dark" lasts 0.2 s, yet it is kept for as long as the switch is on. Unlike a trigger, a
    // switch is not used up.
    frames(5);
    EXPECT_EQ(animator->state(), "dark");
    animator->set("IsDark", false);
    frames(1);
    EXPECT_EQ(animator->state(), "flow");
    animator->play("end");
    // A direct play takes effect at once, without a frame in between.
    EXPECT_EQ(animator->state(), "end");
    EXPECT_EQ(reports, Lines{});
}

TEST_F(Clips, StandStillWhenDisabledAndBeginAnewWhenTheirObjectWasOff) {
    open(
        R"(<state name="tip"><event at="0.2" call="Rest"/><event at="0.4" call="Hear" with="up"/><next to="pause"/></state>
        <state name="pause" length="1"/>)");
    frames(9);
    EXPECT_EQ(animator->state(), "tip");
    // Rest stops the clip at 0.2 s of 0.4 s, so the remaining seven frames change nothing.
    EXPECT_NEAR(animator->progress(), 0.5, 1e-3);
    animator->setEnabled(true);
    frames(3);
    // Going on from 0.2 s must not call Rest a second time, or "up" would not be reached.
    EXPECT_EQ(stream->heard, Lines{"up"});
    EXPECT_EQ(animator->state(), "pause");
    // Switching the object off and on returns to the first state, whereas disabling the animator
    // alone kept its place.
    stream->object().setActive(false);
    stream->object().setActive(true);
    EXPECT_EQ(animator->state(), "tip");
}

TEST_F(Clips, OnlyThoseInRealTimeGoOnDuringAPause) {
    for (bool real : {false, true}) {
        open(R"(<state name="a" length="0.3"><next to="b"/></state><state name="b"/>)",
             real ? "inRealTime=\"true\"" : "");
        Time::setScale(0);
        frames(5);
        EXPECT_EQ(animator->state(), real ? "b" : "a");
        // The scale is shared by the whole program, so it is put back before the next round and
        // the next test.
        Time::setScale(1);
    }
}

TEST_F(Clips, MayEndTheirObjectFromWithin) {
    // Both events are due at the same moment. The first destroys the object, and the frame must
    // still end well with the second one waiting.
    open(R"(<state name="a"><event at="0.1" call="Leave"/><event at="0.1" call="Hear" with="no"/></state>)");
    frames(3);
    EXPECT_FALSE(animator);
}

TEST_F(Clips, SayWhatIsMissingWithFileAndLine) {
    open(R"(<state name="flow">
        <track part="foma" field="position"><key value="1 1"/></track>
        <track field="widht"><key value="1"/></track>
        <track field="width"><key value="wide"/></track>
        <track frames="a, lost"/>
        <event at="0" call="Splash"/>
        <next to="flwo"/>
        <track/></state>)");
    animator->trigger("IsTime");
    animator->play("fly");
    frames(3);
    // The reports are joined into one text, so the order in which they came does not matter.
    std::string all;
    for (auto& line : reports) all += line + "\n";
    for (auto* line :
         {"clips/stream.xml:3: \"stream\" has no part \"foma\"", "clips/stream.xml:4: \"stream\" has no \"widht\"",
          "clips/stream.xml:5: width must be a number, not \"wide\"", "clips/stream.xml:6: no drawing \"lost\"",
          "clips/stream.xml:7: \"stream\" has no component with a method \"Splash\"",
          "clips/stream.xml:8: there is no state \"flwo\"; did you mean", "clips/stream.xml:9: a track needs keys",
          "no state in clips/stream.xml listens to \"IsTime\"", "clips/stream.xml has no state \"fly\""})
        EXPECT_NE(all.find(line), all.npos) << line << "\nnot in\n" << all;
    // Without a file there are no states, so the name is empty rather than that of an old state.
    animator->use("nowhere");
    frames(1);
    EXPECT_EQ(animator->state(), "");
}

TEST_F(Clips, CurvesAreDrawnInFiles) {
    write("wheel.xml",
          R"(<curve><key at="0" value="0"/><key at="0.5" value="2" ease="inQuad"/><key at="1" value="3"/></curve>)");
    Curve curve;
    // A curve that has read nothing gives back what it is given.
    EXPECT_EQ(curve(0.25f), 0.25f);
    ASSERT_TRUE(readXml("wheel.xml", curve));
    // Outside its keys the curve holds the end values. The ease of a key shapes the stretch that
    // leads up to it: at 0.25 inQuad gives 2 * 0.25 = 0.5. These numbers are exact in binary, so
    // plain equality is enough.
    for (auto [at, value] : {std::pair{-1.f, 0.f}, {0.25f, 0.5f}, {0.5f, 2.f}, {0.75f, 2.5f}, {2.f, 3.f}})
        EXPECT_EQ(curve(at), value);
}

TEST_F(Clips, CrossFadeFromWhereThingsAre) {
    open(R"(<state name="thin"><track field="width"><key at="0" value="10"/></track></state>
            <state name="wide" length="2"><track field="width"><key at="0" value="20"/></track></state>)");
    // The 0.5 is a share of the new state's 2 s, so the fade takes 1 s: five frames reach the
    // middle, 15, and eleven are past its end.
    animator->crossFade("wide", 0.5f);
    EXPECT_EQ(stream->width, 10);
    frames(5);
    EXPECT_NEAR(stream->width, 15, 0.01);
    frames(6);
    EXPECT_EQ(stream->width, 20);
}
