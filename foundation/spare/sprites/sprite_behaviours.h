#pragma once

#include "engine/core/event.h"
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"

// Passes on what a clip on its object calls: <event at="0.4" call="Holded"/>.
class SpriteAnimationBehaviour : public Component {
public:
    std::function<void()> beginDelegate, holdedDelegate, endDelegate;

    void begin() { tell(beginDelegate); }
    void holded() { tell(holdedDelegate); }
    void end() { tell(endDelegate); }
    void resetAllDelegate() { beginDelegate = holdedDelegate = endDelegate = nullptr; }
    static void describe(Type<SpriteAnimationBehaviour>& type);

private:
    static void tell(std::function<void()> call) {  // a copy: it may be taken away meanwhile
        if (call) call();
    }
};

// Turns its object evenly.
class AutoRotate : public Component {
public:
    float angles = 0;  // degrees a second, against the clock
    bool unscaledTimeUpdate = false;

    void update() override;
    static void describe(Type<AutoRotate>& type);
};

// Slides the tiles of a tiled sprite along without end.
class TextureOffsetScroller : public Component {
public:
    Ref<Sprite> rawImage;  // none: that of its own object
    Vec2 scrollSpeed;      // tiles a second, to the left and down
    bool unscaledTimeUpdate = false;

    void update() override;
    static void describe(Type<TextureOffsetScroller>& type);
};

// Draws what stands lower on the screen in front of what stands higher.
class HandleOrderInLayer : public Component {
public:
    void lateUpdate() override;
};

enum class AspectPreserveMode { None, Width, Height };
inline const Names& namesOf(AspectPreserveMode) {
    static const Names names{{"None", 0}, {"Width", 1}, {"Height", 2}};
    return names;
}

// Stretches a background over the whole screen, within bounds for each kind of screen.
class ResizeSprite : public Component {
public:
    // The least and the most that it is stretched: across, and up.
    Vec2 xCropIpad{0, 10}, yCropIpad{0, 10}, xCropNormal{0, 10}, yCropNormal{0, 10}, xCropAbnormal{0, 10},
        yCropAbnormal{0, 10};
    AspectPreserveMode aspectPreserveMode = AspectPreserveMode::None;

    void resize();
    void started() override { resize(); }
    static void describe(Type<ResizeSprite>& type);
};
