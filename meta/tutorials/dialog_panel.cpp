/*
 * Shows a speech on a panel: the speaker's picture and name on one side, the words typed out on
 * the other. Single lines come from showDialog, whole dialogs from show with a name, and both end
 * in say, which sets up the panel and starts the typing. A running typing tween marks a line as
 * unfinished; the methods that move on or close complete it first. For a loaded dialog, update
 * moves on by the clock.
 */
#include "meta/tutorials/dialog_panel.h"

#include "foundation/texts/localization_manager.h"

void DialogPanelController::showDialog(const std::string& message, const std::string& character,
                                       DialogPanelDockAnchor dockAnchor) {
    isFinished = false;
    say({character, message, dockAnchor});
    show();
}

void DialogPanelController::say(const DialogSpeech& speech) {
    changeDockAnchor(speech.dockAnchor);
    // The icon is empty when the atlas has no portrait for this speaker; the picture is then
    // hidden, so that the last speaker's doesn't stay. The name's box goes likewise when no text
    // has its key.
    const std::string icon = DialogInfoManager::loadIcon(speech.character), name = "Speaker_" + speech.character;
    iconCharacter->object().setActive(!icon.empty());
    if (!icon.empty()) iconCharacter->drawing = icon;
    textName->object().parent()->setActive(LocalizationManager::hasKey(name));
    if (LocalizationManager::hasKey(name)) textName->words = LocalizationManager::localize(name);

    spokenAt = Time::real();
    // The old tween would go on setting the shown letters of the new text.
    typing.kill();
    textSpeech->words = speech.text;
    textSpeech->shown = applyTypewriterEffect ? 0 : textSpeech->letterCount();
    if (!applyTypewriterEffect) return;
    float letters = textSpeech->letterCount();
    // 60 letters at 30 a second take 2 seconds. Linear keeps the pace even, and real time keeps it
    // independent of the game's clock.
    typing = motion::count(*textSpeech, 0, letters, letters / typewritingSpeed,
                           [this](float count) { textSpeech->shown = static_cast<int>(count); })
                 .ease(Ease::linear)
                 .inRealTime();
}

void DialogPanelController::changeDockAnchor(DialogPanelDockAnchor dockAnchor) {
    float side = dockAnchor == DialogPanelDockAnchor::Right ? 1 : -1;
    // Only the sign of x changes, so the distances set in the scene hold however often the side is
    // switched: -300 becomes 300 for Right, and 300 again if repeated. The text goes to the
    // opposite side.
    for (Object* part : {&iconCharacter->object(), textName->object().parent()})
        part->position.x = std::copysign(part->position.x, side);
    textSpeech->object().position.x = std::copysign(textSpeech->object().position.x, -side);
}

// Not a mere question: asking during the typing completes the line. A caller can thus use one tap
// to show the whole line and the next to go on.
bool DialogPanelController::isDialogFinish() {
    if (!typing.isRunning()) return true;
    typing.finish();
    return false;
}

void DialogPanelController::skip() {
    if (typing.isRunning()) typing.finish();
    close();
}

void DialogPanelController::toggleButtonSkip(bool active) {
    // The button and the backdrop are optional in the scene, so either may be absent.
    if (buttonSkip) buttonSkip->setActive(active);
}

void DialogPanelController::toggleBackdrop(bool active) {
    if (backdrop) backdrop->setActive(active);
}

void DialogPanelController::show(const std::string& dialogInfoName, int line) {
    dialogInfo = DialogInfoManager::loadDialogInfo(dialogInfoName);
    // The earlier dialog is already replaced by then, so after a failed load there is nothing to
    // proceed through; the panel itself stays as it was.
    if (!dialogInfo) return;
    isFinished = false;
    showDialogSpeech(line);
    show();
}

void DialogPanelController::showDialogSpeech(int line) {
    // The signed size lets a negative line be compared without turning into a huge number.
    if (!dialogInfo || line < 0 || line >= std::ssize(dialogInfo->content)) return;
    dialogSpeechIndex = line;
    say(dialogInfo->content[line]);
}

void DialogPanelController::proceedNextDialogSpeech() {
    if (!dialogInfo) return;
    if (typing.isRunning()) typing.finish();
    if (dialogSpeechIndex + 1 < std::ssize(dialogInfo->content)) return showDialogSpeech(dialogSpeechIndex + 1);
    // Set before closing, so that whoever hears of the close can already see that the dialog was
    // passed. skip leaves it unset.
    isFinished = true;
    if (closeOnDialogFinished) close();
}

void DialogPanelController::update() {
    // Counts only once the panel is ready, and from the moment the line was set. With no dialog
    // loaded, proceeding does nothing, so a single line stays.
    if (autoProceed && viewState() == ViewState::Ready && Time::real() - spokenAt > timeToProceedToNextSpeech)
        proceedNextDialogSpeech();
}

void DialogPanelController::describe(Type<DialogPanelController>& type) {
    using This = DialogPanelController;
    type.base<UIViewController>()
        .field("iconCharacter", &This::iconCharacter, "picture of who speaks")
        .field("textName", &This::textName, "name of who speaks")
        .field("textSpeech", &This::textSpeech)
        .field("buttonSkip", &This::buttonSkip, {.optional = true})
        .field("backdrop", &This::backdrop, {.optional = true})
        .field("applyTypewriterEffect", &This::applyTypewriterEffect)
        .field("typewritingSpeed", &This::typewritingSpeed, "letters a second")
        .field("autoProceed", &This::autoProceed)
        .field("timeToProceedToNextSpeech", &This::timeToProceedToNextSpeech)
        .field("closeOnDialogFinished", &This::closeOnDialogFinished)
        .method("Skip", &This::skip);
}
