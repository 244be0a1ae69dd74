/*
 * Plays the tasks page of the race window as a player would: taking a task, giving it up, waiting,
 * buying one more. The fixture starts the race; a test then feeds in guild updates with tell, or
 * prepares a reply with answer before the tap that sends the request. Taps find their tile through
 * the task objects behind mine(). The outcome is read from buttons, texts, saved settings and sent
 * requests.
 */
#include "tests/windows/RaceRoom.h"

#include "customDisplayObjects/ClipText.h"
#include "global/gameEvents/GameEventController.h"
#include "gui/windows/tournament/TournamentTaskItem.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "staticData/racing/RacingData.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::SizeIs;

class RaceTasks : public RaceRoom {
protected:
    RaceTasks() { race(); }

    static Clip& page() { return window().getContent().need<Clip>("tasks_view"); }
    static Clip& slip() { return page().need<Clip>("task_scroll"); }
    static bool canTake() { return page().need("btn_get").visible(); }
    static bool canRemove() { return page().need("btn_delete").visible(); }

    // The tile of a slot, from 1, or of a task that somebody is at.
    static DisplayObject& tile(const RacingTask& task)
    {
        DisplayObject* found = findTile(page(), task);
        if (!found)
            throw std::runtime_error("the task isn't on the page");
        return *found;
    }
    void scrollDown()
    {
        // The finger goes down on the tenth new task and moves up ten times by 40, 400 in all,
        // with a step after each move so that the list gets a drag and not one jump.
        fingers.press(Fingers::middleOf(tile(*mine().getAllNewTasks()[9])));
        step();
        for (int i = 0; i < 10; ++i) {
            fingers.moveBy({0, -40});
            step();
        }
        fingers.release();
        play(2);
    }
    // Slots count from 1 and the list from 0: slot 3 is index 2.
    void select(int slot) { tap(tile(*mine().getAllNewTasks().at(size_t(slot - 1)))); }

private:
    // Searches depth first and compares addresses, so the task has to be the very object its item
    // holds; an equal copy isn't found. An item with another task is still searched inside, and
    // null means that nothing below the container matched.
    static DisplayObject* findTile(DisplayObjectContainer& container, const RacingTask& task)
    {
        for (int i = 0; i < container.numChildren(); ++i) {
            DisplayObject* child = container.getChildAt(i);
            if (auto* tile = dynamic_cast<TournamentTaskItem*>(child))
                if (tile->data<RacingTask>() == &task)
                    return tile->getChildAt(0);
            if (auto* inner = dynamic_cast<DisplayObjectContainer*>(child))
                if (DisplayObject* found = findTile(*inner, task))
                    return found;
        }
        return nullptr;
    }
};

TEST_F(RaceTasks, AreTakenFromTheBoard)
{
    open();
    EXPECT_TRUE(sees($("tasks_empty_task")));
    EXPECT_FALSE(canTake());
    EXPECT_FALSE(canRemove());
    look("race-board");

    select(1);
    EXPECT_TRUE(canTake());
    EXPECT_TRUE(sees("0/3"));
    look("race-board-selected");
    // Somebody else was quicker.
    answer("cmmnttskinit", Value::record({{"error", "the player can't take this task"}}));
    tap("tasks_view.btn_get");
    EXPECT_TRUE(sees($("community_attention_changed")));
    EXPECT_EQ(saved().getNearestNotifyTaskId(), 0);
    tap($("ok"));
    answer("cmmnttskinit", Value::record({{"global", Value::record({{"cmmnt", taskOf("7", 1)}})}}));
    tap("tasks_view.btn_get");
    // The refused request is counted too, so the accepted one is at index 1.
    ASSERT_THAT(sent("cmmnttskinit"), SizeIs(2));
    EXPECT_EQ(sent("cmmnttskinit")[1]["id"], "1");
    EXPECT_EQ(sent("cmmnttskinit")[1]["its"], "1:3");
    EXPECT_EQ(saved().getNearestNotifyTaskId(), 1);
    EXPECT_TRUE(sees("5/6"));
    play(1);
    look("race-taken");

    // One at a time. It may be given up.
    tap(tile(*mine().getAllActiveTasks().at(0)));
    EXPECT_TRUE(sees("12/25"));
    EXPECT_FALSE(canTake());
    tap("tasks_view.btn_delete");
    look("race-give-up");
    // The -1 makes this the update of a task given up; for a finished one the tests pass 1 in its
    // place.
    answer("cmmnttskdel", Value::record({{"global", Value::record({{"cmmnt", taskOf("7", 1, -1)}})}}));
    tap($("yes"));
    ASSERT_THAT(sent("cmmnttskdel"), SizeIs(1));
    EXPECT_TRUE(sees($("tasks_empty_task")));
    EXPECT_EQ(saved().getNearestNotifyTaskId(), 0);
}

TEST_F(RaceTasks, RestBetweenTwo)
{
    open();
    select(3);
    EXPECT_FALSE(canTake());
    EXPECT_FALSE(canRemove());
    // Half an hour of an hour that costs 4.
    EXPECT_TRUE(sees($("speedup_for", 2)));
    look("race-resting");
    tap("tasks_view.task_scroll.speedup.btn");
    ASSERT_THAT(sent("cmmnttskup"), SizeIs(1));
    EXPECT_EQ(sent("cmmnttskup")[0]["c"], "2");

    // It gets ready while the player looks.
    GameTimer::update(NOW + 1801);
    // The rest had 1800 seconds left and the clock is now one past that. The window gets time to
    // notice by itself, with no new tap.
    play(1.5);
    EXPECT_TRUE(canTake());
}

TEST_F(RaceTasks, RunOutOfTimeWhileThePlayerLooks)
{
    tell({{"cmmnt", taskOf("7", 1)}});
    open();
    select(1);
    EXPECT_FALSE(canTake()) << "one at a time";
    // The task runs until NOW + 3500; a second later it no longer holds the player back.
    GameTimer::update(NOW + 3501);
    play(1.5);
    EXPECT_TRUE(canTake());
}

TEST_F(RaceTasks, AskForALevelAndARole)
{
    open();
    select(5);
    EXPECT_FALSE(canTake());
    EXPECT_TRUE(canRemove());
    EXPECT_TRUE(sees($("level_locked", 25)));
    look("race-too-hard");
    closeWindows();
    // So far only the taking was barred, by the level. With the common role the same slot can't be
    // removed either.
    joined(CommunityParticipant::ROLE_COMMMON);
    open();
    select(5);
    EXPECT_FALSE(canRemove());
}

TEST_F(RaceTasks, OfMembersShowWhoIsAtThem)
{
    tell({{"cmmnt", taskOf("8", 1)}});
    tell({{"cmmnt", taskOf("7", 3)}});
    open();
    // Rosie's task is told first and yet stands second, behind the player's own. The check of the
    // implementer guards this order, on which the tap below depends.
    const Ref<ActiveRacingTask> rosies = mine().getAllActiveTasks().at(1);
    EXPECT_EQ(rosies->getImplementerId(), "8");
    scrollDown();
    look("race-members-tasks");
    tap(tile(*rosies));
    EXPECT_FALSE(canRemove());
    EXPECT_FALSE(canTake());
}

TEST_F(RaceTasks, OneMoreCanBeBought)
{
    // The allowance is read from the league and not written down here: a task numbered own uses it
    // up, and the bought one raises it to own + 1.
    const int own = mine().getLeague()->taskCountForUser();
    tell({{"cmmnt", taskOf("7", own, 1)}});
    open();
    select(1);
    EXPECT_FALSE(canTake());
    look("race-more-tasks");
    const Value bought = Value::record({{"tsk:buy:7", 1}});
    answer("cmmnttskbuy",
           Value::record(
               {{"global", Value::record({{"cmmnt", Value::record({{"id", "12"}, {"tasks", bought}})}})}}));
    tap("tasks_view.task_scroll.speedup.btn");
    ASSERT_THAT(sent("cmmnttskbuy"), SizeIs(1));
    EXPECT_TRUE(canTake());

    // Only once a race.
    tell({{"cmmnt", taskOf("7", own + 1, 1)}});
    EXPECT_FALSE(canTake());
    EXPECT_FALSE(slip().need("speedup.btn").visible());
    EXPECT_TRUE(sees($("racing_task_count_expire_desc2")));
}

TEST_F(RaceTasks, HangOverTheMapUntilTheyAreDone)
{
    const auto onStage = [](const std::string& text) { return findText(*Game::getStage(), text) != nullptr; };
    EXPECT_FALSE(onStage("12/25"));
    tell({{"cmmnt", taskOf("7", 1)}});
    EXPECT_TRUE(onStage("12/25"));
    EXPECT_TRUE(onStage(timeTo(NOW + 3500)));
    look("race-task-on-map");

    // Told of on the way back to the map, once.
    tell({{"cmmnt", taskOf("7", 1, 1)}});
    // The finished task leaves the map at once, but its title waits for toArea. The second toArea
    // comes after the message has had its time, so a title found then would be a second telling.
    EXPECT_FALSE(onStage("25/25"));
    EXPECT_FALSE(onStage($("race_title_4")));
    Game::getGameEventController()->toArea();
    play(1.5);
    EXPECT_TRUE(onStage($("race_title_4")));
    picture("race-task-done");
    play(4);
    Game::getGameEventController()->toArea();
    EXPECT_FALSE(onStage($("race_title_4")));
}

}
}
