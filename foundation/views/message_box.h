#pragma once

#include "engine/draw/text.h"
#include "foundation/singleton.h"
#include "foundation/views/ui_view_controller.h"

#include <any>

enum class MessageBoxButtons { None, Ok, YesNo, Cancel };
enum class MessageBoxResult { None, Ok, Yes, No, Cancel };

// Tells or asks the player something:
//
//     MessageBox::the().show(LocalizationManager::localize("Message_PromptFreeGem"), MessageBoxButtons::YesNo,
//                                 [this](MessageBoxResult answer) { if (answer == MessageBoxResult::Yes) watchVideo();
//                                 });
//
// Only its four answers reach the handler, before the box closes; its cross just closes it.
class MessageBox : public Singleton<MessageBox, UIViewController> {
public:
    using Handler = std::function<void(MessageBoxResult)>;

    Ref<Object> buttonOk, buttonYes, buttonNo, buttonCancel, buttonClose;
    bool closeViewOnButtonSelected = true;
    Ref<Text> textMessage;
    std::any contentTag;  // the caller's own note on the question

    // The one of this scene, made at first use.
    static MessageBox& the();
    // From now on the scene's box is a strip at the foot of the screen: what stands above stays in sight.
    static MessageBox& low();

    // If it is open already, the new question takes the place of the old one.
    void show(std::string content, MessageBoxButtons buttons, Handler handler = {});
    void changeContentAndButtons(std::string content, MessageBoxButtons buttons, Handler handler = {});
    using ViewController::show;

    void onButtonClick(Ref<Object> sender);
    static void describe(Type<MessageBox>& type);

private:
    void showButtons(MessageBoxButtons buttons);

    Handler resultHandler;
    int questions = 0;
};
