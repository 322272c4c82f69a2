#pragma once

#include "engine/ui/button.h"
#include "meta/tutorials/dialog_panel.h"
#include "meta/tutorials/tutorials.h"

// Leads the player through the running tutorial. A line stands until Next is pressed. Then comes the next one, or the
// player's turn: the darkness goes, a hand shows what to do, and when it is done the game lets the tutorial go on.
// A tap on the darkness is as good as Next, and who touches the bright thing at once has their turn at once.
class TutorialManager : public Component {
public:
    Ref<Object> overlay, hand;  // the overlay holds Next and the darkness; it keeps touches from all below
    Ref<Button> btnNext;
    Ref<DialogPanelController> dialogPanel;

    void created() override;
    void started() override;
    void lateUpdate() override;
    static void describe(Type<TutorialManager>& type);

private:
    void goOn(const std::string& name);
    void next();
    void follow();
    void showLine();
    void moveAside(Rect hole);
    void letPlay();
    void showHand();
    void hideHand();
    void leaveScene();
    void finish();

    const Tutorial* tutorial = nullptr;
    std::size_t index = 0;    // of the line
    bool foodIsDone = false;  // since the player did something last, perhaps while a line was still being read
    Ref<Object> bright;       // what the darkness spares, for the player to touch
    bool darkTouched = false, standsLow = false;
    bool isPlateMissing = false;  // the hand shows the tray first
    Ref<Object> pointedAt;        // by the hand; nullptr: it drags, or isn't there
};
