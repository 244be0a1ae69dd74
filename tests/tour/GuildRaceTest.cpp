#include "global/controllers/MainController.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/tournament/RacingResultRewardWindow.h"
#include "gui/windows/tournament/TournamentRewardScrollItem.h"
#include "gui/windows/tournament/TournamentTaskItem.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "server/rules/races/Race.h"
#include "social/Queries.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"
#include "userData/community/UserCommunity.h"
#include "userData/maps/UserMaps.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {
namespace {

class GuildRaceTour : public TourKit {
protected:
    static RacingCommunity* mine() { return Game::getUser()->getGlobalRacing()->getMyRacing(); }
    static bool isTaskRunning() { return mine() && !mine()->getAllActiveTasks().empty(); }

    // Some tasks are easy and always there, and bring one present. Rivals do nothing.
    void easeRaces()
    {
        changeContent("replies/race_tasks", [](const Value& tasks) {
            int stars = 0;
            for (const Value& task : tasks.values())
                if (task["type"].toInt() == RacingTask::TYPE_COLLECT_STARS)
                    task.set("its", "0:" + std::to_string(++stars)).set("weight", 100'000).set("rwrd", 20);
            return tasks;
        });
        changeContent("replies/race_rivals", [](const Value& leagues) {
            for (const Value& league : leagues.values())
                league.set("least", 0).set("most", 0);
            return leagues;
        });
        startServer();
    }
    void enterGuild(const Device& phone)
    {
        const int64_t now = std::time(nullptr);
        serverClockShift = server::raceTimeOf(server::raceTimeAt(now).week + 1).start - now;
        enter(phone);
        changeRecord(
            [](const Value& user) { user.set("level", 12).set("fn", "Ada")["items"].set("1", 5000); });
        // The second start of a day would have to wait a minute for the race.
        serverClockShift += 86400;
        enter(phone);
        closeWindows();
        const Ref<Community> form = Community::getTempCommunity();
        form->setName("Bakers");
        form->setLanguage("en");
        UserCommunity::init(*form, {});
        ASSERT_TRUE(waitUntil([] { return Game::getUser()->getUserCommunity()->getCommunity(); }, 40));
    }
    void openRace()
    {
        Game::getMainController()->showCommunityModeChooseWindow();
        ASSERT_TRUE(waitForWindow<CommunityModeChooseWindow>());
        wait(2);
        tap($("tournament"));
        ASSERT_TRUE(waitForWindow<TournamentWindow>());
        wait(2);
    }
    void choosePet()
    {
        tap($("racing_plug_run"));
        for (int page = 1; page <= 3; ++page)
            tap($("next"));
        tap($("get_for_free"));
        ASSERT_TRUE(waitUntil([] { return findText(*topWindow(), $("choose")) != nullptr; }, 40));
        tap($("choose"));
        ASSERT_TRUE(waitUntil([] { return mine() != nullptr; }, 40));
        wait(1);
    }

    // The first row of a list for which this holds.
    template <typename Row, typename Entry>
    static const Row* findRow(const DisplayObjectContainer& container, bool (*isWanted)(const Entry&))
    {
        for (int i = 0; i < container.numChildren(); ++i) {
            const DisplayObject* child = container.getChildAt(i);
            const auto* row = dynamic_cast<const Row*>(child);
            const Entry* entry = row ? row->template data<Entry>() : nullptr;
            if (entry && isWanted(*entry))
                return row;
            if (const auto* inner = dynamic_cast<const DisplayObjectContainer*>(child); inner && !row)
                if (const Row* found = findRow<Row>(*inner, isWanted))
                    return found;
        }
        return nullptr;
    }
    void takeTask()
    {
        const auto* tile = findRow<TournamentTaskItem, RacingTask>(*topWindow(), [](const RacingTask& task) {
            return task.getType() == RacingTask::TYPE_COLLECT_STARS;
        });
        ASSERT_TRUE(tile);
        tap(*tile->getChildAt(0));
        picture("board");
        tap($("racing_task_hint_init"));
        ASSERT_TRUE(waitUntil(&isTaskRunning, 40));
        wait(2);
        picture("taken");
    }
    void winLevel()
    {
        Game::getMainController()->startGame(Game::getUser()->getMaps()->getById(1), nullptr, {}, nullptr, 1);
        ASSERT_TRUE(waitUntil([] { return Game::inGame(); }, 20));
        wait(4);
        closeWindows();
        Game::getMainController()->testWin(false);
        ASSERT_TRUE(waitUntil([this] { return closeWindow(), Game::inArea(); }, 60));
    }
    void takePresent()
    {
        const auto* column = findRow<TournamentRewardScrollItem, RewardColumn>(
            *topWindow(), [](const RewardColumn& one) { return !one.items.empty(); });
        ASSERT_TRUE(column);
        tap(dynamic_cast<const Clip&>(*column->getChildAt(0)).need("item_1"));
        picture("presents");
        tap($("tournament_take_reward", "1/1"));
        ASSERT_TRUE(waitUntil([] { return !mine()->hasRewardToTake(); }, 40));
    }
};

}

// From the map into a race, and through its results to the next one.
TEST_F(GuildRaceTour, IsRunAndWon)
{
    easeRaces();
    ASSERT_NO_FATAL_FAILURE(enterGuild({"race", 1600, 740, "en"}));
    ASSERT_NO_FATAL_FAILURE(openRace());
    picture("lesson");
    tap("btn_bookmark_0");
    wait(1);
    picture("start");
    ASSERT_NO_FATAL_FAILURE(choosePet());
    ASSERT_NO_FATAL_FAILURE(takeTask());
    closeWindows();
    picture("badge");
    for (int wins = 0; wins < 3 && isTaskRunning(); ++wins)
        ASSERT_NO_FATAL_FAILURE(winLevel());
    wait(2.5);
    picture("done");
    closeWindows();
    EXPECT_FALSE(isTaskRunning());

    ASSERT_NO_FATAL_FAILURE(openRace());
    tap("btn_bookmark_1");
    wait(4);
    picture("track");
    // It ends while the window is open.
    serverClockShift += 4 * 86400;
    Queries::online();
    ASSERT_TRUE(waitForWindow<RacingResultRewardWindow>());
    wait(2);
    picture("place");
    tap($("receive"));
    ASSERT_TRUE(waitForWindow<TournamentWindow>());
    wait(2);
    ASSERT_NO_FATAL_FAILURE(takePresent());
    ASSERT_TRUE(waitForWindow<TournamentWindow>());
    wait(2);
    picture("leagues");
    closeWindows();
    expectTrueCounts();
}

}
