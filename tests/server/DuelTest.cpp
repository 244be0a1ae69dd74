#include "platform/base/Text.h"
#include "server/rules/DuelRuns.h"
#include "tests/server/PlayTest.h"

namespace quenbrook::server {
namespace {

constexpr int DUEL_COIN = 6;

class DuelTest : public PlayTest {
protected:
    void SetUp() override
    {
        PlayTest::SetUp();
        player.act("joinpvproom");
    }

    static int turnsOf(const Value& duel) { return duel["league"]["lt"]["turns"].toInt(); }
    // A level of the duel on which the points came after so many of its moves.
    static Value played(const Value& duel, size_t level, int moves, int score, int scoredAfter, int result)
    {
        const Value totals = Value::list(), levels = duel["league"]["ld"];
        for (int move = 0; move <= moves; ++move)
            totals.add(move < scoredAfter ? 0 : score);
        return Value::record({{"lid", levels[level % levels.size()]["id"]},
                              {"rse", result},
                              {"mvpst", moves},
                              {"scoreByMoves", totals},
                              {"itemsByMoves", Value::list()}});
    }
    Value report(const Value& levels)
    {
        return player.act("pvpend", {{"sc", "999999"}, {"tsc", "1"}},
                          std::string(textOf(Amf3::encode(Value::record({{"sts", levels}})))));
    }
    // The first level took all moves, and the last one brought the points.
    Value finish(const Value& duel, int score, int result = 2)
    {
        const int turns = turnsOf(duel);
        return report(Value::list({played(duel, 0, turns, score, turns, result)}));
    }
    std::vector<Value> keptRuns()
    {
        Store store(settings.data);
        std::vector<Value> runs;
        for (int course = 1; course <= 6; ++course) {
            EXPECT_TRUE(store.duels().find(course, std::stoll(player.player)).empty());
            for (const DuelTable::Run& kept : store.duels().find(course, 0))
                runs.push_back(kept.run);
        }
        return runs;
    }
    Value league() { return state()["league"]; }
    int points() { return league()["room_data"]["sc:" + player.player].toInt(); }
};

TEST_F(DuelTest, SevenWinsClimbThePathAndALossLeadsBack)
{
    own(DUEL_COIN, 100);
    int expected = 0;
    for (int step = 1; step <= 7; ++step) {
        EXPECT_EQ(league()["st"].toInt(), step);
        const Value duel = player.act("pvpstart", {{"pay", "1"}});
        EXPECT_GT(duel["league"]["lr"][0]["scs"].size(), 1u);
        EXPECT_FALSE(duel["league"]["ud"]["fn"].toText().empty());
        const Value won = finish(duel, 10'000'000);
        const int times = step < 4 ? 1 : step < 7 ? 2 : 3;
        EXPECT_EQ(won["user"]["league"]["st_mul"].toInt(), times);
        EXPECT_EQ(won["user"]["league"]["score"].toInt(), 10);
        EXPECT_EQ(won["drop"].has("PVPChestWindow"), step == 4);
        EXPECT_TRUE(won["drop"].isSet());
        expected += 10 * times;
    }
    EXPECT_EQ(league()["st"].toInt(), 1);
    EXPECT_EQ(points(), expected);
    EXPECT_EQ(state()["items"]["6"].toInt(), 100 - 6 * 10 + 15) << "the first was free, the path gave 15";

    finish(player.act("pvpstart", {{"pay", "1"}}), 10'000'000);
    EXPECT_EQ(league()["st"].toInt(), 2);
    // The server counts the points itself.
    const Value lost = finish(player.act("pvpstart", {{"pay", "1"}}), 1);
    EXPECT_FALSE(lost.has("drop"));
    EXPECT_EQ(league()["st"].toInt(), 1);
}

TEST_F(DuelTest, ADuelCostsSomethingAndCountsOnce)
{
    own(DUEL_COIN, 10);
    const Value duel = player.act("pvpstart");
    EXPECT_FALSE(duel["error"].isSet());
    finish(duel, 10'000'000);
    EXPECT_TRUE(finish(duel, 10'000'000)["error"].isSet());
    EXPECT_EQ(league()["tm"].toUint(), now + 14400);
    EXPECT_TRUE(player.act("pvpstart")["error"].isSet());
    // He who leaves has lost, whatever he had.
    finish(player.act("pvpstart", {{"pay", "1"}}), 10'000'000, 0);
    EXPECT_EQ(league()["st"].toInt(), 1);
    EXPECT_TRUE(player.act("pvpstart", {{"pay", "1"}})["error"].isSet());
    now += 14400;
    EXPECT_FALSE(player.act("pvpstart")["error"].isSet());
}

TEST_F(DuelTest, ADuelThatWasCutOffCanBeBegunAnewOnce)
{
    finish(player.act("pvpstart"), 10'000'000);
    own(DUEL_COIN, 10);
    const Value duel = player.act("pvpstart", {{"pay", "1"}});
    EXPECT_EQ(duel["user"]["league"]["tm"].toInt(), 0);
    const Value again = player.act("pvpstart");
    EXPECT_TRUE(again["league"]["lr"].equalsDeeply(duel["league"]["lr"]));
    EXPECT_EQ(again["user"]["league"]["tm"].toUint(), now + 14400);
    EXPECT_EQ(league()["st"].toInt(), 2);
    // The second time it was given up.
    own(DUEL_COIN, 10);
    EXPECT_FALSE(player.act("pvpstart", {{"pay", "1"}})["error"].isSet());
    EXPECT_EQ(league()["st"].toInt(), 1);
}

TEST_F(DuelTest, ARoomEndsWithPrizesAndAnotherLeague)
{
    EXPECT_TRUE(player.act("pvprwrd")["error"].isSet());
    const Value room = league()["room_data"];
    EXPECT_EQ(split(room["order"].toText(), ",").size(), 15u);
    finish(player.act("pvpstart"), 10'000'000);
    EXPECT_EQ(points(), 10);

    now = room["tm"].toUint();
    EXPECT_EQ(player.act("pvpstart")["pvp"].toText(), "end");
    const Value closed = player.act("pvprwrd")["user"]["league"];
    EXPECT_EQ(closed["old_id"].toInt(), 1);
    EXPECT_TRUE(player.act("pvprwrd")["error"].isSet()) << "paid once";
    const Value next = player.act("joinpvproom")["user"]["league"]["room_data"];
    EXPECT_EQ(next["tm"].toUint(), now + 7 * 86400);
    EXPECT_EQ(next["sc:" + player.player].toInt(), 0);
}

TEST_F(DuelTest, FinishedDuelsAreMetByOthers)
{
    finish(player.act("pvpstart"), 12345);
    const std::vector<Value> runs = keptRuns();
    ASSERT_EQ(runs.size(), 1u);
    EXPECT_EQ(totalOf(runs[0], 40), 12345);
}

// Boosts bring points on a board that nobody has moved on yet.
TEST_F(DuelTest, PointsBeforeTheFirstMoveCount)
{
    const Value duel = player.act("pvpstart");
    report(Value::list({played(duel, 0, turnsOf(duel), 40'000, 0, 2)}));
    ASSERT_EQ(keptRuns().size(), 1u);
    EXPECT_EQ(totalOf(keptRuns()[0], 40), 40'000);
    now += 14400;
    const Value next = player.act("pvpstart");
    const Value won = report(Value::list({played(next, 0, turnsOf(next), 500'000, 0, 2)}));
    EXPECT_EQ(won["user"]["league"]["score"].toInt(), 10);
}

// Whoever meets the run has as many levels as the duel, and reads them again and again.
TEST_F(DuelTest, ARunKeepsOneLap)
{
    const Value duel = player.act("pvpstart"), levels = Value::list();
    const size_t count = duel["league"]["ld"].size();
    for (size_t level = 0; level <= count; ++level)
        levels.add(played(duel, level, level < count ? 1 : turnsOf(duel), 100, 1, level < count ? 1 : 2));
    report(levels);
    ASSERT_EQ(keptRuns().size(), 1u);
    EXPECT_EQ(keptRuns()[0]["scs"].size(), count);
}

}
}
