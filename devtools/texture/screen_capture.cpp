/*
 * Paints what a camera sees into memory and cuts a part out of it. `LookThrough` makes one camera
 * the main one, with a screen of a given size, while a picture is painted or a crop is measured,
 * and then puts the old state back. A crop in the world goes through `cornersOnScreen` to places
 * on the screen, is scaled and rounded to pixels of the picture, and is cut out last.
 * `ScreenCaptureController` picks the camera and the crop and hands both to `ScreenshotUtility`.
 */
#include "devtools/texture/screen_capture.h"

#include "engine/draw/sprite.h"
#include "engine/draw/stage.h"
#include "engine/input/shape.h"
#include "foundation/spare/helpers/placing.h"

namespace texture {

namespace {
// For as long as it lives, the engine looks through that camera at a screen of that size.
class LookThrough {
public:
    LookThrough(Camera& camera, Vec2 size) : camera(camera), wasEnabled(camera.isEnabled()) {
        makeMain(camera);
        view::resize(size);
        view::settle();
    }
    // The earlier main camera is enabled after the borrowed one has its old state back, because
    // the last one enabled is main.
    ~LookThrough() {
        camera.setEnabled(wasEnabled);
        if (before) makeMain(*before);
        view::resize(screen);
        view::settle();
    }
    // A copy would put the old state back a second time, at another moment.
    LookThrough(const LookThrough&) = delete;

private:
    // The main camera is the one that was enabled last.
    static void makeMain(Camera& one) {
        // Switching it off first makes the enabling count for a camera that is already enabled.
        one.setEnabled(false);
        one.setEnabled(true);
    }

    Camera& camera;
    bool wasEnabled;
    // Camera and screen size are read before the constructor's body changes them.
    Camera* before = Camera::main();
    Vec2 screen = view::screen();
};

bool isNoCrop(Rect crop) { return crop.w == 0 && crop.h == 0; }

// The lower left and the upper right corner in pixels of the screen, y up, and within it.
std::pair<Vec2, Vec2> cornersOnScreen(Camera& camera, Rect crop) {
    Vec2 screen = view::screen();
    LookThrough look(camera, screen);
    auto corner = [&](Vec2 world) {
        Vec2 place = view::toScreen(world);
        // The view counts y from the top: on a screen 720 high, a place 100 below the top becomes
        // 620. A crop beside the screen shrinks to its edge and has no area left.
        return Vec2{std::clamp(place.x, 0.f, screen.x), std::clamp(screen.y - place.y, 0.f, screen.y)};
    };
    return {corner({crop.x, crop.y}), corner({crop.x + crop.w, crop.y + crop.h})};
}

Rect around(const std::vector<Vec2>& corners) {
    if (corners.empty()) return {};
    // Each minmax gives whole corners, of which only the compared coordinate is used. A turned
    // shape thus gets an upright box.
    auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    auto [bottom, top] = std::ranges::minmax(corners, {}, &Vec2::y);
    return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}
}  // namespace

PixelsInfo ScreenshotUtility::renderScreenshotTexture(Camera& camera, float scale) {
    constexpr float largestSide = 8192;
    Vec2 wanted = view::screen() * scale;
    // Written as a negation so that a NaN is refused too, for its comparisons are false.
    if (!(wanted.x >= 1 && wanted.y >= 1 && wanted.x <= largestSide && wanted.y <= largestSide)) return {};
    Size size{int(roundHalfEven(wanted.x)), int(roundHalfEven(wanted.y))};
    LookThrough look(camera, {float(size.w), float(size.h)});
    Painter painter(size);
    Stage stage(painter);
    stage.show();
    return PixelsInfo::of(painter.picture());
}

Rect ScreenshotUtility::getCropPixelsRect(const PixelsInfo& texture, Camera& camera, Rect crop, float scale) {
    auto [min, max] = cornersOnScreen(camera, crop);
    // Rounds the edges, not the sizes: 10.4 to 20.6 at scale 1 gives 10 and 21, a width of 11. The
    // limit stops an edge from passing the picture's own.
    auto pixel = [&](float place, int limit) {
        return float(std::min<long long>(roundHalfEven(place * scale), limit));
    };
    float left = pixel(min.x, texture.width), bottom = pixel(min.y, texture.height);
    return {left, bottom, pixel(max.x, texture.width) - left, pixel(max.y, texture.height) - bottom};
}

PixelsInfo ScreenshotUtility::cropPixels(const PixelsInfo& texture, Rect pixels) {
    // Keeps the reads of the loop within the texture.
    Rect part = common(pixels, {0, 0, float(texture.width), float(texture.height)});
    PixelsInfo cropped{{}, int(part.w), int(part.h)};
    for (int y = 0; y < cropped.height; ++y)
        for (int x = 0; x < cropped.width; ++x) cropped.pixels.push_back(texture.at(int(part.x) + x, int(part.y) + y));
    return cropped;
}

PixelsInfo ScreenshotUtility::captureScreenRenderTexture(Camera& camera, Rect crop, float scale) {
    PixelsInfo whole = renderScreenshotTexture(camera, scale);
    return isNoCrop(crop) ? whole : cropPixels(whole, getCropPixelsRect(whole, camera, crop, scale));
}

PixelsInfo ScreenshotUtility::captureScreenRenderTextureFixedWidth(Camera& camera, Rect crop, int width) {
    auto [min, max] = cornersOnScreen(camera, crop);
    // Without a crop both corners are the same point, so the width has to come from the screen.
    float cropWidth = isNoCrop(crop) ? view::screen().x : max.x - min.x;
    // The whole view is painted at this scale. A crop 320 wide on a screen of 1280 x 720 needs 3.2
    // for a width of 1024, so 4096 x 2304 pixels are painted first. A very narrow crop can
    // therefore pass the largest side and give an empty picture.
    return cropWidth > 0 ? captureScreenRenderTexture(camera, crop, width / cropWidth) : PixelsInfo{};
}

// A window's pixels can't be read back once they are presented, so the screen is painted once more.
Routine ScreenshotUtility::captureScreenshot(Ref<Camera> camera, Rect crop, std::shared_ptr<PixelsInfo> result) {
    co_await nextFrame();
    // The camera may have gone during the wait. Then the result stays untouched.
    if (!camera || !Camera::main()) co_return;
    PixelsInfo screen = renderScreenshotTexture(*Camera::main(), 1);
    *result = cropPixels(screen, getCropPixelsRect(screen, *camera, crop, 1));
}

PixelsInfo ScreenCaptureController::capture() const {
    Camera* camera = captureCamera ? captureCamera.get() : Camera::main();
    if (!camera) return {};
    if (useFixedTextureWidth)
        return ScreenshotUtility::captureScreenRenderTextureFixedWidth(*camera, getCropBounds(), fixedTextureWidth);
    return ScreenshotUtility::captureScreenRenderTexture(*camera, getCropBounds(), 1);
}

Rect ScreenCaptureController::getCropBounds() const {
    // Here and below, an empty rectangle stands for no crop, so the picture shows the whole view.
    if (!captureArea) return {};
    if (auto* shape = captureArea->get<Shape>()) return around(shape->corners());
    auto* sprite = captureArea->get<Sprite>();
    return sprite ? worldBounds(*sprite) : Rect{};
}

void ScreenCaptureController::describe(Type<ScreenCaptureController>& type) {
    using This = ScreenCaptureController;
    type.field("captureCamera", &This::captureCamera)
        .field("captureArea", &This::captureArea)
        .field("useFixedTextureWidth", &This::useFixedTextureWidth)
        .field("fixedTextureWidth", &This::fixedTextureWidth);
}

}  // namespace texture
