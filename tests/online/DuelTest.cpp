/*
 * Plays the weekly duels of a running client against the test server and checks the steps, points,
 * prizes and leagues they bring. A test calls enter() first, which loads the game and joins a
 * room. findFoe() then gets a fight, which either goes straight back to the server through
 * report() or is played on boards by playDuel(). Time between duels and weeks passes by raising
 * serverClockShift.
 */
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/pvp/PVPFightController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/pvp/PVPChestWindow.h"
#include "gui/windows/pvp/PVPLeagueRewardWindow.h"
#include "gui/windows/pvp/PVPLeaguesInfo.h"
#include "gui/windows/pvp/PVPRowWinWindow.h"
#include "gui/windows/pvp/PVPWinWindow.h"
#include "server/rules/DuelRuns.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/leagues/PVPLeague.h"
#include "tests/kit/OnlineTest.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {
namespace {

constexpr int64_t HOUR = 3600;
constexpr int64_t DAY = 24 * HOUR;

class DuelsOnline : public OnlineTest {
protected:
    // The week has just begun.
    DuelsOnline()
    {
        // Unix time began on a Thursday, so four days are taken off to count from a Monday. On a
        // Wednesday at noon UTC the remainder is 216000 seconds, and the shift is 604800 - 216000
        // + 3600 = 392400, or 4 days and 13 hours, which puts the server at 01:00 on the next
        // Monday.
        const int64_t sinceMonday = (std::time(nullptr) - 4 * DAY) % (7 * DAY);
        serverClockShift = 7 * DAY - sinceMonday + HOUR;
    }

    void enter()
    {
        startClient();
        ASSERT_TRUE(waitFor([this] { return isLoaded(); }));
        join();
    }
    void join()
    {
        bool isIn = false;
        duels().joinRoom(Callback([&isIn] { isIn = true; }));
        ASSERT_TRUE(waitFor([&isIn] { return isIn; }));
    }
    static UserPVPData& duels() { return *Game::getUser()->getPVP(); }
    static int myPoints() { return duels().getPlayerById(Game::getUser()->getUid())->getScore(); }

    // The question gets the callback and must hand it to its query. As this returns a value it
    // cannot use ASSERT, so without an answer the test goes on with a default Value.
    template <typename Ask>
    Value ask(Ask question)
    {
        Value reply;
        bool isAnswered = false;
        question(Callback([&](const Value& sent) {
            reply = sent;
            isAnswered = true;
        }));
        EXPECT_TRUE(waitFor([&isAnswered] { return isAnswered; }));
        return reply;
    }

    Ref<PVPFightData> findFoe()
    {
        const Value reply = ask([](const auto& onReply) { Queries::pvpStartGame(false, onReply); });
        auto found = make<PVPFightData>(reply);
        // Both sides must see the same winner.
        const Value scores = Value::list();
        // The foe's points are gathered level by level into the list that the server's own
        // totalOf() takes, and the client's total must equal it.
        for (const Value& level : reply["league"]["lr"].values())
            scores.add(level["scs"]);
        EXPECT_EQ(found->getScoreByMove(found->getMoves()),
                  server::totalOf(Value::record({{"scs", scores}}), found->getMoves()));
        return found;
    }

    // As if the duel's moves had been made on its first level, and had brought that much.
    Value report(const PVPFightData& fight, int score)
    {
        auto stats = make<GameStats>(*fight.getLevels().front()->getLevel(), true);
        stats->setMoves(fight.getMoves());
        // Each pass closes one move and opens the next, so the loop ends inside the last move. The
        // points are added there and closed off by the onMoveFinish() after them.
        while (stats->getMovesLeft() > 0) {
            stats->onMoveFinish();
            stats->onMoveStart();
        }
        stats->addScore(score);
        stats->onMoveFinish();
        stats->setResult(GameStats::RESULT_LOSE_MOVES);
        return ask([&](const auto& onReply) {
            Queries::pvpFinishGame({.score = score, .stats = {stats->getServerStats()}}, onReply);
        });
    }

    static std::vector<int> counts(const ItemCounts& items)
    {
        std::vector<int> owned;
        for (const Ref<ItemCount>& item : items)
            owned.push_back(Game::getUser()->getItems()->getCount(item->getItem(), true));
        return owned;
    }
    // Has to be called before the prize is given, since it adds to what is owned now: with 5 owned
    // and 3 to come it gives 8.
    static std::vector<int> countsWith(const ItemCounts& prize)
    {
        std::vector<int> owned = counts(prize);
        for (size_t i = 0; i < prize.size(); ++i)
            owned[i] += prize[i]->getCount();
        return owned;
    }
    // What it brings is there once, however often it is reported.
    void winStep(int step)
    {
        SCOPED_TRACE("step " + std::to_string(step));
        EXPECT_EQ(duels().getCurrentStep(), step);
        const ItemCounts prize = *duels().getRewardForStep(step);
        const std::vector<int> expected = countsWith(prize);
        Ref<PVPFightData> fight = findFoe();
        // Twice the foe's total wins: 1500 is met with 3000. The second report of the same fight
        // has to be refused and must not add the prize again.
        const int score = 2 * fight->getScoreByMove(fight->getMoves());
        EXPECT_FALSE(report(*fight, score)["error"].isSet());
        EXPECT_TRUE(report(*fight, score)["error"].isSet());
        // Its window would have closed.
        Game::getUser()->checkDrop("PVPChestWindow");
        EXPECT_EQ(counts(prize), expected);
        // Then the next one is free.
        serverClockShift += 4 * HOUR;
    }

    // On its boards: the first one is won, on the second one the moves run out.
    void playDuel()
    {
        Ref<PVPFightData> found = findFoe();
        make<PVPFightController>(found, std::vector<Ref<Item>>())->start();
        // Held weakly, because the wait below is for this board's end, which an owning reference
        // would prevent.
        const Weak<GameFieldController> first = GameFieldController::getInstance();
        ASSERT_TRUE(waitFor([&first] { return first->getPhase() == LevelPhase::IDLE; }));
        // This only equals the foe's total. The points from the second board come on top of it.
        score(found->getScoreByMove(found->getMoves()));
        first->testWin(false);
        ASSERT_TRUE(waitFor([&first] { return !first.alive() && GameFieldController::getInstance(); }));
        EXPECT_EQ(GameFieldController::getInstance()->getScoreMult(), 2);
        score(1000);
        GameFieldController::getInstance()->testLose();
    }
    // Points count by the move that brought them.
    static void score(int points)
    {
        // A fresh move is opened so that the points belong to it alone. The board is looked up at
        // each call, which lets playDuel() use this for both of its boards.
        GameFieldController& level = *GameFieldController::getInstance();
        level.getStats()->onMoveFinish();
        level.getStats()->onMoveStart();
        level.addScore(points);
        level.getStats()->onMoveFinish();
    }

    // Hides whatever window is on top until one of the wanted type was among them. Calls have to
    // follow the order in which the windows appear: one that is awaited too late has already been
    // hidden here as one of the others, and its own wait runs out.
    template <typename Window>
    void closeNext()
    {
        const WindowContainer& windows = *Game::getMainContainer()->getWindowContainer();
        // Others may have come by themselves.
        ASSERT_TRUE(waitFor([&] {
            CommonWindow* top = windows.getTopWindow();
            if (!top || !top->isShown())
                return false;
            const bool isFound = dynamic_cast<Window*>(top);
            top->hide();
            return isFound;
        }));
    }
    void claimRoom()
    {
        const Items& items = *Game::getStaticData()->getItems();
        const PVPLeague& league = *duels().getLeague();
        const ItemCounts prize = {make<ItemCount>(Ref(items.getMoney1Item()), league.getMoneyForPlace(1)),
                                  make<ItemCount>(Ref(items.getMoney2Item()), league.getDiamondsForPlace(1)),
                                  make<ItemCount>(Ref(items.getPVPGoldMedalItem()), 1)};
        const std::vector<int> expected = countsWith(prize);
        int closed = 0;
        // Asked for twice in a row, the first place's reward still has to come once: one callback
        // runs, one prize is added, and a later query is refused.
        duels().getReward(Callback([&closed] { ++closed; }));
        duels().getReward(Callback([&closed] { ++closed; }));
        ASSERT_NO_FATAL_FAILURE(closeNext<PVPLeagueRewardWindow>());
        ASSERT_NO_FATAL_FAILURE(closeNext<PVPLeaguesInfo>());
        EXPECT_TRUE(ask([](const auto& onReply) { Queries::pvpReward(onReply); })["error"].isSet());
        EXPECT_EQ(closed, 1);
        EXPECT_EQ(counts(prize), expected);
    }
};

// The game is killed in the duel. It can be begun anew, and then it counts.
TEST_F(DuelsOnline, ADuelSurvivesTheEndOfTheGame)
{
    startServer();
    ASSERT_NO_FATAL_FAILURE(enter());
    EXPECT_EQ(duels().getPlayers().size(), 15u);
    EXPECT_TRUE(duels().isFreeGameEnabled());
    const std::string foe = findFoe()->getFoe().getUid();

    // The client starts anew while the fight just found is unfinished. The same foe has to come
    // back, and the free game counts as used only after that.
    ASSERT_NO_FATAL_FAILURE(enter());
    EXPECT_TRUE(duels().isFreeGameEnabled()) << "it was paid for";
    Ref<PVPFightData> found = findFoe();
    EXPECT_EQ(found->getFoe().getUid(), foe);
    EXPECT_FALSE(duels().isFreeGameEnabled());

    Ref<PVPFightController> fight = make<PVPFightController>(found, std::vector<Ref<Item>>());
    fight->start();
    // Enough to beat the foe on the first board alone, so running out of moves there still ends in
    // a won duel: the step goes from 1 to 2.
    score(1'000'000);
    GameFieldController::getInstance()->testLose();
    ASSERT_TRUE(waitFor([] { return duels().getCurrentStep() == 2; }));
    EXPECT_EQ(myPoints(), 10);
}

// Back on the path there is a chest on the fourth step, and a celebration after the seventh.
TEST_F(DuelsOnline, APlayedDuelLeadsToItsPrize)
{
    ASSERT_NO_FATAL_FAILURE(enter());
    for (int step = 1; step <= 7; ++step) {
        if (step != 4 && step != 7) {
            winStep(step);
            continue;
        }
        SCOPED_TRACE("step " + std::to_string(step));
        const ItemCounts prize = *duels().getRewardForStep(step);
        const std::vector<int> expected = countsWith(prize);
        ASSERT_NO_FATAL_FAILURE(playDuel());
        ASSERT_NO_FATAL_FAILURE(closeNext<PVPWinWindow>());
        ASSERT_NO_FATAL_FAILURE(step == 4 ? closeNext<PVPChestWindow>() : closeNext<PVPRowWinWindow>());
        EXPECT_TRUE(Game::getMainContainer()->inPVPArea());
        EXPECT_TRUE(waitFor([&] { return counts(prize) == expected; }));
        EXPECT_EQ(duels().getCurrentStep(), step == 4 ? 5 : 1);
        serverClockShift += 4 * HOUR;
    }
}

// Two weeks of duels. The game and its server end in the middle of the first one, and the second one's room
// has long ended when the player comes back.
TEST_F(DuelsOnline, TwoLeaguesAreClimbed)
{
    ASSERT_NO_FATAL_FAILURE(enter());
    for (int league : {1, 2}) {
        SCOPED_TRACE("league " + std::to_string(league));
        EXPECT_EQ(duels().getLeague()->getId(), league);
        EXPECT_EQ(myPoints(), 0);
        for (int step = 1; step <= 7; ++step) {
            winStep(step);
            if (league == 1 && step == 4) {
                // A new server and client have to find the 50 points of the first four wins again.
                startServer();
                ASSERT_NO_FATAL_FAILURE(enter());
                EXPECT_EQ(myPoints(), 50);
            }
        }
        EXPECT_EQ(duels().getCurrentStep(), 1);
        EXPECT_EQ(myPoints(), 120);
        EXPECT_TRUE(ask([](const auto& onReply) { Queries::pvpReward(onReply); })["error"].isSet());

        // Seven wins take 28 hours, from Monday 01:00 to Tuesday 05:00, so 6 more days lead into
        // the next week. The second time, 20 days lead from Tuesday 09:00 to a Monday almost three
        // weeks later.
        serverClockShift += league == 1 ? 6 * DAY : 20 * DAY;
        if (league == 2) {
            ASSERT_NO_FATAL_FAILURE(enter());
        }
        // The ended room gives no more fights. Its reward is claimed before the next room is
        // joined.
        EXPECT_EQ(ask([](const auto& onReply) { Queries::pvpStartGame(false, onReply); })["pvp"].toText(),
                  "end");
        ASSERT_NO_FATAL_FAILURE(claimRoom());
        ASSERT_NO_FATAL_FAILURE(join());
    }
    EXPECT_EQ(duels().getLeague()->getId(), 3);
}

}
}
