/*
 * Checks the race between communities: its members and places, the tasks they run, the board of
 * new tasks, and the rewards and schedules around it. Replies come in two parts, the race under
 * "reces" and the community's tasks under "cmmnt", both with flat keys that name the community or
 * member they belong to. Tests feed these through tell, then read the objects, the events gathered
 * in heard and the requests sent. The constructor must set the adapter and the race before a test
 * calls enter, as the player is found by member id 7 and community 12.
 */
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "staticData/StaticData.h"
#include "staticData/monsters/Monsters.h"
#include "staticData/racing/RacingData.h"
#include "tests/player/PlayerTest.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingSchedules.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Racing : public PlayerTest {
protected:
    // Listening begins after the player has been placed in race 5, so heard starts with what the
    // test itself causes. An event without a community is noted with "-".
    Racing()
    {
        Social::setAdapter(
            make<AbstractAdapter>("test", Value::record({{"multi_uid", "7"}, {"multi_auth_key", "k"}})));
        load({{"level", 20}});
        inRace("5");
        for (const char* type : {UserDataEvent::RACING_UPDATE, UserDataEvent::RACING_ADDED_COMMUNITY})
            Game::getInstance()->addEventListener(type, Callback([this](Event& event) {
                                                      const auto what = event.dataAs<Ref<RacingCommunity>>();
                                                      heard.push_back(event.type + " " +
                                                                      (what ? what->getCid() : "-"));
                                                  }));
    }

    static void inRace(const char* id) { patch({{"cmmnt", Value::record({{"id", "12"}, {"rid", id}})}}); }
    static GlobalRacing& racing() { return *player().getGlobalRacing(); }
    static RacingCommunity& mine() { return *racing().getMyRacing(); }

    using Entries = std::initializer_list<ValueEntry>;
    // Without tasks the "cmmnt" part is left out, so a reply about the race alone does not touch
    // the player's community.
    static void tell(Entries race, Entries tasks = {})
    {
        const Value global = Value::record({{"reces", Value::record({{"data", Value::record(race)}})}});
        if (tasks.size() > 0)
            global.set("cmmnt", Value::record({{"id", "12"}, {"tasks", Value::record(tasks)}}));
        player().updateGlobal(global);
    }
    // The player's community 12, where 7 and 8 run, against 13 and 14.
    static void enter(Entries more = {})
    {
        tell({{"cmmnts", 3},
              {"num:1", "12"},
              {"num:2", "13"},
              {"num:3", "14"},
              {"etm", NOW + 500},
              {"ru:12", "7:8:9"},
              {"au:12", "7::8"}});
        // These entries go out as a second reply and so meet communities that already exist.
        tell(more);
    }

    // Requests travel one after the other.
    std::vector<std::string> requests(const char* action)
    {
        play(1);
        return sent(action);
    }

    std::vector<std::string> heard;
};

TEST_F(Racing, CommunitiesStayAsLongAsTheirRace)
{
    enter({{"res:12", 30}, {"res:13", 50}, {"res:14", 40}, {"nm:13", "Others"}});
    EXPECT_EQ(std::ranges::count(heard, "new community in racing 14"), 1) << "one event for all";
    std::vector<std::string> order;
    for (const Ref<RacingCommunity>& community : racing().getAll())
        order.push_back(community->getCid() + " " + community->getId());
    // The scores 50, 40 and 30 set the order, while the second number stays the one from "num:". A
    // community outside the race has place 0.
    EXPECT_THAT(order, ElementsAre("13 2", "14 3", "12 1"));
    EXPECT_EQ(racing().getRacingByCid("13")->getName(), "Others");
    EXPECT_EQ(racing().getPlaceByCid("77"), 0);
    EXPECT_EQ(mine().getPlace(), 3);
    tell({}, {{"rank", 2}});
    EXPECT_EQ(mine().getPlace(), 2) << "the server's word holds";

    // A late one takes the place of another.
    tell({{"cmmnts", 3}, {"num:1", "12"}, {"num:2", "16"}, {"num:3", "14"}});
    EXPECT_FALSE(racing().getRacingByCid("13"));
    EXPECT_EQ(racing().getAll().size(), 3u);
    EXPECT_EQ(heard.back(), "new community in racing 16");

    inRace("6");
    // The race id has changed from 5 to 6, so the old communities go, even the player's own 12,
    // and just the newly named one is left.
    tell({{"cmmnts", 1}, {"num:1", "15"}});
    EXPECT_FALSE(racing().getRacingByCid("12"));
    EXPECT_EQ(racing().getAll().size(), 1u);
    racing().resetMyRacing();
    EXPECT_THAT(racing().getAll(), IsEmpty());
}

TEST_F(Racing, MembersRunWithTheirPets)
{
    // A piece reads member, pet, level. The one without numbers is skipped, and member 66, who is
    // not in the race, is not created. Member 7 has no piece and gets pet 1.
    enter({{"ra:12", "8:2:3|nonsense|66:1:1"}});
    EXPECT_THAT(mine().getParticipants(), ElementsAre("7", "8", "9"));
    // The empty piece in "7::8" gives no member, and 9 is listed for the race without being
    // active.
    EXPECT_THAT(mine().getActiveParticipants(), ElementsAre("7", "8"));
    EXPECT_EQ(mine().getUser("8")->getAnimalId(), 2);
    EXPECT_EQ(mine().getUser("8")->getAnimalLevel(), 3);
    EXPECT_EQ(mine().getUser("7")->getAnimalId(), 1);
    EXPECT_FALSE(mine().getUser("66"));

    // By stars, but the player first.
    tell({}, {{"tsk:num:8", 1}, {"tsk:rwrd:8:1", 30}, {"tsk:end:8:1", 1}});
    EXPECT_THAT(mine().getSortedActiveParticipants(), ElementsAre("7", "8", "9"));
    tell({{"ru:12", "9:8"}});
    // The new list sets the order, 9 before 8, and member 7, who is no longer on it, comes last.
    // Passing true leaves 7 out.
    EXPECT_THAT(mine().getSortedActiveParticipants(), ElementsAre("9", "8", "7"));
    EXPECT_THAT(mine().getSortedActiveParticipants(true), ElementsAre("9", "8"));
}

TEST_F(Racing, ATaskThatReachesItsGoalIsReportedOnce)
{
    enter();
    // The goal "7:25" asks for 25 of monster 7. Progress is 24, one short, so no end may be
    // reported yet.
    const Entries running = {{"tsk:num:7", 1},     {"tsk:tm:7:1", NOW + 100}, {"tsk:time:7:1", 200},
                             {"tsk:rwrd:7:1", 20}, {"tsk:type:7:1", 3},       {"tsk:its:7:1", "7:25"},
                             {"tsk:prg:7:1", 24}};
    tell({}, running);
    const Ref<ActiveRacingTask> task(mine().getUser("7")->getActiveTask());
    ASSERT_TRUE(task);
    EXPECT_EQ(task->getCount(), 25);
    EXPECT_EQ(task->getDesc(), Game::getStaticData()->getMonsters()->getById(7)->getName());
    EXPECT_EQ(mine().availableTasksCount(), mine().maxTasksCount() - 1);
    EXPECT_THAT(requests("cmmnttskend"), IsEmpty());

    // The -9 stands for no event heard yet, so a later event cannot overwrite the state seen in
    // the first one.
    int stateThen = -9;
    Game::getInstance()->addEventListener(UserDataEvent::RACING_UPDATE, Callback([&] {
                                              if (stateThen == -9)
                                                  stateThen = task->state();
                                          }));
    tell({}, {{"tsk:num:7", 1}, {"tsk:prg:7:1", 25}});
    EXPECT_EQ(stateThen, RacingTask::RUNNING) << "the badge shows the full count first";
    EXPECT_EQ(task->state(), RacingTask::COMPLETE);
    tell({}, {{"tsk:num:7", 1}, {"tsk:prg:7:1", 25}});
    EXPECT_EQ(requests("cmmnttskend").size(), 1u);
    // The reward of 20 grows by 5 percent, which is 1. Repeating the same progress must not add it
    // again.
    EXPECT_EQ(mine().getScore(), 21) << "with a pet of 5 %";
}

TEST_F(Racing, ATaskFailsByItself)
{
    enter();
    ActiveRacingTask task("1", 25);
    auto update = [&task](Entries entries) { task.update("8", Value::record(entries), "1"); };
    // The second argument of the task is a percentage: 25 percent of a reward of 6 is 1.5, rounded
    // up to 2. The goal is 5, so progress 4 leaves it open.
    update({{"tsk:its:8:1", "0:5"}, {"tsk:rwrd:8:1", 6}, {"tsk:prg:8:1", 4}});
    EXPECT_EQ(task.getBonus(), 2) << "1.5 goes up";
    GameTimer::update(NOW + 50);
    // No end time has come yet, so the task is not active, but that does not make it fail.
    EXPECT_FALSE(task.isActive());
    EXPECT_EQ(task.state(), RacingTask::RUNNING);
    update({{"tsk:tm:8:1", NOW + 60}});
    EXPECT_EQ(task.getTimeLeft(), 10u);
    GameTimer::update(NOW + 60);
    EXPECT_EQ(task.state(), RacingTask::FAILED);
    // Reaching the goal of 5 lifts the failure, although the time is still over.
    update({{"tsk:prg:8:1", 5}});
    EXPECT_EQ(task.state(), RacingTask::RUNNING) << "it waits for the server";
    // The flag counts as text and as a number, and a 0 takes the removal back.
    update({{"tsk:rm:8:1", "1"}});
    EXPECT_EQ(task.state(), RacingTask::REMOVED);
    update({{"tsk:rm:8:1", 0}});
    EXPECT_EQ(task.state(), RacingTask::RUNNING);
    // With both flags set, the end wins over the removal.
    update({{"tsk:rm:8:1", 1}, {"tsk:end:8:1", "1"}});
    EXPECT_EQ(task.state(), RacingTask::COMPLETE);
}

TEST_F(Racing, SlotsOfTheBoardOpenInTime)
{
    enter();
    heard.clear();
    // Reward and level of slot 4 raise no event, and neither does a time for community 13, which
    // is not the player's.
    tell({{"rwrd:12:4", 20}, {"lv:12:4", 21}, {"tm:13:4", NOW + 9}});
    EXPECT_THAT(heard, IsEmpty());
    tell({{"tm:12:4", NOW + 100}, {"type:12:4", 2}, {"its:12:4", "0:25"}});
    EXPECT_THAT(heard, testing::Contains("racing update 12"));
    // Slots are numbered from 1, so slot 4 sits at index 3. It needs level 21 while the player has
    // 20, and its time is 100 seconds ahead.
    const NewRacingTask& slot = *mine().getAllNewTasks().at(3);
    EXPECT_EQ(slot.getId(), "4");
    EXPECT_EQ(slot.getCount(), 25);
    EXPECT_FALSE(slot.isAvailableByLevel());
    EXPECT_FALSE(slot.isAvailableByTime());
    // The price is 4 * 100 / 3600, about 0.11, and is rounded up.
    EXPECT_EQ(mine().getMoney2ForSpeedUp(slot.getTimeLeftForAvailable()), 1) << "of 4 for 3600 seconds";
    EXPECT_EQ(mine().getMoney2ForSpeedUp(3600), 4);
    GameTimer::update(NOW + 100);
    EXPECT_TRUE(slot.isAvailableByTime());

    GlobalRacing::taskAction(RacingTask::TASKS_SPEEDUP, slot, {}, 3);
    ASSERT_EQ(requests("cmmnttskup").size(), 1u);
    for (const char* part : {"id=4", "its=0:25", "type=2", "c=3"})
        EXPECT_THAT(requests("cmmnttskup")[0], testing::HasSubstr(part));
}

TEST_F(Racing, EveryTaskSaysWhatToDo)
{
    static const server::Content content(PROJECT_ROOT "/content");
    Localization::init(content.staticData("en")["lang"]);
    enter();
    NewRacingTask slot("1");
    // Runs the rows of the task table through one slot, which takes on a new type and goal with
    // each update. A row whose type lacks a goal, title or description fails here, and a text that
    // begins with "@" is refused like an empty one.
    for (const Value& task : content.table("race_tasks").values()) {
        const Value race = Value::record({{"type:12:1", task["type"]}, {"its:12:1", task["its"]}});
        slot.update(race);
        EXPECT_GT(slot.getCount(), 0);
        for (const std::string& text : {slot.getTitle(), slot.getDesc()})
            EXPECT_TRUE(!text.empty() && text[0] != '@') << text << " of " << task["its"].toText();
    }
}

TEST_F(Racing, ThresholdsDependOnTheMembers)
{
    const RacingLeague& league = *Game::getStaticData()->getRacingData()->getLeagueById(1);
    // Member counts outside the range use its nearest end: 0 counts as 1, and 31 as 30.
    const RacingThresholds* alone = league.getThresholdsByUsersCount(0);
    EXPECT_EQ(alone, league.getThresholdsByUsersCount(1));
    EXPECT_EQ(league.getThresholdsByUsersCount(31), league.getThresholdsByUsersCount(30));
    const Value small = Value::record({{"id", 9}, {"members", 1}, {"cooldown", 300}});
    // This league's record has no thresholds, and the lookup must then give null.
    EXPECT_FALSE(make<RacingLeague>(small)->getThresholdsByUsersCount(2));
    EXPECT_EQ(make<RacingLeague>(small)->getCooldownTime(), 0) << "with a Latin c it is another key";

    ASSERT_EQ(alone->length(), 5u);
    EXPECT_EQ(alone->getMaxCount(), 130);
    // A score of 25 lies between the first threshold, 20, and the second. Below 20 there is no
    // previous one, and above 130 no next one.
    EXPECT_EQ(alone->getNextThresholdByScore(25)->getIndex(), 2);
    EXPECT_EQ(alone->getPreviousThresholdByScore(25)->getCount(), 20);
    EXPECT_FALSE(alone->getNextThresholdByScore(131));
    EXPECT_FALSE(alone->getPreviousThresholdByScore(19));
}

TEST_F(Racing, ItsRewardsComeBeforeTheNextRace)
{
    const Value cmmnt = Value::record({{"id", "12"}, {"data", Value::record({{"nm", "Bakers"}})}});
    player().updateGlobal(Value::record({{"cmmnt", cmmnt}}));
    ASSERT_TRUE(player().getUserCommunity()->getCommunity());
    enter();
    GameTimer::update(NOW + 500);
    // The race ended at NOW + 500 with its rewards not yet counted, so opening the window asks for
    // them. The error in the answer must not make the request repeat.
    answer("cmmntgenrwrd", Value::record({{"error", "not yet"}}));
    GlobalRacing::showRacingWindow();
    EXPECT_EQ(requests("cmmntgenrwrd").size(), 1u);

    // The "r" entry is the reward for the result and the "t" entries are those of thresholds 1 and
    // 2, with items split by "|". The "end" flag marks a reward as taken; here threshold 1 has it
    // and threshold 2 does not, so there is still something to take.
    tell({}, {{"lcalc", 1},
              {"rwrd:r:7", "1:200|2:4"},
              {"rwrd:t:1:7", "1:80|10:4|6:5"},
              {"rwrd:t:2:7", "1:9"},
              {"rwrd:t:1:end:7", 1}});
    EXPECT_TRUE(mine().isCounted());
    EXPECT_EQ(mine().getResultReward()->size(), 2u);
    ASSERT_EQ(mine().getThresholdReward()->size(), 2u);
    EXPECT_EQ(mine().getThresholdReward()->at(0).size(), 3u);
    EXPECT_FALSE(mine().isThresholdsRewardTaken()) << "the last one stands for all";
    EXPECT_TRUE(mine().hasRewardToTake());
    tell({}, {{"rwrd:r:end:7", 1}, {"rwrd:t:1:end:7", 1}, {"rwrd:t:2:end:7", 1}});
    EXPECT_FALSE(mine().hasRewardToTake());
}

TEST_F(Racing, RaceTimesFollowEachOther)
{
    const RacingSchedules& schedules = *player().getSchedules();
    EXPECT_FALSE(schedules.getNearestSchedule());
    auto time = [](int start, int end) {
        return Value::record({{"stime", start}, {"etime", end}, {"type", 2}});
    };
    const Value times = Value::record({{"9", time(NOW + 50, NOW + 90)}, {"8", time(NOW, NOW + 10)}});
    player().updateGlobal(Value::record({{"reces", Value::record({{"time", times}})}}));
    // Schedule 8 covers NOW to NOW + 10 and is active from its first second. Schedule 9 starts at
    // NOW + 50 and is the nearest still to come.
    EXPECT_EQ(schedules.getFirstActiveSchedule()->getId(), "8");
    EXPECT_EQ(schedules.getNearestSchedule()->getId(), "9");
    GlobalRacing::takeInitRace(3);
    ASSERT_EQ(requests("cmmntraceinit").size(), 1u);
    EXPECT_THAT(requests("cmmntraceinit")[0], testing::HasSubstr("tid=8"));
    GameTimer::update(NOW + 10);
    EXPECT_FALSE(schedules.getFirstActiveSchedule());
    // The end second no longer belongs to the schedule. With none active no request goes out, so
    // the count stays at 1.
    GlobalRacing::takeInitRace(3);
    EXPECT_EQ(requests("cmmntraceinit").size(), 1u);
}

}
}
