#include "meta/tutorials/dialog_panel.h"

#include "foundation/texts/localization_manager.h"

void DialogPanelController::showDialog(const std::string& message, const std::string& character,
                                       DialogPanelDockAnchor dockAnchor) {
    float side = dockAnchor == DialogPanelDockAnchor::Right ? 1 : -1;
    for (Object* part : {&iconCharacter->object(), textName->object().parent()})
        part->position.x = std::copysign(part->position.x, side);
    textSpeech->object().position.x = std::copysign(textSpeech->object().position.x, -side);
    iconCharacter->drawing = "portrait-" + character;
    textName->words = LocalizationManager::localize("Speaker_" + character);
    typing.kill();
    textSpeech->words = message;
    textSpeech->shown = 0;
    float letters = textSpeech->letterCount();
    typing = motion::count(*textSpeech, 0, letters, letters / typewritingSpeed,
                           [this](float count) { textSpeech->shown = static_cast<int>(count); })
                 .ease(Ease::linear)
                 .inRealTime();
    show();
}

bool DialogPanelController::isDialogFinish() {
    if (!typing.isRunning()) return true;
    typing.finish();
    return false;
}

void DialogPanelController::describe(Type<DialogPanelController>& type) {
    type.base<UIViewController>()
        .field("iconCharacter", &DialogPanelController::iconCharacter, "picture of who speaks")
        .field("textName", &DialogPanelController::textName, "name of who speaks")
        .field("textSpeech", &DialogPanelController::textSpeech)
        .field("typewritingSpeed", &DialogPanelController::typewritingSpeed, "letters a second");
}
