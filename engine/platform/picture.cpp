#include "engine/platform/picture.h"

#include "engine/core/log.h"
#include <SDL.h>
#include <SDL_image.h>
#include <memory>

namespace {

Picture checker() {
    Picture picture{{64, 64}};
    for (int i = 0; i < 64 * 64; ++i) {
        bool pink = (i % 64 / 16 + i / 64 / 16) % 2 == 0;
        std::uint8_t* pixel = &picture.rgba[i * 4];
        pixel[0] = pixel[2] = pink ? 255 : 0;
        pixel[3] = 255;
    }
    return picture;
}

}

Picture Picture::load(const std::filesystem::path& png) {
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    Surface file{IMG_Load(png.c_str()), SDL_FreeSurface};
    Surface pixels{file ? SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface};
    if (!pixels) {
        report(png.string() + ": can't be shown: " + SDL_GetError());
        return checker();
    }
    Picture picture{{pixels->w, pixels->h}};
    SDL_ConvertPixels(pixels->w, pixels->h, SDL_PIXELFORMAT_RGBA32, pixels->pixels, pixels->pitch,
                      SDL_PIXELFORMAT_RGBA32, picture.rgba.data(), pixels->w * 4);
    return picture;
}

bool Picture::save(const std::filesystem::path& png) const {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(rgba.data()), size.w, size.h,
                                                              32, size.w * 4, SDL_PIXELFORMAT_RGBA32);
    bool saved = surface && IMG_SavePNG(surface, png.c_str()) == 0;
    if (!saved)
        report(png.string() + ": can't be written: " + SDL_GetError());
    SDL_FreeSurface(surface);
    return saved;
}

Colour Picture::at(int x, int y) const {
    const std::uint8_t* pixel = &rgba[(std::size_t(y) * size.w + x) * 4];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}
