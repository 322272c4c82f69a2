#pragma once

#include "engine/scene/component.h"

// Asks the player after a win to rate the game, if the store's page can be opened: never at the first win, at most
// every ten minutes, and never again after a visit to the store. The state lies in the device's preferences, so a reset
// of the save keeps it.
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
