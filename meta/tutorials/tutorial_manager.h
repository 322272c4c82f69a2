#pragma once

#include "engine/ui/button.h"
#include "meta/tutorials/dialog_panel.h"
#include "meta/tutorials/tutorials.h"

// Leads the player through the running tutorial. A line that talks stands in the dark until Next is pressed. In the
// player's turn a hand shows what to do, and the tutorial goes on when that is done.
// A tap on the darkness is as good as Next, and a touch of the bright thing begins the turn at once.
// No tutorial can hang: missing words, and a thing that never comes, are reported and passed over.
class TutorialManager : public Component {
public:
    Ref<Object> overlay, hand;  // the overlay is the darkness; it keeps touches from all below
    Ref<Button> btnNext;
    Ref<DialogPanelController> dialogPanel;
    float movePercentagePerFrame = 25;  // of a world unit: how far the hand drags in a sixtieth of a second
    Seconds patience = 30;              // for a thing that is to come, or to get ready

    void created() override;
    void started() override;
    void lateUpdate() override;
    static void describe(Type<TutorialManager>& type);

private:
    const TutorialLine& line() const { return tutorial->line[index]; }
    void begin(const std::string& name);
    void playLine();
    bool speak();
    void listenTo(Object* thing);
    void darken(bool on);
    void moveAside(Rect hole);
    void next();
    void follow();
    void letPlay();
    void stepDone();
    bool isStuck() const;
    void passOver();
    void guide();
    void hideHand();
    void leaveScene();
    void heard();
    void finish();

    const Tutorial* tutorial = nullptr;
    std::size_t index = 0;  // of the line
    Ref<Object> bright;     // what the darkness spares, for the player to touch
    Ref<Button> awaitedButton;
    bool darkTouched = false;
    double stuckSince = 0;    // game time
    bool passedOver = false;  // a line of this tutorial
    Ref<Object> handFrom, handTo;
    double handSince = 0;  // game time
};
