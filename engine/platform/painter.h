#pragma once

#include "engine/core/vec.h"
#include "engine/platform/picture.h"
#include <memory>
#include <span>
#include <vector>

struct SDL_Texture;
struct PaintOutput;     // what a painter paints on; its textures keep it alive

// A picture ready to be drawn. Belongs to the painter that made it.
class Texture {
public:
    Texture(std::shared_ptr<PaintOutput> output, SDL_Texture* texture, Size size);
    ~Texture();
    Texture(const Texture&) = delete;

    Size size() const { return whole; }

private:
    friend class Painter;
    std::shared_ptr<PaintOutput> output;
    SDL_Texture* texture;
    Size whole;
    Colour tint;
};

struct Vertex {
    Vec2 position;      // device pixels
    Colour colour;
    Vec2 uv;            // 0 to 1 over the whole texture
};

// Draws in device pixels, 0,0 at the top left.
class Painter {
public:
    explicit Painter(Size size);                        // in memory: needs no screen
    explicit Painter(std::shared_ptr<PaintOutput> output);   // on a window, which makes it

    Size size() const;

    std::shared_ptr<Texture> load(const std::filesystem::path& png);
    std::shared_ptr<Texture> texture(const Picture& picture);
    void change(Texture& texture, int x, int y, const Picture& part);

    void clear(Colour colour);
    void fill(Rect target, Colour colour);
    void draw(Texture& texture, Rect source, Rect target, Colour tint = {});
    // Turns clockwise around the pivot, which is given from the target's corner.
    void draw(Texture& texture, Rect source, Rect target, float degrees, Vec2 pivot, bool flipX, bool flipY,
              Colour tint = {});
    void drawTriangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);

    // Nothing is drawn outside the rectangle until it is popped. One within another narrows it.
    void pushClip(Rect area);
    void popClip();

    void present();
    Colour readPixel(int x, int y);
    // What was drawn since the last present; on a window it is gone after that.
    Picture picture();
    bool savePicture(const std::filesystem::path& png);

private:
    void setTint(Texture& texture, Colour tint);
    void applyClip();

    std::shared_ptr<PaintOutput> output;
    std::vector<Rect> clips;
};
