/*
 * Pins down how numbers are rounded, limited and shown as text, and that a GuardedInt counts like
 * an int without holding its value openly in memory. The edge cases are the point: halves, NaN,
 * infinities, a zero divisor and negative amounts.
 */
#include "platform/base/Numbers.h"
#include "platform/base/GuardedInt.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstring>

namespace quenbrook {
namespace {

TEST(Numbers, BecomeWhole)
{
    struct Case {
        double number;
        int nearest, cut, floor, ceil;
    };
    // Halves go upwards in nearest, so -2.5 gives -2 and 2.5 gives 3. NaN becomes 0, and what an
    // int can't hold stops at its limits.
    const std::vector<Case> cases = {
        {-2.5, -2, -2, -3, -2},
        {2.5, 3, 2, 2, 3},
        {-0.2, 0, 0, -1, 0},
        {NAN, 0, 0, 0, 0},
        {7.0, 7, 7, 7, 7},
        {1e12, INT_MAX, INT_MAX, INT_MAX, INT_MAX},
        {-INFINITY, INT_MIN, INT_MIN, INT_MIN, INT_MIN},
    };
    for (const Case& entry : cases) {
        EXPECT_EQ(nearest(entry.number), entry.nearest);
        EXPECT_EQ(cut(entry.number), entry.cut);
        EXPECT_EQ(floorOf(entry.number), entry.floor);
        EXPECT_EQ(ceilOf(entry.number), entry.ceil);
    }
}

TEST(Numbers, LeaveRemaindersAndShowPrices)
{
    EXPECT_EQ(quenbrook::remainder(-30, 600), -30);
    EXPECT_EQ(quenbrook::remainder(30, 0), 0);
    EXPECT_EQ(fixed(0.125, 2), "0.13");
    EXPECT_EQ(fixed(199.5, 2), "199.50");
    // What rounds to zero loses its minus sign.
    EXPECT_EQ(fixed(-0.001, 2), "0.00");
    // 301 digits, the point and two decimals make 304, so no fixed buffer may cut the text.
    EXPECT_EQ(fixed(1e300, 2).size(), 304u);
}

TEST(GuardedInts, CountWithoutShowingTheirNumber)
{
    GuardedInt moves = 25;
    --moves;
    moves += 3;
    GuardedInt copy = moves;
    EXPECT_EQ(moves, 27);
    EXPECT_EQ(copy, 27);
    int words[sizeof(GuardedInt) / sizeof(int)];
    // Copies the raw bytes to look at the stored words; none may equal 25 - 1 + 3 = 27.
    std::memcpy(words, static_cast<const void*>(&moves), sizeof words);
    for (int word : words)
        EXPECT_NE(word, 27);
}

}
}
