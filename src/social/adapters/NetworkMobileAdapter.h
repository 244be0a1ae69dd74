#pragma once

#include "mobile/ane/SocialAne.h"
#include "social/adapters/AbstractAdapter.h"

namespace quenbrook {

// A social network behind the game server's accounts, reached through its extension.
class NetworkMobileAdapter : public AbstractAdapter, public ISocialMobileAdapter {
public:
    // Calls back once the extension has started, with false where it never will.
    virtual void prepare(Callback<bool> onReady) = 0;

    std::string getAccessToken() const override { return ane->getAccessToken(); }
    // Who was found logged out stays so until he logs in here again.
    bool isLogged() const override;
    std::string uid() const override { return userProfile ? userProfile->uid : ""; }
    std::string authKey() const override { return {}; }

protected:
    using RequestRef = Ref<const SocialActionWrapper>;
    // Gets none while nobody is logged in or the device is offline.
    using OnReply = std::function<void(const Value& reply)>;

    NetworkMobileAdapter(std::string name, Value flashVars, Ref<SocialAne> ane);
    void onMade() override;

    // An error, also a missing answer, ends the action; one that tells of a login that is over ends that too.
    void api(const std::string& method, const Value& params, const SocialActionWrapper& request,
             OnReply onReply);
    void logIn(const std::vector<std::string>& permissions, AneHandler onLogged, AneHandler onError);
    void dropLogin();

    virtual Ref<Profile> profileOf(const Value& person) const = 0;
    // Without those of whom the network tells nothing: one of them would spoil the whole list.
    std::vector<Ref<Profile>> profilesOf(const Value& persons) const;
    // The action's answer to a reply that holds persons.
    OnReply tellFriends(const SocialActionWrapper& request,
                        std::function<Value(const Value&)> personsIn) const;
    static SocialError networkError(const Value& object);

    void invite(const SocialActionWrapper& request) override;
    void reloadPage(const SocialActionWrapper& request) override;

private:
    void login(const SocialActionWrapper& request);
    void logout(const SocialActionWrapper& request);
    void onApiError(const Value& error);

    const Ref<SocialAne> ane;
    mutable bool mayBeLogged = true;
    // The network couldn't be reached: nothing more is asked of it until the next login.
    bool hasConnectionProblem = false;
};

}
