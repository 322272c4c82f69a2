/*
 * Drives views through showing, ready, closing and closed, with and without transitions. The
 * fixture writes down each event as a word, so that the order and number of events can be compared
 * as one string. Transitions advance with game frames of 0.05 seconds, which is why the tests wait
 * before they look at a result. The last two tests do without the fixture and join views to a
 * manager that remembers the way back, or to a toggle.
 */
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/scene/world.h"
#include "foundation/spare/views/animator_view_transition.h"
#include "foundation/spare/views/more_view_transitions.h"
#include "foundation/spare/views/transition_object.h"
#include "foundation/spare/views/ui_view_manager.h"
#include "foundation/views/tween_view_transition.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

namespace {

// One controller with one view. Both pointers lead into the world and hold only until make clears
// it and builds them anew.
struct Panel : testing::Test {
    ViewController* view = nullptr;
    Object* shown = nullptr;
    std::string heard;

    // Can be called several times in one test, since it starts from an empty world and an empty
    // record. The callback set runs when view, shown and the transition exist, so it may change
    // any of them. The listeners are added last, after the build is over.
    template <class Transition = DoSlideViewTransition>
    Transition& make(const std::function<void(Transition&)>& set = [](auto&) {}) {
        World::the().clear();
        heard.clear();
        Transition* transition = nullptr;
        World::the().build([&] {
            Object& object = World::the().add("controller");
            view = &object.add<ViewController>();
            shown = &World::the().add("view", &object);
            shown->setActive(false);
            view->view = shown;
            transition = &object.add<Transition>();
            set(*transition);
        });
        view->viewStartShowingEvent.add([this] { heard += "showing "; });
        view->viewReadyEvent.add([this] { heard += "ready "; });
        view->viewStartClosingEvent.add([this] { heard += "closing "; });
        view->viewClosedEvent.add([this] { heard += "closed "; });
        return *transition;
    }
    // Turns seconds into frames, rounded to the nearest count: 0.25f gives 5 and 0.7f gives 14.
    void wait(float time) {
        for (int i = 0; i < std::lround(time * 20); ++i) game::frame(0.05);
    }
};

}  // namespace

TEST_F(Panel, OpensAndCloses) {
    make();
    // Closing a view that isn't open does nothing and fires no event.
    view->close();
    EXPECT_EQ(heard, "");
    view->show();
    EXPECT_TRUE(view->isLocked() && shown->isActive());
    // After 0.3 seconds the opening is still under way, so the close and the show that follow are
    // both ignored while the view is locked.
    wait(0.3f);
    view->close();
    view->show();
    EXPECT_EQ(heard, "showing ") << "it can't be hurried";
    wait(0.5f);
    EXPECT_EQ(view->viewState(), ViewState::Ready);
    EXPECT_FALSE(view->isLocked());
    view->show();
    view->close();
    wait(0.3f);
    // The view must stay active until the closing is over, or it would vanish instead of sliding
    // out.
    EXPECT_TRUE(shown->isActive());
    wait(0.5f);
    EXPECT_FALSE(shown->isActive());
    EXPECT_EQ(heard, "showing ready closing closed ");
}

TEST_F(Panel, WithoutTransitionIsThereAtOnce) {
    make();
    view->hasViewTransition = false;
    // Without a transition, show and close run to their end within the call, so this listener
    // reopens the view from inside close. The record is 29 characters long at that moment; a
    // second round would make it 58, and the limit of 40 would end the circle.
    view->viewClosedEvent.add([this] {
        if (heard.size() < 40) view->show();
    });
    view->show();
    view->close();
    EXPECT_EQ(heard, "showing ready closing closed showing ready ");
    EXPECT_TRUE(shown->isActive()) << "whoever hears that it has closed may show it again";
}

TEST_F(Panel, MayTurnRoundHalfWay) {
    make<DoSlideViewTransition>([](auto& slide) {
        // The view slides in from x = 10 to its place at 0 and leaves to 10 again.
        slide.viewReadyPositionOffset = slide.viewClosedPositionOffset = {10, 0};
    });
    view->interruptibleViewTransition = true;
    view->show();
    EXPECT_EQ(shown->position.x, 10);
    wait(0.25f);
    float halfWay = shown->position.x;
    EXPECT_NEAR(halfWay, 5, 1.1f);
    view->close();
    view->show();
    // Turning round twice within one frame may not move the view: it goes on from where it was,
    // not from 10.
    EXPECT_EQ(shown->position.x, halfWay);
    wait(0.7f);
    EXPECT_EQ(shown->position.x, 0);
    // The opening that was broken off gives no ready, and the closing that was broken off gives no
    // closed.
    EXPECT_EQ(heard, "showing closing showing ready ");
}

// Whatever goes on just then, it must be usable afterwards.
TEST_F(Panel, CanBeForcedAtAnyMoment) {
    // Switching the controller's object off and on cuts into a running transition.
    auto off = [this] {
        view->object().setActive(false);
        view->object().setActive(true);
    };
    struct Case {
        const char* why;
        bool opens;
        std::function<void()> act;
        ViewState state;
    };
    // A forced call decides the state by itself, whereas switching off brings the transition to
    // the end it was heading for: an opening ends in Ready, a closing in Closed.
    for (auto& [why, opens, act, state] :
         std::vector<Case>{{"hidden while it opens", true, [this] { view->closeImmediately(); }, ViewState::Closed},
                           {"shown while it closes", false, [this] { view->showImmediately(); }, ViewState::Ready},
                           {"switched off while it opens", true, off, ViewState::Ready},
                           {"switched off while it closes", false, off, ViewState::Closed}}) {
        make<DoSlideViewTransition>([](auto& slide) {
            slide.viewReadyPositionOffset = slide.viewClosedPositionOffset = {10, 0};
        });
        if (opens) {
            view->show();
        } else {
            view->showImmediately();
            view->close();
        }
        // The transition is still running after 0.2 seconds. The full second after act gives
        // anything left over from it time to spoil the result.
        wait(0.2f);
        act();
        wait(1);
        EXPECT_EQ(view->viewState(), state) << why;
        EXPECT_EQ(shown->isActive(), state == ViewState::Ready) << why;
        EXPECT_FALSE(view->isLocked()) << why;
        // A closed view is shown once more to see where its slide starts. It must be 10 again; had
        // the place been taken over from the middle of the broken slide, the offset would be added
        // to that.
        if (state == ViewState::Closed) view->show();
        EXPECT_EQ(shown->position.x, state == ViewState::Closed ? 10 : 0) << why;
    }
}

TEST_F(Panel, ClosesByItself) {
    make();
    view->hasViewTransition = false;
    view->autoClose = true;
    view->show();
    // The first opening is closed by hand at 0.8 seconds, so its timer must not close the second
    // one at 1.0. At 1.6 that one has been open for 0.8 seconds, and 0.4 more bring it past its
    // second.
    wait(0.8f);
    view->close();
    view->show();
    wait(0.8f);
    EXPECT_EQ(view->viewState(), ViewState::Ready) << "each opening has its own second";
    wait(0.4f);
    EXPECT_EQ(view->viewState(), ViewState::Closed);
}

TEST_F(Panel, EachTransitionMovesOneThing) {
    // Gives the readings of one value over a whole round. The readings right after show come
    // before any frame has run, so they give the start of the transition; 0.7 seconds are enough
    // for it to finish.
    auto through = [this](auto look) {
        std::vector<float> seen{look()};
        view->show();
        seen.push_back(look());
        wait(0.7f);
        seen.push_back(look());
        view->close();
        wait(0.7f);
        seen.push_back(look());
        view->show();
        seen.push_back(look());
        return seen;
    };
    using Seen = std::vector<float>;  // in the file, opening, open, closed, opening again
    make<DoScaleViewTransition>([this](auto& it) {
        shown->scale = {2, 2};
        it.viewReadyScale = {0.5f, 0.5f};
    });
    // The end of the opening is the scale of the scene, 2, not 1. The second opening starts from
    // 0.5 again and not from the 0 it was closed with.
    EXPECT_EQ(through([this] { return shown->scale.y; }), (Seen{2, 0.5f, 2, 0, 0.5f}));

    make<DoRotateViewTransition>([this](auto& it) {
        shown->rotation = 10;
        it.viewReadyAnglesOffset = 270;
        it.viewClosedAnglesOffset = 20;
    });
    // Offsets are added to the scene's rotation of 10: closed is 10 + 20 = 30, and opening starts
    // at 10 + 270 = 280, which is the same angle as -80.
    EXPECT_EQ(through([this] { return shown->rotation; }), (Seen{10, -80, 10, 30, -80}));

    make<DoFadeViewTransition>([this](auto& it) {
        it.fadeTarget = &shown->add<Sprite>();
        it.fadeTarget->colour = {10, 20, 30, 128};
    });
    // The fade goes back to the scene's alpha of 128 rather than to 255, and the check below sees
    // that the blue channel is left alone.
    EXPECT_EQ(through([this] { return float(shown->get<Sprite>()->colour.a); }), (Seen{128, 0, 128, 0, 0}));
    EXPECT_EQ(shown->get<Sprite>()->colour.b, 30);

    make<DoFadeCanvasTransition>([this](auto& it) { it.fadeTarget = &shown->add<Fade>(); });
    EXPECT_EQ(through([this] { return shown->get<Fade>()->alpha; }), (Seen{1, 0, 1, 0, 0}));
}

TEST_F(Panel, WaitsForItsClip) {
    TemporaryFolder assets;
    // The variable can share its name with the namespace, as a name before :: is not looked up
    // among variables.
    assets::setFolder(assets.path);
    std::filesystem::create_directory(assets.path / "clips");
    // The state loops, so it has no end of its own to wait for; the view has to be ready after one
    // round of half a second.
    std::ofstream(assets.path / "clips/panel.xml") << R"(<clips>
        <state name="open" loops="true"><track field="rotation"><key at="0" value="90"/><key at="0.5" value="0"/></track></state>
    </clips>)";
    auto& clip = make<AnimatorViewTransition>([](auto& it) {
        it.animator = it.object().template add<Animator>();
        it.animator->clips = "panel";
        it.readyStateName = "open";
    });
    auto& alone = clip.object().add<AnimationTransitionObject>();
    alone.transitionAnimation = clip.animator;
    alone.transitionClip = "open";
    alone.transitionCompletedEvent.add([this](TransitionObject&) { heard += "over "; });
    view->show();
    wait(0.4f);
    EXPECT_EQ(heard, "showing ");
    wait(0.3f);
    view->close();
    wait(0.1f);
    EXPECT_EQ(heard, "showing ready closing closed ") << "there is no clip for closing";
    // Plays the same clip without the view: only the event of this object is heard, and the view
    // stays closed.
    alone.startTransition();
    wait(0.7f);
    EXPECT_EQ(heard, "showing ready closing closed over ");
}

TEST(Views, LeadBackTheWayTheyCame) {
    auto make = [](const char* name) -> UIViewController& { return World::the().add(name).add<UIViewController>(); };
    auto &first = make("first"), &second = make("second"), &third = make("third");
    for (auto* view : {&first, &second, &third}) view->hasViewTransition = false;
    auto& way = World::the().add("way").add<UIViewManager>();
    way.startupViewController = first;
    game::frame(0.05);
    way.switchView(second);
    // Switching to the view that is already current must not enter it on the way twice, or a step
    // back would lead from it to itself.
    way.switchView(second);
    // With false the view before is left open, so two are Ready at once.
    way.switchView(third, false);
    auto open = [&] {
        std::string names;
        for (auto* view : {&first, &second, &third})
            if (view->viewState() == ViewState::Ready) names += view->object().name() + " ";
        return names;
    };
    EXPECT_EQ(open(), "second third ");
    way.switchToPreviousView();
    EXPECT_EQ(open(), "second third ") << "the second one is open already";
    // With the second view open the step back changed nothing. Now that it is closed, the same
    // call closes the third and opens the second.
    second.close();
    way.switchToPreviousView();
    EXPECT_EQ(open(), "second ");
    way.switchToPreviousView();
    // One step more than the way is long: the first view is the end of it and stays open.
    way.switchToPreviousView();
    EXPECT_EQ(open(), "first ");
    EXPECT_EQ(way.getCurrentView(), &first);
}

TEST(Views, FollowASwitch) {
    auto& toggle = World::the().add("switch").add<Toggle>();
    auto& view = World::the().add("view").add<ViewController>();
    view.hasViewTransition = false;
    // Switched on before the link exists, so the view has to open from the state found at the
    // start and not from a change.
    toggle.set(true);
    auto& link = World::the().add("link").add<ViewControllerToggle>();
    link.toggle = toggle;
    link.viewController = view;
    game::frame(0.05);
    EXPECT_EQ(view.viewState(), ViewState::Ready);
    // The view follows a later change within the call, without a frame in between.
    toggle.set(false);
    EXPECT_EQ(view.viewState(), ViewState::Closed);
}
