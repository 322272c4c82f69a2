/*
 * Converts, scales and rotates pictures held as arrays of colours. New pixels come from `painted`,
 * which asks a function for the colour at a column and row, so the operations differ mainly in
 * where they look in the source. `PixelsInfo::of` and `picture` turn the rows upside down on the
 * way in and out, because the two formats count them from opposite ends.
 */
#include "devtools/texture/pixels.h"

#include "engine/core/log.h"
#include "engine/core/matrix.h"

namespace texture {

// Asks for the colour of each column and row.
template <class Paint>
static PixelsInfo painted(int width, int height, Paint paint) {
    PixelsInfo made{{}, width, height};
    made.pixels.reserve(std::size_t(width) * height);
    // Rows outside, columns inside: the order that `at` counts on.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) made.pixels.push_back(paint(x, y));
    return made;
}

// Holds the checks for both ways of scaling: a size below 1 or a source without pixels gives
// nothing, and an unchanged size gives a plain copy.
template <class Paint>
static std::optional<PixelsInfo> scaled(const PixelsInfo& source, int width, int height, Paint paint) {
    if (width < 1 || height < 1 || source.pixels.empty()) {
        report("Invalid scale size.");
        return std::nullopt;
    }
    return width == source.width && height == source.height ? source : painted(width, height, paint);
}

PixelsInfo PixelsInfo::of(const Picture& picture) {
    // Of 4 rows, row 0 is read from the Picture's row 3.
    return painted(picture.size.w, picture.size.h, [&](int x, int y) { return picture.at(x, picture.size.h - 1 - y); });
}

Picture PixelsInfo::picture() const {
    Picture made{{width, height}};
    auto byte = made.rgba.begin();
    // Starts with the top row, which a Picture holds first.
    for (int y = height - 1; y >= 0; --y)
        for (int x = 0; x < width; ++x) {
            auto [r, g, b, a] = at(x, y);
            byte = std::ranges::copy(std::array{r, g, b, a}, byte).out;
        }
    return made;
}

void TextureTransformUtility::scaleTexture(ScaleType type, PixelsInfo& texture, int newWidth, int newHeight) {
    std::optional<PixelsInfo> made;
    if (type == ScaleType::Point) made = pointScalePixels(texture, newWidth, newHeight);
    if (type == ScaleType::Bilinear) made = bilinearScalePixels(texture, newWidth, newHeight);
    // Replaced only once the new pixels are complete, as they are read from this same texture. A
    // refused size leaves it as it was.
    if (made) texture = std::move(*made);
}

std::optional<PixelsInfo> TextureTransformUtility::pointScalePixels(const PixelsInfo& source, int newWidth,
                                                                    int newHeight) {
    // 64 bits keep the product of column and width from overflowing. From 3 columns to 5, the new
    // ones read columns 0, 0, 1, 1, 2.
    return scaled(source, newWidth, newHeight, [&](std::int64_t x, std::int64_t y) {
        return source.at(static_cast<int>(x * source.width / newWidth),
                         static_cast<int>(y * source.height / newHeight));
    });
}

// The last column and row are only approached. A source that has just one repeats it.
std::optional<PixelsInfo> TextureTransformUtility::bilinearScalePixels(const PixelsInfo& source, int newWidth,
                                                                       int newHeight) {
    return scaled(source, newWidth, newHeight, [&](int column, int row) {
        // From 3 columns to 4 the step is 2 / 4, so x takes 0, 0.5, 1 and 1.5, and column 2 is
        // only blended in.
        float x = (source.width - 1.f) / newWidth * column, y = (source.height - 1.f) / newHeight * row;
        int left = static_cast<int>(x), right = std::min(left + 1, source.width - 1);
        int lower = static_cast<int>(y), upper = std::min(lower + 1, source.height - 1);
        auto across = [&](int at) { return colorLerpUnclamped(source.at(left, at), source.at(right, at), x - left); };
        return colorLerpUnclamped(across(lower), across(upper), y - lower);
    });
}

Colour TextureTransformUtility::colorLerpUnclamped(Colour from, Colour to, float part) {
    // The fraction is cut off, not rounded: halfway from 10 to 13 gives 11. The scaling above
    // passes parts from 0 to below 1, so a channel stays between its two ends.
    auto one = [part](int a, int b) { return static_cast<std::uint8_t>(static_cast<int>((b - a) * part + a)); };
    return {one(from.r, to.r), one(from.g, to.g), one(from.b, to.b), one(from.a, to.a)};
}

// Each new pixel shows what lay under its middle before the turn.
PixelsInfo TextureTransformUtility::rotatePixels(const PixelsInfo& source, float degrees) {
    Matrix turn = Matrix::of({}, degrees, {1, 1});
    float cos = std::abs(turn.x.x), sin = std::abs(turn.x.y);
    // The size of the upright box round the turned picture: with cos 0 and sin 1, 4 x 2 becomes 2
    // x 4.
    int width = static_cast<int>(cos * source.width + sin * source.height);
    int height = static_cast<int>(sin * source.width + cos * source.height);
    Rect whole{0, 0, float(source.width), float(source.height)};
    return painted(width, height, [&](int x, int y) {
        // Measured from the middle of the new picture, turned back, then moved to the middle of
        // the old one. The 0.5 leads from a pixel's corner to its middle.
        Vec2 before = turn.back({x + 0.5f - width / 2.f, y + 0.5f - height / 2.f}) + whole.middle();
        return whole.contains(before) ? source.at(int(before.x), int(before.y)) : Colour{0, 0, 0, 0};
    });
}

}  // namespace texture
