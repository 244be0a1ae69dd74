#pragma once

#include "platform/base/Text.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/AbstractAdapter.h"
#include "tests/player/PlayerTest.h"
#include "userData/friends/Friends.h"

#include <deque>

namespace quenbrook {

// Lists friends by script, and takes posts, unless told otherwise. Where a script ends, it fails.
class Network : public AbstractAdapter {
public:
    using Pages = std::deque<std::optional<Profiles>>;

    Network() : AbstractAdapter("test", Value::record({{"multi_uid", "me"}, {"multi_auth_key", "k"}})) {}

    // To whatever is to be told to others; none is an error.
    std::optional<Value> answer = Value(true);
    std::vector<WallPost::Content> posts;
    std::vector<Story> stories;
    std::vector<std::string> invitations;

    Pages players;
    Pages others;
    std::vector<std::string> asked;

protected:
    void onMade() override
    {
        AbstractAdapter::onMade();
        addActionsHandlers(
            {SocialActionHandler::of<FBViralGraph>(Callback(this, [this](const SocialActionWrapper& request) {
                stories.push_back(request.actionAs<FBViralGraph>().story);
            }))});
    }
    void wallPost(const SocialActionWrapper& request) override
    {
        posts.push_back(request.actionAs<WallPost>().content);
        take(request);
    }
    void invite(const SocialActionWrapper& request) override
    {
        invitations.push_back(request.actionAs<Invite>().message);
        take(request);
    }
    void appFriendsInfo(const SocialActionWrapper& request) override
    {
        asked.push_back("players " + std::to_string(request.actionAs<AppFriendsInfo>().page));
        list(request, players);
    }
    void friendsInfo(const SocialActionWrapper& request) override
    {
        asked.push_back("others " + std::to_string(request.actionAs<FriendsInfo>().page));
        list(request, others);
    }

private:
    void take(const SocialActionWrapper& request) const
    {
        if (answer)
            request.onComplete({.value = *answer});
        else
            request.onError({SocialError::SOCIAL_NETWORK_ERROR});
    }
    static void list(const SocialActionWrapper& request, Pages& pages)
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

}
