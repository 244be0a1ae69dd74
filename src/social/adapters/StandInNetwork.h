#pragma once

#include "social/adapters/AbstractAdapter.h"

namespace quenbrook {

// Stands in for a social network where its own login is missing: one user, whose friends stand in a list. It
// asks before it tells them anything, as a network would.
class StandInNetwork : public AbstractAdapter, public ISocialMobileAdapter {
public:
    // A login lasts until the player ends it, also across starts.
    StandInNetwork(std::string name, Value flashVars, bool isLogged);

    std::string getAccessToken() const override;
    bool isLogged() const override { return logged; }
    std::string uid() const override { return userProfile ? userProfile->uid : ""; }
    std::string authKey() const override { return {}; }

protected:
    void onMade() override;
    void userInfo(const SocialActionWrapper& request) override;
    void friendsInfo(const SocialActionWrapper& request) override;
    void appFriendsInfo(const SocialActionWrapper& request) override;
    void wallPost(const SocialActionWrapper& request) override;
    void invite(const SocialActionWrapper& request) override;
    void checkCommunityMember(const SocialActionWrapper& request) override;

private:
    void login(const SocialActionWrapper& request);
    void logout(const SocialActionWrapper& request);
    void socialRequest(const SocialActionWrapper& request);
    void shareStory(const SocialActionWrapper& request);

    // The network's data: user, players, friends.
    Value people;
    bool logged;
};

}
