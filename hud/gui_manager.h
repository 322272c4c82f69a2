#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

// What stays on the screen for the whole run: wallet, bar of a running level, menu and panels
// (assets/templates/hud.xml). All coins, gems and experience go through here, so that they are shown and counted
// towards achievements.
class GUIManager : public Component {
public:
    static GUIManager& the();

    // Taking away more than there is leaves 0.
    void updatePlayerTotalMoney(float money, bool add);
    void setPlayerTotalMoney(float money);
    void updatePlayerGems(int gems, bool add);
    void setPlayerGems(int gems);
    // All that the player buys is paid for here. False: there is too little, and a panel says so; or something has just
    // been bought. A present costs 0.
    bool buy(float coins, int gems);
    bool hasJustBought() const;  // a double click buys once
    bool buyWithGems(int gems) { return buy(0, gems); }
    void updatePlayerExpLevel(int exp);
    void updatePlayerCurrentMoney(float money, bool reset);  // in the running level; reset: it begins

    // Packs from the store.
    void purchaseGems(int gems);
    void purchaseCoins(int coins);
    void purchaseCoinsWithGems(Ref<Object> button);  // its first part says how many coins, its second how many gems

    // For the counter of a level's coins, and for the experience bar.
    static inline Event<float, bool> updatingPlayerInGameMoney;
    static inline Event<int> updatingPlayerExpEvent;
    // For achievements and daily tasks: their goal may be reached.
    static inline Event<> moneyChangedEvent, playerLevelChangedEvent;
    // For statistics.
    static inline Event<int> totalMoneyEvent, totalGemsEvent, gemPackBoughtEvent, coinPackBoughtEvent,
        coinsForGemsEvent;

    // One panel at a time. In a play scene it stops the game.
    void changePanel(Ref<Object> panel);
    void closePanel();
    void removeCurrent() { currentPanel = nullptr; }  // forgotten, not closed
    bool panelOpened() const { return static_cast<bool>(currentPanel); }
    static bool paused() { return Time::scale() == 0; }
    static void pause(bool on);  // in play scenes only

    // Every menu changes the scene through these.
    void openScene(const std::string& scene);
    void restart();
    static inline Event<> leavingSceneEvent;  // by either: a running tutorial is remembered and ends
    static inline Event<> restartingEvent;

    // A running level tells these each frame.
    void showLevel(float secondsLeft, int customersToCome);

    void chooseLanguageOnce();  // at the very first start
    void askToLeave();          // over whatever is open
    void stay();                // back to what was open
    void exitGame();
    void resetSave();

    Ref<Object> moneyInGame, moneyGeneral, gemGeneral;
    Ref<Object> areyouSureCoins, areyouSureGems, gemPanel, exitPanel, languagePanel, tutorialPanel, rateAppPanel;
    Ref<Button> menuBtn, mapBtn;
    Ref<Toggle> toggleCloud;
    Ref<Text> barTimeInGame, noOfCustText;
    Ref<Sprite> darkness;  // between the open panel and the scene
    Ref<Object> currentPanel;
    bool onXML = true;  // orders come from the level's plan; false: they are drawn at random

    void created() override;
    void started() override;
    void update() override;
    static void describe(Type<GUIManager>& type);

private:
    void refresh();
    void updateUI(const std::string& scene);
    void leaveScene();
    void hide(Object& panel);
    void darken(bool on);
    void closeUnderQuestion();

    double boughtAt = -1;       // real time
    Ref<Object> closingPanel;   // still current while it shrinks
    Ref<Object> underQuestion;  // the panel that stays open under the exit panel

    static inline Ref<GUIManager> live;
};
