/*
 * Declares a base that follows a toggle, and three classes that show its state by colour, picture
 * or words. A new one has to override show and describe its fields, toggle included.
 */
#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/toggle.h"

// Each shows in its own way whether a switch is on.
class ToggleChange : public Component {
public:
    Ref<Toggle> toggle;

    void started() override;

protected:
    // Called at the start and at each change, so it has to set the look for both states.
    virtual void show(bool on) = 0;
};

class ToggleChangeColor : public ToggleChange {
public:
    Ref<Sprite> targetGraphic;
    Colour colorOn, colorOff;
    static void describe(Type<ToggleChangeColor>& type);

protected:
    void show(bool on) override;
};

class ToggleChangeSprite : public ToggleChange {
public:
    Ref<Sprite> targetGraphic;
    std::string spriteOn, spriteOff;
    static void describe(Type<ToggleChangeSprite>& type);

protected:
    void show(bool on) override;
};

class ToggleChangeText : public ToggleChange {
public:
    Ref<Text> targetText;
    std::string textOn, textOff;  // keys of texts
    static void describe(Type<ToggleChangeText>& type);

protected:
    void show(bool on) override;
};
