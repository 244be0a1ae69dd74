/*
 * Takes guild members through a weekly race, from joining and playing to the rewards, with the
 * server's clock moved instead of waiting for days. The constructor simplifies the tasks and
 * rivals and sets the clock to the start of a race. A test then enters as a named player, founds
 * or joins a guild, takes a task with runWithTask and wins a level. Game state belongs to whoever
 * entered last, so values needed after a change of player are saved first.
 */
#include "server/rules/races/Race.h"
#include "global/GameTimer.h"
#include "global/controllers/MainController.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/tournament/RacingResultRewardWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "platform/runtime/Timer.h"
#include "social/Queries.h"
#include "tests/kit/OnlineTest.h"
#include "userData/community/UserCommunity.h"
#include "userData/maps/UserMaps.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {
namespace {

class GuildRace : public OnlineTest {
protected:
    GuildRace()
    {
        changeContent("cmmnt", &forBeginners);
        changeContent("replies/race_tasks", [](const Value&) { return easyTasks(); });
        // Sets both bounds of the rivals to 0 in every league, so that the expected first place
        // does not depend on how well they do.
        changeContent("replies/race_rivals", [](Value leagues) {
            for (const Value& league : leagues.values())
                league.set("least", 0).set("most", 0);
            return leagues;
        });
        startServer();
        const int64_t now = std::time(nullptr);
        // Moves the server to the beginning of the next race week, whatever day the tests run on.
        // If now is 1000000 and that race starts at 1300000, the shift is 300000 seconds.
        serverClockShift = server::raceTimeOf(server::raceTimeAt(now).week + 1).start - now;
    }

    // No two may be alike, but for experience the first number says nothing.
    static Value easyTasks()
    {
        // Makes 30 tasks that differ only in its, from "1:1" to "30:1".
        const Value tasks = Value::list();
        for (int number = 1; number <= 30; ++number)
            tasks.add(Value::record({{"type", int{RacingTask::TYPE_COLLECT_EXP}},
                                     {"its", std::to_string(number) + ":1"},
                                     {"rwrd", 30},
                                     {"time", 7200},
                                     {"weight", 1},
                                     {"lv", 1}}));
        return tasks;
    }

    // Everybody plays on a device of their own.
    void enterAs(const char* name)
    {
        // The folder carries the identity: the same name brings back the same player, a new name
        // makes a new one. A failure here leaves only this function, which is why callers wrap it
        // in ASSERT_NO_FATAL_FAILURE.
        facts.storageFolder = folder.path / name;
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    }
    // Turns a call with a callback into one that waits. The question has to pass the given
    // callback on, otherwise this runs into the time limit.
    template <typename Ask>
    void ask(Ask question)
    {
        bool isAnswered = false;
        question(Callback([&isAnswered] { isAnswered = true; }));
        ASSERT_TRUE(waitFor([&isAnswered] { return isAnswered; }));
    }
    template <typename Window>
    static bool isOpen()
    {
        // The cast gives null, and so false, both when no window is open and when the top one is
        // of another type.
        return dynamic_cast<Window*>(Game::getMainContainer()->getWindowContainer()->getTopWindow());
    }
    void foundGuild()
    {
        const Ref<Community> form = Community::getTempCommunity();
        form->setName("Bakers");
        form->setLanguage("en");
        form->setMinLevel(1);
        ask([&form](const auto& done) { UserCommunity::init(*form, done); });
    }
    static GlobalRacing& racing() { return *Game::getUser()->getGlobalRacing(); }
    // Usable only once the player takes part in a race, as neither pointer is checked.
    static const RacingParticipant& me()
    {
        return *racing().getMyRacing()->getUser(Game::getUser()->getUid());
    }

    // Joins the race, picks the first task on the board that is open at this time and takes it.
    // The race must have arrived before its board can be read.
    void runWithTask()
    {
        ask([](const auto& done) { GlobalRacing::takeInitRace(1, done); });
        ASSERT_TRUE(racing().getMyRacing());
        const auto& board = racing().getMyRacing()->getAllNewTasks();
        const auto open =
            std::ranges::find_if(board, [](const auto& task) { return task->isAvailableByTime(); });
        ASSERT_NE(open, board.end());
        ask([&open](const auto& done) { GlobalRacing::taskAction(RacingTask::TASKS_INIT, **open, done); });
        // The channel's first message may still tell how it was before.
        ASSERT_TRUE(waitFor([] { return me().getActiveTask(); }));
    }
    // On the board, up to the map again.
    void winLevel()
    {
        // After an earlier level or a fresh start the map has to be back before a level can begin.
        ASSERT_TRUE(waitFor([] { return Game::inArea(); }));
        Game::getMainController()->startGame(Game::getUser()->getMaps()->getById(1), nullptr, {}, nullptr, 1);
        const int before = countOf("mapend");
        // The condition also acts: every time it is polled during a level it calls testWin, until
        // one more mapend has reached the server.
        ASSERT_TRUE(waitFor([&] {
            if (Game::inGame())
                Game::getMainController()->testWin();
            return countOf("mapend") > before;
        }));
    }
    int take(const char* reward, const std::string& choice = {})
    {
        // The -1 means that no answer has come yet, so 0 can stand for an answer without items.
        int items = -1;
        GlobalRacing::getReward(reward, "", Callback([&items](const Value& reply) {
                                    items = static_cast<int>(reply["drop"]["item"].size());
                                }),
                                {}, choice);
        EXPECT_TRUE(waitFor([&items] { return items >= 0; }));
        return items;
    }
    void takeRewards()
    {
        EXPECT_TRUE(waitFor([] { return racing().getMyRacing()->getTimeLeft() == 0; }));
        // Has to come before the checks below, which read the place and rewards that it brings
        // about.
        take(GlobalRacing::GENERATE_REWARD);
        const RacingCommunity& mine = *racing().getMyRacing();
        EXPECT_EQ(mine.getPlace(), 1);
        ASSERT_TRUE(mine.getResultReward());
        EXPECT_EQ(mine.getThresholdReward()->size(), 1u) << "two members, 64 stars";
        EXPECT_GT(take(GlobalRacing::GET_RESULT_REWARD), 0);
        EXPECT_GT(take(GlobalRacing::GET_THRESHOLD_REWARD, "2|||||"), 0);
        EXPECT_FALSE(racing().getMyRacing()->hasRewardToTake());
        // Asking again for either reward must be answered, but with nothing in it.
        EXPECT_EQ(take(GlobalRacing::GET_RESULT_REWARD), 0);
        EXPECT_EQ(take(GlobalRacing::GET_THRESHOLD_REWARD, "2|||||"), 0);
    }
};

TEST_F(GuildRace, IsWonByPlayingAndPaysEverybodyOnce)
{
    ASSERT_NO_FATAL_FAILURE(enterAs("Mia"));
    foundGuild();
    // Saved now, because after the next enterAs getUser() is Tom, who is not in the guild yet.
    const std::string guild = Game::getUser()->getCommunityId();

    ASSERT_NO_FATAL_FAILURE(enterAs("Tom"));
    ask([&guild](const auto& done) { Game::getUser()->getUserCommunity()->enter(guild, done); });
    ASSERT_NO_FATAL_FAILURE(runWithTask());
    ASSERT_NO_FATAL_FAILURE(winLevel());
    // One task and one won level bring 32; Mia's run later adds the same, which makes the 64 that
    // takeRewards counts on.
    EXPECT_TRUE(waitFor([] { return racing().getMyRacing()->getScore() == 32; }));
    EXPECT_EQ(racing().getAll().size(), 8u);
    // The second start of a day would have to wait a minute.
    serverClockShift += 86400;
    ASSERT_NO_FATAL_FAILURE(enterAs("Mia"));
    ASSERT_NO_FATAL_FAILURE(runWithTask());
    ASSERT_NO_FATAL_FAILURE(winLevel());
    EXPECT_TRUE(waitFor([] { return racing().getMyRacing()->getScore() == 64; }));

    // Together with the day above, this is five days after the start, when the race is over. Mia's
    // game keeps running and hears of it through the request below, while Tom learns of it when he
    // enters.
    serverClockShift += 4 * 86400;
    Queries::online();
    takeRewards();
    ASSERT_NO_FATAL_FAILURE(enterAs("Tom"));
    EXPECT_TRUE(racing().getMyRacing()->hasRewardToTake()) << "told of at the start";
    takeRewards();
}

// His clock is ahead of the server's, as far as it can be.
TEST_F(GuildRace, ShowsItsResultsToWhoWatchesTheEnd)
{
    ASSERT_NO_FATAL_FAILURE(enterAs("Mia"));
    foundGuild();
    ASSERT_NO_FATAL_FAILURE(runWithTask());
    const auto serverTime = [this] { return std::time(nullptr) + serverClockShift; };
    // Leaves 8 seconds until the end: with the end at 500000 and the time at 100000, the shift
    // grows by 399992.
    serverClockShift += server::raceTimeAt(serverTime()).end - serverTime() - 8;
    GlobalRacing::showRacingWindow();
    ASSERT_TRUE(waitFor([] { return isOpen<TournamentWindow>(); }));
    // Both begin a second now.
    waitFor([&, now = serverTime()] { return serverTime() > now; });
    // Restarting the timer just as the server's second changes makes both tick together. Setting
    // it one second ahead then lets the client reach the end while the server still has a second
    // to go, and the results must open all the same.
    GameTimer::getTimer()->stop();
    GameTimer::getTimer()->start();
    GameTimer::update(serverTime() + 1);
    EXPECT_TRUE(waitFor([] { return isOpen<RacingResultRewardWindow>(); }, 20));
}

TEST_F(GuildRace, PaysWhoHasLeftMeanwhile)
{
    ASSERT_NO_FATAL_FAILURE(enterAs("Mia"));
    foundGuild();
    ASSERT_NO_FATAL_FAILURE(runWithTask());
    ASSERT_NO_FATAL_FAILURE(winLevel());
    EXPECT_TRUE(waitFor([] { return racing().getMyRacing()->getScore() == 32; }));
    // She leaves after scoring but before the race is over, so the reward cannot depend on still
    // being a member.
    ask([](const auto& done) { UserCommunity::exit(Game::getUser()->getCommunityId(), done); });
    // Read before the clock moves, since the reward is paid while the game starts, without being
    // asked for.
    const int coins = Game::getUser()->getMoney1();
    serverClockShift += 4 * 86400;
    ASSERT_NO_FATAL_FAILURE(enterAs("Mia"));
    EXPECT_GE(Game::getUser()->getMoney1(), coins + 200) << "the first place";
    const int paid = Game::getUser()->getMoney1();
    // One more start must find nothing left to pay.
    ASSERT_NO_FATAL_FAILURE(enterAs("Mia"));
    EXPECT_EQ(Game::getUser()->getMoney1(), paid);
}

}
}
