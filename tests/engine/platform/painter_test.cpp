/*
 * Paints into small painters and reads the pixels back to check placing, tints, clips and odd
 * input; further tests cover the areas an Easel reports and the saving and loading of pictures.
 * Most tests make a painter, turn fourColours() into a texture, clear, draw and then compare
 * pixels. The texture belongs to the test, which may change it or let it go after drawing.
 */
#include "engine/platform/painter.h"
#include "engine/platform/easel.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

namespace {

// Red at the left, green at the right; blue and white below.
Picture fourColours() {
    Picture picture{{40, 40}};
    for (int y = 0; y < 40; ++y)
        for (int x = 0; x < 40; ++x) {
            std::uint8_t* pixel = &picture.rgba[(y * 40 + x) * 4];
            // Red is on at the top left and bottom right. At 30,30 all three channels are on,
            // which gives white; at 10,30 only blue is.
            pixel[0] = (x < 20) != (y >= 20) ? 255 : 0;
            pixel[1] = x >= 20 ? 255 : 0;
            pixel[2] = y >= 20 ? 255 : 0;
            pixel[3] = 255;
        }
    return picture;
}

const Colour red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white{}, black{0, 0, 0};

struct Placing {
    const char* name;
    // The first vector is where the picture's upper edge goes, the second its left edge, the third
    // its top left corner. A quarter clockwise puts that corner at 90,10, so red is seen at the
    // top right.
    Matrix area;
    Colour tint;
    Colour corners[4];  // top left, top right, bottom left, bottom right
};

}  // namespace

TEST(Painter, TurnsFlipsAndTints) {
    Painter painter{Size{100, 100}};
    auto texture = painter.texture(fourColours());
    const Placing placings[] = {
        {"as it is", {{80, 0}, {0, 80}, {10, 10}}, white, {red, green, blue, white}},
        {"a quarter clockwise", {{0, 80}, {-80, 0}, {90, 10}}, white, {blue, red, white, green}},
        {"mirrored", {{-80, 0}, {0, 80}, {90, 10}}, white, {green, red, white, blue}},
        {"upside down", {{80, 0}, {0, -80}, {10, 90}}, white, {blue, white, red, green}},
        {"tinted red", {{80, 0}, {0, 80}, {10, 10}}, red, {red, black, black, red}},
        {"half seen",
         {{80, 0}, {0, 80}, {10, 10}},
         {255, 255, 255, 128},
         {{128, 0, 0}, {0, 128, 0}, {0, 0, 128}, {128, 128, 128}}},
    };
    for (const Placing& placing : placings) {
        painter.clear(black);
        painter.draw(*texture, {0, 0, 40, 40}, placing.area, placing.tint);
        for (int i = 0; i < 4; ++i) {
            // The areas span 10 to 90, so 30 and 70 are the middles of the four quarters, well
            // away from blended edges. i = 2 reads 30,70, the bottom left.
            Colour seen = painter.readPixel(i % 2 ? 70 : 30, i / 2 ? 70 : 30), wanted = placing.corners[i];
            // A difference of up to 3 is allowed for rounding in tint and blending. The + in the
            // message prints a channel as a number and not as a character.
            EXPECT_TRUE(std::abs(seen.r - wanted.r) < 4 && std::abs(seen.g - wanted.g) < 4 &&
                        std::abs(seen.b - wanted.b) < 4)
                << placing.name << ", corner " << i << ": " << +seen.r << ' ' << +seen.g << ' ' << +seen.b;
        }
        // Just left of the area; nothing may spill over its edge.
        EXPECT_EQ(painter.readPixel(5, 50), black) << placing.name;
    }
}

TEST(Painter, PartsOfAClipThatIsNoWholePixelLeaveNoGap) {
    Painter painter{Size{100, 100}};
    auto texture = painter.texture(fourColours());
    painter.clear(black);
    // The halves meet at 50 within a clip from 10.3 to 90.3. However its edges are rounded, the
    // two parts together must cover the columns 10 to 89.
    for (float part : {0.f, 50.f}) {
        painter.pushClip({part, 0, 50, 100});
        painter.pushClip({10.3f, 0, 80, 100});
        painter.draw(*texture, {0, 0, 40, 40}, {{100, 0}, {0, 100}, {0, 0}});
        painter.popClip();
        painter.popClip();
    }
    for (int x = 10; x < 90; ++x) EXPECT_NE(painter.readPixel(x, 20), black) << x;
}

TEST(Painter, DrawsOnlyWithinTheInnermostClip) {
    Painter painter{Size{100, 100}};
    painter.clear(black);
    painter.pushClip({0, 0, 50, 100});
    // Only the overlap counts: 40 to 50 across and 40 to 90 down. That is why 60,45 stays black
    // although it lies within this clip.
    painter.pushClip({40, 40, 50, 50});
    painter.fill(Matrix::of(Rect{0, 0, 100, 100}), red);
    painter.popClip();
    // With the inner clip gone the outer one holds again, so the strip ends at 50. The blue square
    // comes after the last popClip() and isn't cut at all.
    painter.fill(Matrix::of(Rect{0, 0, 100, 10}), green);
    painter.popClip();
    painter.fill(Matrix::of(Rect{90, 90, 10, 10}), blue);
    EXPECT_EQ(painter.readPixel(45, 45), red);
    EXPECT_EQ(painter.readPixel(30, 45), black);
    EXPECT_EQ(painter.readPixel(60, 45), black);
    EXPECT_EQ(painter.readPixel(30, 5), green);
    EXPECT_EQ(painter.readPixel(60, 5), black);
    EXPECT_EQ(painter.readPixel(95, 95), blue);
}

TEST(Painter, RowsOfAnyLengthEndWhereTheyShould) {
    Painter painter{Size{16, 3}};
    auto texture = painter.texture(fourColours());
    const Colour paper{10, 99, 201};
    // The painter is 16 wide and the rows start at 3, so even the longest leaves paper on both
    // sides. With a width of 4, the pixels 3 to 6 are red and 7 is paper again.
    for (float width = 1; width <= 9; ++width) {
        painter.clear(paper);
        painter.draw(*texture, {2, 2, width, 1}, Matrix::of(Rect{3, 0, width, 1}));  // pixel for pixel
        // The part from 2 to 15 lies within the red quarter of 20 pixels, so the result must be
        // pure red however it is squeezed.
        painter.draw(*texture, {2, 2, 13, 3}, Matrix::of(Rect{3, 1, width, 1}));     // squeezed
        painter.fill(Matrix::of(Rect{3, 2, width, 1}), red);
        for (int y = 0; y < 3; ++y)
            for (int x = 0; x < 16; ++x)
                EXPECT_EQ(painter.readPixel(x, y), x >= 3 && x < 3 + width ? red : paper)
                    << width << ": " << x << ' ' << y;
    }
}

TEST(Painter, AnAreaWhoseNumbersAreNotFiniteIsLeftOut) {
    Painter painter{Size{40, 40}};
    auto texture = painter.texture(fourColours());
    painter.clear(black);
    const Picture before = painter.picture();
    // Each value is tried once in the extent and once in the position, as either alone makes the
    // corners useless.
    for (float wrong : {INFINITY, NAN})
        for (Matrix area : {Matrix{{wrong, 3}, {-3, 20}, {10, 10}}, Matrix{{20, 3}, {-3, 20}, {wrong, 10}}})
            painter.draw(*texture, {0, 0, 40, 40}, area);
    EXPECT_TRUE(painter.picture().rgba == before.rgba);
}

TEST(Painter, WhatWasDrawnStaysWhenItsTextureIsChangedOrLetGo) {
    Painter painter{Size{80, 40}};
    auto texture = painter.texture(fourColours());
    painter.draw(*texture, {0, 0, 40, 40}, Matrix::of(Rect{0, 0, 40, 40}));
    Picture allWhite{{40, 40}};
    std::ranges::fill(allWhite.rgba, 255);
    // Nothing has been read back yet. If the first drawing were still waiting and only pointed to
    // the texture, it would now come out white, or use freed memory after the reset.
    painter.change(*texture, 0, 0, allWhite);
    painter.draw(*texture, {0, 0, 40, 40}, Matrix::of(Rect{40, 0, 40, 40}));
    texture.reset();
    texture = painter.texture(fourColours());  // likely in the same memory
    EXPECT_EQ(painter.readPixel(10, 10), red);
    EXPECT_EQ(painter.readPixel(50, 10), white);
}

TEST(Painter, AllCoresTogetherPaintWhatOneWould) {
    auto paint = [](bool strokeByStroke) {
        Painter painter{Size{700, 500}};
        auto texture = painter.texture(fourColours());
        painter.clear(black);
        // The strokes overlap and let some of what is below shine through, so a wrong order or a
        // stroke missing at a border between parts would change the result. One run presents after
        // every stroke, the other leaves all hundred to the end, and both must agree in every
        // byte.
        for (int i = 0; i < 100; ++i) {
            painter.draw(*texture, {0, 0, 40, 40}, Matrix::of(Vec2(i * 53 % 700, i * 31 % 500), i * 17, {300, 200}),
                         {255, 255, 255, 200});
            if (strokeByStroke) painter.present();
        }
        return painter.picture().rgba;
    };
    EXPECT_TRUE(paint(false) == paint(true));
}

// The window is sent only these parts.
TEST(Easel, TellsWhatItPaintedAndLittleMore) {
    // The surface borrows this memory, 800 bytes for a row of 200 pixels, so the vector must
    // outlive it. SDL_FreeSurface() leaves such borrowed pixels alone.
    std::vector<std::uint32_t> pixels(200 * 150);
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), 200, 150, 32, 800, SDL_PIXELFORMAT_ARGB8888);
    Easel easel;
    // An upright area of 300 pixels, a turned one of 400, and one that reaches over the corner
    // with 100 pixels inside. Together that is 800; the turned one may lose some pure red at its
    // edges, hence the 750 below.
    for (Matrix area :
         {Matrix::of(Rect{5, 20, 10, 30}), Matrix::of({60, 40}, 30, {20, 20}), Matrix::of(Rect{190, 140, 50, 50})}) {
        easel.add({nullptr, {}, area, red, wholeArea, {0, 0, 1000, 1000}});
        easel.paint(surface);
    }
    ASSERT_GT(std::ranges::count(pixels, 0xffff0000), 750);
    int told = 0;
    // Wipes every part that was told. A painted pixel that was not reported would stay red, and
    // the count of zeros would fall short of 30000.
    for (SDL_Rect part : easel.takeChanges()) {
        ASSERT_TRUE(part.x + part.w <= 200 && part.y + part.h <= 150);
        SDL_FillRect(surface, &part, 0);
        told += part.w * part.h;
    }
    EXPECT_EQ(std::ranges::count(pixels, 0u), 200 * 150);
    // Reporting the whole surface would pass the check above, so the sum of the parts is limited
    // too.
    EXPECT_LT(told, 3000);
    EXPECT_TRUE(easel.takeChanges().empty());
    SDL_FreeSurface(surface);
}

TEST(Picture, IsTheSameAfterSavingAndLoading) {
    TemporaryFolder folder;
    Picture picture = fourColours();
    // The alpha goes from 0 to 234 along the top row. Colours must survive even where nothing is
    // seen, so saving must not multiply them by the alpha.
    for (int i = 0; i < 40; ++i) picture.rgba[i * 4 + 3] = i * 6;  // from clear to nearly solid
    ASSERT_TRUE(picture.save(folder / "picture.png"));
    EXPECT_EQ(Picture::load(folder / "picture.png").rgba, picture.rgba);
}

TEST(Painter, ShowsACheckerForAMissingOrBrokenPicture) {
    TemporaryFolder folder;
    fourColours().save(folder / "broken.png");
    // Sixty bytes keep the PNG header but not the whole picture, so the size can still be read
    // while the pixels are cut off.
    std::filesystem::resize_file(folder / "broken.png", 60);
    Painter painter{Size{64, 64}};
    for (auto file : {"missing.png", "broken.png"}) {
        auto texture = painter.load(folder / file);
        // Clears to white, so that a black square is proof of painting too.
        painter.clear({});
        // This part would lie far outside a small picture, yet the checker must fill the area. The
        // two points read below are 16 pixels apart and fall into squares of different colour.
        painter.draw(*texture, {500, 300, 40, 80}, Matrix::of(Rect{0, 0, 64, 64}));  // where a drawing was expected
        EXPECT_EQ(painter.readPixel(8, 8), (Colour{255, 0, 255})) << file;
        EXPECT_EQ(painter.readPixel(24, 8), black) << file;
    }
}
