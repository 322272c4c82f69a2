#pragma once

#include "engine/platform/picture.h"

namespace texture {

// Row after row from the bottom, unlike the engine's Picture.
struct PixelsInfo {
    std::vector<Colour> pixels;
    int width = 0, height = 0;

    bool operator==(const PixelsInfo&) const = default;
    Colour at(int x, int y) const { return pixels[x + std::size_t(y) * width]; }
    static PixelsInfo of(const Picture& picture);
    Picture picture() const;
};

struct TextureTransformUtility {
    enum class ScaleType { Point, Bilinear };

    static void scaleTexture(ScaleType type, PixelsInfo& texture, int newWidth, int newHeight);
    // Nothing, and a report, for a size below 1.
    static std::optional<PixelsInfo> pointScalePixels(const PixelsInfo& source, int newWidth, int newHeight);
    static std::optional<PixelsInfo> bilinearScalePixels(const PixelsInfo& source, int newWidth, int newHeight);
    static Colour colorLerpUnclamped(Colour from, Colour to, float part);
    static PixelsInfo rotatePixels(const PixelsInfo& source, float degrees);  // new corners are clear
};

}  // namespace texture
