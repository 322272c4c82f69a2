#pragma once

#include "engine/draw/frame.h"
#include "engine/platform/font.h"

#include <future>
#include <map>
#include <set>

// Shows the world on a painter.
class Stage {
public:
    explicit Stage(Painter& painter);
    ~Stage();

    Colour behind{75, 42, 32};  // where nothing is drawn

    // Paints what is to be seen now, and says whether that was needed: if not, there is nothing to present either.
    bool show();
    const std::vector<Frame::Piece>& shown() const { return before.pieces; }
    void repaint() { painted = false; }  // the painter lost what was on it

    // Pages of drawings load when something on them is first seen, which takes a moment. A loading screen asks for them
    // before: all that the scene and these names show, nothing else being kept. Then one page a call, until false.
    void prepare(const std::vector<std::string>& drawings = {});
    bool loadNext();

private:
    void collect();
    void paint(const Frame::Piece& piece);
    void paint(Texture& texture, Rect source, Matrix area, Colour colour);
    void paintLetter(const Frame::Piece& piece);
    Texture& page(int number);

    Painter& painter;
    Frame now, before;
    bool painted = false;
    Colour paintedBehind;
    std::map<int, std::shared_ptr<Texture>> pages;
    std::map<int, std::future<Picture>> loading;
    std::map<Typeface, Font> fonts;
};
