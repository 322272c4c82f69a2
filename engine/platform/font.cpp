/*
 * Turns letters into small pictures on shared texture pages, and tells how far the pen moves
 * between them. glyph() looks for a letter by size and outline; if it is new, paint() has FreeType
 * draw it and place() puts it on a page. Advances and kernings come from HarfBuzz in font units
 * and are brought to size 1. The remembered glyphs point into the pages, so both are emptied
 * together when the pages run out.
 */
#include "engine/platform/font.h"

#include <ft2build.h>
#include <algorithm>
#include <cmath>
#include "engine/core/log.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <hb.h>

namespace {

constexpr int pageSide = 512;
constexpr std::size_t mostPages = 16;  // of 1 MB each
constexpr float boxAdvance = 0.6f;

FT_Library freeType() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// What a letter looks like that the font does not have.
Picture box(int size, int grown) {
    // The outline grows the box on both sides. Size 24 without one gives 12 x 16 pixels with an
    // edge of 2.
    int w = std::max(size / 2, 3) + 2 * grown, h = std::max(size * 7 / 10, 3) + 2 * grown;
    int edge = std::max(size / 12, 1) + 2 * grown;
    Picture picture{{w, h}};
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            if (std::min({x, y, w - 1 - x, h - 1 - y}) < edge) std::fill_n(&picture.rgba[(y * w + x) * 4], 4, 255);
    return picture;
}

Picture pictureOf(const FT_Bitmap& bitmap) {
    Picture picture{{int(bitmap.width), int(bitmap.rows)}};
    // All white, with the letter's coverage in alpha alone, so that one picture serves for every
    // colour. The rows of the bitmap are pitch bytes apart, which can be more than its width.
    std::fill(picture.rgba.begin(), picture.rgba.end(), 255);
    for (unsigned y = 0; y < bitmap.rows; ++y)
        for (unsigned x = 0; x < bitmap.width; ++x)
            picture.rgba[(y * bitmap.width + x) * 4 + 3] = bitmap.buffer[int(y) * bitmap.pitch + int(x)];
    return picture;
}

}  // namespace

// Of a letter in UTF-8. -1: no letter begins with that byte.
static int bytesAfter(unsigned char first) {
    if (first < 0x80) return 0;
    if (first >> 5 == 0b110) return 1;
    if (first >> 4 == 0b1110) return 2;
    return first >> 3 == 0b11110 ? 3 : -1;
}

std::u32string lettersOf(std::string_view utf8) {
    std::u32string letters;
    for (std::size_t i = 0; i < utf8.size();) {
        unsigned char first = utf8[i++];
        int more = bytesAfter(first);
        // The longer the letter, the fewer bits its first byte holds: 5, 4 or 3. For C3 A9 that is
        // 3, and then 3 << 6 | 0x29 = 0xE9.
        char32_t letter = more <= 0 ? first : first & (0x3f >> more);
        for (; more > 0 && i < utf8.size() && (utf8[i] & 0xc0) == 0x80; --more)
            letter = letter << 6 | (utf8[i++] & 0x3f);
        // A letter that breaks off leaves more above 0. The byte that broke it was not used up, so
        // it begins the next letter.
        letters += more == 0 ? letter : U'\ufffd';
    }
    return letters;
}

// FreeType draws, HarfBuzz measures: SDL_ttf knows only whole pixels and the old kerning tables.
struct Font::Shapes {
    FT_Face face = nullptr;
    hb_font_t* measures = nullptr;
    hb_buffer_t* pair = hb_buffer_create();
    float unit = 0;

    explicit Shapes(const std::filesystem::path& file) {
        if (FT_New_Face(freeType(), file.c_str(), 0, &face) != 0) {
            // With no face, measures stays null as well; find() then gives 0 for each letter,
            // which leads to the box and its advance.
            face = nullptr;
            report(file.string() + ": is no font that can be read");
            return;
        }
        hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
        hb_face_t* tables = hb_face_create(blob, 0);
        measures = hb_font_create(tables);
        unit = 1.f / hb_face_get_upem(tables);
        // The font holds its own reference to the tables, and they to the blob, so only ours are
        // given back here.
        hb_face_destroy(tables);
        hb_blob_destroy(blob);
    }
    ~Shapes() {
        hb_buffer_destroy(pair);
        hb_font_destroy(measures);
        if (face) FT_Done_Face(face);
    }

    // 0 is the glyph for a missing letter. FreeType opened the same file, so the index is good for
    // both libraries.
    hb_codepoint_t find(char32_t letter) const {
        hb_codepoint_t index = 0;
        if (measures) hb_font_get_nominal_glyph(measures, letter, &index);
        return index;
    }
};

struct Font::Page {
    std::shared_ptr<Texture> texture;
    int x = 0, y = 0, rowHeight = 0;
};

Font::Font(Painter& painter, const std::filesystem::path& file)
    : painter(painter), shapes(std::make_unique<Shapes>(file)) {}

Font::~Font() = default;

float Font::advance(char32_t letter) {
    hb_codepoint_t index = shapes->find(letter);
    return index ? hb_font_get_glyph_h_advance(shapes->measures, index) * shapes->unit : boxAdvance;
}

float Font::kerning(char32_t left, char32_t right) {
    // Both letters fit in one key, left in the upper 32 bits. The 0 goes in at once, so a pair
    // without kerning is not measured again.
    auto [known, isNew] = kernings.try_emplace(std::uint64_t(left) << 32 | right, 0.f);
    if (isNew && shapes->find(left) && shapes->find(right)) {
        const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END};
        const hb_codepoint_t letters[] = {left, right};
        hb_buffer_t* pair = shapes->pair;
        hb_buffer_clear_contents(pair);
        hb_buffer_add_codepoints(pair, letters, 2, 0, 2);
        hb_buffer_guess_segment_properties(pair);
        hb_shape(shapes->measures, pair, &noLigatures, 1);
        unsigned count = 0;
        hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(pair, &count);
        // Kerning shows as a changed advance of the first glyph: 1100 instead of 1200 units, at
        // 2000 units to the size, gives -0.05. If the pair didn't stay two glyphs, the 0 remains.
        if (count == 2) known->second = positions[0].x_advance * shapes->unit - advance(left);
    }
    return known->second;
}

void Font::draw(char32_t letter, Vec2 pen, float size, Colour colour, float outline) {
    Glyph drawn = glyph(letter, size, outline);
    if (!drawn.texture) return;
    // On whole pixels, or the letter's edges blur.
    Rect target = {std::round(pen.x + drawn.place.x), std::round(pen.y + drawn.place.y), drawn.place.w, drawn.place.h};
    painter.draw(*drawn.texture, drawn.source, Matrix::of(target), colour);
}

Font::Glyph Font::glyph(char32_t letter, float size, float outline) {
    // Small letters are painted for each whole size to be sharp; large ones are scaled a little to spare memory.
    int painted = size <= 96 ? std::max(int(std::lround(size)), 1) : std::min(int(std::ceil(size / 16)) * 16, 256);
    float scale = size <= 96 ? 1 : size / painted;
    // The outline is divided by the scale because it is scaled along with the letter later: 2
    // pixels at size 100 become 9 quarters at size 112.
    Key key{letter, painted, int(std::lround(outline / scale * 4))};
    auto known = glyphs.find(key);
    if (known == glyphs.end()) {
        Glyph made = paint(key);  // may empty the map
        known = glyphs.emplace(key, made).first;
    }
    Glyph glyph = known->second;
    glyph.place = {glyph.place.x * scale, glyph.place.y * scale, glyph.place.w * scale, glyph.place.h * scale};
    return glyph;
}

Font::Glyph Font::paint(Key key) {
    auto [letter, size, quarters] = key;
    hb_codepoint_t index = shapes->find(letter);
    if (!index) {
        // The box grows by whole pixels only, so quarters are rounded: 5 give 1 pixel, 6 give 2.
        int grown = (quarters + 2) / 4;
        Picture picture = box(size, grown);
        return place(picture, {float(size / 20 - grown), float(grown - picture.size.h)});
    }
    FT_Glyph shape;
    FT_Set_Pixel_Sizes(shapes->face, 0, size);
    if (FT_Load_Glyph(shapes->face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0 ||
        FT_Get_Glyph(shapes->face->glyph, &shape) != 0)
        return {};
    if (quarters) {
        FT_Stroker stroker;
        FT_Stroker_New(freeType(), &stroker);
        // FreeType counts in 64ths of a pixel, so a quarter is 16.
        FT_Stroker_Set(stroker, quarters * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Keeps the outer border only, filled, which is the grown letter. The old shape is freed
        // and replaced.
        FT_Glyph_StrokeBorder(&shape, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    Glyph glyph{};
    // On success the bitmap takes the place of the outline in shape, on failure the outline stays;
    // either way one glyph is left to free below.
    if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
        // FreeType measures top upwards from the baseline, while y grows downwards here.
        glyph = place(pictureOf(drawn->bitmap), {float(drawn->left), float(-drawn->top)});
    }
    FT_Done_Glyph(shape);
    return glyph;
}

// Letters stand in rows on the pages, a pixel apart.
Font::Glyph Font::place(const Picture& picture, Vec2 corner) {
    auto [w, h] = picture.size;
    // A space has no pixels and gets no texture; this empty glyph is remembered like the others.
    if (w == 0 || h == 0 || w > pageSide || h > pageSide) return {};
    // Also moves the page on to its next row when the letter is too wide for the rest of this one.
    // Only the last page is tried.
    auto fits = [&](Page& page) {
        if (page.x + w > pageSide) {
            page.x = 0;
            page.y += page.rowHeight;
            page.rowHeight = 0;
        }
        return page.y + h <= pageSide;
    };
    if (pages.empty() || !fits(pages.back())) {
        if (pages.size() == mostPages) {
            // Glyphs hold plain pointers to these textures, so none may outlive its page.
            pages.clear();
            glyphs.clear();
        }
        Picture empty{{pageSide, pageSide}};
        for (std::size_t i = 0; i < empty.rgba.size(); ++i) empty.rgba[i] = i % 4 == 3 ? 0 : 255;  // no dark rims
        pages.push_back({painter.texture(empty)});
    }
    Page& page = pages.back();
    painter.change(*page.texture, page.x, page.y, picture);
    Rect source{float(page.x), float(page.y), float(w), float(h)};
    page.x += w + 1;
    page.rowHeight = std::max(page.rowHeight, h + 1);
    return {page.texture.get(), source, {corner.x, corner.y, float(w), float(h)}};
}
