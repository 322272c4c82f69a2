/*
 * Draws single letters into a painter and measures where their ink lands, then checks kerning,
 * boxes for missing letters, and reading UTF-8. The tests on fonts share the painter of Letters,
 * and ink() clears it before each drawing, so one measurement doesn't disturb the next.
 */
#include "engine/platform/font.h"

#include <gtest/gtest.h>

namespace {

struct Letters : testing::Test {
    Painter painter{Size{200, 100}};

    // The part of the screen with ink, after drawing one letter with the pen at 50,80.
    Rect ink(Font& font, char32_t letter, float size, float outline = 0) {
        painter.clear({0, 0, 0});
        font.draw(letter, {50, 80}, size, {}, outline);
        Picture seen = painter.picture();
        // The box starts inside out and each inked pixel widens it. Right and bottom lie one past
        // the last pixel, so a single pixel at x = 50 gives a width of 1. Without ink the width is
        // -200 and the height -100, which fails the checks for size.
        float left = 200, top = 100, right = 0, bottom = 0;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 200; ++x)
                if (seen.at(x, y).r > 100) {
                    left = std::min<float>(left, x);
                    top = std::min<float>(top, y);
                    right = std::max<float>(right, x + 1);
                    bottom = std::max<float>(bottom, y + 1);
                }
        return {left, top, right - left, bottom - top};
    }
};

}  // namespace

TEST_F(Letters, StandOnTheBaselineAndGrowByTheirOutline) {
    Font font{painter, PROJECT_DIR "/assets/fonts/Dosis-ExtraBold.otf"};
    Rect plain = ink(font, U'H', 60), outlined = ink(font, U'H', 60, 4);
    EXPECT_EQ(plain.y + plain.h, 80);
    EXPECT_NEAR(plain.h, 42, 3);
    // The advance is a share of the letter size, so at size 60 half of it is advance * 30.
    EXPECT_NEAR(plain.x - 50 + plain.w / 2, font.advance(U'H') * 30, 2) << "in the middle of its width";
    EXPECT_NEAR(outlined.x, plain.x - 4, 1);
    EXPECT_NEAR(outlined.w, plain.w + 8, 1);
    EXPECT_NEAR(outlined.h, plain.h + 8, 1);
}

TEST_F(Letters, AreKerned) {
    Font font{painter, PROJECT_DIR "/assets/fonts/Dosis-ExtraBold.otf"};
    EXPECT_LT(font.kerning(U'T', U'e'), -0.05f);
    EXPECT_EQ(font.kerning(U'f', U'i'), 0);
}

TEST_F(Letters, AreBoxesWhereTheFontOrTheFileIsMissing) {
    Font dosis{painter, PROJECT_DIR "/assets/fonts/Dosis-ExtraBold.otf"}, none{painter, "no/such.ttf"};
    EXPECT_GT(ink(dosis, U'\u4e2d', 60).h, 30);
    EXPECT_GT(ink(none, U'A', 60).h, 30);
    EXPECT_GT(none.advance(U'A'), 0);
}

TEST_F(Letters, StayRightWhenThereAreMoreThanFitInMemory) {
    Font font{painter, PROJECT_DIR "/assets/fonts/Dosis-ExtraBold.otf"};
    Rect before = ink(font, U'H', 60);
    // 56 sizes of 58 characters make 3248 outlined glyphs. The H drawn before must come out the
    // same, even if its place was given to others meanwhile.
    for (int size = 40; size < 96; ++size)
        for (char32_t letter = U'A'; letter <= U'z'; ++letter) font.glyph(letter, size, 3);
    EXPECT_EQ(ink(font, U'H', 60), before);
}

TEST(Utf8, IsReadAndBrokenBytesAreMarked) {
    EXPECT_EQ(lettersOf("aé中🍜"), U"aé中🍜");
    // The literal is split because b is a hex digit and would be read as part of \xff. The last
    // two bytes begin a character of three; together they become one mark.
    EXPECT_EQ(lettersOf("a\xff"
                        "b\xe4\xb8"),
              U"a\ufffdb\ufffd");
}
