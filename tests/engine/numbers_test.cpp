/*
 * Checks rounding to the even neighbour and the way from numbers to text and back.
 */
#include "engine/core/numbers.h"

#include <gtest/gtest.h>

TEST(Numbers, HalvesGoToTheEvenNeighbour) {
    for (auto [value, expected] :
         {std::pair{0.5, 0}, {1.5, 2}, {2.5, 2}, {-0.5, 0}, {-1.5, -2}, {2.4999, 2}, {2.5001, 3}})
        EXPECT_EQ(roundHalfEven(value), expected) << value;
}

TEST(Numbers, TextsAndBack) {
    EXPECT_EQ(toText(6), "6");
    EXPECT_EQ(toText(2.5), "2.5");
    EXPECT_EQ(toText(10000000), "10000000");
    // Widened to a double this is about 2.0999999; the text must be the short one that suits a
    // float.
    EXPECT_EQ(toText(2.1f), "2.1");
    EXPECT_EQ(toNumber("2.5"), 2.5);
    for (auto text : {"", "2,5", "2.5x", "inf", "nan", " "}) EXPECT_FALSE(toNumber(text)) << text;
}
