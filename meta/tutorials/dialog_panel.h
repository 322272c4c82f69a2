#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/motion/tween.h"
#include "foundation/views/ui_view_controller.h"

// Where the speaker stands.
enum class DialogPanelDockAnchor { Left, Right };
inline const Names& namesOf(DialogPanelDockAnchor) {
    static const Names names{{"Left", 0}, {"Right", 1}};
    return names;
}

// Says a line, letter by letter, beside the picture of who says it.
class DialogPanelController : public UIViewController {
public:
    Ref<Sprite> iconCharacter;
    Ref<Text> textName, textSpeech;
    float typewritingSpeed = 30;  // letters a second

    void showDialog(const std::string& message, const std::string& character, DialogPanelDockAnchor dockAnchor);
    // False: it was still being typed, and now stands there whole.
    bool isDialogFinish();
    static void describe(Type<DialogPanelController>& type);

private:
    Tween typing;
};
