/*
 * Turns image files and bytes into rows of four-byte RGBA pixels, and back into PNG. A file goes
 * to libpng first, which unpacks it into the picture's own memory; what that refuses goes through
 * SDL_image and a converting blit. Bytes from outside must pass safeToDecode before a decoder gets
 * them. A file that fails both ways still gives a picture to draw, while failing bytes give
 * nothing.
 */
#include "engine/platform/picture.h"

#include <SDL.h>
#include <SDL_image.h>
#include <png.h>
#include <memory>
#include "engine/core/log.h"
#include "engine/platform/foreign_picture.h"
#include "engine/platform/large_pages.h"

#ifdef __GLIBC__
#include <malloc.h>
// What is let go returns to the machine at once, instead of waiting in the store of the thread that loaded it.
[[maybe_unused]] static const int storeOnlySmallThings = mallopt(M_MMAP_THRESHOLD, 1 << 20);
#endif

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Picture checker() {
    Picture picture{{64, 64}};
    for (int i = 0; i < 64 * 64; ++i) {
        // Squares of 16 pixels: i = 16 is column 1, row 0, an odd sum and so black; i = 1040 is x
        // 16, y 16, a sum of 2 and so pink.
        bool pink = (i % 64 / 16 + i / 64 / 16) % 2 == 0;
        std::uint8_t* pixel = &picture.rgba[i * 4];
        pixel[0] = pixel[2] = pink ? 255 : 0;
        pixel[3] = 255;
    }
    return picture;
}

// SDL's view of the same pixels.
Surface surfaceOf(const Picture& picture) {
    // The surface only borrows the pixels, so it must not outlive the picture or a change of its
    // vector's size. pictureOf writes through it, which is why the const is cast away.
    return Surface{SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(picture.rgba.data()), picture.size.w,
                                                      picture.size.h, 32, picture.size.w * 4, SDL_PIXELFORMAT_RGBA32),
                   SDL_FreeSurface};
}

Picture pictureOf(SDL_Surface& file) {
    Picture picture{{file.w, file.h}};
    // With blending on, the blit would mix translucent pixels into the zeroed target instead of
    // copying their colour and alpha as they are.
    SDL_SetSurfaceBlendMode(&file, SDL_BLENDMODE_NONE);
    SDL_BlitSurface(&file, nullptr, surfaceOf(picture).get(), nullptr);
    return picture;
}

// Straight into the picture, where SDL would unpack it into a surface of its own first.
std::optional<Picture> readPng(const std::filesystem::path& file) {
    png_image image{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_file(&image, file.c_str())) return std::nullopt;
    image.format = PNG_FORMAT_RGBA;
    Picture picture;
    picture.size = {int(image.width), int(image.height)};
    const std::size_t bytes = std::size_t(image.width) * image.height * 4;
    // The large pages are asked for between reserve and resize: the memory exists by then but the
    // zeros are not yet written, and a resize within the capacity doesn't move it.
    picture.rgba.reserve(bytes);
    askForLargePages(picture.rgba.data(), bytes);
    picture.rgba.resize(bytes);
    if (!png_image_finish_read(&image, nullptr, picture.rgba.data(), 0, nullptr)) return std::nullopt;
    return picture;
}

}  // namespace

Picture Picture::load(const std::filesystem::path& png) {
    if (auto picture = readPng(png)) return std::move(*picture);
    Surface file{IMG_Load(png.c_str()), SDL_FreeSurface};  // a server may have sent a JPEG
    if (!file) {
        report(png.string() + ": can't be shown: " + SDL_GetError());
        return checker();
    }
    return pictureOf(*file);
}

std::optional<Picture> Picture::read(const std::string& bytes) {
    const auto safe = safeToDecode(bytes);
    if (!safe) return std::nullopt;
    // The stream points into the bytes held by safe, which must live until decoding is done. The
    // true lets SDL_image close the stream, also when it fails.
    Surface file{IMG_Load_RW(SDL_RWFromConstMem(safe->data(), static_cast<int>(safe->size())), true), SDL_FreeSurface};
    if (!file) return std::nullopt;
    return pictureOf(*file);
}

bool Picture::save(const std::filesystem::path& png) const {
    bool saved = IMG_SavePNG(surfaceOf(*this).get(), png.c_str()) == 0;
    if (!saved) report(png.string() + ": can't be written: " + SDL_GetError());
    return saved;
}

Colour Picture::at(int x, int y) const {
    // x and y must lie within size. In a picture 64 wide, x 2 and y 1 start at byte (64 + 2) * 4 =
    // 264.
    const std::uint8_t* pixel = &rgba[(std::size_t(y) * size.w + x) * 4];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}
