/*
 * Draws filled areas and pieces of textures in one of two ways. Where PaintOutput has a surface,
 * each call becomes a stroke that waits in the Easel; otherwise SDL's renderer gets it at once.
 * Waiting strokes refer to the pixels of textures, so finishStrokes() has to run before such
 * pixels change or go, and before the picture is read or shown. Clips form a stack whose top
 * already lies within all those below it.
 */
#include "engine/platform/painter.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include "engine/core/log.h"
#include "engine/platform/blit.h"
#include "engine/platform/paint_output.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

// The software renderer blends this order quickest.
constexpr Uint32 textureFormat = SDL_PIXELFORMAT_ARGB8888;

blit::Box boxOf(const std::vector<Rect>& clips) {
    // Without a clip the box is open to the right and below; the Easel cuts it to the surface when
    // it paints.
    if (clips.empty()) return {0, 0, blit::farAway, blit::farAway};
    const SDL_Rect clip = onPixels(clips.back());
    return {clip.x, clip.y, clip.x + clip.w, clip.y + clip.h};
}

void addStroke(PaintOutput& output, const blit::Stroke& stroke) {
    if (!stroke.within.isEmpty()) output.easel.add(stroke);
    // Painting early keeps the list short when nobody calls present().
    if (output.easel.isFull()) output.finishStrokes();
}

std::shared_ptr<PaintOutput> inMemory(Size size) {
    auto output = std::make_shared<PaintOutput>();
    output->pixels = SDL_CreateRGBSurfaceWithFormat(0, size.w, size.h, 32, textureFormat);
    if (output->pixels) output->renderer = SDL_CreateSoftwareRenderer(output->pixels);
    if (!output->renderer)
        throw std::runtime_error(std::string("No picture can be drawn in memory: ") + SDL_GetError());
    return output;
}

}  // namespace

Texture::Texture(std::shared_ptr<PaintOutput> from, Size size) : output(std::move(from)), whole(size) {
    // Settled once, when the texture is made: it has either its own pixels for the Easel or an SDL
    // texture. If SDL can't make one, that is logged and draw() leaves it out.
    if (output->surface()) {
        pixels = std::make_unique<blit::Pixels>(size);
        return;
    }
    texture = SDL_CreateTexture(output->renderer, textureFormat, SDL_TEXTUREACCESS_STATIC, size.w, size.h);
    if (!texture)
        SDL_LogError(SDL_LOG_CATEGORY_APPLICATION, "No texture of %d x %d: %s", size.w, size.h, SDL_GetError());
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
}

Texture::~Texture() {
    output->finishStrokes();
    if (texture) SDL_DestroyTexture(texture);
    // Let go here and not with the other members after this body, so that the trim below can give
    // this memory back too.
    pixels.reset();
#ifdef __GLIBC__
    malloc_trim(0);  // small pages, and what a scene left beside them, would stay with the process
#endif
}

Painter::Painter(Size size) : Painter(inMemory(size)) {}

Painter::Painter(std::shared_ptr<PaintOutput> output) : output(std::move(output)) {
    // The parameter of the same name has been moved from and is empty by now, hence this->.
    SDL_SetRenderDrawBlendMode(this->output->renderer, SDL_BLENDMODE_BLEND);
}

Size Painter::size() const {
    Size size;
    SDL_GetRendererOutputSize(output->renderer, &size.w, &size.h);
    return size;
}

std::shared_ptr<Texture> Painter::load(const std::filesystem::path& png) { return texture(Picture::load(png)); }

std::shared_ptr<Texture> Painter::texture(const Picture& picture) {
    auto texture = std::make_shared<Texture>(output, picture.size);
    change(*texture, 0, 0, picture);
    return texture;
}

void Painter::change(Texture& texture, int x, int y, const Picture& part) {
    // Strokes that wait were meant to show the old content, so they are painted first.
    output->finishStrokes();
    if (texture.pixels) return texture.pixels->change(x, y, part);
    auto [w, h] = part.size;
    std::vector<std::uint32_t> pixels(std::size_t(w) * h);
    // The picture's bytes lie in the order R, G, B, A, whereas the texture takes 32-bit numbers
    // with alpha on top.
    SDL_ConvertPixels(w, h, SDL_PIXELFORMAT_RGBA32, part.rgba.data(), w * 4, textureFormat, pixels.data(), w * 4);
    SDL_Rect area{x, y, w, h};
    SDL_UpdateTexture(texture.texture, &area, pixels.data(), w * 4);
}

void Painter::clear(Colour c) {
    // The open box is passed instead of the current clip, since SDL_RenderClear pays no heed to
    // clips either.
    if (keepsPicture())
        return addStroke(*output,
                         {nullptr, {}, Matrix::of({0, 0, blit::farAway, blit::farAway}), c, wholeArea, boxOf({})});
    SDL_SetRenderDrawColor(output->renderer, c.r, c.g, c.b, c.a);
    SDL_RenderClear(output->renderer);
}

void Painter::fill(const Matrix& area, Colour c) {
    if (keepsPicture()) return addStroke(*output, {nullptr, {}, area, c, wholeArea, boxOf(clips)});
    auto [across, down, corner] = area;
    // SDL's rectangles can only stand upright. Anything turned, slanted or mirrored goes as
    // triangles: after a quarter turn, for example, across points along y.
    if (across.y != 0 || down.x != 0 || across.x < 0 || down.y < 0) return drawCorners(nullptr, {}, area, c, wholeArea);
    SDL_FRect rect{corner.x, corner.y, across.x, down.y};
    SDL_SetRenderDrawColor(output->renderer, c.r, c.g, c.b, c.a);
    SDL_RenderFillRectF(output->renderer, &rect);
}

void Painter::draw(Texture& texture, Rect source, const Matrix& area, Colour tint, std::span<const Vec2> cut) {
    const float w = texture.whole.w, h = texture.whole.h;
    if (source.x + source.w > w || source.y + source.h > h)
        source = {0, 0, w, h};  // a checker stands for a broken page
    // A stroke takes its source in pixels, SDL's geometry in fractions of the texture: 128 on a
    // page 512 wide becomes 0.25.
    if (texture.pixels)
        addStroke(*output, {texture.pixels.get(), source, area, tint, cut, boxOf(clips)});
    else if (texture.texture)
        drawCorners(texture.texture, {source.x / w, source.y / h, source.w / w, source.h / h}, area, tint, cut);
}

void Painter::drawCorners(SDL_Texture* texture, Rect source, const Matrix& area, Colour tint,
                          std::span<const Vec2> cut) {
    SDL_Vertex corners[4];
    int count = 0;
    for (Vec2 part : cut) {
        // The points of the cut are fractions of the area, and the same fractions pick the place
        // in the source, so cutting doesn't shift the picture.
        Vec2 at = area(part), from{source.x + source.w * part.x, source.y + source.h * part.y};
        corners[count++] = {{at.x, at.y}, {tint.r, tint.g, tint.b, tint.a}, {from.x, from.y}};
    }
    // A fan around the first point. Three points use the first triangle, four use both; corners
    // has room for no more.
    constexpr int triangles[] = {0, 1, 2, 0, 2, 3};
    SDL_RenderGeometry(output->renderer, texture, corners, count, triangles, (count - 2) * 3);
}

void Painter::pushClip(Rect area) {
    if (!clips.empty()) {
        Rect outer = clips.back();
        float right = std::min(area.x + area.w, outer.x + outer.w),
              bottom = std::min(area.y + area.h, outer.y + outer.h);
        area.x = std::max(area.x, outer.x);
        area.y = std::max(area.y, outer.y);
        // An outer clip from 0 to 100 and a new one from 80 to 130 leave 80 to 100. Where they
        // don't meet, the size is 0 and not negative, so nothing shows.
        area.w = std::max(right - area.x, 0.f);
        area.h = std::max(bottom - area.y, 0.f);
    }
    clips.push_back(area);
    applyClip();
}

void Painter::popClip() {
    // Each call needs a pushClip() before it. The clip below was already cut to its own outer ones
    // and can be used as it is.
    clips.pop_back();
    applyClip();
}

void Painter::applyClip() {
    if (keepsPicture()) return;  // each stroke brings its own
    if (clips.empty()) {
        SDL_RenderSetClipRect(output->renderer, nullptr);
        return;
    }
    SDL_Rect area = onPixels(clips.back());
    SDL_RenderSetClipRect(output->renderer, &area);
}

void Painter::present() {
    // A renderer on a graphics card shows its whole frame. A window's surface keeps its picture,
    // so only the parts painted since the last call are sent.
    if (!keepsPicture()) return SDL_RenderPresent(output->renderer);
    output->finishStrokes();
    const auto parts = output->easel.takeChanges();
    if (output->window && !parts.empty()) SDL_UpdateWindowSurfaceRects(output->window, parts.data(), parts.size());
}

bool Painter::keepsPicture() const { return output->surface(); }

Colour Painter::readPixel(int x, int y) {
    // SDL reads from the surface, where strokes that still wait would be missing.
    output->finishStrokes();
    Colour colour;
    SDL_Rect area{x, y, 1, 1};
    SDL_RenderReadPixels(output->renderer, &area, SDL_PIXELFORMAT_RGBA32, &colour, 4);
    return colour;
}

Picture Painter::picture() {
    output->finishStrokes();
    Picture picture{size()};
    SDL_RenderReadPixels(output->renderer, nullptr, SDL_PIXELFORMAT_RGBA32, picture.rgba.data(), picture.size.w * 4);
    return picture;
}

bool Painter::savePicture(const std::filesystem::path& png) { return picture().save(png); }
