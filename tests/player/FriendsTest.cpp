/*
 * Checks how the friend list is put together at the start and changed by later replies. The
 * network is read page by page, first for those who play and then for the others; the uids of the
 * players go to the server in batches, and its records decide who is listed. The tests script the
 * pages and the server's answer first, then load and compare the order of the requests.
 */
#include "tests/player/FriendsTest.h"
#include "global/GameTimer.h"
#include "userData/maps/UserMapStats.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST_F(FriendsOfAPortal, AreListedByItAndKnownToTheServer)
{
    // The failed second page is asked for again. The b that comes twice is sent to the server
    // once.
    network->players = {page({"a", "b"}, true), std::nullopt, page({"b", "c"})};
    network->others = {page({"a", "x"}, true), page({"y"})};
    know({{"a", 3}, {"c", 9}});
    Friends& friends = loadFriends();
    EXPECT_THAT(network->asked, ElementsAre("players 1", "players 2", "players 2", "others 1", "others 2"));
    EXPECT_THAT(sent("frnd"), ElementsAre(HasSubstr("fids=a,b,c")));
    // The higher level goes first. The server has no record of b, so b is not listed.
    EXPECT_THAT(uidsOf(friends.getAll()), ElementsAre("c", "a"));
    // The page also names a, who is left out as someone who plays.
    EXPECT_THAT(uidsOf(friends.getNotInApp()), ElementsAre("x", "y"));
    EXPECT_EQ(friends.getRealFriendsCount(), 3u);
    EXPECT_EQ(friends.getById("x"), nullptr);
    EXPECT_EQ(friends.getById("ad"), friends.getFake());
}

TEST_F(FriendsOfAPortal, DontHoldTheStartWhenTheyCantBeRead)
{
    // A page holding a null profile counts as failed. After five tries the players are given up
    // and the others are asked for, so the sixth answer is not used.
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
    // Puts the clock back to NOW after loading has run it on, because the cases depend on a single
    // second: exactly three days is sleep, one second less isn't.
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
    // The server's name doesn't replace the one from the network.
    EXPECT_EQ(one.getName(), "name of a");

    // Ratings on map 7 are b with 5, the player with 3 and a with 2. The limit of two cuts off a,
    // and the player's own entry has no friend, hence the null.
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
    // Here a failed page ends the reading without another try, so y is not reached and x is kept.
    network->others = {page({"x"}, true), std::nullopt, page({"y"})};
    Friends& friends = loadFriends();
    EXPECT_THAT(network->asked, ElementsAre("others 1", "others 2"));
    EXPECT_THAT(sent("frnd"), testing::IsEmpty());
    EXPECT_THAT(uidsOf(friends.getNotInApp()), ElementsAre("x"));
}

}
}
