#pragma once

#include "engine/core/ref.h"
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
    std::vector<Frame::Piece> shown() const;  // from the back to the front
    void repaint() { tiles.clear(); }         // the painter lost what was on it

    // Pages of drawings load when something on them is first seen, which takes a moment. A loading screen asks for them
    // before: all that the scene and these names show, nothing else being kept. Then one page a call, until false.
    void prepare(const std::vector<std::string>& drawings = {});
    bool loadNext();
    std::size_t pagesHeld() const { return pages.size(); }

private:
    void collect();
    std::vector<Rect> changes();
    void paint(Rect part);
    void paint(const Frame::Piece& piece);
    void paintLetter(const Frame::Piece& piece);
    Texture& page(int number);
    void startLoading(int number);
    void letGoOfPassed();

    Painter& painter;
    Frame now;
    std::vector<std::size_t>
        tiles;  // what is painted on each part of the screen, as a number that is different for all else
    std::map<int, std::shared_ptr<Texture>> pages;
    std::map<int, std::future<Picture>> loading;
    // What outlives a scene, as HUD and loading screen do, has drawings for all scenes. Pages that only such things
    // name are passing: they go as soon as nothing on them is seen.
    std::set<int> passing;
    std::vector<Ref<Object>> roots;  // at the last `prepare`
    std::map<Typeface, Font> fonts;
};
