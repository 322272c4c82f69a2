/*
 * Asks questions through the message box, taps its buttons by name and compares the answers that
 * come back. The callback of each question writes the question and the number of the result into
 * one string, which shows lost, doubled and misdirected answers alike. The box needs time to open
 * and close, so the tests wait around taps, or leave the wait out on purpose to catch it in
 * between.
 */
#include "foundation/views/message_box.h"
#include "devtools/play.h"
#include "engine/draw/sprite.h"
#include "engine/ui/button.h"
#include "foundation/texts/localization_manager.h"

#include <gtest/gtest.h>

namespace {

struct Asked : testing::Test {
    Play play{"CookingScene"};
    std::string answers;

    // The callback keeps its own copy of the question, so a late answer still carries the question
    // it was given for.
    void ask(const std::string& question, MessageBoxButtons buttons = MessageBoxButtons::YesNo) {
        MessageBox::the().show(question, buttons, [this, question](MessageBoxResult answer) {
            answers += question + std::to_string(static_cast<int>(answer)) + " ";
        });
    }
    std::string words() { return find("Message") ? find("Message")->get<Text>()->words : ""; }
    // Looks the names up in a fixed order, so the result does not depend on how the buttons are
    // laid out.
    std::string buttons() {
        std::string seen;
        for (auto name : {"Ok", "Yes", "No", "Cancel"})
            if (find(name)) seen += std::string(name) + " ";
        return seen;
    }
};

}  // namespace

TEST_F(Asked, TellsWhatWasPressed) {
    struct Case {
        MessageBoxButtons buttons;
        const char *seen, *tapped, *answer;
    };
    // The digit is the numeric value of MessageBoxResult: 1 for Ok, 2 for Yes, 3 for No, 4 for
    // Cancel. With None there is no button and no answer.
    for (auto [kind, seen, tapped, answer] : {Case{MessageBoxButtons::Ok, "Ok ", "Ok", "?1 "},
                                              {MessageBoxButtons::YesNo, "Yes No ", "Yes", "?2 "},
                                              {MessageBoxButtons::YesNo, "Yes No ", "No", "?3 "},
                                              {MessageBoxButtons::Cancel, "Cancel ", "Cancel", "?4 "},
                                              {MessageBoxButtons::None, "", "Close", ""}}) {
        answers.clear();
        ask("?", kind);
        EXPECT_EQ(words(), "?");
        EXPECT_EQ(buttons(), seen);
        play.tap(tapped).wait(0.1f);
        EXPECT_EQ(answers, "") << "not before it has opened";
        // Neither the back key nor the further taps may add to the string: one question gives at
        // most one answer.
        play.wait(0.5f).back().wait(0.5f).tap("Stay").wait(0.5f).tap(tapped).tap("Close");
        EXPECT_EQ(answers, answer) << tapped;
        play.wait(0.5f);
        EXPECT_EQ(words(), "") << "closed";
    }
    EXPECT_EQ(World::the().all<MessageBox>().size(), 1u);
}

TEST_F(Asked, AnswersBelongToTheQuestionThatIsSeen) {
    ask("old");
    play.wait(1);
    // Replaces a question that is still open; "old" never gets an answer, as the final string
    // shows.
    ask("new", MessageBoxButtons::Ok);
    EXPECT_EQ(words() + buttons(), "newOk ");
    play.tap("Ok");
    // Asked before the closing has finished, which must not take the new question away with the
    // old one.
    ask("while it closes");
    EXPECT_EQ(words(), "while it closes");
    play.wait(1).tap("No").wait(1);
    EXPECT_EQ(answers, "new1 while it closes3 ");
}

TEST_F(Asked, AnAnswerMayLeadToTheNextQuestion) {
    // The second question is asked from within the first one's callback, so the closing that
    // follows the tap must leave it open.
    MessageBox::the().show("first", MessageBoxButtons::Ok, [this](MessageBoxResult) { ask("second"); });
    play.wait(1).tap("Ok").wait(1);
    EXPECT_EQ(words(), "second");
    play.tap("Yes").wait(1);
    EXPECT_EQ(answers, "second2 ");
    EXPECT_EQ(words(), "");
}

TEST_F(Asked, TheLowBoxTakesThePlaceOfTheUsualOne) {
    ask("usual");
    play.wait(1).tap("No").wait(1);
    MessageBox::low();
    ask("low");
    play.wait(1).tap("Yes").wait(1);
    EXPECT_EQ(answers, "usual3 low2 ");
    // The low box replaces the usual one instead of joining it, and the same call to ask reaches
    // it.
    EXPECT_EQ(World::the().all<MessageBox>().size(), 1u);
}

TEST_F(Asked, WhileTheGameIsPausedToo) {
    Time::setScale(0);
    ask("?");
    play.wait(1).tap("Yes").wait(1);
    // An answer and empty words together show that the box both opened and closed at time scale 0.
    EXPECT_EQ(answers + words(), "?2 ");
}

TEST_F(Asked, CoversTheGame) {
    int taps = 0;
    auto& canvas = World::the().add("panels");
    canvas.add<Canvas>().layer = Layer::panels;
    auto& under = World::the().add("under", &canvas);
    under.add<Sprite>().size = {200, 200};
    under.add<Button>().onClick.add([&] { ++taps; });
    under.position = {-800, 400};
    // Shows that the button can be reached at all; otherwise the unchanged count under the box
    // would prove nothing.
    play.tap("under");
    EXPECT_EQ(taps, 1);
    ask("?");
    play.wait(1).tap("under");
    EXPECT_EQ(taps, 1);
    MessageBox::the().closeImmediately();
    play.wait(1).tap("under");
    EXPECT_EQ(taps, 2);
}

TEST_F(Asked, SpeaksThePlayersLanguage) {
    ask("?");
    // The box is already open, so its words have to follow the change.
    LocalizationManager::changeLanguage("Malay");
    EXPECT_EQ(find("Yes")->child("words")->get<Text>()->words, "Ya");
}
