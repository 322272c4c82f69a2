#pragma once

#include <SDL.h>

// The SDL side of a painter: a renderer with the window or the pixels that it draws on.
struct PaintOutput {
    SDL_Window* window = nullptr;
    SDL_Surface* pixels = nullptr;
    SDL_Renderer* renderer = nullptr;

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
