#pragma once

#include "engine/platform/easel.h"

#include <SDL.h>

// Edges are rounded, not sizes: parts that touch leave no gap.
inline SDL_Rect onPixels(Rect r) {
    auto pixel = [](float place) { return static_cast<int>(std::round(place)); };
    return {pixel(r.x), pixel(r.y), pixel(r.x + r.w) - pixel(r.x), pixel(r.y + r.h) - pixel(r.y)};
}

// The SDL side of a painter: a renderer with the window or the pixels that it draws on.
struct PaintOutput {
    SDL_Window* window = nullptr;
    SDL_Surface* pixels = nullptr;
    SDL_Renderer* renderer = nullptr;
    Easel easel;  // used where there is a surface

    // Where pixels can be written past the renderer; null when a graphics card draws.
    SDL_Surface* surface() const {
        if (pixels) return pixels;
        SDL_RendererInfo info;
        if (SDL_GetRendererInfo(renderer, &info) != 0 || !(info.flags & SDL_RENDERER_SOFTWARE)) return nullptr;
        SDL_Surface* seen = SDL_GetWindowSurface(window);
        return seen && seen->format->BytesPerPixel == 4 && seen->format->Rmask == 0xff0000 ? seen : nullptr;
    }

    // Before pixels are read or shown, and before a picture that a waiting stroke may need is changed or let go.
    void finishStrokes() { easel.paint(surface()); }

    PaintOutput() = default;
    PaintOutput(const PaintOutput&) = delete;
    ~PaintOutput() {
        if (renderer) SDL_DestroyRenderer(renderer);
        SDL_FreeSurface(pixels);
        if (window) {
            SDL_DestroyWindow(window);
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
        }
    }
};
