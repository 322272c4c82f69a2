#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/motion/tween.h"
#include "foundation/views/ui_view_controller.h"
#include "meta/tutorials/dialogs.h"

// Says a line, letter by letter, beside the picture of who says it.
class DialogPanelController : public UIViewController {
public:
    Ref<Sprite> iconCharacter;
    Ref<Text> textName, textSpeech;
    Ref<Object> buttonSkip, backdrop;
    bool applyTypewriterEffect = true;
    float typewritingSpeed = 30;  // letters a second

    void showDialog(const std::string& message, const std::string& character, DialogPanelDockAnchor dockAnchor);
    // False: it was still being typed, and now stands there whole.
    bool isDialogFinish();
    void skip();
    void toggleButtonSkip(bool active);
    void toggleBackdrop(bool active);

    // The panel can also go through a whole DialogInfo by itself.
    bool autoProceed = true;
    Seconds timeToProceedToNextSpeech = 1;  // real time
    bool closeOnDialogFinished = true;
    bool isFinished = false;  // its last line is passed

    using UIViewController::show;
    void show(const std::string& dialogInfoName, int line);
    void showDialogSpeech(int line);  // one that the dialog lacks changes nothing
    void proceedNextDialogSpeech();

    void update() override;
    static void describe(Type<DialogPanelController>& type);

private:
    void say(const DialogSpeech& speech);
    void changeDockAnchor(DialogPanelDockAnchor dockAnchor);

    std::optional<DialogInfo> dialogInfo;
    int dialogSpeechIndex = 0;
    double spokenAt = 0;  // real time
    Tween typing;
};
