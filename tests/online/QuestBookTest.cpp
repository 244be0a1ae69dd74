/*
 * Plays quests by sending the server the requests a game would send, and checks that the client's
 * picture of the player keeps up. ask sends one request and waits for its reply, and win builds a
 * whole level out of two of them. The client updates its quests from such replies and from
 * requests it makes by itself, so book() and story() are polled rather than read once. The second
 * test holds the client's items and level against the server's after every round.
 */
#include "core/Game.h"
#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"
#include "social/queries/ServerRequest.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/quests/Quest.h"
#include "staticData/quests/QuestGroups.h"
#include "tests/kit/OnlineTest.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {
namespace {

// The client's quest book against the server that leads it.
class QuestBook : public OnlineTest {
protected:
    // Without a reply in time it records a failure and returns an empty Value, so the caller goes
    // on.
    Value ask(const std::string& action, const Value& get, const Bytes& post = {})
    {
        std::optional<Value> answer;
        ServerRequest{.action = action, .get = get, .post = post}.send(
            Callback([&answer](const Value& reply) { answer = reply; }));
        EXPECT_TRUE(waitFor([&answer] { return answer.has_value(); }, 10)) << action;
        return answer.value_or(Value());
    }
    void win(int place)
    {
        // The level's id is known only from this reply and is part of the checksum, so a level has
        // to be started before it can be ended. For id 17 the hashed text is "171" followed by the
        // resultSalt key.
        const int level = ask("mapstrt", Value::record({{"mapid", place}}))["level_data"]["id"].toInt();
        const std::string check =
            Digest::md5(std::to_string(level) + "1" + Runtime::current().facts().key("resultSalt"));
        ask("mapend", Value::record({{"mapid", place}, {"rs", 1}, {"score", "3:9000"}}),
            Amf3::encode(Value::namedList({{"s", check}})));
    }
    static UserQuests& book() { return *Game::getUser()->getQuests(); }
    // Null as long as the player has no quest in group 1, so callers check it or wait for it
    // first.
    static UserQuest* story()
    {
        return book().getByGroup(*Game::getStaticData()->getQuestGroups()->getById(1));
    }
    bool waitForQuest(int id)
    {
        return waitFor([id] { return story() && story()->getQuest()->getId() == id; }, 10);
    }
};

TEST_F(QuestBook, IsLedFromOneQuestToTheNext)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    win(1);
    EXPECT_EQ(story(), nullptr);
    // Winning place 1 brings no quest; it is opening place 3 that makes quest 1 appear.
    ask("mapadd", Value::record({{"mapid", 3}}));
    ASSERT_TRUE(waitForQuest(1));
    EXPECT_EQ(story()->getState(), UserQuestState::NOT_TAKEN);
    book().questActivate(*story());
    ASSERT_TRUE(waitFor([] { return story()->getState() == UserQuestState::ACTIVE; }, 10));

    // The book asks for the rest by itself.
    win(3);
    win(3);
    ASSERT_TRUE(waitFor([] { return !book().getFinishedQuests().empty(); }, 10));
    EXPECT_EQ(book().getFinishedQuests().front()->getQuest()->getId(), 1);
    ask("questpay", Value::record({{"qid", 1}}));
    // Needs no waiting: by the time ask returns, the reply has already taken the quest off the
    // list.
    EXPECT_TRUE(book().getFinishedQuests().empty());
    EXPECT_TRUE(waitForQuest(2));
    // Leaves time for needless repeats, so that the limits on questinit and questend below can
    // catch them.
    waitFor([] { return false; }, 1);
    EXPECT_LE(countOf("questinit"), 4) << "asks again and again";
    EXPECT_EQ(countOf("questend"), 1);
}

// Windows close late, adverts double and quests pay in between.
TEST_F(QuestBook, ThePlayerOwnsWhatTheServerCounts)
{
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    UserData::LEVELUP_POPUP_DISABLE();
    serverClockShift = 2 * 86400;
    ask("info", Value::record());
    UserData& user = *Game::getUser();
    int shownLevel = user.getLevel();
    for (int wins = 1; wins <= 12; ++wins) {
        SCOPED_TRACE(wins);
        win(1);
        if (wins % 2 == 0)
            ask("adfinished", Value::record({{"advert_id", 12}, {"mapid", 1}}));
        user.checkDrop("GameWinWindow");
        if (wins == 2)
            ask("mapadd", Value::record({{"mapid", 3}}));
        if (story() && story()->getState() == UserQuestState::NOT_TAKEN) {
            book().questActivate(*story());
            waitFor([] { return story()->getState() == UserQuestState::ACTIVE; }, 10);
        }
        if (story())
            win(3);
        // Loops over a copy, because each questpay takes a quest off the list that book() returns.
        for (const Ref<UserQuest>& finished : std::vector(book().getFinishedQuests()))
            ask("questpay", Value::record({{"qid", finished->getQuest()->getId()}}));
        user.checkDrop("GameWinWindow");
        // Closes one window for each level gained: with 2 shown and level 4 reached,
        // LevelUpWindow_3 and then LevelUpWindow_4.
        while (shownLevel < user.getLevel())
            user.checkDrop("LevelUpWindow_" + std::to_string(++shownLevel));

        std::optional<Value> told;
        // Takes the numbers from the server's own reply, so that the comparison does not rest on
        // what the client holds.
        ServerRequest{.action = "info"}.sendRaw(
            Callback([&told](const Value& reply) { told = reply["user"]; }));
        ASSERT_TRUE(waitFor([&told] { return told.has_value(); }, 10));
        for (int item : {1, 2, 3})
            EXPECT_EQ(user.getItems()->getCount(Game::getStaticData()->getItems()->getById(item), true),
                      (*told)["items"][item].toInt())
                << item;
        EXPECT_EQ(user.getLevel(false), (*told)["level"].toInt());
    }
    // Makes sure the rounds really led through level-ups; otherwise the loop above would have
    // proved little.
    EXPECT_GT(shownLevel, 4);
}

}
}
