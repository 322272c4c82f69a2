/*
 * Small behaviours for things that are drawn: passing on calls from a clip, turning, sliding
 * tiles, sorting by height and filling the screen. Turning, sliding and sorting are worked out
 * again as frames pass, while the stretching is done at the start and whenever resize is called.
 * Apart from the scroller, which can be given another sprite, they work on their own object.
 */
#include "foundation/spare/sprites/sprite_behaviours.h"

#include "engine/draw/view.h"

void SpriteAnimationBehaviour::describe(Type<SpriteAnimationBehaviour>& type) {
    type.method("Begin", &SpriteAnimationBehaviour::begin)
        .method("Holded", &SpriteAnimationBehaviour::holded)
        .method("End", &SpriteAnimationBehaviour::end);
}

// Multiplying by the time of the frame keeps the speed the same at any frame rate.
void AutoRotate::update() { object().rotation += angles * (unscaledTimeUpdate ? Time::realDelta() : Time::delta()); }

void AutoRotate::describe(Type<AutoRotate>& type) {
    type.field("angles", &AutoRotate::angles, "degrees a second, against the clock")
        .field("unscaledTimeUpdate", &AutoRotate::unscaledTimeUpdate, "goes on during a pause");
}

void TextureOffsetScroller::update() {
    Sprite* sprite = rawImage ? rawImage.get() : object().get<Sprite>();
    if (!sprite) return;
    const Vec2 offset = sprite->offset + scrollSpeed * (unscaledTimeUpdate ? Time::realDelta() : Time::delta());
    // A shift by a whole tile looks the same, so only the fraction is kept, with its sign: 1.25
    // becomes 0.25 and -1.25 becomes -0.25.
    sprite->offset = {std::fmod(offset.x, 1.f), std::fmod(offset.y, 1.f)};  // a large float would jerk
}

void TextureOffsetScroller::describe(Type<TextureOffsetScroller>& type) {
    type.field("rawImage", &TextureOffsetScroller::rawImage, "a tiled sprite; else that of its own object")
        .field("scrollSpeed", &TextureOffsetScroller::scrollSpeed, "tiles a second, to the left and down")
        .field("unscaledTimeUpdate", &TextureOffsetScroller::unscaledTimeUpdate, "goes on during a pause");
}

void HandleOrderInLayer::lateUpdate() {
    auto* drawn = object().get<Drawn>();
    if (!drawn) return;
    // Screen y grows downwards, so this is the distance from the lower edge.
    float height = view::screen().y - view::toScreen(object().worldPosition()).y;
    // What stands higher gets a smaller order and is drawn earlier. At a height of 300 and a pixel
    // of 2 the order is -150; a "Wall" gets -90, as if it stood 60 lower.
    drawn->order = -static_cast<int>(height / view::pixel()) + (object().name() == "Wall" ? 60 : 0);
}

void ResizeSprite::resize() {
    auto* sprite = object().get<Sprite>();
    if (!sprite) return;
    Rect size = sprite->bounds();
    Vec2 seen = view::screen() / view::unit();
    // Finds how often the sprite fits into what the screen shows, then holds each side within its
    // bounds. Were pixelsPerUnit 100, a sprite 1000 wide would cover 10 units, and a screen
    // showing 20 would stretch it by 2.
    auto stretch = [&](Vec2 x, Vec2 y) {
        return Vec2{std::clamp(seen.x / size.w * pixelsPerUnit, x.x, x.y),
                    std::clamp(seen.y / size.h * pixelsPerUnit, y.x, y.y)};
    };
    Vec2 scale{1, 1};
    // The limits belong to the next group: exactly 25 units uses the normal bounds, and from 40 on
    // the scale stays 1.
    if (seen.x < 25)
        scale = stretch(xCropIpad, yCropIpad);
    else if (seen.x < 30)
        scale = stretch(xCropNormal, yCropNormal);
    else if (seen.x < 40)
        scale = stretch(xCropAbnormal, yCropAbnormal);
    // The side that follows takes the other's factor after clamping, so its own bounds no longer
    // count: 2 and 3 become 2 and 2.
    if (aspectPreserveMode == AspectPreserveMode::Width) scale.y = scale.x;
    if (aspectPreserveMode == AspectPreserveMode::Height) scale.x = scale.y;
    object().scale = scale;
}

void ResizeSprite::describe(Type<ResizeSprite>& type) {
    type.field("xCropIpad", &ResizeSprite::xCropIpad, "least and most, on screens that show less than 25 units")
        .field("yCropIpad", &ResizeSprite::yCropIpad)
        .field("xCropNormal", &ResizeSprite::xCropNormal, "less than 30 units")
        .field("yCropNormal", &ResizeSprite::yCropNormal)
        .field("xCropAbnormal", &ResizeSprite::xCropAbnormal, "less than 40 units; wider ones keep its own size")
        .field("yCropAbnormal", &ResizeSprite::yCropAbnormal)
        .field("aspectPreserveMode", &ResizeSprite::aspectPreserveMode,
               "which side decides, so that nothing looks squeezed");
}
