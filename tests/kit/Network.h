#pragma once

#include "social/actions/SocialActions.h"
#include "social/adapters/AbstractAdapter.h"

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
    // By whom they go to.
    std::vector<std::string> requests;

    Pages players;
    Pages others;
    std::vector<std::string> asked;

protected:
    void onMade() override
    {
        AbstractAdapter::onMade();
        auto onStory = [this](const SocialActionWrapper& request) {
            stories.push_back(request.actionAs<FBViralGraph>().story);
        };
        auto onRequest = [this](const SocialActionWrapper& request) {
            requests.push_back(request.actionAs<SocialRequest>().uid);
            take(request);
        };
        addActionsHandlers({SocialActionHandler::of<FBViralGraph>(Callback(this, onStory)),
                            SocialActionHandler::of<SocialRequest>(Callback(this, onRequest))});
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

}
