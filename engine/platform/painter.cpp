#include "engine/platform/painter.h"

#include "engine/core/log.h"
#include "engine/platform/paint_output.h"
#include <algorithm>
#include <cstddef>
#include <stdexcept>

namespace {

// The software renderer blends this order quickest.
constexpr Uint32 textureFormat = SDL_PIXELFORMAT_ARGB8888;

SDL_Rect whole(Rect r) {
    return {int(r.x), int(r.y), int(r.w), int(r.h)};
}

SDL_FRect exact(Rect r) {
    return {r.x, r.y, r.w, r.h};
}

std::shared_ptr<PaintOutput> inMemory(Size size) {
    auto output = std::make_shared<PaintOutput>();
    output->pixels = SDL_CreateRGBSurfaceWithFormat(0, size.w, size.h, 32, textureFormat);
    if (output->pixels)
        output->renderer = SDL_CreateSoftwareRenderer(output->pixels);
    if (!output->renderer)
        throw std::runtime_error(std::string("No picture can be drawn in memory: ") + SDL_GetError());
    return output;
}

}

Texture::Texture(std::shared_ptr<PaintOutput> output, SDL_Texture* texture, Size size)
    : output(std::move(output)), texture(texture), whole(size) {}

Texture::~Texture() {
    if (texture) SDL_DestroyTexture(texture);
}

Painter::Painter(Size size) : Painter(inMemory(size)) {}

Painter::Painter(std::shared_ptr<PaintOutput> output) : output(std::move(output)) {
    SDL_SetRenderDrawBlendMode(this->output->renderer, SDL_BLENDMODE_BLEND);
}

Size Painter::size() const {
    Size size;
    SDL_GetRendererOutputSize(output->renderer, &size.w, &size.h);
    return size;
}

std::shared_ptr<Texture> Painter::load(const std::filesystem::path& png) {
    return texture(Picture::load(png));
}

std::shared_ptr<Texture> Painter::texture(const Picture& picture) {
    auto [w, h] = picture.size;
    SDL_Texture* made = SDL_CreateTexture(output->renderer, textureFormat, SDL_TEXTUREACCESS_STATIC, w, h);
    if (!made)
        report("No texture of " + std::to_string(w) + " x " + std::to_string(h) + ": " + SDL_GetError());
    SDL_SetTextureBlendMode(made, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(made, SDL_ScaleModeLinear);
    auto texture = std::make_shared<Texture>(output, made, picture.size);
    change(*texture, 0, 0, picture);
    return texture;
}

void Painter::change(Texture& texture, int x, int y, const Picture& part) {
    auto [w, h] = part.size;
    std::vector<std::uint32_t> pixels(std::size_t(w) * h);
    SDL_ConvertPixels(w, h, SDL_PIXELFORMAT_RGBA32, part.rgba.data(), w * 4, textureFormat, pixels.data(), w * 4);
    SDL_Rect area{x, y, w, h};
    SDL_UpdateTexture(texture.texture, &area, pixels.data(), w * 4);
}

void Painter::clear(Colour c) {
    SDL_SetRenderDrawColor(output->renderer, c.r, c.g, c.b, c.a);
    SDL_RenderClear(output->renderer);
}

void Painter::fill(Rect target, Colour c) {
    SDL_FRect area = exact(target);
    SDL_SetRenderDrawColor(output->renderer, c.r, c.g, c.b, c.a);
    SDL_RenderFillRectF(output->renderer, &area);
}

void Painter::setTint(Texture& texture, Colour tint) {
    if (texture.tint == tint) return;
    texture.tint = tint;
    SDL_SetTextureColorMod(texture.texture, tint.r, tint.g, tint.b);
    SDL_SetTextureAlphaMod(texture.texture, tint.a);
}

void Painter::draw(Texture& texture, Rect source, Rect target, Colour tint) {
    setTint(texture, tint);
    SDL_Rect from = whole(source);
    SDL_FRect to = exact(target);
    SDL_RenderCopyF(output->renderer, texture.texture, &from, &to);
}

void Painter::draw(Texture& texture, Rect source, Rect target, float degrees, Vec2 pivot, bool flipX, bool flipY,
                   Colour tint) {
    if (degrees == 0 && !flipX && !flipY) return draw(texture, source, target, tint);
    setTint(texture, tint);
    SDL_Rect from = whole(source);
    SDL_FRect to = exact(target);
    SDL_FPoint centre{pivot.x, pivot.y};
    int flip = (flipX ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE) | (flipY ? SDL_FLIP_VERTICAL : SDL_FLIP_NONE);
    SDL_RenderCopyExF(output->renderer, texture.texture, &from, &to, degrees, &centre, SDL_RendererFlip(flip));
}

void Painter::drawTriangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
    if (vertices.empty()) return;
    static_assert(sizeof(Colour) == sizeof(SDL_Color) && offsetof(Colour, a) == offsetof(SDL_Color, a));
    if (texture) setTint(*texture, {});
    const Vertex& first = vertices.front();
    SDL_RenderGeometryRaw(output->renderer, texture ? texture->texture : nullptr, &first.position.x, sizeof(Vertex),
                          reinterpret_cast<const SDL_Color*>(&first.colour), sizeof(Vertex), &first.uv.x,
                          sizeof(Vertex), int(vertices.size()), indices.data(), int(indices.size()), sizeof(int));
}

void Painter::pushClip(Rect area) {
    if (!clips.empty()) {
        Rect outer = clips.back();
        float right = std::min(area.x + area.w, outer.x + outer.w), bottom = std::min(area.y + area.h, outer.y + outer.h);
        area.x = std::max(area.x, outer.x);
        area.y = std::max(area.y, outer.y);
        area.w = std::max(right - area.x, 0.f);
        area.h = std::max(bottom - area.y, 0.f);
    }
    clips.push_back(area);
    applyClip();
}

void Painter::popClip() {
    clips.pop_back();
    applyClip();
}

void Painter::applyClip() {
    if (clips.empty()) {
        SDL_RenderSetClipRect(output->renderer, nullptr);
        return;
    }
    SDL_Rect area = whole(clips.back());
    SDL_RenderSetClipRect(output->renderer, &area);
}

void Painter::present() {
    if (output->window)
        SDL_RenderPresent(output->renderer);
    else
        SDL_RenderFlush(output->renderer);
}

Colour Painter::readPixel(int x, int y) {
    Colour colour;
    SDL_Rect area{x, y, 1, 1};
    SDL_RenderReadPixels(output->renderer, &area, SDL_PIXELFORMAT_RGBA32, &colour, 4);
    return colour;
}

Picture Painter::picture() {
    Picture picture{size()};
    SDL_RenderReadPixels(output->renderer, nullptr, SDL_PIXELFORMAT_RGBA32, picture.rgba.data(), picture.size.w * 4);
    return picture;
}

bool Painter::savePicture(const std::filesystem::path& png) {
    return picture().save(png);
}
