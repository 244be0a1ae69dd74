/*
 * Feeds community records to the player and checks what the community, its members and the chat
 * make of them. Keys carry a kind and an id, such as p:8 for a member's role, r:20 for a request
 * or invt:30 for an invitation, and a zero or empty value takes the thing away. Later records are
 * merged into what is already held, so a test can send just the key that changes. Events on Game
 * are counted to show that repeated news is announced once.
 */
#include "core/Game.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "platform/data/Amf3.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "staticData/racing/RacingData.h"
#include "tests/player/PlayerTest.h"
#include "userData/community/Communities.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

using Participant = CommunityParticipant;

// The adapter reports this uid as the player's own, so p:7 in a record is the player's role.
constexpr auto ME = "7";

class CommunityTest : public PlayerTest {
protected:
    CommunityTest()
    {
        Social::setAdapter(
            make<AbstractAdapter>("test", Value::record({{"multi_uid", ME}, {"multi_auth_key", "k"}})));
    }

    // As a reply brings both parts, or a message of the server.
    static void tell(const Value& user, const Value& global)
    {
        if (user.isPresent())
            reply(
                {{"user", Value::record({{"cmmnt", user}})}, {"global", Value::record({{"cmmnt", global}})}});
        if (global.isPresent())
            player().updateGlobal(Value::record({{"cmmnt", global}}));
    }
    // Wraps the keys in the shape of one community. The users part is separate from the roles: a
    // p: key gives a role, and a name or level comes from users.
    static Value community(const char* id, std::initializer_list<ValueEntry> keys, const Value& users = {})
    {
        Value data = Value::record(keys);
        data.set("nm", "Bakers");
        return Value::record({{"id", id}, {"data", data}, {"users", users}});
    }
    static Value people(std::initializer_list<const char*> uids)
    {
        Value users = Value::record();
        for (const char* uid : uids)
            users.set(uid, Value::record({{"uid", uid}, {"fn", "Player"}, {"level", 20}}));
        return users;
    }
    // Puts the player into community 12 with three others: 8 and 10 hold role 2, 9 holds role 4,
    // the common one. The tm of 100 is the moment of joining, which later decides which old chat
    // lines count.
    static void joinBakers(int role = Participant::ROLE_LEADER)
    {
        tell(Value::record({{"id", "12"},
                            {"tm", 100},
                            {"channels", Value::record({{"db", "1"}, {"name", "cmmnt_12"}})}}),
             community("12", {{"p:7", role}, {"p:8", 2}, {"p:9", 4}, {"p:10", 2}}, people({"8", "9", "10"})));
    }

    static Community* mine() { return player().getUserCommunity()->getCommunity(); }
    static UserChat& chat() { return *player().getChat(); }
    static Participant& member(const char* uid) { return *mine()->getPartisipants()->getPartyById(uid); }

    // How often something was told on `Game` from now on.
    const int& countOf(const char* event)
    {
        int& count = counts[event];
        Game::getInstance()->addEventListener(event, Callback([&count] { ++count; }));
        return count;
    }

private:
    std::map<std::string, int> counts;
};

Value line(uint32_t time, const char* text = "hi")
{
    return Value::record({{"tm", time}, {"src", "8"}, {"txt", text}});
}

}

TEST_F(CommunityTest, AMemberMayDoWhatTheRoleAllows)
{
    struct Case {
        int role;
        bool edits, invites, promotesParticipant, promotesToSecond, kicksParticipant, kicksSecond;
    };
    const Case cases[] = {
        {Participant::ROLE_LEADER, true, true, true, true, true, true},
        {Participant::ROLE_SOLEADER, true, true, true, false, true, false},
        {Participant::ROLE_MODERATOR, false, true, false, false, false, false},
        {Participant::ROLE_COMMMON, false, false, false, false, false, false},
    };
    joinBakers();
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.role);
        // Only the player's own role is sent. The others keep the roles from joinBakers, so the
        // cases differ in nothing else.
        player().updateGlobal(Value::record({{"cmmnt", community("12", {{"p:7", expected.role}})}}));
        EXPECT_EQ(mine()->canEdit(), expected.edits);
        EXPECT_EQ(mine()->canInvite(), expected.invites);
        EXPECT_EQ(mine()->canChangeRole(member("9")), expected.promotesParticipant);
        // Changing a role depends on the target role too: a SOLEADER may change member 9's role,
        // but not raise them to SOLEADER.
        EXPECT_EQ(mine()->canChangeRole(member("9"), Participant::ROLE_SOLEADER), expected.promotesToSecond);
        EXPECT_EQ(mine()->canKick(member("9")), expected.kicksParticipant);
        EXPECT_EQ(mine()->canKick(member("8")), expected.kicksSecond);
        // Nobody may change or kick themselves, not even the leader.
        EXPECT_FALSE(mine()->canChangeRole(member(ME)));
        EXPECT_FALSE(mine()->canKick(member(ME)));
    }
}

TEST_F(CommunityTest, WhoAsksToJoinIsNoMember)
{
    joinBakers();
    const int& requests = countOf(UserDataEvent::NEW_COMMUNITY_REQUEST);
    tell({}, community("12", {{"r:20", 500}}, people({"20"})));
    // The same request with a later time updates the entry: one event, one request, and the time
    // moves from 500 to 600.
    tell({}, community("12", {{"r:20", 600}}, people({"20"})));
    EXPECT_EQ(requests, 1);
    // A requester has an entry without a valid membership, so the valid lookup gives null while
    // the plain one finds ROLE_NONE.
    EXPECT_EQ(mine()->getPartisipants()->getPartyValidById("20"), nullptr);
    EXPECT_EQ(member("20").getRole(), Participant::ROLE_NONE);
    ASSERT_EQ(chat().getAllRequests().size(), 1u);
    EXPECT_EQ(chat().getAllRequests()[0]->getTime(), 600u);

    // Those of a community that the player only looks at are not the player's business.
    tell({}, community("13", {{"r:21", 500}, {"r:7", 500}, {"r_ttl:7", 900}}, people({"21", "7"})));
    EXPECT_EQ(chat().getAllRequests().size(), 1u);
    const Community& other = *player().getCommunities()->getById("13");
    EXPECT_FALSE(other.canInvite());
    EXPECT_EQ(other.getPartisipants()->getTtlForUid(ME), 900u);

    // One record withdraws the request with a 0 and makes the same person a member.
    tell({}, community("12", {{"r:20", 0}, {"p:20", 4}}, people({"20"})));
    EXPECT_TRUE(chat().getAllRequests().empty());
    EXPECT_EQ(member("20").getRole(), Participant::ROLE_COMMMON);
}

TEST_F(CommunityTest, OneReplyBringsThePlayerInAndOneKeyOut)
{
    const int& updates = countOf(UserDataEvent::UPDATE_COMMUNITY);
    joinBakers();
    EXPECT_EQ(updates, 1);
    ASSERT_NE(mine(), nullptr);
    EXPECT_EQ(mine()->getMe()->getRole(), Participant::ROLE_LEADER);
    EXPECT_EQ(player().getUserCommunity()->getChannelName(), "cmmnt_12");
    chat().addNewMessageInAll(line(200));
    // Lets requests caused by joining go out first, so that the difference below belongs to
    // leaving alone.
    play(1);
    const size_t asked = sent("infobank").size();

    // The player's own role set to zero, here even as a string, ends the membership. The
    // community, its id, the channel and the chat go together, and the bank is asked for once
    // more.
    tell({}, community("12", {{"p:7", "0"}}));
    EXPECT_EQ(mine(), nullptr);
    EXPECT_EQ(player().getCommunityId(), "");
    EXPECT_EQ(player().getUserCommunity()->getChannelName(), "");
    EXPECT_TRUE(chat().getAllMessages().empty());
    play(1);
    EXPECT_EQ(sent("infobank").size(), asked + 1);
}

TEST_F(CommunityTest, TheChatHoldsWhatWasSaidSinceThePlayerCame)
{
    auto record = community("12", {{"p:7", 4}});
    // Of the four entries two survive. The line of 99 is older than the joining at 100, and the
    // two raw bytes don't form a line. The encoded line is read like a plain one and comes first,
    // since history is put in order of time.
    record.set("chat",
               Value::list({line(120, "b"), line(99, "old"), Amf3::encode(line(100, "a")), Bytes{1, 2}}));
    tell(Value::record({{"id", "12"}, {"tm", 100}}), record);
    ASSERT_EQ(chat().getAllMessages().size(), 2u);
    EXPECT_EQ(chat().getAllMessages()[0]->getText(), "a");

    const int& lines = countOf(UserDataEvent::NEW_MESSAGE);
    // Live lines are not measured against the joining time, so 1 to 23 all arrive although they
    // lie below 100.
    for (uint32_t i = 1; i <= 23; ++i)
        patch({{"cmmnt", Value::record({{"newmsg", line(i, std::to_string(i).c_str())}})}});
    EXPECT_EQ(lines, 23);
    EXPECT_EQ(chat().getAllMessages().size(), 20u);
    EXPECT_EQ(chat().getAllMessages()[0]->getText(), "4");
    EXPECT_EQ(chat().getNewMessgesCount(), 25);
}

TEST_F(CommunityTest, WhatIsToldAgainIsHeldOnce)
{
    joinBakers();
    const Value notice = Value::record({{"tm", 300}, {"type", 1}, {"cmmnt", Value::record({{"id", 30}})}});
    const int& notices = countOf(UserDataEvent::NEW_COMMUNITY_NOTICE);
    // The second round repeats everything from the first, and nothing may be doubled: neither the
    // line that came both live and in the history, nor the notice.
    for (int time = 0; time < 2; ++time) {
        chat().addNewMessageInAll(line(200, "live"));
        Value record = community("12", {{"p:20", 0}}, people({"20"}));
        record.set("chat", Value::list({line(150, "missed"), line(200, "live")}));
        tell({}, record);
        patch({{"cntc", Value::list({notice})}});
    }
    ASSERT_EQ(chat().getAllMessages().size(), 2u);
    // The line of 150 was told after the one of 200 but still goes before it.
    EXPECT_EQ(chat().getAllMessages()[0]->getText(), "missed");
    EXPECT_EQ(notices, 1);
    EXPECT_EQ(member("20").getUser()->getName(), "Player") << "who left is still called by name";

    tell({}, community("12", {{"p:8", 0}}));
    EXPECT_EQ(member("8").getRole(), Participant::ROLE_NONE);
}

TEST_F(CommunityTest, InvitationsComeAndGo)
{
    joinBakers();
    const int& invites = countOf(UserDataEvent::NEW_COMMUNITY_INVITE);
    // Four keys give one invitation. 12 is the player's own community, 31 has a zero time, and the
    // ttl key adds a lock to invitation 30.
    const Value record =
        Value::record({{"invt:12", 300}, {"invt:30", 300}, {"invt_ttl:30", 900}, {"invt:31", 0}});
    patch({{"cmmnt", record}});
    // A new time for a known invitation changes it without a second event, and the lock of 900
    // stays although this record doesn't repeat it.
    patch({{"cmmnt", Value::record({{"invt:30", 400}})}});
    EXPECT_EQ(invites, 1);
    ASSERT_EQ(chat().getAllInvites().size(), 1u);
    EXPECT_EQ(chat().getInviteByCid("30")->getTime(), 400u);
    EXPECT_EQ(chat().getInviteByCid("30")->getLockUntil(), 900u);

    // The ids come as numbers here and are looked up as strings.
    patch({{"cntc", Value::list({Value::record({{"tm", 300},
                                                {"type", 3},
                                                {"cmmnt", Value::record({{"id", 30}, {"nm", "Muffins"}})},
                                                {"user", Value::record({{"un", "Mia"}, {"uid", 8}})}})})}});
    ASSERT_NE(chat().getNoticeByCid("30"), nullptr);
    EXPECT_EQ(chat().getNoticeByCid("30")->getSenderId(), "8");
    EXPECT_TRUE(chat().haveNewInvitesRequests());
    // An empty string withdraws an invitation just as a zero does.
    patch({{"cmmnt", Value::record({{"invt:30", ""}})}});
    EXPECT_FALSE(chat().isInviteExist());
}

TEST_F(CommunityTest, ALineTellsWhatHappened)
{
    auto keyOf = [](int type, int role = 0, int role2 = 0) {
        return make<UserMessage>(Value::record({{"type", type}, {"role", role}, {"role2", role2}}))
            ->getText();
    };
    EXPECT_EQ(keyOf(1), "chat_system_messages_comein");
    // A lower number is a higher rank, so going from 4 to 3 is a rise.
    EXPECT_EQ(keyOf(3, 4, 3), "chat_system_messages_rang_up");
    EXPECT_EQ(keyOf(3, 3, 4), "chat_system_messages_rang_down");
    // -1 is lower than 3 as well, so exclusion has to be told apart before the ranks are compared.
    EXPECT_EQ(keyOf(3, 3, -1), "chat_system_messages_excluded");
    EXPECT_EQ(keyOf(9), "");
}

TEST_F(CommunityTest, WhatOthersSendCantBreakAnything)
{
    const CommunitiesEmblem emblem(Value("2:0:7"));
    // A missing fourth part is filled with 0.
    EXPECT_EQ(emblem.getString(), "2:0:7:0");
    auto picture = make<Sprite>();
    // Nothing is expected of these two calls except that colour numbers outside the range do no
    // harm.
    CommunitiesEmblem::applyColorOnClip(*picture, 99);
    CommunitiesEmblem::applyColorOnClip(*picture, -1);

    player().updateGlobal(Value::record({{"cmmnt", "none"}}));
    // An unknown type, a member key without a uid and a key of a bare colon: the community is
    // still made, and its type has no key.
    player().updateGlobal(Value::record({{"cmmnt", community("14", {{"tp", 77}, {"p:", 4}, {":", 1}})}}));
    EXPECT_EQ(Community::typeKey(player().getCommunities()->getById("14")->getTypeId()), "");
}

TEST_F(CommunityTest, SearchResultsStandInTheirOrder)
{
    auto entry = [](int place) { return Value::record({{"ind", place}, {"tp", 2}, {"mLang", "1"}}); };
    // Entry 6 has place 1, so it goes before 5 although its key comes later.
    player().updateGlobal(Value::record({{"cmmntlist", Value::record({{"5", entry(2)}, {"6", entry(1)}})}}));
    const CommunitiesBySearch& found = *player().getCommunitiesBySearch();
    ASSERT_EQ(found.getAll().size(), 2u);
    EXPECT_EQ(found.getAll()[0]->getId(), "6");
    EXPECT_TRUE(found.getAll()[0]->isMLanguage());
    // A list replaces the previous one and is not merged, so an empty record clears the results.
    player().updateGlobal(Value::record({{"cmmntlist", Value::record()}}));
    EXPECT_TRUE(found.getAll().empty());
}

TEST_F(CommunityTest, TrophiesCountByLeague)
{
    joinBakers();
    // The key holds the league and then the place: lsts:3:1 is two golds in league 3. The next
    // record adds the silver and leaves the gold as it was.
    tell({}, community("12", {{"lsts:3:1", 2}, {"lsts:3:3", 1}, {"lsts:1:1", 1}}));
    tell({}, community("12", {{"lsts:3:2", 4}}));
    // Trophies are indexed from 0, so league 3 stands at 2.
    const Places& third = mine()->getTrophies().at(2)->getStatistic();
    EXPECT_EQ(third.gold, 2);
    EXPECT_EQ(third.silver, 4);
    // Gold over the leagues: 2 from league 3 and 1 from league 1.
    EXPECT_EQ(mine()->getGSBCount().gold, 3);
}

}
