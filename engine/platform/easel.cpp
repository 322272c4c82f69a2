/*
 * Paints the gathered strokes onto a surface in bands of 32 rows and remembers which parts
 * changed. paint() first trims the strokes and adds up their pixels, then paints the bands here or
 * on all cores, and empties the list. takeChanges() hands over the changed boxes and starts
 * afresh.
 */
#include "engine/platform/easel.h"

#include "engine/platform/cores.h"

static constexpr int bandHeight = 32;
static constexpr long pixelsForOneCore = 1'000'000;  // up to here, waking the others costs more than it brings

void Easel::paint(SDL_Surface* surface) {
    if (!surface) return strokes.clear();
    long pixels = 0;
    for (blit::Stroke& stroke : strokes) {
        stroke.within = stroke.within & blit::Box{0, 0, surface->w, surface->h};  // the window may have shrunk
        pixels += stroke.within.width() * stroke.within.height();
        markChanged(stroke.within);
    }

    const blit::Target target{static_cast<std::uint32_t*>(surface->pixels), surface->pitch / 4};
    auto paintBand = [&](int number) {
        const blit::Box band{0, number * bandHeight, surface->w, (number + 1) * bandHeight};
        for (const blit::Stroke& stroke : strokes)
            if (const blit::Box part = stroke.within & band; !part.isEmpty()) blit::draw(target, stroke, part);
    };
    // Rounded up so that a last, lower band is painted too: 1080 rows make (1080 + 31) / 32 = 34
    // bands.
    const int bands = (surface->h + bandHeight - 1) / bandHeight;
    if (pixels > pixelsForOneCore)
        onAllCores(bands, paintBand);
    else
        for (int band = 0; band < bands; ++band) paintBand(band);
    strokes.clear();
}

void Easel::markChanged(blit::Box part) {
    if (part.isEmpty()) return;
    // The bottom row is not part of the box: one that ends at 64 has its last row, 63, in band 1,
    // not 2.
    const int last = (part.bottom - 1) / bandHeight;
    if (std::ssize(changes) <= last) changes.resize(last + 1);
    for (int band = part.top / bandHeight; band <= last; ++band)
        changes[band] = changes[band] | (part & blit::Box{0, band * bandHeight, part.right, (band + 1) * bandHeight});
}

std::vector<SDL_Rect> Easel::takeChanges() {
    std::vector<SDL_Rect> parts;
    for (blit::Box box : std::exchange(changes, {}))
        if (!box.isEmpty()) parts.push_back({box.left, box.top, box.width(), box.height()});
    return parts;
}
