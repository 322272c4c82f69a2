/*
 * Paints the pieces of a frame with SDL's software renderer, as a yardstick for the game's own
 * painting. take turns the pieces into a list of ready arguments and draw only walks through it,
 * so loading pages and writing letters stay out of draw. Textures are made once and kept until the
 * renderer goes. picture reads back what the last draw has left.
 */
#include "devtools/commands/bench/sdl_alone.h"

#include "engine/draw/atlas.h"
#include "engine/platform/paint_output.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace bench {

// SDL would stretch all of a wide sky on a sheet of its own, and only then cut off what is not seen.
static void trimToClip(Frame::Piece& piece) {
    const auto [across, down, corner] = piece.area;
    // Only a whole, upright, unmirrored rectangle can be trimmed by moving its edges; the others
    // are left to the clip in draw.
    if (piece.cut || across.y != 0 || down.x != 0 || across.x <= 0 || down.y <= 0) return;
    const Rect seen = common({corner.x, corner.y, across.x, down.y}, piece.clip);
    const Matrix source = Matrix::of(piece.source);
    // back gives a point's place within the area, from 0 to 1, and source carries that to the
    // page. An area from x = -100 to 300 with a clip from 0 to 200 keeps 0.25 to 0.75, which is
    // 200 to 600 of a source 800 wide.
    const Vec2 first = source(piece.area.back({seen.x, seen.y})),
               last = source(piece.area.back({seen.x + seen.w, seen.y + seen.h}));
    piece.source = {first.x, first.y, std::max(last.x - first.x, 1.f), std::max(last.y - first.y, 1.f)};
    piece.area = Matrix::of(seen);
}

SdlAlone::SdlAlone(Size size, Colour behind)
    : behind(behind),
      surface(SDL_CreateRGBSurfaceWithFormat(0, size.w, size.h, 32, SDL_PIXELFORMAT_ARGB8888)),
      renderer(SDL_CreateSoftwareRenderer(surface)) {
#ifdef __GLIBC__
    // The game hands large blocks back to the machine at once. That would slow SDL, which takes some for each turn.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    // Both settings hold for the whole process, and stay when this object is gone.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
#endif
}

SdlAlone::~SdlAlone() {
    SDL_DestroyRenderer(renderer);  // and its textures
    SDL_FreeSurface(surface);
}

void SdlAlone::take(const std::vector<Frame::Piece>& backToFront) {
    copies.clear();
    for (Frame::Piece piece : backToFront) {
        if (!piece.letter) {
            trimToClip(piece);
            copies.push_back(copyOf(piece, piece.page == Frame::none ? nullptr : page(piece.page)));
        } else if (auto [texture, place, size] = letter(piece); texture) {
            // The texture holds just this letter, so all of it is the source. Its place is counted
            // from the pen, and the piece's area carries that to the screen.
            piece.source = {0, 0, float(size.w), float(size.h)};
            piece.area = piece.area * Matrix::of(place);
            copies.push_back(copyOf(piece, texture));
        }
    }
}

SdlAlone::Copy SdlAlone::copyOf(const Frame::Piece& piece, SDL_Texture* texture) {
    auto [across, down, corner] = piece.area;
    const Vec2 middle = corner + (across + down) / 2, size{across.length(), down.length()};
    const bool isMirrored = across.x * down.y < across.y * down.x;
    // Turning across round leaves the mirroring to the flip. across (-40, 0) with down (0, 20)
    // becomes (40, 0), an angle of 0 and a horizontal flip; left as it was, the picture would come
    // out upside down.
    if (isMirrored) across = -across;
    Copy copy{texture,
              onPixels(piece.source),
              onPixels({middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y}),
              onPixels(piece.clip),
              Matrix{across}.degrees(),
              isMirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE,
              piece.colour};
    if (!piece.cut) return copy;

    Size page;
    SDL_QueryTexture(texture, nullptr, nullptr, &page.w, &page.h);
    const auto [r, g, b, a] = piece.colour;
    for (Vec2 part : piece.triangle) {
        // part is a point of the unit square. SDL wants places on a texture as shares of its size:
        // x = 256 on a page 1024 wide is 0.25.
        const Vec2 at = piece.area(part), from = Matrix::of(piece.source)(part);
        copy.triangle.push_back({{at.x, at.y}, {r, g, b, a}, {from.x / page.w, from.y / page.h}});
    }
    return copy;
}

void SdlAlone::draw() {
    SDL_SetRenderDrawColor(renderer, behind.r, behind.g, behind.b, 255);
    SDL_RenderClear(renderer);
    for (auto& [texture, from, to, clip, degrees, flip, colour, triangle] : copies) {
        SDL_RenderSetClipRect(renderer, &clip);
        if (!texture) {
            SDL_SetRenderDrawBlendMode(renderer, colour.a == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
            SDL_SetRenderDrawColor(renderer, colour.r, colour.g, colour.b, colour.a);
            SDL_RenderFillRect(renderer, &to);
        } else if (!triangle.empty()) {
            SDL_RenderGeometry(renderer, texture, triangle.data(), 3, nullptr, 0);
        } else {
            // The tint belongs to the texture, which all pieces of a page share, so it is set
            // before each copy.
            SDL_SetTextureColorMod(texture, colour.r, colour.g, colour.b);
            SDL_SetTextureAlphaMod(texture, colour.a);
            SDL_RenderCopyEx(renderer, texture, &from, &to, degrees, nullptr, flip);  // a plain copy where it can be
        }
    }
    // SDL holds its commands in a queue; without this, painting could fall outside the time taken
    // around draw.
    SDL_RenderFlush(renderer);
}

Picture SdlAlone::picture() const {
    Picture picture{{surface->w, surface->h}};
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, picture.rgba.data(), surface->w * 4);
    return picture;
}

// In the screen's own order of colours, which SDL blends quickest.
SDL_Texture* SdlAlone::textureOf(const Picture& picture) {
    const auto [w, h] = picture.size;
    std::vector<Uint32> pixels(std::size_t(w) * h);
    SDL_ConvertPixels(w, h, SDL_PIXELFORMAT_RGBA32, picture.rgba.data(), w * 4, SDL_PIXELFORMAT_ARGB8888, pixels.data(),
                      w * 4);
    // A static texture would be packed into runs, and unpacked again whenever it is turned or tinted.
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING, w, h);
    SDL_UpdateTexture(texture, nullptr, pixels.data(), w * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return texture;
}

SDL_Texture* SdlAlone::page(int number) {
    auto& texture = pages[number];
    if (!texture) texture = textureOf(Atlas::game().page(number).load());
    return texture;
}

const SdlAlone::Letter& SdlAlone::letter(const Frame::Piece& piece) {
    auto [known, isNew] = letters.try_emplace({piece.letter, piece.typeface, piece.size, piece.outline});
    if (!isNew) return known->second;
    Font& font = fonts.try_emplace(piece.typeface, slate, fontFile(piece.typeface)).first->second;
    auto [texture, source, place] = font.glyph(piece.letter, piece.size, piece.outline);
    if (!texture) return known->second;

    slate.clear({0, 0, 0});
    slate.draw(*texture, source, Matrix::of({0, 0, source.w, source.h}));
    const Picture whiteOnBlack = slate.picture();
    Picture shape{{int(source.w), int(source.h)}};
    // The letter stands white on black, so a pixel's brightness tells how far it is covered: 128
    // on an edge becomes alpha 128. The shape itself is all white, and takes its colour from the
    // piece.
    std::ranges::fill(shape.rgba, 255);
    for (int y = 0; y < shape.size.h; ++y)
        for (int x = 0; x < shape.size.w; ++x) shape.rgba[(y * shape.size.w + x) * 4 + 3] = whiteOnBlack.at(x, y).r;
    return known->second = {textureOf(shape), place, shape.size};
}

}  // namespace bench
