#pragma once

#include "engine/scene/component.h"

// Asks winners to rate the game in the store: never at the first win, at most every ten minutes, and never again once
// they went there. That stays on the device, whatever happens to the save.
class RateAppManager : public Component {
public:
    static bool shouldPromptRateApp();  // asked after each win
    static void showRatePanel();

    void skip();
    void rate();
    static void resetRateAppTime();  // for trying it out: due again in ten seconds
    static void describe(Type<RateAppManager>& type);

private:
    static void promptIn(double seconds);
};
