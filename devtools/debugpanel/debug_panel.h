#pragma once

#include "engine/draw/text.h"
#include "engine/ui/button.h"

namespace debugpanel {

// Takes the digits and the sign that are typed after a tap on it. Enter presses the button beside it.
class NumberField : public Widget {
public:
    Ref<Text> shown;
    Ref<Button> submit;
    std::string text;

    void update() override;
    static void describe(Type<NumberField>& type);
};

// The developers' cheats, behind F1: assets/templates/debug/panel.xml. The first one lives through the whole run.
class DebugPanelController : public Component {
public:
    static DebugPanelController& the();  // made at the first call

    Ref<Object> panel;
    Ref<Object> stalls;  // gets a row for each stall
    Ref<NumberField> coins, gems, experience;

    void toggle();

    void created() override;
    void update() override;
    static void describe(Type<DebugPanelController>& type);

private:
    void addStallRows();
    void submitCoins();
    void submitGems();
    void submitExperience();
    void endTutorials();
    void restartBoutiqueTutorial();
    void restartDimsum();
    void resetRateAppTime();

    static inline Ref<DebugPanelController> live;
};

}  // namespace debugpanel
