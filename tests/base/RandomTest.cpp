/*
 * Tests random numbers in two ways: scripted streams return given draws, so a result can be worked
 * out by hand, and seeded streams are drawn from thousands of times to compare the shares. It also
 * covers which stream is current and how named streams stay apart.
 */
#include "platform/base/Random.h"
#include "platform/base/Run.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <limits>

namespace quenbrook {
namespace {

TEST(Chance, ComesFromTheStreamInUse)
{
    RunScope run;
    Random board = Random::scripted({0.1, 0.5});
    {
        Random::Use use(board);
        // A draw of 0.1 over ten values is 1 + 1 = 2.
        EXPECT_EQ(Random::current().whole(1, 10), 2);
    }
    // With the Use gone, this draws from the run's own stream, so the board's count stays at 1.
    Random::current().next();
    EXPECT_EQ(board.drawCount(), 1u);
    EXPECT_EQ(board.next(), 0.5);
    EXPECT_THROW(board.next(), std::logic_error);
}

TEST(Chance, OfNamedStreamsDependsOnNothingElse)
{
    Random first(7), second(7);
    // Draws from the unnamed stream must shift neither the one called "board" nor the generator
    // itself.
    for (int i = 0; i < 5; ++i)
        second.stream().next();
    double drawn = second.stream("board").next();
    EXPECT_EQ(first.stream("board").next(), drawn);
    EXPECT_NE(first.stream("board").next(), drawn);
    EXPECT_EQ(first.next(), second.next());
}

TEST(Chance, GivesEveryEntryItsShare)
{
    Random random(3);
    std::vector<int> counts(4);
    for (int i = 0; i < 40000; ++i)
        ++counts[static_cast<size_t>(random.whole(0, 3))];
    // The spread to expect is about 87, so 400 leaves ample room, and the fixed seed makes the
    // outcome repeat.
    for (int count : counts)
        EXPECT_NEAR(count, 10000, 400);
    EXPECT_EQ(random.whole(5, 4), 5);
    // The range has 4,000,000,001 values, more than an int holds. 0.999 of it, cut, is
    // 3,996,000,000, and less 2,000,000,000 that gives the result.
    EXPECT_EQ(Random::scripted({0.999}).whole(-2'000'000'000, 2'000'000'000), 1'996'000'000);
    EXPECT_EQ(random.pick(std::vector<int*>()), nullptr);

    std::vector<int> first(3);
    for (int i = 0; i < 30000; ++i) {
        std::vector<int> cards = {0, 1, 2};
        random.shuffle(cards);
        ++first[static_cast<size_t>(cards[0])];
    }
    for (int count : first)
        EXPECT_NEAR(count, 10000, 400);
}

TEST(Chance, FollowsWeights)
{
    constexpr double MUST_COME = std::numeric_limits<double>::max();
    struct Case {
        double drawn;
        std::vector<double> weights;
        size_t expected;
    };
    // The draw times the sum picks the first entry whose running total reaches it: 0.5 of 2 is 1,
    // still the first, and 0.51 gives 1.02, the second. Entries of weight 0 are passed over, even
    // for a draw of 0 or close to 1, unless there is nothing else. Where MUST_COME occurs, only
    // such entries share the draw, as adding two of them would overflow.
    const std::vector<Case> cases = {
        {0, {0, 3}, 1},
        {0.9, {0, 0, 0}, 0},
        {0.5, {1, 1}, 0},
        {0.51, {1, 1}, 1},
        {0.99, {5, MUST_COME, 5}, 1},
        {0.6, {5, MUST_COME, 9, MUST_COME}, 3},
        {0.4, {5, MUST_COME, 9, MUST_COME}, 1},
        {0.999999999999, {0.1, 0.2, 0.3, 0}, 2},
    };
    for (const Case& entry : cases) {
        Random random = Random::scripted({entry.drawn});
        EXPECT_EQ(random.weighted(entry.weights), entry.expected);
    }
}

}
}
