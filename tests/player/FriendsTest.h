/*
 * Loads friends through a scripted social network and a prepared server reply, for tests on a
 * portal or, by build type, on a phone. A test fills the network's pages and calls know first,
 * since loadFriends runs the whole loading at once.
 */
#pragma once

#include "platform/base/Text.h"
#include "social/Social.h"
#include "tests/kit/Network.h"
#include "tests/player/PlayerTest.h"
#include "userData/friends/Friends.h"

namespace quenbrook {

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
    // Call it once per test: it expects the load callback to have come exactly once by the time
    // play ends, and a second call would raise the count to 2.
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

}
