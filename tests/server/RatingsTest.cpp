#include "tests/server/PlayTest.h"

namespace quenbrook::server {
namespace {

constexpr int DAY = 86400;
constexpr int WEEK = 7 * DAY;
constexpr int FIRST_MONDAY = 4 * DAY;
constexpr auto COLOUR_BOMBS = "2";
constexpr auto COINS_EARNED = "6";

class RatingsTest : public PlayTest {
protected:
    RatingsTest()
    {
        // Monday night: nobody else has played yet.
        now += WEEK - (now - FIRST_MONDAY) % WEEK + 60;
    }
    Value board(const std::string& id) { return player.act("top", {{"topid", id}}); }
    void raiseScore(const std::string& id)
    {
        Store store(settings.data);
        store.scores().add((now - FIRST_MONDAY) / WEEK, std::stoi(id), std::stoll(player.player), 100000,
                           now);
    }
    Value begin() { return player.act("info"); }
};

TEST_F(RatingsTest, TheWeekOnTheBoards)
{
    EXPECT_FALSE(board(COINS_EARNED)["top6"].isPresent());
    win("1");
    const Value first = board(COINS_EARNED);
    EXPECT_EQ(first["top6"]["rank"].toInt(), 1);
    EXPECT_GE(first["top6"]["score"].toInt(), 20);
    EXPECT_EQ(first["curtop"][COINS_EARNED].size(), 1u);
    // Colour bombs that no level can hold don't count.
    for (const int bombs : {3, 1000})
        win("1", Value::record({{"collected", Value::record({{"1002", bombs}})}}));
    EXPECT_EQ(board(COLOUR_BOMBS)["top2"]["score"].toInt(), 3 + 20);

    now += 5 * DAY + DAY / 2;
    const Value later = board(COINS_EARNED);
    EXPECT_GT(later["top6"]["rank"].toInt(), 10) << "the others have played";
    EXPECT_EQ(later["curtop"][COINS_EARNED].size(), 10u);
    EXPECT_EQ(board("0")["top"]["week"]["list"].size(), 6u);
    EXPECT_EQ(board("0")["top"]["legend"].size(), 12u);
}

TEST_F(RatingsTest, PrizesOfAWeekArePaidOnce)
{
    for (int i = 0; i < 3; ++i)
        win("1");
    EXPECT_FALSE(begin()["weektop"].size());
    EXPECT_TRUE(player.act("topwpay", {{"topid", COINS_EARNED}})["error"].isPresent());
    EXPECT_TRUE(player.act("toplpay")["error"].isPresent());

    // Further than anybody.
    for (const char* id : {"1", "2", "3", "4", COINS_EARNED})
        raiseScore(id);
    now += WEEK;
    const Value won = begin()["weektop"];
    EXPECT_EQ(won["pay6"].toInt(), 1);
    EXPECT_EQ(won["legend"].toInt(), 2);
    const int coins = state()["items"][1].toInt();
    EXPECT_EQ(player.act("topwpay", {{"topid", COINS_EARNED}, {"rwrd_win", "W"}})["drop"]["item"][1].toInt(),
              400);
    EXPECT_TRUE(player.act("topwpay", {{"topid", COINS_EARNED}})["error"].isPresent());
    EXPECT_FALSE(player.act("toplpay")["error"].isPresent());
    EXPECT_TRUE(player.act("toplpay")["error"].isPresent());
    EXPECT_EQ(state()["items"][1].toInt(), coins + 400 + 500);
    EXPECT_EQ(begin()["weektop"]["legend"].toInt(), 1);
    EXPECT_TRUE(begin()["weektop"]["top6"].isPresent());
}

// Some play for weeks without a restart, and only that brings the prize's window.
TEST_F(RatingsTest, APrizeWaitsForItsWinner)
{
    win("1");
    for (int weeks = 0; weeks < 3; ++weeks) {
        for (const char* id : {"1", "2", "3", "4", COINS_EARNED})
            raiseScore(id);
        now += WEEK;
        win("1");
    }
    EXPECT_EQ(begin()["weektop"]["pay6"].toInt(), 1);
    EXPECT_EQ(player.act("topwpay", {{"topid", COINS_EARNED}})["drop"]["item"][1].toInt(), 3 * 400);
    EXPECT_EQ(player.act("toplpay")["drop"]["item"][1].toInt(), 3 * 500);
    EXPECT_TRUE(player.act("topwpay", {{"topid", COINS_EARNED}})["error"].isPresent());
    EXPECT_TRUE(player.act("toplpay")["error"].isPresent());
}
}
}
