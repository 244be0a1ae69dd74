#pragma once

#include "social/adapters/NetworkMobileAdapter.h"

namespace quenbrook {

class Facebook;
struct Story;

class FBSocialMobileAdapter : public NetworkMobileAdapter {
public:
    static constexpr auto NAME = "msfb";

    // Starts the network's extension, which also serves the analytics, once a run.
    static void initFBSDK(const Value& flashVars);

    explicit FBSocialMobileAdapter(Value flashVars);
    ~FBSocialMobileAdapter() override;

    void prepare(Callback<bool> onReady) override;

protected:
    void onMade() override;
    Ref<Profile> profileOf(const Value& person) const override;
    void userInfo(const SocialActionWrapper& request) override;
    void friendsInfo(const SocialActionWrapper& request) override;
    void appFriendsInfo(const SocialActionWrapper& request) override;
    void users(const SocialActionWrapper& request) override;
    void checkCommunityMember(const SocialActionWrapper& request) override;

private:
    void socialRequest(const SocialActionWrapper& request);
    void openGraph(const SocialActionWrapper& request);
    void viralGraph(const SocialActionWrapper& request);
    // The page that tells the story; values come encoded or not.
    std::string linkOf(const Story& story, bool isEncoded) const;

    const Ref<Facebook> facebook;
};

}
