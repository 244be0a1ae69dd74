/*
 * Checks the duel league, the room of its players and the replay of an opponent's run. League
 * replies are merged into the player's PVP data, so a field that is not sent keeps its value,
 * while the scores of a room are taken afresh with every new order. The run is different: it is
 * built from one record and answers what the score, multiplier and level are at a given move.
 */
#include "game/pvp/PVPFightController.h"
#include "global/GameTimer.h"
#include "staticData/leagues/PVPLeague.h"
#include "staticData/levels/Level.h"
#include "tests/player/PlayerTest.h"
#include "userData/pvp/UserPVPData.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;

class Duels : public PlayerTest {
protected:
    static UserPVPData& duels() { return *player().getPVP(); }
    static void league(std::initializer_list<ValueEntry> entries)
    {
        patch({{"league", Value::record(entries)}});
    }
    static void room(std::initializer_list<ValueEntry> entries)
    {
        league({{"room_data", Value::record(entries)}});
    }

    // "u1:place:score"
    static std::vector<std::string> standing(const UserPVPData::Players& players)
    {
        std::vector<std::string> lines;
        for (const Ref<PVPPlayer>& one : players)
            lines.push_back(one->getUid() + ":" + std::to_string(one->getPlace()) + ":" +
                            std::to_string(one->getScore()));
        return lines;
    }

    // A duel on these levels, given by the opponent's totals after each move.
    static Ref<PVPFightData> fight(int turns, int first, std::initializer_list<std::vector<int>> totals)
    {
        Value levels = Value::record(), results = Value::record();
        int index = 0;
        for (const std::vector<int>& run : totals) {
            Value scores = Value::list();
            for (int total : run)
                scores.add(total);
            levels.set(index, Value::record({{"id", 100 + index}}));
            results.set(index, Value::record({{"scs", scores}}));
            ++index;
        }
        const Value reply = Value::record({{"ld", levels}, {"lr", results}});
        reply.set("lt", Value::record({{"turns", turns}, {"ll", first}}));
        return make<PVPFightData>(Value::record({{"league", reply}}));
    }
};

TEST_F(Duels, TheLeagueKeepsWhatAReplyDoesNotName)
{
    EXPECT_EQ(duels().getLeague()->getId(), 1);
    EXPECT_FALSE(duels().getRewardForStep(5));
    EXPECT_GT(duels().getTimeLeft(), 1'000'000'000) << "no room ends yet";

    // The reward string lists item and count, split by a bar: 6:3 comes first, so the front reward
    // has the count 3.
    league({{"id", 2}, {"st", 5}, {"tm", NOW + 90}, {"rwrd:5", "6:3|1:20"}});
    // The unknown league is refused, but the rest of the reply is still taken in, and step 5 with
    // its reward stays.
    league({{"id", 77}, {"rwrd:6", "1:5"}});
    EXPECT_EQ(duels().getLeague()->getId(), 2) << "there is no league 77";
    EXPECT_EQ(duels().getCurrentStep(), 5);
    EXPECT_EQ(duels().getTimeLeftForFreeGame(), 90);
    ASSERT_TRUE(duels().getRewardForStep(5));
    EXPECT_EQ(duels().getRewardForStep(5)->front()->getCount(), 3);

    GameTimer::update(NOW + 500);
    EXPECT_TRUE(duels().isFreeGameEnabled());
    // Nine of the entry item are too few for a game, even while the free one is open.
    own(duels().getLeague()->getEnterItemCount().getItem(), 9);
    EXPECT_FALSE(duels().hasCoinsForPlay());
}

TEST_F(Duels, ARoomRemembersHowItStoodBefore)
{
    room({{"tm", NOW + 60}, {"order", "u3,u1,u2"}, {"sc:u3", 9}, {"sc:u1", 4}, {"fn:u1", "Ada"}});
    EXPECT_THAT(standing(duels().getPlayers()), ElementsAre("u3:1:9", "u1:2:4", "u2:3:0"));
    EXPECT_EQ(duels().getPlayerById("u1")->getName(), "Ada");
    EXPECT_TRUE(duels().getOldPlayers().empty());

    room({{"order", "u4,u1,u3"}, {"sc:u4", 12}, {"sc:u1", 11}});
    EXPECT_THAT(standing(duels().getPlayers()), ElementsAre("u4:1:12", "u1:2:11", "u3:3:0"));
    // The former standing covers those who are in the room now: u2 has left and is missing, and
    // the newcomer u4 is added at the end with its present place and score. u3 keeps its 9 here
    // although its new score is 0, as the reply names none.
    EXPECT_THAT(standing(duels().getOldPlayers()), ElementsAre("u3:1:9", "u1:2:4", "u4:1:12"));
    duels().clearOldPlayers();

    // A uid named twice counts once, at its last place. So u1 is third and u3 second, and nobody
    // is first.
    room({{"order", "u1,u3,u1"}});
    EXPECT_THAT(standing(duels().getPlayers()), ElementsAre("u3:2:0", "u1:3:0"));
    // The end time still comes from the first reply, since the later ones don't send it. Past the
    // end, the time left stays at 0 and doesn't go negative.
    EXPECT_EQ(duels().getTimeLeft(), 60);
    GameTimer::update(NOW + 61);
    EXPECT_EQ(duels().getTimeLeft(), 0);
}

// Each level of the ring counts once more than the one before, also on later laps. Only the first one's start
// stands for a moment of its own.
TEST_F(Duels, TheOpponentsRunIsReadAlongTheRing)
{
    Ref<PVPFightData> run = fight(9, 2, {{5, 10, 30}, {0, 100}, {7, 10, 14}});
    std::vector<int> scores;
    for (int move = 0; move <= 10; ++move)
        scores.push_back(run->getScoreByMove(move));
    // The run enters at {7, 10, 14}, so moves 1 and 2 give 3 and 7. The next level counts double
    // from its first total: 7 + (10 - 5) * 2 = 17, then 57. Then comes 100 * 3, making 357. Move 6
    // repeats 357 because the ring is back at its entry level, whose start takes a move. Move 9 is
    // the last turn, so move 10 adds nothing.
    EXPECT_THAT(scores, ElementsAre(0, 3, 7, 17, 57, 357, 357, 369, 385, 410, 410));
    EXPECT_EQ(run->getMultByMove(0), 1);
    EXPECT_EQ(run->getMultByMove(3), 2);
    EXPECT_EQ(run->getMultByMove(8), 4);
    EXPECT_EQ(run->getFoeCurrentLevelId(0), 102);
    EXPECT_EQ(run->getFoeCurrentLevelId(3), 100);

    // There is no fourth level, so the run falls back to the first.
    EXPECT_EQ(fight(9, 3, {{0}, {0, 1}, {0, 2}})->getStartLevelIndex(), 0);
    // No levels, empty lists and a lone total have no move to give, so the score must stay 0.
    for (const auto& empty : {fight(5, 0, {}), fight(5, 0, {{}, {}}), fight(5, 0, {{}, {0}})}) {
        EXPECT_EQ(empty->getScoreByMove(3), 0);
        EXPECT_TRUE(empty->getBoostsByMove(3).empty());
    }
}

}
}
