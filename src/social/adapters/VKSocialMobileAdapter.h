/*
 * Declares the mobile adapter for VK, which plugs into NetworkMobileAdapter by overriding its
 * action handlers and its conversion of a person into a profile.
 */
#pragma once

#include "social/adapters/NetworkMobileAdapter.h"

namespace quenbrook {

class Vkontakte;

class VKSocialMobileAdapter : public NetworkMobileAdapter {
public:
    // Handed to the base class constructor as this adapter's name.
    static constexpr auto NAME = "msvk";

    explicit VKSocialMobileAdapter(Value flashVars);
    ~VKSocialMobileAdapter() override;

    void prepare(Callback<bool> onReady) override;

protected:
    void onMade() override;
    Ref<Profile> profileOf(const Value& person) const override;
    // Opens the login when nobody is logged in.
    void userInfo(const SocialActionWrapper& request) override;
    void friendsInfo(const SocialActionWrapper& request) override;
    void appFriendsInfo(const SocialActionWrapper& request) override;
    void users(const SocialActionWrapper& request) override;
    // Who isn't a member yet joins, and then sees its page.
    void checkCommunityMember(const SocialActionWrapper& request) override;
    void wallPost(const SocialActionWrapper& request) override;

private:
    // The second half of userInfo(), reached directly when logged in or after a successful login.
    void fetchUser(const SocialActionWrapper& request);
    // Takes over the request from checkCommunityMember() and must complete it.
    void join(const std::string& community, const SocialActionWrapper& request);
    void socialRequest(const SocialActionWrapper& request);

    // The base class is given the same instance; this one keeps the full type for the calls that
    // are VK's own.
    const Ref<Vkontakte> vkontakte;
};

}
