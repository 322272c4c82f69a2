/*
 * Runs tutorials and the dialog panel on small documents written for the purpose, among them
 * broken ones. The fixture puts these into a folder of their own, links the game's remaining
 * assets beside them and makes that the assets folder before the HUD is created. Tests then begin
 * a tutorial by its name or show a dialog on the panel, let frames pass with wait(), and look at
 * the words, the state and the collected log.
 */
#include "app/types.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/platform/files.h"
#include "engine/platform/services/services.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorial_manager.h"

#include <gtest/gtest.h>

namespace {
// Each tutorial stands for one case. In set.xml index 7 occurs twice, and the first must win;
// index 2 is absent, so the line that asks for it has nothing to say. No object is ever called
// Ghost, while Pot exists but never becomes ready.
const std::pair<const char*, const char*> documents[] = {
    {"Dialog/Data/English/Hello.xml", R"(<DialogInfo xmlns:xsi="any"><content>
       <DialogSpeech><character>pakcik</character><text>One</text><dockAnchor>Right</dockAnchor></DialogSpeech>
       <DialogSpeech><character>nobody</character><text>Two</text></DialogSpeech></content></DialogInfo>)"},
    {"set.xml", R"(<DialogSet><Dialogs>
       <DialogClass><Index>7</Index><English>Seven</English><Malay>Tujuh</Malay></DialogClass>
       <DialogClass><Index>7</Index><English>Again</English></DialogClass>
       <DialogClass><Index>1</Index><English>First</English></DialogClass></Dialogs></DialogSet>)"},
    {"wrong.xml", "<DialogSet><Dialogs><DialogClass><Index>x</Index></DialogClass></Dialogs></DialogSet>"},
    {"torn.xml", "<DialogSet><Dialogs>"},
    {"tutorials/trial.xml", R"(<tutorials>
       <tutorial name="info" dialogInfo="Hello"><line/><line/></tutorial>
       <tutorial name="set" dialogSet="set.xml"><line/><line dialogIndex="2"/><line dialogIndex="7"/></tutorial>
       <tutorial name="torn" key="Torn" dialogSet="torn.xml"><line/></tutorial>
       <tutorial name="wordless" key="Wordless"><line/><line touch="Pot"/></tutorial>
       <tutorial name="noThing" key="NoThing" done="3"><line touch="Ghost"/><line touch="Pot"/></tutorial>
       <tutorial name="noTarget" key="NoTarget"><line touch="Pot" to="Ghost"/></tutorial>
       <tutorial name="noWait" key="NoWait"><line wait="Ghost"/></tutorial>
       <tutorial name="neverReady" key="NeverReady"><line wait="Pot"/></tutorial>
       <tutorial name="button"><line touch="Late"/></tutorial>
       <tutorial name="drag"><line touch="Pot" to="Plate" byPlace="true" hand="gem"/></tutorial></tutorials>)"},
};

// Lets a line that waits for it end only by giving up.
struct Cold : Awaited {
    bool isReady() const override { return false; }
};

// The game's assets, but with the tutorials above.
struct Dialogs : testing::Test {
    // The documents are written before the links are made. The other way round, Dialog and
    // tutorials would already be links, and the writing would go through them into the game's own
    // assets.
    Dialogs() {
        const auto folder = files::playerFolder() / "assets";
        for (auto [path, text] : documents) {
            std::filesystem::create_directories((folder / path).parent_path());
            files::write(folder / path, text);
        }
        // Only names not yet present are linked, so Dialog and tutorials hold nothing but the
        // documents above. The check also lets several tests share one home folder, where the
        // links already exist.
        for (auto& entry : std::filesystem::directory_iterator(assets::folder()))
            if (auto link = folder / entry.path().filename(); !exists(link)) create_symlink(entry.path(), link);
        assets::setFolder(folder);
        addAllTypes();
        World::the().add("Pot").add<Cold>();
        GUIManager::the();
        wait(0.1f);
        // Set after the first frames, so that the log holds only what a test itself causes.
        onReport([this](const std::string& line) { log += line + "\n"; });
    }
    // The reporter captured this object, so it must be gone before the log is.
    ~Dialogs() override { onReport({}); }

    static DialogPanelController& panel() { return *find<DialogPanelController>(); }
    static std::string words() { return panel().textSpeech->words; }
    static void next() {
        panel().isDialogFinish();
        find("Next")->get<Button>()->fire();
    }
    // Measures by Time::real(), which goes on at a time scale of 0. With scaled time this loop
    // would never end during a pause.
    static void wait(Seconds time) {
        for (double end = Time::real() + time; Time::real() < end;) game::frame(0.05);
    }
    LocalServices phone;
    std::string log;
};
}  // namespace

TEST_F(Dialogs, ATutorialTakesItsLinesInOrderFromADialogInfo) {
    TutorialCore::begin("info");
    EXPECT_EQ(words(), "One");
    EXPECT_GT(find("portrait")->position.x, 0);
    next();
    EXPECT_EQ(words(), "Two");
    EXPECT_FALSE(find("portrait")) << "nobody has drawn this speaker";
    next();
    // Two lines and two speeches: the second Next ends the tutorial. The missing portrait is no
    // error, so nothing may have been reported.
    EXPECT_FALSE(TutorialCore::tutorial);
    EXPECT_EQ(log, "");
}

TEST_F(Dialogs, ALineThatTheSetLacksIsPassedOver) {
    TutorialCore::begin("set");
    EXPECT_EQ(words(), "First");
    next();
    // The first line took index 1, the second asked for the absent 2 and was skipped with a
    // report, so a single Next leads to 7.
    EXPECT_EQ(words(), "Seven");
    EXPECT_NE(log.find("Message is empty"), log.npos);
}

TEST_F(Dialogs, ASetSpeaksTheCurrentLanguageAndABrokenOneIsRefused) {
    // The language has to be set before the set is read, as read() is given only a path.
    LocalizationManager::changeLanguage("Malay");
    DialogSpeech speech = DialogSet::read("set.xml").value().speech(7);
    EXPECT_EQ(speech.text, "Tujuh");
    // The set names no speaker, so this is the default one.
    EXPECT_EQ(speech.character, "char-tamsel");
    EXPECT_FALSE(DialogInfoManager::loadDialogInfo("Hello")) << "it is only there in English";
    // In turn: an index that is no number, elements left open, no such file, and a sound document
    // of the other kind.
    for (auto path : {"wrong.xml", "torn.xml", "absent.xml", "Dialog/Data/English/Hello.xml"})
        EXPECT_FALSE(DialogSet::read(path)) << path;
}

TEST_F(Dialogs, NoTutorialHangs) {
    for (auto name : {"torn", "noThing", "noTarget", "noWait", "neverReady"}) {
        TutorialCore::begin(name);
        // Longer than a line waits before it gives up. Afterwards touch must be free again and the
        // tutorial counted as done, or it would block the player once more.
        wait(65);
        EXPECT_TRUE(!TutorialCore::tutorial && TutorialCore::canTouch && !find("Overlay")) << name;
        EXPECT_TRUE(Tutorial::find(name)->isDone()) << name;
    }
    EXPECT_NE(log.find("no \"Ghost\" to wait for"), log.npos);
    EXPECT_NE(log.find("did not come"), log.npos);
}

TEST_F(Dialogs, ATurnWithoutWordsWaitsAsLongAsThePlayerLikes) {
    TutorialCore::begin("wordless");
    // Outlasts the 65 s above: a line gives up on a thing that is missing or never ready, but not
    // on a player who hasn't tapped yet. The first line, with neither words nor touch, was passed
    // over.
    wait(100);
    ASSERT_TRUE(TutorialCore::tutorial && TutorialCore::allowsTouch(*find("Pot")));
    TutorialCore::tapped(*find("Pot"));
    EXPECT_FALSE(TutorialCore::tutorial);
}

TEST_F(Dialogs, AButtonThatComesLateIsHeard) {
    TutorialCore::begin("button");
    // Added only after the tutorial began, which therefore has to keep looking for it. Firing the
    // button is enough, without a call of tapped().
    auto& button = World::the().add("Late").add<Button>();
    wait(1);
    button.fire();
    EXPECT_FALSE(TutorialCore::tutorial);
}

TEST_F(Dialogs, TheHandDragsAndAThingInTheSamePlaceIsAsGood) {
    World::the().add("Plate").position = {3, 0};
    Object& lid = World::the().add("Lid");
    TutorialCore::handWaits = false;
    TutorialCore::begin("drag");
    // The lid lies where the pot does, at the origin, so byPlace accepts it for the touch. The
    // drop is meant for the plate at x = 3, where the lid isn't.
    EXPECT_TRUE(TutorialCore::allowsTouch(lid));
    EXPECT_FALSE(TutorialCore::allowsDrop(lid));
    wait(0.2f);
    EXPECT_NEAR(find("Hand")->worldPosition().x, 0, 0.01);
    wait(0.8f);
    EXPECT_NEAR(find("Hand")->worldPosition().x, 3, 0.01);
}

TEST_F(Dialogs, ThePanelGoesThroughADialogByItselfEvenInAPause) {
    Time::setScale(0);
    panel().autoProceed = true;
    panel().show("Hello", 0);
    wait(0.8f);
    EXPECT_EQ(words(), "One");
    wait(0.5f);
    EXPECT_EQ(words(), "Two");
    EXPECT_FALSE(panel().isFinished);
    wait(1);
    EXPECT_TRUE(panel().isFinished);
    EXPECT_EQ(panel().viewState(), ViewState::Closed);

    // The dialog has only speeches 0 and 1, so an index of 5 ends up at the last one.
    panel().show("Hello", 5);
    EXPECT_EQ(words(), "Two");
    EXPECT_EQ(panel().viewState(), ViewState::Ready);
    panel().skip();
    EXPECT_EQ(panel().viewState(), ViewState::Closed);
}

TEST_F(Dialogs, ThePanelMayShowALineWholeAndStayAfterTheLast) {
    panel().applyTypewriterEffect = panel().closeOnDialogFinished = false;
    panel().show("Hello", 1);
    // All three letters of "Two" are there at once, before any frame has passed.
    EXPECT_EQ(panel().textSpeech->shown, 3);
    panel().proceedNextDialogSpeech();
    wait(1);
    EXPECT_TRUE(panel().isFinished);
    EXPECT_EQ(panel().viewState(), ViewState::Ready);

    panel().buttonSkip = World::the().add("skip");
    panel().backdrop = World::the().add("backdrop");
    panel().toggleButtonSkip(false);
    EXPECT_FALSE(panel().buttonSkip->isOn());
    EXPECT_TRUE(panel().backdrop->isOn());
    panel().toggleBackdrop(false);
    EXPECT_FALSE(panel().backdrop->isOn());
}
