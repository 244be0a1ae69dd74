/*
 * Checks the quest book from both sides: what it makes of the server's records, and which requests
 * it sends by itself. A group holds one current quest under "qst:", with what is left of its tasks
 * under "tsk:", and a negative quest number means that it is offered but not taken. Tests patch
 * these entries, let the game play for a moment where requests are expected, and compare the quest
 * shown with the recorded requests. The table test also covers the parameters that the book adds
 * when a map starts and ends.
 */
#include "staticData/quests/QuestGroups.h"
#include "staticData/quests/Quests.h"
#include "tests/player/PlayerTest.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuests.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class QuestBook : public PlayerTest {
protected:
    static UserQuests& book() { return *player().getQuests(); }
    static Value userWith(std::initializer_list<ValueEntry> quests)
    {
        return Value::record({{"quests", Value::record(quests)}});
    }
    static void patchQuests(std::initializer_list<ValueEntry> quests)
    {
        patch({{"quests", Value::record(quests)}});
    }
    // Gives the id of the quest that the group shows now, or 0 if it shows none.
    static int present(int group)
    {
        const UserQuest* quest = book().getByGroup(*Game::getStaticData()->getQuestGroups()->getById(group));
        return quest ? quest->getQuest()->getId() : 0;
    }
    // Of the last request with this action.
    std::string last(const std::string& action) const
    {
        const std::vector<std::string> all = sent(action);
        return all.empty() ? "" : all.back();
    }
    void forget() { server->sent.clear(); }
};

TEST_F(QuestBook, MirrorsWhatTheServerSays)
{
    // Task numbers count down. Quest 2 needs two wins and one find, so "1:0" leaves one step of
    // three: its second task is finished and progress is 67 percent.
    patchQuests({{"qst:1", -2}, {"tsk:1", "1:0"}, {"qst:777", 1}});
    const UserQuest& quest = *book().getUserQuestById(2);
    EXPECT_EQ(quest.getState(), UserQuestState::NOT_TAKEN);
    EXPECT_TRUE(quest.getTasks()[1]->isFinished());
    EXPECT_FALSE(quest.isFinished());
    EXPECT_EQ(quest.getProgress(), 67);

    patchQuests({{"qst:1", 2}, {"tsk:1", "9:0"}});
    EXPECT_EQ(quest.getState(), UserQuestState::ACTIVE);
    // An unknown quest changes nothing, one whose time is over has to be offered again.
    patchQuests({{"qst:1", 99999}});
    EXPECT_EQ(present(1), 2);
    patchQuests({{"qst:1", 2}, {"tsk:1", "end"}});
    EXPECT_EQ(present(1), 0);
    // The time of quest 5 ran out one second ago, so the group shows nothing and quest 4 counts as
    // the last one finished.
    patchQuests({{"qst:1", 5}, {"tsk:1", "1:1"}, {"tm:1", NOW - 1}});
    EXPECT_EQ(present(1), 0);
    EXPECT_EQ(book().getLastFinishedByGroup(*Game::getStaticData()->getQuestGroups()->getById(1))->getId(),
              4);
}

TEST_F(QuestBook, TakesEndsAndFillsByItself)
{
    play(0.1);
    EXPECT_THAT(last("questinit"), HasSubstr("quests=1:1")) << "the first quest opens its line";
    // These answers drive a chain without a player: quest 1 becomes active with nothing left to
    // do, so it is ended, which brings a prize and closes it, so the next quest is asked for. The
    // answers must be in place before the patch that sets the chain off.
    answer("questact", Value::record({{"user", userWith({{"qst:1", 1}, {"tsk:1", "0"}})}}));
    answer("questend",
           Value::record(
               {{"user", Value::record({{"payquest", Value::record({{"1", 1}})},
                                        {"quests", Value::record({{"qst:1", 1}, {"tsk:1", "end"}})}})}}));
    answer("questinit", Value::record({{"user", userWith({{"qst:1", -2}, {"tsk:1", "2:1"}})}}));
    forget();
    patchQuests({{"qst:1", -1}, {"tsk:1", "0"}});
    play(1);
    EXPECT_EQ(sent("questact").size(), 1u);
    EXPECT_EQ(sent("questend").size(), 1u);
    // The quest comes before its group: "2:1" asks for quest 2 in group 1, which the answer then
    // offers as -2.
    EXPECT_THAT(sent("questinit"), ElementsAre(HasSubstr("quests=2:1")));
    EXPECT_EQ(present(1), 2);
    ASSERT_EQ(book().getFinishedQuests().size(), 1u);
    // Quest 1 is over but its prize still waits, so it is listed ahead of the offered quest 2.
    EXPECT_EQ(book().getAllWithFinishedQuests().front()->getQuest()->getId(), 1);
}

TEST_F(QuestBook, APrizeWaitsOnce)
{
    // The same prize told twice is kept once, and the unknown quest 99999 adds none. A later 0
    // removes the prize.
    for (int i = 0; i < 2; ++i)
        patch({{"payquest", Value::record({{"3", 1}, {"99999", 1}})}});
    EXPECT_EQ(book().getFinishedQuests().size(), 1u);
    patch({{"payquest", Value::record({{"3", 0}})}});
    EXPECT_THAT(book().getFinishedQuests(), IsEmpty());
}

TEST_F(QuestBook, ReportsWhatOnlyTheClientSees)
{
    // Two wins at place 1, and one thing found there.
    patchQuests({{"qst:1", 2}, {"tsk:1", "2:1"}});
    forget();
    // Item 1031 is what the second task looks for, and 1032 leads to no report. The count goes out
    // as it came, 3, although one was enough.
    book().onGetItem(1031, 3);
    book().onGetItem(1032, 1);
    play(0.1);
    EXPECT_THAT(sent("questprs"),
                ElementsAre(testing::AllOf(HasSubstr("qgr=1"), HasSubstr("qtsk=2"), HasSubstr("cnt=3"))));
}

TEST_F(QuestBook, TellsWhichTasksARequestAdvances)
{
    // A row holds the quest, what is left of its tasks, and a place with its mode, then the two
    // expected texts. At the start these are task ids, at the end pairs of group and task
    // position; "null" is what is read when nothing was added.
    struct Case {
        int quest;
        const char* tasks;
        int place, mode;
        const char* atStart;
        const char* atEnd;
    };
    // With "0:1" the wins of quest 2 are done, so task 22 alone remains, sent at the end as "1:2".
    // Quest 4 advances at place 3 in mode 2 but not in mode 1, and the offered quest -2 advances
    // nowhere.
    const Case cases[] = {{2, "2:1", 1, 1, "21,22", "1:1|1:2"}, {2, "0:1", 1, 1, "22", "1:2"},
                          {2, "2:1", 3, 1, "null", "null"},     {4, "2:0", 3, 1, "null", "null"},
                          {4, "2:0", 3, 2, "41", "1:1"},        {14, "1:5", 1, 11, "141,142", "1:1|1:2"},
                          {14, "1:5", 2, 12, "null", "null"},   {-2, "2:1", 1, 1, "null", "null"}};
    for (const Case& state : cases) {
        SCOPED_TRACE(std::to_string(state.quest) + " " + std::to_string(state.mode));
        load({{"quests", Value::record({{"qst:1", state.quest}, {"tsk:1", state.tasks}})},
              {"maps", Value::record({{"id:" + std::to_string(state.place), 1},
                                      {"mode:" + std::to_string(state.place), state.mode}})}});
        const UserMap& place = *player().getMaps()->getById(state.place);
        const Value start = Value::record();
        book().addParamsToMapStart(&place, nullptr, start);
        EXPECT_EQ(start["tasks"].toText(), state.atStart);
        const Value end = Value::record();
        book().addParamsToMapEndQuery(place, 3, end);
        EXPECT_EQ(end["quests"].toText(), state.atEnd);
        // An offered quest advances no task, yet the map must still list it as one to activate.
        const bool isOffered = state.quest < 0;
        EXPECT_EQ(book().getQuestsToActivateByUserMap(place).size(), isOffered ? 1u : 0u);
    }
}

TEST_F(QuestBook, AForcedModeGoesWithTheLevel)
{
    patchQuests({{"qst:1", 4}, {"tsk:1", "2:1"}});
    const UserMap& mill = *player().getMaps()->getById(3);
    const Value arguments = Value::record();
    // The test sets no mode for the map, so the 2 comes from task 41 itself.
    book().getTaskByMap(*book().getActiveQuestById(4), mill)->addToLevelStart(arguments);
    EXPECT_EQ(arguments["stask"].toInt(), 41);
    EXPECT_EQ(arguments["smode"].toInt(), 2);
}

}
}
