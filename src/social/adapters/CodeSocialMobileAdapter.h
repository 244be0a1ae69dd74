#pragma once

#include "platform/base/Run.h"
#include "social/adapters/AbstractAdapter.h"

namespace quenbrook {

// Moves an account to another device: the player types a code there that the first device shows.
class CodeSocialMobileAdapter : public AbstractAdapter, public ISocialMobileAdapter {
public:
    static constexpr auto NAME = "mscode";

    // As typed. It stays after a logout.
    inline static const PerRun<std::string> token;

    explicit CodeSocialMobileAdapter(Value flashVars) : AbstractAdapter(NAME, std::move(flashVars)) {}

    std::string getAccessToken() const override { return *token; }
    bool isLogged() const override { return !token->empty(); }
    std::string uid() const override { return userProfile ? userProfile->uid : ""; }
    std::string authKey() const override { return {}; }

protected:
    void onMade() override;
    void userInfo(const SocialActionWrapper& request) override;
    void friendsInfo(const SocialActionWrapper& request) override { request.onComplete({}); }
    void appFriendsInfo(const SocialActionWrapper& request) override { request.onComplete({}); }
    void users(const SocialActionWrapper& request) override { request.onComplete({}); }
    void invite(const SocialActionWrapper& request) override { request.onComplete(); }
    void wallPost(const SocialActionWrapper& request) override { request.onComplete(); }
    void checkCommunityMember(const SocialActionWrapper&) override {}
    void reloadPage(const SocialActionWrapper& request) override;

private:
    void login(const SocialActionWrapper& request);
    void logout(const SocialActionWrapper& request);
};

}
