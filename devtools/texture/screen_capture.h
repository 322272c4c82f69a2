#pragma once

#include "devtools/texture/pixels.h"
#include "engine/draw/view.h"

namespace texture {

// Pictures of what a camera sees. A crop is a rectangle in the world; one without a size means the whole view.
// Rectangles of pixels count from the bottom left. A scale of 1 gives the size of the screen.
struct ScreenshotUtility {
    static PixelsInfo renderScreenshotTexture(Camera& camera, float scale);  // empty if no picture can have that size
    static Rect getCropPixelsRect(const PixelsInfo& texture, Camera& camera, Rect crop, float scale);
    static PixelsInfo cropPixels(const PixelsInfo& texture, Rect pixels);
    static PixelsInfo captureScreenRenderTexture(Camera& camera, Rect crop, float scale);
    static PixelsInfo captureScreenRenderTextureFixedWidth(Camera& camera, Rect crop, int width);
    // What the screen shows once this frame is complete; the camera only tells where the crop lies.
    static Routine captureScreenshot(Ref<Camera> camera, Rect crop, std::shared_ptr<PixelsInfo> result);
};

// Takes a picture of one object.
class ScreenCaptureController : public Component {
public:
    Ref<Camera> captureCamera;  // none: the main one
    Ref<Object> captureArea;    // its Shape, or else its Sprite, gives the crop
    bool useFixedTextureWidth = false;
    int fixedTextureWidth = 1024;

    PixelsInfo capture() const;
    virtual Rect getCropBounds() const;
    static void describe(Type<ScreenCaptureController>& type);
};

}  // namespace texture
