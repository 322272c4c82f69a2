#pragma once

#include "devtools/colliderui/space.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"

namespace colliderui {

enum class ButtonState { Normal, Down, HeldDown, Up };
inline const Names& namesOf(ButtonState) {
    static const Names names{{"Normal", 0}, {"Down", 1}, {"HeldDown", 2}, {"Up", 3}};
    return names;
}

// A button in the world: its object's BoxCollider.
class ColliderButton : public Component {
public:
    Event<ColliderButton&> buttonDownEvent, buttonHeldDownEvent, buttonUpEvent;
    static bool isOnPhone;  // only there can single touches be followed

    std::string renderCameraTag = CameraHelper::mainTag;
    Ref<RayCamera> renderCamera;  // none: found by the tag
    bool alwaysUseMouseInput = true;
    bool mustFirstClickDown = true;              // a press counts only if it began on the button
    bool raycastOnAttachedColliderOnly = false;  // then nothing in front shields the button
    int raycastLayer = allLayers;

    ButtonState buttonState() const { return state; }  // holds for one frame
    bool isPressed() const { return state == ButtonState::Down || state == ButtonState::HeldDown; }
    BoxCollider* attachedCollider() const { return object().get<BoxCollider>(); }
    bool isInputPositionWithinButtonBounds(Vec2 screen) const;
    virtual void invokeButtonEvent();
    virtual void reset();

    void created() override;
    void update() override;
    void disabled() override { reset(); }
    static void describe(Type<ColliderButton>& type);

private:
    void followTouches();
    void follow(finger::Phase phase, Vec2 screen);

    ButtonState state = ButtonState::Normal;
    std::optional<int> firstTouchId;
    bool isDownOnButton = false;
};

// Flips whenever a press begins on it.
class ColliderToggleButton : public ColliderButton {
public:
    Event<ColliderToggleButton&> buttonToggleEvent;                // by a press
    Event<ColliderToggleButton&> buttonSelectedStateChangedEvent;  // by a press or by code

    bool isSelected() const { return selected; }
    virtual void setSelected(bool on);
    void invokeButtonEvent() override;
    static void describe(Type<ColliderToggleButton>& type);

private:
    bool selected = false;
};

// What changes the look of a button. A reference that is left empty means the modifier's own object.
class ButtonModifier : public Component {
public:
    Ref<ColliderButton> button;
    Ref<Sprite> targetRenderer;

    void created() override;
    static void describe(Type<ButtonModifier>& type);

protected:
    bool isPressed() const { return button && button->isPressed(); }
    ColliderToggleButton* toggleButton() const { return dynamic_cast<ColliderToggleButton*>(button.get()); }
    void changeTexture(const std::string& drawing);  // an empty name changes nothing
};

class ButtonAnimationModifier : public ButtonModifier {
public:
    Ref<Animator> targetAnimation;
    std::string buttonDownClip, buttonNormalClip;  // its states

    void update() override;
    static void describe(Type<ButtonAnimationModifier>& type);
};

class ButtonColorModifier : public ButtonModifier {
public:
    Colour normalColor, holdDownColor;
    float colorUpdateTime = 10;  // how much of the way it goes in a second

    void changeColor(Colour targetColor);
    void update() override { changeColor(isPressed() ? holdDownColor : normalColor); }
    static void describe(Type<ButtonColorModifier>& type);
};

class ButtonScaleModifier : public ButtonModifier {
public:
    Ref<Object> target;
    float scaleMultiplier = 1.2f, scaleSpeed = 10;

    void created() override;
    void update() override;
    static void describe(Type<ButtonScaleModifier>& type);

private:
    Vec3 originalScale{};
};

class ButtonTextureModifier : public ButtonModifier {
public:
    std::string normalTexture, holdDownTexture, disabledTexture;  // drawings

    void update() override;
    static void describe(Type<ButtonTextureModifier>& type);
};

class ToggleButtonColorModifier : public ButtonModifier {
public:
    Colour normalColor, selectedColor;

    void enabled() override;
    void disabled() override;
    static void describe(Type<ToggleButtonColorModifier>& type);

private:
    void onSelected(ColliderToggleButton& toggle);
};

class ToggleButtonTextureModifier : public ButtonModifier {
public:
    std::string normalTexture, selectedTexture;  // drawings

    void update() override;
    static void describe(Type<ToggleButtonTextureModifier>& type);
};

}  // namespace colliderui
