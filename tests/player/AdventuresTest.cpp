/*
 * Checks how the player's adventures follow from the server's quest keys and from static data:
 * which are shown, how long a timed one runs, what it asks for and when its map may be entered.
 * Tests patch the keys of a loaded player and read the result through UserAdventures. Time comes
 * from NOW and moves on through GameTimer::update(). Where static data itself is at issue, it is
 * replaced first and the player loaded again.
 */
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "server/content/Content.h"
#include "social/Social.h"
#include "staticData/adventuresData/AdventuresData.h"
#include "staticData/maps/Map.h"
#include "staticData/quests/Quest.h"
#include "tests/player/PlayerTest.h"
#include "userData/quests/UserAdventures.h"
#include "userData/quests/UserQuest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Adventures 1 to 5 are always there. The sixth runs by its time, with the quests of line 16.
class Adventures : public PlayerTest {
protected:
    static constexpr int FAIR = 6;
    static constexpr int HOUR = 3600;

    static UserAdventures& all() { return *player().getAdventures(); }
    static UserAdventure& adventure(int id) { return *all().getById(id); }
    // Changes only the keys given; the others keep what earlier patches brought.
    static void patchQuests(std::initializer_list<ValueEntry> quests)
    {
        patch({{"quests", Value::record(quests)}});
    }
    // The keys ending in 16 carry the state of the quest line and its end as a point in time, not
    // a duration. The last key names the adventure that runs.
    static void startFair(int end)
    {
        patchQuests({{"qst:16", 351}, {"tsk:16", "1"}, {"tm:16", end}, {"active_time_box", FAIR}});
    }
    static std::vector<int> ids(const UserAdventures::List& adventures)
    {
        std::vector<int> result;
        for (const Ref<UserAdventure>& adventure : adventures)
            result.push_back(adventure->getId());
        return result;
    }
};

TEST_F(Adventures, AreReadFromTheServersKeys)
{
    EXPECT_THAT(ids(all().getActiveAdventures()), IsEmpty());
    patchQuests({{"active_box", "1,3"}, {"done_box", "2,5,99"}, {"rwrd_box_4", 1}});
    // The lists only add: 4 joins 1 and 3, and an empty done_box takes nothing back. A single id
    // may come as a number, and the unknown 99 above does no harm.
    patchQuests({{"active_box", 4}, {"done_box", ""}});
    EXPECT_THAT(ids(all().getActiveAdventures()), ElementsAre(1, 3, 4));
    EXPECT_TRUE(adventure(2).isDone() && adventure(5).isDone() && !adventure(1).isDone());
    ASSERT_EQ(all().takePrizeAdventure(), &adventure(4));
    // An empty value clears the prize, unlike the empty list above.
    patchQuests({{"rwrd_box_4", ""}});
    EXPECT_FALSE(all().takePrizeAdventure());
    EXPECT_FALSE(all().getById(0));
}

TEST_F(Adventures, ATimedOneLeadsAsLongAsItRuns)
{
    EXPECT_THAT(ids(all().getAllToShow()), ElementsAre(1, 2, 3, 4, 5));
    // An adventure without a time has 0 left, which here doesn't mean that it is over.
    EXPECT_EQ(adventure(1).getTimeLeft(), 0);
    startFair(NOW + HOUR);
    EXPECT_THAT(ids(all().getAllToShow()), ElementsAre(FAIR, 1, 2, 3, 4, 5));
    EXPECT_EQ(adventure(FAIR).getTimeLeft(), HOUR);
    EXPECT_TRUE(all().isAdventureQuest(*adventure(FAIR).getUserQuest()));
    EXPECT_EQ(*Settings::QUEST_BOX_LEVEL, 1);

    // Its chest doesn't run away.
    patchQuests({{"rwrd_box_6", 1}});
    // A waiting prize keeps the adventure among the timed ones and lifts its end. Passing false
    // leaves out those that are there for their prize.
    EXPECT_THAT(ids(all().getActiveTimeAdventures()), ElementsAre(FAIR));
    EXPECT_THAT(ids(all().getActiveTimeAdventures(false)), IsEmpty());
    EXPECT_EQ(adventure(FAIR).getTimeLeft(), UserAdventure::NO_END);
    patchQuests({{"rwrd_box_6", ""}});
    // The prize had to go first, or the adventure would stay. At the very second of its end it no
    // longer counts as running.
    GameTimer::update(NOW + HOUR);
    EXPECT_THAT(ids(all().getAllToShow()), ElementsAre(1, 2, 3, 4, 5));
}

TEST_F(Adventures, BeginAtTheLevelThatTheServerLeavesThem)
{
    const struct {
        Value forced;
        int level;
    } cases[] = {{Value(), 30}, {-1, 14}, {FAIR, 30}};
    // The level is put back to 14 before each load, because a load may overwrite it. Only -1 keeps
    // the 14; no value, or an adventure without its time, gives 30.
    for (const auto& [forced, level] : cases) {
        *Settings::QUEST_BOX_LEVEL = 14;
        load({{"quests", Value::record({{"active_time_box", forced}})}});
        EXPECT_EQ(*Settings::QUEST_BOX_LEVEL, level) << forced.toText();
    }
    *Settings::QUEST_BOX_LEVEL = 14;
    // A later patch of other quest keys must not touch the level.
    patchQuests({{"done_box", "1"}});
    EXPECT_EQ(*Settings::QUEST_BOX_LEVEL, 14);
}

TEST_F(Adventures, AskForTheKeyFirstAndThenForThePrize)
{
    const UserAdventure& first = adventure(1);
    const Item* key = first.getOpenMapItem();
    EXPECT_EQ(first.getNeedItemsForOpen().size(), 6u) << "five parts and a charge";
    ASSERT_EQ(first.getNeedItemsForReward().size(), 2u);
    const ItemCount& honey = *first.getNeedItemsForReward().front();
    // One piece of honey is owned each time, yet 1 is never the result: the count comes from the
    // state of the quest line, here 0, 7 and 12.
    for (const auto& [quest, tasks, found] :
         {std::tuple(301, "1", 0), {303, "18:5:12", 7}, {304, "36:8", 12}}) {
        own(honey.getItem(), 1);
        patchQuests({{"qst:11", quest}, {"tsk:11", tasks}});
        EXPECT_EQ(first.getCurrentItemCount(honey), found) << quest;
    }
    EXPECT_EQ(honey.getCount(), 12) << "as its quest wants";
    EXPECT_FALSE(first.canGoToMap());
    const ItemCount& charge = *first.getNeedItemsForOpen().back();
    own(charge.getItem(), charge.getCount() + 5);
    // Owning five too many still counts as just enough, so the count never passes what is needed.
    EXPECT_EQ(first.getCurrentItemCount(charge), charge.getCount());
    own(key, 1);
    EXPECT_TRUE(first.canGoToMap());
    own(key, 0);
    // The key is gone again, but a record of map 21 among the player's maps lets him in without
    // it.
    patch({{"maps", Value::record({{"id:21", 1}, {"lid:21", 1}, {"mode:21", 1}})}});
    EXPECT_TRUE(first.canGoToMap());
}

TEST_F(Adventures, BadRecordsAreNeverShownAndKeepTheOthersInPlace)
{
    auto box = [](int id, int quest, int map, std::initializer_list<ValueEntry> more) {
        const Value record =
            Value::record({{"id", id}, {"mnstrs", 1}, {"start_quest", quest}, {"mapid", map}});
        // Extra entries replace the basic ones, so a case can spoil a single value such as mnstrs.
        for (const auto& [key, value] : more)
            record.set(key, value);
        return record;
    };
    const Value data = server::Content(PROJECT_ROOT "/content").staticData("en");
    // The first three name a quest, a map and a monster that don't exist. The fourth has "en"
    // among its languages and stays, the fifth hasn't. The sixth skips only another network and
    // stays, the seventh skips this one too.
    data.set("quest_box",
             Value::record({{"1", box(1, 99999, 21, {})},
                            {"2", box(2, 301, 99999, {})},
                            {"3", box(3, 301, 21, {{"mnstrs", 99999}})},
                            {"4", box(4, 301, 21, {{"lang", "ru,en"}})},
                            {"5", box(5, 301, 21, {{"lang", "pt"}})},
                            {"6", box(6, 301, 0, {{"skip_socnet", "ios"}})},
                            {"7", box(7, 301, 21, {{"skip_socnet", "ios," + Social::network()}})}}));
    Game::initStaticData(data);
    // The player is loaded again so that his adventures are built from the new data.
    load({});
    *Settings::LOCALE = "en";
    EXPECT_THAT(ids(all().getAllToShow()), ElementsAre(4, 6));
    // Its map is 0, so there is nothing to open and no key is asked for.
    EXPECT_TRUE(adventure(6).canGoToMap());
}

}
}
