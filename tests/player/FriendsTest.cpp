#include "userData/friends/Friends.h"
#include "global/GameTimer.h"
#include "platform/base/Text.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/AbstractAdapter.h"
#include "tests/player/PlayerTest.h"
#include "userData/maps/UserMapStats.h"

#include <gmock/gmock.h>

#include <deque>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Lists friends by script. Where that ends, it fails.
class Network : public AbstractAdapter {
public:
    using Pages = std::deque<std::optional<Profiles>>;

    Network() : AbstractAdapter("test", Value::record({{"multi_uid", "me"}, {"multi_auth_key", "k"}})) {}

    Pages players;
    Pages others;
    std::vector<std::string> asked;

protected:
    void appFriendsInfo(const SocialActionWrapper& request) override
    {
        asked.push_back("players " + std::to_string(request.actionAs<AppFriendsInfo>().page));
        answer(request, players);
    }
    void friendsInfo(const SocialActionWrapper& request) override
    {
        asked.push_back("others " + std::to_string(request.actionAs<FriendsInfo>().page));
        answer(request, others);
    }

private:
    static void answer(const SocialActionWrapper& request, Pages& pages)
    {
        std::optional<Profiles> page;
        if (!pages.empty()) {
            page = pages.front();
            pages.pop_front();
        }
        if (page)
            request.onComplete({.profiles = *page});
        else
            request.onError({SocialError::SOCIAL_NETWORK_ERROR});
    }
};

class FriendsOfAPortal : public PlayerTest {
protected:
    explicit FriendsOfAPortal(int buildType = BuildType::WEB) : PlayerTest(buildType)
    {
        Social::setAdapter(network);
    }

    static Profiles page(const std::vector<std::string>& uids, bool hasNextPage = false)
    {
        Profiles page = {.page = {}, .hasNextPage = hasNextPage};
        for (const std::string& uid : uids)
            page.page.push_back(make<Profile>(uid, "name of " + uid));
        return page;
    }
    // Those who play by the server's word, with their level.
    void know(std::initializer_list<std::pair<const char*, int>> levels)
    {
        Value records = Value::record();
        for (auto [uid, level] : levels)
            records.set(uid, Value::record({{"level", level}}));
        answer("frnd", Value::record({{"fids", records}}));
    }
    Friends& loadFriends()
    {
        Friends& friends = *Game::initFriends(Callback([this] { ++loads; }));
        play(2);
        EXPECT_EQ(loads, 1);
        return friends;
    }
    static std::vector<std::string> uidsOf(const std::vector<Ref<Friend>>& list)
    {
        std::vector<std::string> uids;
        for (const Ref<Friend>& one : list)
            uids.push_back(one->getUid());
        return uids;
    }

    Ref<Network> network = make<Network>();
    int loads = 0;
};

TEST_F(FriendsOfAPortal, AreListedByItAndKnownToTheServer)
{
    network->players = {page({"a", "b"}, true), std::nullopt, page({"b", "c"})};
    network->others = {page({"a", "x"}, true), page({"y"})};
    know({{"a", 3}, {"c", 9}});
    Friends& friends = loadFriends();
    EXPECT_THAT(network->asked, ElementsAre("players 1", "players 2", "players 2", "others 1", "others 2"));
    EXPECT_THAT(sent("frnd"), ElementsAre(HasSubstr("fids=a,b,c")));
    EXPECT_THAT(uidsOf(friends.getAll()), ElementsAre("c", "a"));
    EXPECT_THAT(uidsOf(friends.getNotInApp()), ElementsAre("x", "y"));
    EXPECT_EQ(friends.getRealFriendsCount(), 3u);
    EXPECT_EQ(friends.getById("x"), nullptr);
    EXPECT_EQ(friends.getById("ad"), friends.getFake());
}

TEST_F(FriendsOfAPortal, DontHoldTheStartWhenTheyCantBeRead)
{
    Profiles broken = {.page = {nullptr}};
    network->players = {broken, broken, broken, broken, broken, page({"a"})};
    loadFriends();
    EXPECT_THAT(network->asked,
                ElementsAre("players 1", "players 1", "players 1", "players 1", "players 1", "others 1"));
}

TEST_F(FriendsOfAPortal, AreAskedForInBatches)
{
    std::vector<std::string> uids;
    for (int i = 0; i < 120; ++i)
        uids.push_back("u" + std::to_string(i));
    network->players = {page(uids)};
    loadFriends();
    std::vector<size_t> sizes;
    for (const std::string& request : sent("frnd"))
        sizes.push_back(split(request, ",").size());
    EXPECT_THAT(sizes, ElementsAre(50, 50, 20));
}

TEST_F(FriendsOfAPortal, ChangeWithTheServersRecords)
{
    network->players = {page({"a", "b"})};
    know({{"a", 3}, {"b", 2}});
    Friends& friends = loadFriends();
    Friend& one = *friends.getById("a");
    GameTimer::update(NOW);
    constexpr int threeDays = 3 * 86400;
    struct Case {
        int lastActive;
        bool isSleep;
    };
    for (auto [lastActive, isSleep] :
         {Case{NOW - threeDays, true}, Case{NOW - threeDays + 1, false}, Case{NOW + 5, false}}) {
        reply({{"fids", Value::record({{"a", Value::record({{"rt", lastActive}, {"un", "other"}})}})}});
        EXPECT_EQ(one.isSleep(), isSleep) << lastActive;
    }
    EXPECT_EQ(one.getName(), "name of a");

    reply({{"fids", Value::record({{"a", Value::record({{"stsmaps", Value::record({{"map:7", 2}})}})},
                                   {"b", Value::record({{"stsmaps", Value::record({{"map:7", 5}})}})}})},
           {"user", Value::record({{"stsmaps", Value::record({{"map:7", 3}})}})}});
    std::vector<Friend*> rating;
    for (const Ref<UserMapStats>& stats : friends.getRatingByMap(7, 2))
        rating.push_back(stats->getFriend());
    EXPECT_THAT(rating, ElementsAre(friends.getById("b"), nullptr));
}

class FriendsOfAPhone : public FriendsOfAPortal {
protected:
    FriendsOfAPhone() : FriendsOfAPortal(BuildType::MOBILE_LOCAL) {}
};

// Without a network of its own it asks for nobody who plays, and makes do with the invitations it has.
TEST_F(FriendsOfAPhone, AreThoseThatItHas)
{
    runtime->facts().networkInterfaces.clear();
    network->others = {page({"x"}, true), std::nullopt, page({"y"})};
    Friends& friends = loadFriends();
    EXPECT_THAT(network->asked, ElementsAre("others 1", "others 2"));
    EXPECT_THAT(sent("frnd"), testing::IsEmpty());
    EXPECT_THAT(uidsOf(friends.getNotInApp()), ElementsAre("x"));
}

}
}
