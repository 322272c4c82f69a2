/*
 * Puts small components into tiny scenes and checks what they do after a counted number of frames.
 * Most tests describe one object in XML, which the fixture writes to a scene file, opens and runs
 * for one frame, so components are also tested in how they read their attributes. A frame lasts
 * 0.05 seconds, so 20 frames make a second, and the frame spent on opening counts too. Pools,
 * views, texts and helper functions are partly called directly, without a scene.
 */
#include "app/types.h"
#include "engine/data/files.h"
#include "engine/draw/stage.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/motion/animator.h"
#include "engine/platform/files.h"
#include "engine/platform/picture.h"
#include "engine/platform/window.h"
#include "engine/scene/scene_file.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "foundation/spare/app_shell.h"
#include "foundation/spare/helpers/copies.h"
#include "foundation/spare/helpers/file_names.h"
#include "foundation/spare/helpers/layer_mask.h"
#include "foundation/spare/helpers/placing.h"
#include "foundation/spare/helpers/ranges.h"
#include "foundation/spare/helpers/trajectory.h"
#include "foundation/spare/helpers/words.h"
#include "foundation/spare/objects/object_pool.h"
#include "foundation/spare/sprites/multi_sprite.h"
#include "foundation/spare/sprites/screen_fit.h"
#include "foundation/spare/sprites/sprite_behaviours.h"
#include "foundation/spare/views/loading_view.h"
#include "foundation/spare/views/transition_object.h"
#include "foundation/spare/views/ui_view_singleton.h"
#include "foundation/spare/widgets/callback_sequence.h"
#include "foundation/spare/widgets/progress_bar.h"
#include "foundation/spare/widgets/ui_helper.h"
#include "foundation/texts/localization_manager.h"

// Components as a scene file would use them.
class SmallParts : public testing::Test {
protected:
    // The folder member is declared last but is ready here, since members are initialised before
    // the constructor body. The link to the fonts has to be made before setFolder, because
    // assets::folder() must still give the real assets.
    SmallParts() {
        addAllTypes();
        view::resize({1920, 1080});
        LocalizationManager::languages();  // read before the assets are others
        std::filesystem::create_directory_symlink(assets::folder() / "fonts", folder / "fonts");
        assets::setFolder(folder);
    }
    // The object "it", on a canvas.
    Object& open(const std::string& inside) {
        // The same file is written over at each call, so a test may open several scenes in turn;
        // objects of the earlier one should not be used afterwards.
        files::write(folder / "scenes/a.xml", "<scene><object name='canvas'><Canvas/><object name='it'>" + inside +
                                                  "</object></object></scene>");
        EXPECT_TRUE(scenes::open("a"));
        frames(1);
        return *find("it");
    }
    static void frames(int count) {
        while (count--) game::frame(0.05);
    }
    const std::filesystem::path folder = files::playerFolder();
};

// The text is printed only when the expectation fails.
static testing::AssertionResult isAt(Vec2 place, Vec2 wanted) {
    return testing::AssertionResult((place - wanted).length() < 0.01f) << "it is at " << place.x << ' ' << place.y;
}

TEST_F(SmallParts, AScaledBarMayPassFull) {
    Object& it = open(
        "<Sprite/><ScaleProgressBarController progressBar='it' initialValue='150' progressBarDirection='Vertical'/>");
    it.get<ScaleProgressBarController>()->setTotalValue(50);
    // Lowering the total may push the bar past its full length; x stays 1 because the bar is
    // vertical.
    EXPECT_TRUE(isAt(it.scale, {1, 2}));
}

TEST_F(SmallParts, AFingerMissesClearPixels) {
    Object& it = open("<Sprite drawing='coin'/><ImageAlphaHitThreshold buttonImage='it'/>");
    const Rect coin = it.get<Sprite>()->bounds();
    // The half pixels aim at the middle of a pixel: 2.5 from one side is column 2, and 1.5 from
    // the y + h edge is row 1, as the last check confirms.
    const Vec2 middle{960, 540}, corner = middle + Vec2{coin.x + 2.5f, coin.y + coin.h - 1.5f};
    EXPECT_EQ(ui::raycast(middle), &it);
    EXPECT_EQ(ui::raycast(corner), nullptr);
    EXPECT_TRUE(isAt(screenToTextureCoord(*it.get<Sprite>(), corner), {2, 1}));
}

TEST_F(SmallParts, AnyKeyCanClickAButton) {
    auto& button = *open("<Button/><ButtonKeyBinding key='p'/>").get<Button>();
    int clicks = 0;
    button.onClick.add([&] { ++clicks; });
    // The first key is not bound and must do nothing, so two presses make one click.
    for (char sign : {'o', 'p'}) {
        finger::press(keyOfSign(sign));
        frames(1);
    }
    EXPECT_EQ(clicks, 1);
    toggleAllSelectablesInteractability(false);
    EXPECT_FALSE(button.isInteractable());
}

TEST_F(SmallParts, TilesSlideWithoutAGap) {
    open("<Sprite drawing='awning-red' size='320 0' tiled='true'/><TextureOffsetScroller scrollSpeed='5 0'/>");
    Painter painter({1920, 1080});
    Stage stage(painter);
    stage.show();
    std::vector<float> widths;
    for (auto& piece : stage.shown()) widths.push_back(piece.area.x.x);
    // One frame at speed 5 shifts the picture by 5 * 0.05 = 0.25 of its width. With tiles 160 wide
    // that is 40: the first piece keeps 120, a whole one follows, and 40 fill up the 320.
    EXPECT_EQ(widths, (std::vector<float>{120, 160, 40}));
}

TEST_F(SmallParts, ClipsBeginWhereTheyAreTold) {
    files::write(folder / "clips/a.xml",
                 "<clips><state name='still' length='4'/><state name='moving' length='4'/></clips>");
    // Speed 0 holds the clip still, so the state and progress that are read come from the starter
    // alone.
    auto with = [&](const std::string& starter) {
        return open("<Animator clips='a' speed='0'/>" + starter).get<Animator>();
    };
    EXPECT_EQ(with("<PlayAnimatorOnStart animator='it' stateName='moving'/>")->state(), "moving");
    EXPECT_EQ(with("<RandomAnimation/>")->state(), "moving");
    // One second into a clip of length 4 is 0.25. Below, equal limits of 2 leave chance no room,
    // and 2 / 4 is 0.5.
    EXPECT_EQ(with("<AnimationTimeModifier initialSampleTime='1'/>")->progress(), 0.25f);
    EXPECT_EQ(with("<AnimationTimeModifier random='true' timeMin='2' timeMax='2'/>")->progress(), 0.5f);
}

TEST_F(SmallParts, ScreensOfAnotherShape) {
    view::resize({1080, 1920});
    EXPECT_TRUE(isAt(open("<TransformScaleAspectRatioController/>").scale, {0.75f, 0.75f}));

    World::the().replaceScene("camera", [] {
        Object& camera = World::the().add("camera");
        camera.add<Camera>();
        camera.add<CameraViewportRatioController>();
    });
    // World height 5 lands 150 pixels in, and the second bar takes the 150 from 1770 to 1920,
    // which leaves 1620 for the picture between the bars.
    EXPECT_TRUE(isAt(view::toScreen({0, 5}), {540, 150}));
    Painter painter({1080, 1920});
    Stage stage(painter);
    stage.show();
    ASSERT_EQ(stage.shown().size(), 2u);
    EXPECT_TRUE(isAt(stage.shown()[1].area.origin, {0, 1770}));
    EXPECT_TRUE(isAt(stage.shown()[1].area({1, 1}), {1080, 1920}));
}

TEST_F(SmallParts, ScrambledWordsComeOutAsTheyWere) {
    Object& it = open("<Text words='&lt;b>Teh&lt;/b> tarik'/><TextScrambler scrambleLetters='#'/>");
    // Tags stay as they are, while the space is scrambled too: six signs for " tarik".
    EXPECT_EQ(it.get<Text>()->words, "<b>###</b>######");
    it.setActive(false);
    // Switching on again must not take the half scrambled text for the original one.
    it.setActive(true);  // half-way
    frames(25);
    EXPECT_EQ(it.get<Text>()->words, "<b>Teh</b> tarik");
}

TEST_F(SmallParts, TheLanguageOfTheDeviceHasNoPictureOfItsOwn) {
    Object& it = open(
        "<Sprite drawing='coin'/><LocalizationSettingsInitializer overrideLanguageSetting='true' "
        "language='Malay'/><UIImageLocalizer key='sign'/>");
    EXPECT_EQ(LocalizationManager::currentLanguage(), "Malay");
    // There is no picture for this key and language, so the sprite is hidden rather than left
    // showing the coin.
    EXPECT_FALSE(it.get<Sprite>()->visible);
}

TEST_F(SmallParts, PooledCopiesSleepUntilTheyAreSpawned) {
    struct Waker : Component {
        // The counter sits in a function because a local class may not have static data members.
        static int& count() {
            static int woken = 0;
            return woken;
        }
        void enabled() override { ++count(); }
    };
    Object& it = open(
        "<ObjectPool startupPoolMode='CallManually'><startupPools size='3' template='coin'/></ObjectPool><object "
        "name='coin' active='false'/>");
    Object& coin = *it.child("coin");
    coin.add<Waker>();
    coin.setActive(true);
    EXPECT_EQ(ObjectPool::countAllPooled(), 0);
    ObjectPool::createStartupPools();
    EXPECT_EQ(ObjectPool::countAllPooled(), 3);
    // One call came from setActive above, the second from the original being switched on again
    // after copying. Copies that woke while being made would raise the number.
    EXPECT_EQ(Waker::count(), 2) << "only the original, which was off meanwhile";

    Ref<Object> copy = ObjectPool::spawn(coin);
    EXPECT_TRUE(ObjectPool::isSpawned(*copy));
    ObjectPool::destroyPooled(coin);
    EXPECT_EQ(ObjectPool::countAllPooled(), 0);
    EXPECT_EQ(ObjectPool::getSpawned(coin), std::vector{copy}) << "a copy in use is spared";
    // Unlike destroyPooled, this also takes the copies in use.
    ObjectPool::destroyAll(coin);
    EXPECT_FALSE(copy);
    EXPECT_EQ(ObjectPool::countAllPooled(), 0);
}

TEST_F(SmallParts, ThingsComeAndGoAndTurnByThemselves) {
    Object& it = open(
        "<Button><click object='it' call='Create'/></Button><CreateObject template='coin' SpawnPoint='place'/>"
        "<object name='place' position='30 40' rotation='9'/>"
        "<object name='coin'><Sprite drawing='coin'/><AutoRotate angles='90'/></object>");
    Object& coin = *it.child("coin");
    const float before = coin.rotation;
    // Twenty frames are one second, so the angle grows by 90.
    frames(20);
    EXPECT_NEAR(coin.rotation - before, 90, 0.1f);

    const Vec2 place = it.child("place")->worldPosition();
    it.get<Button>()->fire();
    auto coins = World::the().all<AutoRotate>();
    ASSERT_EQ(coins.size(), 2u);
    // The order of the list is not relied upon: whichever is not the original must be the new one.
    auto& made = (coins[0] == coin.get<AutoRotate>() ? coins[1] : coins[0])->object();
    EXPECT_TRUE(isAt(made.worldPosition(), place));
    // Exact, because no frame has passed in which the copy could turn.
    EXPECT_EQ(made.rotation, 9);

    coin.setActive(false);
    coin.add<AutoRecycle>().duration = 1;
    ObjectPool::createPool(coin, 1);
    // The second round gets the copy that was recycled in the first, so its time of one second has
    // to start afresh. It is still on after 18 frames, 0.9 seconds, and off after 22, 1.1 seconds.
    for (int turn = 0; turn < 2; ++turn) {
        Object& spent = ObjectPool::spawn(coin);
        frames(18);
        EXPECT_TRUE(spent.isOn());
        frames(4);
        EXPECT_FALSE(spent.isOn());
        EXPECT_EQ(ObjectPool::countPooled(coin), 1);
    }
}

TEST_F(SmallParts, WhatStandsLowerIsInFront) {
    World::the().build([] {
        for (float y : {1, -1}) {
            Object& guest = World::the().add(y > 0 ? "far" : "near");
            guest.position.y = y;
            guest.add<Sprite>();
            guest.add<HandleOrderInLayer>();
        }
    });
    frames(1);
    // The object at y = -1 must get the higher order and so be drawn over the one at y = 1.
    EXPECT_GT(find("near")->get<Sprite>()->order, find("far")->get<Sprite>()->order);
}

TEST_F(SmallParts, ASwitchIsSeenByColourPictureAndWord) {
    Object& it = open(
        "<Toggle/><Sprite/><Text/><ToggleChangeColor toggle='it' targetGraphic='it' colorOn='#FF0000' "
        "colorOff='#0000FF'/><ToggleChangeSprite toggle='it' targetGraphic='it' spriteOn='coin' spriteOff='gem'/>"
        "<ToggleChangeText toggle='it' targetText='it' textOn='Yes' textOff='No'/>");
    auto seen = [&] {
        auto& sprite = *it.get<Sprite>();
        return (sprite.colour.r ? "red " : "blue ") + sprite.drawing + " " + it.get<Text>()->words;
    };
    // The off state has to be shown from the start, before the toggle has changed even once.
    EXPECT_EQ(seen(), "blue gem No");
    it.get<Toggle>()->set(true);
    EXPECT_EQ(seen(), "red coin Yes");
}

TEST_F(SmallParts, CallsFollowEachOther) {
    Object& it = open("<object name='first' active='false'/><object name='second' active='false'/><Pooling/>");
    Object &first = *it.child("first"), &second = *it.child("second");
    first.setActive(true);
    second.setActive(true);
    // With Pooling on them, "Destroy" only switches the objects off, so the references stay valid
    // for counting.
    for (auto* one : {&first, &second}) one->add<Pooling>();
    CallbackSequence sequence{{{.waitSeconds = 1, .action = {{first, "Destroy"}}},
                               {.waitSeconds = 1, .waitInRealtime = true, .action = {{second, "Destroy"}}}}};
    auto left = [&] { return first.isOn() + second.isOn(); };
    it.get<Pooling>()->start(sequence.run());
    // After 0.5 seconds nothing has happened, after 1.1 the first is off. The second wait runs in
    // real time and therefore ends even at time scale 0.
    frames(10);
    EXPECT_EQ(left(), 2);
    frames(12);
    EXPECT_EQ(left(), 1);
    Time::setScale(0);
    frames(22);
    EXPECT_EQ(left(), 0);
}

TEST_F(SmallParts, ButtonsLeadToAnotherSceneAndBackAndPause) {
    files::write(folder / "scenes/b.xml",
                 "<scene><object name='back'><Button/><GoToPreviousSceneOnClick/></object></scene>");
    Object& it = open("<Button/><GoToSceneOnClick sceneName='b'/>");
    it.get<Button>()->fire();
    frames(1);
    EXPECT_EQ(World::the().scene(), "b");
    find("back")->get<Button>()->fire();
    frames(1);
    EXPECT_EQ(World::the().scene(), "a");

    files::write(folder / "scenes/MainMenu.xml", "<scene/>");
    auto& pause = *open(
                       "<pauseSetting pausePanel='panel' pauseButton='button'/><object name='panel' active='false'/>"
                       "<object name='button'/>")
                       .get<PauseSetting>();
    pause.pause();
    // find passes over objects that are switched off, so it tells here which of the two is shown.
    EXPECT_TRUE(Time::scale() == 0 && find("panel") && !find("button"));
    pause.unPause();
    EXPECT_TRUE(Time::scale() == 1 && !find("panel") && find("button"));
    pause.pause();
    // Leaves while paused; the time scale must go back to 1, or the next scene would stand still.
    pause.goToHome();
    frames(1);
    EXPECT_EQ(World::the().scene(), "MainMenu");
    EXPECT_EQ(Time::scale(), 1);
}

TEST_F(SmallParts, TheBackKeyMayEndTheGameAtOnce) {
    open("<AndroidQuitApp/>");
    Window window("Gerai", {64, 36});
    finger::press(Key::back);
    // Returns only when the game ends, so if the key were ignored the test would hang instead of
    // failing.
    game::play(window);  // until somebody ends it
}

TEST_F(SmallParts, WhatIsUsedAgainIsOnlySwitchedOff) {
    Ref<Object> it = open("<Pooling/><Button><click object='it' call='Destroy'/></Button>");
    it->get<Button>()->fire();
    frames(1);
    // Must hold before the next line, which reaches through the reference.
    ASSERT_TRUE(it);
    EXPECT_FALSE(it->isOn());
}

TEST_F(SmallParts, WhatComesOutOfThePoolAgainMayResetItself) {
    struct Spark : Pooling {
        float heat = 1;
        void onObjectReuse() override { heat = 1; }
        static void describe(Type<Spark>& type) { type.base<Pooling>(); }
    };
    Object& original = World::the().add("spark");
    original.add<Spark>();
    // The pool starts empty, so the first spawn has to make the copy and the second can only get
    // the same one back after recycle.
    ObjectPool::createPool(original, 0);
    Object& first = ObjectPool::spawn(original);
    first.get<Spark>()->heat = 0;
    ObjectPool::recycle(first);
    ASSERT_EQ(&ObjectPool::spawn(original), &first);
    // The heat was set to 0 before recycling; onObjectReuse has put it back to 1.
    EXPECT_EQ(first.get<Spark>()->heat, 1);
}

TEST_F(SmallParts, AViewFadesIntoItsClipAndNeedNotWaitForIt) {
    files::write(folder / "clips/turning.xml", R"(<clips>
        <state name="still"><track field="rotation"><key at="0" value="0"/></track></state>
        <state name="open" length="2"><track field="rotation"><key at="0" value="90"/></track></state></clips>)");
    Object& it = open(
        "<Animator clips='turning'/><ViewController view='page'/><object name='page' active='false'/>"
        "<AnimatorViewTransition animator='it' readyStateName='open' crossFadeDuration='0.5'/>");
    auto& view = *it.get<ViewController>();
    view.show();
    frames(10);
    // Half-way from 0 to 90 after half a second. This fits a fade of one second, which is 0.5
    // times the clip's length of 2.
    EXPECT_NEAR(it.rotation, 45, 10);
    EXPECT_EQ(view.viewState(), ViewState::TransitioningReady);
    // Ends the waiting for the clip, and the view counts as ready although the clip has not run
    // out.
    view.stopViewTransitions();
    frames(3);
    EXPECT_EQ(view.viewState(), ViewState::Ready);
}

TEST_F(SmallParts, ALongTextIsReadInAnyLanguageFromAnyFolder) {
    files::write(folder / "stories/Tamil/street.txt", "vanakkam");
    // The file exists, but the language is not known yet, so the result is empty. Asking for Tamil
    // later does not change the current language.
    EXPECT_EQ(LocalizationManager::localizeTextAsset("street", "Tamil", "stories"), "");
    LocalizationManager::addLanguage("Tamil");
    EXPECT_EQ(LocalizationManager::localizeTextAsset("street", "Tamil", "stories"), "vanakkam");
    EXPECT_EQ(LocalizationManager::currentLanguage(), "English");
}

TEST_F(SmallParts, AnObjectEndsWithTheClipOrTheParticlesOfAnother) {
    files::write(folder / "clips/short.xml", "<clips><state name='once' length='1'/></clips>");
    for (const std::string ending : {"<DestroyObjectOnAnimationEnd animationTarget='other'/>",
                                     "<AutoDestroyParticleSystem targetParticleSystem='other'/>"}) {
        // Held by reference because the object is expected to vanish. With the frame from opening,
        // the checks fall at 0.55 and 1.3 seconds, on either side of the one second that clip and
        // particles last.
        Ref<Object> it = open(
            ending + "<object name='other'><Animator clips='short'/><Particles drawing='coin' life='1'/></object>");
        frames(10);
        EXPECT_TRUE(it) << ending;
        frames(15);
        EXPECT_FALSE(it) << ending;
    }
}

TEST_F(SmallParts, AClipSaysItselfWhenItIsOver) {
    files::write(folder / "clips/telling.xml",
                 "<clips><state name='once' length='2'><event at='1' call='OnAnimationCompleted'/></state></clips>");
    auto& transition = *open("<Animator clips='telling'/><AnimatorTransitionObject/>").get<AnimatorTransitionObject>();
    EXPECT_FALSE(transition.isTransitionCompleted());
    // About 1.3 seconds in, the event at 1 has passed but the clip of length 2 is still running,
    // so it is the event that completes the transition.
    frames(25);
    EXPECT_TRUE(transition.isTransitionCompleted());
}

TEST_F(SmallParts, AWaitingViewTellsHowItWent) {
    Object& it = open(
        "<LoadingViewController stateContents='sorry'/><object name='sorry'><Text/>"
        "<LoadingViewStateContent state='Failed' textMessage='sorry'/></object>");
    auto& waiting = *it.get<LoadingViewController>();
    Object& sorry = *it.child("sorry");
    waiting.show(LoadingState::Loading);
    EXPECT_FALSE(sorry.isOn());
    // Set while the content is switched off, and must still be there when the state brings it up.
    sorry.get<LoadingViewStateContent>()->setMessage("No network");
    waiting.changeState(LoadingState::Failed);
    EXPECT_EQ(waiting.state(), LoadingState::Failed);
    EXPECT_TRUE(sorry.isOn());
    EXPECT_EQ(sorry.get<Text>()->words, "No network");

    frames(5);
    waiting.close();
    // Stops the closing in the middle: the view stays in this state however many frames follow.
    waiting.stopClosingView();
    frames(5);
    EXPECT_EQ(waiting.viewState(), ViewState::TransitioningClosed);
}

struct Bill : UIViewSingleton<Bill> {};

TEST_F(SmallParts, ThePanelThatOpensFirstIsTheOne) {
    auto &first = World::the().add("first").add<Bill>(), &second = World::the().add("second").add<Bill>();
    second.show();
    first.show();
    // The first to open wins, not the first to be created.
    EXPECT_EQ(Bill::the(), &second);
    // Breaks off the opening without closing the view, so it stays on its way while the other one
    // gets ready.
    first.stopShowingView();
    frames(5);
    EXPECT_EQ(first.viewState(), ViewState::TransitioningReady);
    EXPECT_EQ(second.viewState(), ViewState::Ready);
}

TEST_F(SmallParts, WordsAreBrokenAndCut) {
    Text& text = *open("<Text font='text' words='nasi lemak' box='150 0'/>").get<Text>();
    EXPECT_EQ(text.lines(), (std::vector<std::u32string>{U"nasi ", U"lemak"}));
    // Measured with the same font, so the limit is exactly as wide as these two words, whatever
    // the font's size.
    const float width = measureTextWidth(text, "nasi lemak");
    // Spaces at a break are dropped, a word longer than the limit is cut, 4 + 1 letters for
    // "aaaaa", and a limit of 0 changes nothing. Reversing goes by characters, not bytes, or the
    // accented letter and the star would break. Dots appear only where text was left out, and they
    // have to fit into the width too.
    const std::pair<std::string, std::string> cases[] = {
        {wrapWord("aaa bbb  ccc", 7), "aaa bbb\nccc\n"},
        {wrapWord("aaaaa\n\nb", 4), "aaaa\na\n\nb\n"},
        {wrapWord("a b", 0), "a b"},
        {reverseString("kafé ★"), "★ éfak"},
        {implode(std::vector{1, 2, 3}, ", "), "1, 2, 3"},
        {wrapText(text, "nasi lemak ayam", width, 2, true), "nasi lemak\nayam"},
        {wrapText(text, "nasi lemak ayam", width, 1, false), "nasi lemak"},
        {wrapText(text, "kopi o kosong", width, 1, true), "kopi o..."},
    };
    for (auto& [made, wanted] : cases) EXPECT_EQ(made, wanted);
}

TEST_F(SmallParts, ThingsArePlacedByTheirCorners) {
    EXPECT_TRUE(isAt(getAnchorWorldPosition(AnchorPoint::UpperCenter, {1, 2}), {0, 3}));
    Object& it = open("<Sprite size='216 108'/>");
    // On the canvas 108 units make one world unit, so the corner at 108 lies at 1 and the size of
    // 216 by 108 becomes 2 by 1.
    setCornerPosition(*it.get<Sprite>(), AnchorPoint::LowerLeft, {108, 0});
    const Rect bounds = worldBounds(*it.get<Sprite>());
    EXPECT_TRUE(isAt(Vec2(bounds.x, bounds.y), {1, 0}));
    EXPECT_TRUE(isAt(Vec2(bounds.w, bounds.h), {2, 1}));

    it.position = {};
    sineMoveTowards(it, {-6, 8}, 1, 1, 3, true);
    frames(10);
    EXPECT_TRUE(isAt(it.position, {5, 3}));

    Object& plate = World::the().add("plate");
    plate.position = {1, 2};
    SpriteTransform place;
    // The copy hangs under the plate without an offset of its own, so what is stored is its place
    // in the world, {1, 2}.
    place.copy(World::the().copy(World::the().add("egg"), &plate));
    EXPECT_TRUE(isAt(place.position, {1, 2}));
}

TEST_F(SmallParts, CopiesComeAndGo) {
    Object& it = open("<Sprite drawing='coin'/>");
    crossfade(*it.get<Sprite>(), "gem", 1);
    frames(10);
    // Half of the second has passed, so the helper copy's alpha is about half of 255. At the end
    // the sprite itself has the new drawing and the copy is gone.
    EXPECT_NEAR(it.child(0)->get<Sprite>()->colour.a, 128, 2);
    frames(12);
    EXPECT_EQ(it.get<Sprite>()->drawing, "gem");
    EXPECT_TRUE(it.children().empty());

    std::vector<Ref<Object>> rows;
    Object& row = World::the().add("row");
    // First grows the list to three, then shrinks it to one; the frame in between lets surplus
    // rows disappear before they are counted.
    for (std::size_t count : {3, 1}) {
        fillElementsList(row, rows, count, &it);
        frames(1);
        EXPECT_EQ(it.children().size(), count);
    }
    // The unknown name is ignored. The check looks at a child to show that the layer is passed
    // down.
    layers::setLowestRecursively(it, layers::maskOfNames({"unknown", "untouchable"}));
    EXPECT_EQ(rows[0]->layer, Object::untouchableLayer);
    // Numbers wrap at 32, so 34 means layer 2; names come out by number, not in the order given.
    EXPECT_EQ(layers::toString(layers::maskOfNumbers({34, 0})), "touchable, untouchable");
}

TEST_F(SmallParts, NumbersAndFileNames) {
    // Values outside the first range are carried on, not held at its end: 100 + 1.5 * 100 = 250.
    EXPECT_TRUE(approximately(mapRange(15, 0, 10, 100, 200), 250));
    EXPECT_EQ(sortBy(std::vector{1, 3, 2}, std::identity{}, -1), (std::vector{3, 2, 1}));
    EXPECT_EQ(sortBy(std::vector<Int2>{{2, 1}, {1, 1}, {3, 0}}, &Int2::y, 1),
              (std::vector<Int2>{{3, 0}, {2, 1}, {1, 1}}))
        << "equal ones keep their order";
    // The sign gives the direction, so 0 has no meaning and is refused.
    EXPECT_THROW(sortBy(std::vector{1}, std::identity{}, 0), std::invalid_argument);
    // At speed 1 the reach is about 1 / 10, far short of 99, and the answer is a zero velocity.
    EXPECT_EQ(trajectory::velocityWithSpeed(1, {}, {99, 0}, 10), Vec2{});
    // At 45 degrees the squared speed is 5 * 10 = 50, which splits into 5 along and 5 up; the sign
    // of x follows the target.
    EXPECT_TRUE(isAt(trajectory::velocityWithAngle(45, {}, {-5, 0}, 10), {-5, 5}));

    for (auto name : {"a.png", "b.txt"}) files::write(folder / name, "");
    // Names come back without their extension.
    EXPECT_EQ(getFileNamesInDirectory(folder, "*.png"), std::vector<std::string>{"a"});
    EXPECT_TRUE(hasImageExtension("a.JPeG"));
    EXPECT_FALSE(hasImageExtension("png"));
    // A picture of exactly 8 by 8 counts as failed, and so does a null pointer; one more row makes
    // it valid.
    const Picture failed{{8, 8}}, good{{8, 9}};
    EXPECT_TRUE(isInvalidTexture(nullptr) && isInvalidTexture(&failed));
    EXPECT_FALSE(isInvalidTexture(&good));
}
