#pragma once

#include "engine/scene/object.h"

// The way back through the scenes that were opened by these.
class GameSceneManager {
public:
    static void goToScene(const std::string& sceneName);
    static void goToPreviousScene();
};

class GoToSceneOnClick : public Component {
public:
    std::string sceneName;

    void created() override;
    static void describe(Type<GoToSceneOnClick>& type);
};

class GoToPreviousSceneOnClick : public Component {
public:
    void created() override;
};
