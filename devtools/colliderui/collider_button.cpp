/*
 * Turns mouse or touch input into button events and shows the button's state by modifiers.
 * ColliderButton::update sets the state back to Normal; follow then tests the pointer against the
 * collider and sets Down, HeldDown or Up just before the event is raised. The modifiers poll that
 * state or the toggle's selection in update, except ToggleButtonColorModifier, which listens for
 * the selection event.
 */
#include "devtools/colliderui/collider_button.h"

#include "engine/core/log.h"

#include <glm/geometric.hpp>

namespace colliderui {

using finger::Phase;

#if defined(__ANDROID__) || defined(__ENVIRONMENT_IPHONE_OS_VERSION_MIN_REQUIRED__)
bool ColliderButton::isOnPhone = true;
#else
bool ColliderButton::isOnPhone = false;
#endif

void ColliderButton::created() {
    if (!renderCamera) renderCamera = CameraHelper::cameraOfTaggedObject(renderCameraTag);
}

// Also runs when the button is disabled, so a press that was under way can't go on after it is
// enabled again.
void ColliderButton::reset() {
    state = ButtonState::Normal;
    firstTouchId.reset();
    isDownOnButton = false;
}

void ColliderButton::update() {
    // The state has to be earned anew in each frame: without a hit below, it stays Normal.
    state = ButtonState::Normal;
    if (alwaysUseMouseInput || !isOnPhone)
        follow(pointer::cameUp() ? Phase::ended : finger::phase(), finger::screen());
    else
        followTouches();
}

// The first touch is followed wherever it lands; until it ends no other one counts.
void ColliderButton::followTouches() {
    auto touches = finger::all();
    // With no touch left there is nothing that could end the press, so it is dropped here.
    if (touches.empty()) isDownOnButton = false;
    for (auto& touch : touches) {
        if (!firstTouchId && touch.phase == Phase::began) firstTouchId = touch.id;
        // An empty id differs from any touch's id, so a touch that didn't begin while the place
        // was free is skipped.
        if (firstTouchId != touch.id) continue;
        // The place is freed before follow handles the end, so a touch that begins later in the
        // same list can take it.
        if (touch.phase == Phase::ended || touch.phase == Phase::cancelled) firstTouchId.reset();
        follow(touch.phase, touch.screen);
    }
}

void ColliderButton::follow(Phase phase, Vec2 screen) {
    // Read before the phase is handled, because the end of a press clears isDownOnButton but must
    // still raise the up event.
    bool counts = !mustFirstClickDown || isDownOnButton;
    // The state is set before the event, as invokeButtonEvent picks the event by it and handlers
    // may ask for it.
    auto enterIfHit = [&](ButtonState next) {
        if (!isInputPositionWithinButtonBounds(screen)) return false;
        state = next;
        invokeButtonEvent();
        return true;
    };
    if (phase == Phase::began) {
        // A press that begins beside the button clears the flag, so sliding onto the button later
        // counts only without mustFirstClickDown.
        isDownOnButton = enterIfHit(ButtonState::Down);
    } else if (phase == Phase::moved || phase == Phase::held) {
        if (counts) enterIfHit(ButtonState::HeldDown);
    } else {
        // A cancelled press ends without an up event. Letting go beside the button raises none
        // either.
        if (counts && phase == Phase::ended) enterIfHit(ButtonState::Up);
        isDownOnButton = false;
    }
}

bool ColliderButton::isInputPositionWithinButtonBounds(Vec2 screen) const {
    auto* box = attachedCollider();
    // Without a camera or a collider nothing is hit, and the button stays Normal.
    if (!renderCamera || !box) return false;
    Ray ray = renderCamera->screenPointToRay(screen);
    return raycastOnAttachedColliderOnly ? box->raycast(ray).has_value() : raycast(ray, raycastLayer) == box;
}

void ColliderButton::invokeButtonEvent() {
    switch (state) {
    case ButtonState::Down: return buttonDownEvent(*this);
    case ButtonState::HeldDown: return buttonHeldDownEvent(*this);
    case ButtonState::Up: return buttonUpEvent(*this);
    // follow sets one of the other states first, so this is reached only by a call from elsewhere.
    case ButtonState::Normal: return report("Normal @ " + toText(Time::game()));
    }
}

void ColliderToggleButton::setSelected(bool on) {
    // The new value is stored before the event, so handlers see it. Setting the same value again
    // raises nothing.
    if (std::exchange(selected, on) != on) buttonSelectedStateChangedEvent(*this);
}

void ColliderToggleButton::invokeButtonEvent() {
    ColliderButton::invokeButtonEvent();
    // Asked after the base call: if a handler of the down event resets the button, the state is
    // Normal and the toggle doesn't flip.
    if (buttonState() != ButtonState::Down) return;
    // The change event thus comes before the toggle event.
    setSelected(!selected);
    buttonToggleEvent(*this);
}

void ButtonModifier::created() {
    if (!button) button = object().get<ColliderButton>();
    if (!targetRenderer) targetRenderer = object().get<Sprite>();
}

void ButtonModifier::changeTexture(const std::string& drawing) {
    if (targetRenderer && !drawing.empty()) targetRenderer->drawing = drawing;
}

void ButtonAnimationModifier::update() {
    if (!targetAnimation) return;
    constexpr float fade = 0.3f;  // of the clip's length
    auto& playing = targetAnimation->state();
    // The normal clip is faded in once, on the change. The down clip is started again whenever it
    // is over, so it repeats during a long press.
    if (!isPressed() && playing != buttonNormalClip)
        targetAnimation->crossFade(buttonNormalClip, fade);
    else if (isPressed() && (playing != buttonDownClip || targetAnimation->isOver()))
        targetAnimation->play(buttonDownClip);
}

void ButtonColorModifier::changeColor(Colour targetColor) {
    // A share of the way that is left: at colorUpdateTime 10 and a frame of 0.02 seconds it is
    // 0.2. The limit of 1 keeps a long frame from overshooting.
    float part = std::min(colorUpdateTime * Time::delta(), 1.f);
    // While time stands still the mixed colour equals the present one, which the last line would
    // take for arrival and jump to the target.
    if (!targetRenderer || part <= 0) return;
    Colour next = mix(targetRenderer->colour, targetColor, part);
    // The last steps are too small for a byte.
    targetRenderer->colour = next == targetRenderer->colour ? targetColor : next;
}

void ButtonScaleModifier::created() {
    ButtonModifier::created();
    if (!target) target = object();
    // Both sizes are derived from this one, so it must be read before update first changes the
    // scale.
    originalScale = localScale(*target);
}

void ButtonScaleModifier::update() {
    constexpr float targetScaleEpsilon = 0.0001f;  // of the squared distance
    if (!target) return;
    Vec3 now = localScale(*target), way = originalScale * (isPressed() ? scaleMultiplier : 1) - now;
    // Stops once the scale is within 0.01 of its goal, the root of the epsilon. With scale 1,
    // multiplier 1.2, speed 10 and a frame of 0.02 seconds, the first step goes from 1 to 1.04.
    if (glm::dot(way, way) > targetScaleEpsilon)
        setLocalScale(*target, now + way * std::min(Time::delta() * scaleSpeed, 1.f));
}

void ButtonTextureModifier::update() {
    // Comes first, for a disabled button is reset and would otherwise show normalTexture. An empty
    // disabledTexture leaves the last drawing in place.
    if (button && !button->isEnabled()) return changeTexture(disabledTexture);
    changeTexture(isPressed() ? holdDownTexture : normalTexture);
}

void ToggleButtonColorModifier::enabled() {
    // toggleButton() gives null for a plain button, and then this modifier does nothing.
    if (auto* toggle = toggleButton())
        toggle->buttonSelectedStateChangedEvent.add(this, &ToggleButtonColorModifier::onSelected);
}

void ToggleButtonColorModifier::disabled() {
    // Without this, enabling the modifier again would add a second handler.
    if (auto* toggle = toggleButton()) toggle->buttonSelectedStateChangedEvent.removeAllOf(this);
}

void ToggleButtonColorModifier::onSelected(ColliderToggleButton& toggle) {
    if (targetRenderer) targetRenderer->colour = toggle.isSelected() ? selectedColor : normalColor;
}

void ToggleButtonTextureModifier::update() {
    if (auto* toggle = toggleButton()) changeTexture(toggle->isSelected() ? selectedTexture : normalTexture);
}

void ColliderButton::describe(Type<ColliderButton>& type) {
    using This = ColliderButton;
    type.field("renderCameraTag", &This::renderCameraTag)
        .field("renderCamera", &This::renderCamera)
        .field("alwaysUseMouseInput", &This::alwaysUseMouseInput)
        .field("mustFirstClickDown", &This::mustFirstClickDown)
        .field("raycastOnAttachedColliderOnly", &This::raycastOnAttachedColliderOnly)
        .field("raycastLayer", &This::raycastLayer);
}

void ColliderToggleButton::describe(Type<ColliderToggleButton>& type) {
    // Bound to the member itself, so a value that comes in this way bypasses setSelected and
    // raises no event.
    type.base<ColliderButton>().field("isSelected", &ColliderToggleButton::selected);
}

void ButtonModifier::describe(Type<ButtonModifier>& type) {
    type.field("button", &ButtonModifier::button).field("targetRenderer", &ButtonModifier::targetRenderer);
}

void ButtonAnimationModifier::describe(Type<ButtonAnimationModifier>& type) {
    type.base<ButtonModifier>()
        .field("targetAnimation", &ButtonAnimationModifier::targetAnimation)
        .field("buttonDownClip", &ButtonAnimationModifier::buttonDownClip)
        .field("buttonNormalClip", &ButtonAnimationModifier::buttonNormalClip);
}

void ButtonColorModifier::describe(Type<ButtonColorModifier>& type) {
    type.base<ButtonModifier>()
        .field("normalColor", &ButtonColorModifier::normalColor)
        .field("holdDownColor", &ButtonColorModifier::holdDownColor)
        .field("colorUpdateTime", &ButtonColorModifier::colorUpdateTime);
}

void ButtonScaleModifier::describe(Type<ButtonScaleModifier>& type) {
    type.base<ButtonModifier>()
        .field("target", &ButtonScaleModifier::target)
        .field("scaleMultiplier", &ButtonScaleModifier::scaleMultiplier)
        .field("scaleSpeed", &ButtonScaleModifier::scaleSpeed);
}

void ButtonTextureModifier::describe(Type<ButtonTextureModifier>& type) {
    type.base<ButtonModifier>()
        .field("normalTexture", &ButtonTextureModifier::normalTexture)
        .field("holdDownTexture", &ButtonTextureModifier::holdDownTexture)
        .field("disabledTexture", &ButtonTextureModifier::disabledTexture);
}

void ToggleButtonColorModifier::describe(Type<ToggleButtonColorModifier>& type) {
    type.base<ButtonModifier>()
        .field("normalColor", &ToggleButtonColorModifier::normalColor)
        .field("selectedColor", &ToggleButtonColorModifier::selectedColor);
}

void ToggleButtonTextureModifier::describe(Type<ToggleButtonTextureModifier>& type) {
    type.base<ButtonModifier>()
        .field("normalTexture", &ToggleButtonTextureModifier::normalTexture)
        .field("selectedTexture", &ToggleButtonTextureModifier::selectedTexture);
}

}  // namespace colliderui
