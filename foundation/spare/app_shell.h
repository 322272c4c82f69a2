#pragma once

#include "engine/scene/object.h"

// The back key ends the game at once, without a question.
class AndroidQuitApp : public Component {
public:
    void update() override;
};

// A pause with a panel of its own, for scenes without the HUD.
class PauseSetting : public Component {
public:
    Ref<Object> pausePanel, pauseButton;

    void pause() { set(true); }
    void unPause() { set(false); }
    void goToHome();
    static void describe(Type<PauseSetting>& type);

private:
    void set(bool paused);
};
