#pragma once

#include <memory>
#include <span>
#include <vector>
#include "engine/core/matrix.h"
#include "engine/core/vec.h"
#include "engine/platform/picture.h"

struct SDL_Texture;
struct PaintOutput;  // what a painter paints on; its textures keep it alive
namespace blit {
class Pixels;
}

// A picture ready to be drawn. Belongs to the painter that made it.
class Texture {
public:
    Texture(std::shared_ptr<PaintOutput> output, Size size);
    ~Texture();
    Texture(const Texture&) = delete;

    Size size() const { return whole; }

private:
    friend class Painter;
    std::shared_ptr<PaintOutput> output;
    SDL_Texture* texture = nullptr;  // one of these, depending on whether the processor or the graphics card draws
    std::unique_ptr<blit::Pixels> pixels;
    Size whole;
};

inline constexpr Vec2 wholeArea[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};  // its corners, in parts of its sides

// Draws in device pixels, 0,0 at the top left.
class Painter {
public:
    explicit Painter(Size size);                            // in memory: needs no screen
    explicit Painter(std::shared_ptr<PaintOutput> output);  // on a window, which makes it

    Size size() const;

    std::shared_ptr<Texture> load(const std::filesystem::path& png);
    std::shared_ptr<Texture> texture(const Picture& picture);
    void change(Texture& texture, int x, int y, const Picture& part);

    void clear(Colour colour);
    // An area is given by its corner and its two sides, and so can be turned, mirrored or slanted.
    void fill(const Matrix& area, Colour colour);
    // Only what is between the 3 or 4 corners of the cut is drawn.
    void draw(Texture& texture, Rect source, const Matrix& area, Colour tint = {},
              std::span<const Vec2> cut = wholeArea);

    // Nothing is drawn outside the rectangle until it is popped. One within another narrows it.
    void pushClip(Rect area);
    void popClip();

    void present();
    bool keepsPicture() const;  // what was painted before is still there after presenting
    Colour readPixel(int x, int y);
    // What was drawn since the last present; on a window it is gone after that.
    Picture picture();
    bool savePicture(const std::filesystem::path& png);

private:
    void drawCorners(SDL_Texture* texture, Rect source, const Matrix& area, Colour tint, std::span<const Vec2> cut);
    void applyClip();

    std::shared_ptr<PaintOutput> output;
    std::vector<Rect> clips;
};
