/*
 * Runs the scene system from XML files in a temporary folder to living objects, and checks the
 * order of their lives, the reports about mistakes, copying, routines, tweens and destruction.
 * Witness writes each call it gets into the diary, which the tests compare with the expected
 * order, while reports gathers what the engine complains about. frame() moves everything on by one
 * step. World, clock and diary are shared by the whole process, so the fixture resets them before
 * each test.
 */
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/motion/tween.h"
#include "engine/scene/call.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

#include <fstream>

// Tests clear it again after their set-up, so that a comparison holds only what the step under
// test wrote.
static std::vector<std::string> diary;

// Writes down what happens to it.
struct Witness : Component {
    int number = 0;
    std::string word;
    std::vector<Ref<Object>> friends;
    std::vector<Call> calls;
    Ref<Witness> partner;
    // Not named in describe(), so a copy does not take it over: the copying test sets 5 and finds
    // 0 in the copy.
    int secret = 0;  // running state

    void note(const std::string& what) { diary.push_back(object().name() + " " + what); }
    void created() override { note("created"); }
    void enabled() override { note("enabled"); }
    void started() override { note("started"); }
    void disabled() override { note("disabled"); }
    void destroyed() override { note("destroyed"); }
    void say(std::string what) { note(what); }
    void hello() { note("hello"); }

    // Runs up to its first co_await within start() itself. "four" has to wait until nested() is
    // through, which takes one frame more than the second itself.
    Routine count() {
        note("one");
        co_await seconds(1);
        note("two");
        co_await nested();
        note("four");
    }
    Routine nested() {
        co_await nextFrame();
        note("three");
    }

    // The names given here are the ones scene files use: fields as attributes or child elements,
    // methods as the call of a Call.
    static void describe(Type<Witness>& type) {
        type.field("number", &Witness::number)
            .field("word", &Witness::word)
            .field("friends", &Witness::friends)
            .field("calls", &Witness::calls)
            .field("partner", &Witness::partner)
            .method("Say", &Witness::say)
            .method("Hello", &Witness::hello);
    }
};
// Takes over the fields of Witness through base(), and its start order of -1 puts it ahead of
// those with none, wherever it stands in the file.
struct EarlyWitness : Witness {
    static void describe(Type<EarlyWitness>& type) { type.base<Witness>().startOrder(-1); }
};

class Scenes : public testing::Test {
protected:
    // The diary is cleared after the world, so that notes written while the last test's objects go
    // cannot leak into this test.
    Scenes() {
        World::the().clear();
        Time::reset();
        diary.clear();
        Types::add<Witness>({"OldWitness"});
        Types::add<EarlyWitness>();
        std::filesystem::remove_all(folder);
        assets::setFolder(folder);
        // The handler holds this, so the destructor has to take it off again; a later report would
        // otherwise write into a fixture that is gone.
        onReport([this](const std::string& line) { reports.push_back(line); });
    }
    ~Scenes() override { onReport({}); }
    void write(const std::string& path, const std::string& text) {
        std::filesystem::create_directories((folder / path).parent_path());
        std::ofstream(folder / path) << text;
    }
    // The order matters: time moves first so that waits can fall due in update(), and sweep()
    // comes last to take out what was destroyed. Tweens are tested through game::frame instead.
    void frame(double time = 0.01) {
        Time::advance(time);
        World::the().update();
        World::the().sweep();
    }
    // The process number keeps test runs that go on side by side out of each other's files.
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("scenes" + std::to_string(getpid()));
    std::vector<std::string> reports;
};
using Diary = std::vector<std::string>;

TEST_F(Scenes, AreBuiltWholeBeforeAnyoneActs) {
    write("scenes/a.xml", R"(<scene>
        <object name="a"><Witness/><object name="sleeper" active="false"><Witness/></object></object>
        <object name="b"><EarlyWitness/></object></scene>)");
    World::the().sceneLoaded.add([](const std::string& name) { diary.push_back("loaded " + name); });
    ASSERT_TRUE(scenes::open("a"));
    // Each step is finished for all objects before the next begins, and all of it happens within
    // open(). "b started" comes first because of its start order. The sleeper is missing
    // altogether, since an object that is off in the file is not even told it was created.
    EXPECT_EQ(diary, (Diary{"a created", "b created", "a enabled", "b enabled", "loaded a", "b started", "a started"}));
    // The listener sits on the world that all tests share, so the test takes it off itself.
    World::the().sceneLoaded.clear();

    diary.clear();
    find("a")->child("sleeper")->setActive(true);
    frame();
    EXPECT_EQ(diary, (Diary{"sleeper created", "sleeper enabled", "sleeper started"}));
}

TEST_F(Scenes, OnlySurvivorsStayWhenReplaced) {
    write("scenes/a.xml",
          R"(<scene><object name="hud" survives="true"><object name="coins"/></object><object name="stall"/></scene>)");
    write("scenes/b.xml", R"(<scene><object name="map"/></scene>)");
    scenes::open("a");
    Ref<Object> stall = find("stall");
    scenes::open("b");
    EXPECT_FALSE(stall);
    // The coins carry no mark of their own; they stay because their parent survives.
    EXPECT_TRUE(find("coins"));
    EXPECT_TRUE(find("map"));
}

TEST_F(Scenes, TemplatesReferencesAndPlaces) {
    write("templates/guest.xml", R"(<object name="guest" scale="2"><Witness number="3" word="hungry" partner="eyes"/>
        <object name="eyes" position="0 1"><Witness/></object></object>)");
    // The places given with at are reference pixels from the top left, 108 to a unit, with the
    // middle at 960 540. So 1068 540 is (1068 - 960) / 108 = 1 to the right, and the hat's 960 432
    // is (540 - 432) / 108 = 1 up.
    write("scenes/a.xml", R"(<scene>
        <object name="one" template="guest" at="1068 540"><Witness word="thirsty"><friends>two</friends></Witness></object>
        <object name="two" template="guest"><part name="eyes"><Witness number="7"/></part>
            <object name="hat" at="960 432"/></object>
        <object name="three" template="guest"><EarlyWitness word="early"/><part name="eyes"><EarlyWitness/></part></object></scene>)");
    scenes::open("a");
    EXPECT_EQ(reports, Diary{});
    auto& one = *find("one")->get<Witness>();
    EXPECT_EQ(one.number, 3);
    EXPECT_EQ(one.word, "thirsty");
    EXPECT_EQ(one.object().position, (Vec2{1, 0}));
    // Three guests each have their own "eyes"; a name used inside a template must lead to the part
    // of the same guest.
    EXPECT_EQ(&one.partner->object(), one.object().child("eyes"));
    EXPECT_EQ(one.friends.at(0), find("two"));
    EXPECT_EQ(find("two")->child("eyes")->get<Witness>()->number, 7);
    // The hat's place holds in the world, although its parent is scaled by 2.
    EXPECT_EQ(find("two")->child("hat")->worldPosition(), (Vec2{0, 1}));

    auto& three = *find("three");
    // EarlyWitness derives from Witness, so it replaces the template's component instead of
    // standing beside it. What the scene does not mention is kept: number is still the template's
    // 3.
    EXPECT_EQ(three.components().size(), 1u) << "its own kind took the place of the template's";
    EXPECT_EQ(three.get<EarlyWitness>()->number, 3);
    // The template's partner named a plain Witness on the eyes; after the swap the reference must
    // reach the one that replaced it.
    EXPECT_EQ(three.get<EarlyWitness>()->partner, three.child("eyes")->get<EarlyWitness>());
}

TEST_F(Scenes, MistakesAreToldWithLineAndGuess) {
    // The line breaks in the text are what the reported line numbers count. One mistake does not
    // stop the loading, so a single open() tells all five, and the object x is there afterwards.
    write("scenes/a.xml",
          "<scene>\n<object name=\"x\">\n<Witness numbr=\"1\"/>\n<Witnes/>\n<Witness number=\"many\" "
          "partner=\"nobody\"/>\n"
          "<Witness><calls object=\"x\" call=\"Jump\"/></Witness></object></scene>");
    scenes::open("a");
    EXPECT_EQ(reports, (Diary{"scenes/a.xml:3: Witness has no field \"numbr\"; did you mean \"number\"?",
                              "scenes/a.xml:4: there is no component \"Witnes\"; did you mean \"Witness\"?",
                              "scenes/a.xml:5: number must be a whole number, not \"many\"",
                              "scenes/a.xml:5: there is no object \"nobody\"",
                              "scenes/a.xml:6: Call: \"x\" has no component with a method \"Jump\""}));
    reports.clear();
    // This file never closes its object, and "c" does not exist. Both must fail with one report
    // each and before the present scene is taken down.
    write("scenes/b.xml", "<scene>\n<object>\n</scene>");
    EXPECT_FALSE(scenes::open("b"));
    EXPECT_FALSE(scenes::open("c"));
    EXPECT_EQ(reports.size(), 2u);
    EXPECT_TRUE(find("x")) << "the old scene stays";
}

TEST_F(Scenes, NothingIsLostInSilence) {
    write("scenes/a.xml", R"(<scene>
        <object name="x" tag="door" tag="gate">
        Witness number="1"/>
        <Witness enabled="treu"><number>1</number><number>2</number></Witness></object>
        <object name="y"><Witness friends="x, , x"/><Witness friends="x, , x"/></object>
        <objekt name="z"/></scene>)");
    scenes::open("a");
    EXPECT_EQ(
        reports,
        (Diary{"scenes/a.xml:2: tag stands there twice",
               "scenes/a.xml:3: this stands in no element: Witness number=\"1\"/>",
               "scenes/a.xml:4: enabled must be true or false, not \"treu\"",
               "scenes/a.xml:4: there is one number already", "scenes/a.xml:5: friends has a comma too many",
               "scenes/a.xml:5: the same Witness is there already", "scenes/a.xml:5: friends has a comma too many",
               "scenes/a.xml:6: a scene holds objects, not \"objekt\""}));
}

TEST_F(Scenes, CallsFromFiles) {
    // A dot means the object the component itself sits on, so the second call reaches x without
    // naming it.
    write(
        "scenes/a.xml",
        R"(<scene><object name="x"><Witness><calls object="x" call="Say" with="hi"/><calls object="." call="Hello"/></Witness></object></scene>)");
    scenes::open("a");
    diary.clear();
    callAll(find<Witness>()->calls);
    EXPECT_EQ(diary, (Diary{"x hi", "x hello"}));
}

TEST_F(Scenes, AListGivenAgainTakesThePlaceOfTheTemplates) {
    write(
        "templates/guest.xml",
        R"(<object name="guest"><Witness friends="., ."><calls object="." call="Say" with="hi"/></Witness></object>)");
    write("scenes/a.xml", R"(<scene><object name="one" template="guest"><Witness friends="two, two, two">
        <calls object="two" call="Hello"/><calls object="two" call="Say"/></Witness></object>
        <object name="two" template="guest"/></scene>)");
    scenes::open("a");
    auto& one = *find("one")->get<Witness>();
    // Three entries, not five: the scene's list replaces the template's two instead of being added
    // to them.
    EXPECT_EQ(one.friends, std::vector<Ref<Object>>(3, find("two")));
    diary.clear();
    callAll(one.calls);
    // The second call has no with, so say() gets an empty string and the note ends in the space
    // that note() puts after the name.
    EXPECT_EQ(diary, (Diary{"two hello", "two "}));
    // The template's first call had "hi"; nothing of it may shine through into the new first
    // entry.
    EXPECT_EQ(one.calls[0].with, "");
}

TEST_F(Scenes, CopiesTakeTheDesignNotTheState) {
    write(
        "templates/guest.xml",
        R"(<object name="guest"><Witness number="3" partner="eyes"/><object name="eyes"><Witness/></object></object>)");
    auto& original = scenes::make("guest");
    original.get<Witness>()->secret = 5;
    frame();
    diary.clear();
    auto& copy = World::the().copy(original);
    // Two objects, the guest and its eyes, with two notes each. Their started() is not among them
    // yet.
    EXPECT_EQ(diary.size(), 4u) << "created and enabled within the copying call";
    EXPECT_EQ(copy.name(), "guest(Clone)");
    EXPECT_EQ(copy.get<Witness>()->number, 3);
    EXPECT_EQ(copy.get<Witness>()->secret, 0);
    EXPECT_EQ(&copy.get<Witness>()->partner->object(), copy.child("eyes"));
}

TEST_F(Scenes, RoutinesRunAtOnceAndEndWithTheirObject) {
    auto& object = World::the().add("x");
    auto& witness = object.add<Witness>();
    frame();
    diary.clear();
    witness.start(witness.count());
    EXPECT_EQ(diary, Diary{"x one"});
    // Ten frames of 0.1 make up the second that count() waits for. nested() then waits for the
    // next frame, so "three" and "four" come together one frame later.
    for (int i = 0; i < 10; ++i) frame(0.1);
    EXPECT_EQ(diary, (Diary{"x one", "x two"}));
    frame();
    EXPECT_EQ(diary, (Diary{"x one", "x two", "x three", "x four"}));

    diary.clear();
    witness.start(witness.count());
    Time::setScale(0);
    for (int i = 0; i < 20; ++i) frame(0.1);
    EXPECT_EQ(diary.size(), 1u) << "game time stands still in a pause";
    Time::setScale(1);
    // Switching the object off ends its routine, and switching it on does not bring it back. The
    // two seconds below would be enough for "two" if it still ran. The diary is cleared after the
    // switching, which itself writes notes.
    object.setActive(false);
    object.setActive(true);
    diary.clear();
    for (int i = 0; i < 20; ++i) frame(0.1);
    EXPECT_EQ(diary, Diary{});
}

struct Newcomer : Component {
    void started() override { diary.push_back("started"); }
    void update() override { diary.push_back("updated"); }
};
// The wait for a frame makes the object appear in the middle of an update, after start() has long
// returned.
static Routine bringNewcomer() {
    co_await nextFrame();
    World::the().add("newcomer").add<Newcomer>();
}
TEST_F(Scenes, WhatARoutineBringsIsStartedBeforeItsFirstUpdate) {
    World::the().add("x").add<Witness>().start(bringNewcomer());
    diary.clear();
    frame();
    EXPECT_EQ(diary, (Diary{"x started", "started", "updated"}));
}

TEST_F(Scenes, WhatATweenBringsIsStartedBeforeItIsSeen) {
    // The delay of 0 lets the tween fire in the very next game::frame. The diary then holds
    // "started" but no "updated", so the newcomer's first update is left to a later frame.
    motion::after(World::the().add("x"), 0, [] { World::the().add("newcomer").add<Newcomer>(); });
    game::frame(0.01);
    EXPECT_EQ(diary, Diary{"started"});
}

TEST_F(Scenes, TheDestroyedAreGoneAtOnceButLeaveAtTheEndOfTheFrame) {
    auto& parent = World::the().add("parent");
    Ref<Object> now = World::the().add("now", &parent), later = World::the().add("later", &parent);
    later->add<Witness>();
    now->destroy();
    later->destroy(0.1f);
    EXPECT_FALSE(now);
    EXPECT_FALSE(find("now"));
    // References and find() lose a destroyed object at once, but the parent's list keeps it until
    // the sweep, so the count is still 2 here.
    EXPECT_EQ(parent.children().size(), 2u);
    frame(0.05);
    EXPECT_TRUE(later);
    EXPECT_EQ(parent.children().size(), 1u);
    // 0.05 and 0.06 add up to 0.11, just past the delay of 0.1.
    frame(0.06);
    EXPECT_FALSE(later);
    EXPECT_EQ(diary.back(), "later destroyed");
}
