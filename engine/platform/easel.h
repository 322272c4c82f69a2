#pragma once

#include "engine/platform/blit.h"

#include <SDL.h>

// Where the processor paints. Strokes are gathered, and then painted one band of rows at a time: a band stays in the
// core's cache through all its layers, and several cores can each take their own.
class Easel {
public:
    void add(const blit::Stroke& stroke) { strokes.push_back(stroke); }
    bool isFull() const { return strokes.size() >= 10'000; }  // a picture that nobody looks at must not pile up
    void paint(SDL_Surface* surface);                         // all that was gathered; without a surface it is lost

    std::vector<SDL_Rect> takeChanges();  // all that was painted since the last call

private:
    void markChanged(blit::Box part);

    std::vector<blit::Stroke> strokes;
    std::vector<blit::Box> changes;  // one for each band
};
