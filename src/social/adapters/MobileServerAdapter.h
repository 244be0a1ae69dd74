#pragma once

#include "social/adapters/AbstractAdapter.h"
#include "social/request/Query.h"

namespace quenbrook {

class NetworkMobileAdapter;

// The game server's own accounts: a guest for each installation, which the player may link to a network. What
// only a network can do goes to its adapter behind this one.
class MobileServerAdapter : public AbstractAdapter {
public:
    static constexpr auto NAME = "msrv";

    // Calls back with itself once the adapter of the last login stands as well.
    MobileServerAdapter(Callback<IAdapter&> onReady, Value flashVars);
    ~MobileServerAdapter() override;

    // No when nobody or a typed code stands behind it.
    bool isLogged() const override;
    std::string uid() const override { return userProfile ? userProfile->uid : ""; }
    std::string authKey() const override { return {}; }
    std::string krvUid() const override { return account.uid; }
    std::string krvAuthKey() const override { return account.key; }

    // The network as the server calls it when accounts are linked.
    static std::string getSocialPrefix(std::string_view name);
    // "" without a network.
    std::string getCurrentSocialPrefix() const;
    // The guest account, none before the first login.
    const std::string& muid() const { return guest.uid; }
    const std::string& mauthKey() const { return guest.key; }
    // Takes over a guest account.
    void updateUserAMF(const std::string& sn, const std::string& muid, const std::string& mauthKey);

protected:
    void onMade() override;
    void userInfo(const SocialActionWrapper& request) override;
    void friendsInfo(const SocialActionWrapper& request) override { forward(request); }
    void appFriendsInfo(const SocialActionWrapper& request) override { forward(request); }
    void invite(const SocialActionWrapper& request) override { forward(request); }
    void wallPost(const SocialActionWrapper& request) override { forward(request); }
    void checkCommunityMember(const SocialActionWrapper& request) override { forward(request); }
    void reloadPage(const SocialActionWrapper& request) override;

private:
    struct Account {
        bool isComplete() const { return !uid.empty() && !key.empty(); }
        std::string uid;
        std::string key;
    };
    // The request to link an account, or to ask about it.
    struct LinkRequest {
        std::string uid;
        bool toGPG = false;
        // For the messages.
        const char* purpose;
        Value arguments;
    };
    using WrapperRef = Ref<const SocialActionWrapper>;

    void forward(const SocialActionWrapper& request);
    void login(const SocialActionWrapper& request);
    void logout(const SocialActionWrapper& request);
    // Calls back in any case. A network whose extension can't start isn't used.
    void useNetwork(const std::string& name, Callback<> onTried);
    void logInTo(const std::string& name, const SocialActionWrapper& request);

    void serverLogin(const SocialActionWrapper& request);
    void withGuest(Callback<> onKnown, Callback<const SocialError&> onError);
    static Account guestIn(const Value& record);
    bool readGuest();
    void takeGuest(const Value& record);
    void keepGuest(const Value& record);
    void getProfile(const SocialActionWrapper& request);
    bool takeAccount(const Value& reply);

    void checkSocialUser(const SocialActionWrapper& request);
    void serverAuth(const SocialActionWrapper& request);
    void link(const SocialActionWrapper& request, LinkRequest asked, QueryWrapper::OnReply onReply);
    void send(const char* script, Arguments arguments, QueryWrapper::OnReply onReply,
              QueryWrapper::OnError onError);

    Callback<IAdapter&> onReady;
    // Where the guest account was made.
    std::string storedSN;
    Account guest;
    Account account;
    Ref<AbstractAdapter> network;
    // Its extension hasn't started yet, or never will.
    Ref<NetworkMobileAdapter> coming;
};

}
