#pragma once

#include "engine/draw/frame.h"
#include "engine/platform/font.h"

#include <SDL.h>

namespace bench {

// The other side of the comparison: a bare loop that hands a frame's pieces to SDL's software renderer. It has every
// advantage: no game to run, its list ready made, and SDL's quickest, coarse way of scaling.
class SdlAlone {
public:
    SdlAlone(Size size, Colour behind);
    ~SdlAlone();
    SdlAlone(const SdlAlone&) = delete;

    void take(const std::vector<Frame::Piece>& backToFront);
    void draw();
    Picture picture() const;

private:
    struct Copy {
        SDL_Texture* texture;  // none: just the colour
        SDL_Rect from, to, clip;
        double degrees;
        SDL_RendererFlip flip;
        Colour colour;
        std::vector<SDL_Vertex> triangle;  // in place of the rectangles
    };
    struct Letter {
        SDL_Texture* texture = nullptr;
        Rect place;  // from the pen
        Size size;
    };

    static Copy copyOf(const Frame::Piece& piece, SDL_Texture* texture);
    SDL_Texture* textureOf(const Picture& picture);
    SDL_Texture* page(int number);
    const Letter& letter(const Frame::Piece& piece);

    Colour behind;
    SDL_Surface* surface;
    SDL_Renderer* renderer;
    std::vector<Copy> copies;
    std::map<int, SDL_Texture*> pages;

    Painter slate{Size{512, 512}};  // each letter is written here once, and read off for SDL
    std::map<Typeface, Font> fonts;
    std::map<std::tuple<char32_t, Typeface, float, float>, Letter> letters;
};

}  // namespace bench
