/*
 * Puts a question into a view with up to four answers and hands the chosen one to the caller's
 * handler. A new question replaces the text, buttons and handler of the old one. A click is
 * checked, turned into a result and passed on, and the box then closes unless the handler has
 * asked something new in it.
 */
#include "foundation/views/message_box.h"

#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/loading.h"
#include "foundation/scene_history.h"

MessageBox& MessageBox::the() {
    if (auto* box = Singleton::the()) return *box;
    return *scenes::make("UI/MessageBox").get<MessageBox>();
}

// The old box is destroyed along with its question and handler, whether answered or not.
MessageBox& MessageBox::low() {
    if (auto* box = Singleton::the()) box->object().destroy();
    return *scenes::make("UI/MessageBoxLow").get<MessageBox>();
}

// The question is set first. ViewController::show does nothing for a box that is already open,
// which then just changes its words and buttons.
void MessageBox::show(std::string content, MessageBoxButtons buttons, Handler handler) {
    changeContentAndButtons(std::move(content), buttons, std::move(handler));
    show();
}

void MessageBox::changeContentAndButtons(std::string content, MessageBoxButtons buttons, Handler handler) {
    ++questions;
    resultHandler = std::move(handler);
    if (textMessage) textMessage->words = std::move(content);
    showButtons(buttons);
}

// With None all four are hidden. The close button isn't touched here.
void MessageBox::showButtons(MessageBoxButtons buttons) {
    auto show = [](const Ref<Object>& button, bool on) {
        if (button) button->setActive(on);
    };
    show(buttonOk, buttons == MessageBoxButtons::Ok);
    show(buttonYes, buttons == MessageBoxButtons::YesNo);
    show(buttonNo, buttons == MessageBoxButtons::YesNo);
    show(buttonCancel, buttons == MessageBoxButtons::Cancel);
}

void MessageBox::onButtonClick(Ref<Object> sender) {
    if (Loading::isLoading() || GameSceneManager::isTransitioning()) return;
    // The lock is on while the box opens or closes, so a second click during the closing can't
    // answer twice.
    if (isLocked() || !sender || ui::selected() != sender.get()) return;
    if (sender == buttonClose) return close();

    auto result = MessageBoxResult::None;
    if (sender == buttonOk) result = MessageBoxResult::Ok;
    if (sender == buttonYes) result = MessageBoxResult::Yes;
    if (sender == buttonNo) result = MessageBoxResult::No;
    if (sender == buttonCancel) result = MessageBoxResult::Cancel;
    // The number tells whether the handler asked again. If it was 4 and the handler calls show()
    // on this box, it is 5 afterwards and the box stays open for the new question.
    int answered = questions;
    // A copy is called, because a handler that asks the next question replaces resultHandler while
    // it is still running.
    if (auto handler = resultHandler) handler(result);
    if (closeViewOnButtonSelected && questions == answered) close();  // the handler may have asked the next one
}

void MessageBox::describe(Type<MessageBox>& type) {
    type.base<UIViewController>()
        .field("buttonOk", &MessageBox::buttonOk)
        .field("buttonYes", &MessageBox::buttonYes)
        .field("buttonNo", &MessageBox::buttonNo)
        .field("buttonCancel", &MessageBox::buttonCancel)
        .field("buttonClose", &MessageBox::buttonClose, "closes it without an answer; always there")
        .field("closeViewOnButtonSelected", &MessageBox::closeViewOnButtonSelected, "an answer closes it")
        .field("textMessage", &MessageBox::textMessage, "where the question stands")
        .method("OnButtonClick", &MessageBox::onButtonClick);
}
