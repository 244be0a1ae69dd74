#pragma once

#include "social/adapters/IAdapter.h"

namespace quenbrook {

// Answers from the launch parameters, and hands each action to the function that its class was registered
// for.
class AbstractAdapter : public IAdapter {
public:
    AbstractAdapter(std::string name, Value flashVars)
        : name(std::move(name)), parameters(std::move(flashVars))
    {
    }

    void request(Ref<SocialAction> action, SocialActionWrapper::OnComplete onComplete = {},
                 SocialActionWrapper::OnError onError = {}) override;
    bool isLogged() const override { return true; }
    std::string isLocalConnected() const override { return {}; }
    void changeAdapter(const std::string&, Callback<>) override {}

    std::string uid() const override { return parameter("uid"); }
    std::string authKey() const override { return parameter("auth_key"); }
    std::string krvUid() const override { return parameter("multi_uid"); }
    std::string krvAuthKey() const override { return parameter("multi_auth_key"); }
    bool appUser() const override { return !parameter("app_user").empty(); }

    const Value& flashVars() const override { return parameters; }
    std::string flashVarsReferrer() const override { return {}; }
    std::string locale() const override { return parameter("locale"); }
    void setLocale(const std::string& language) override { parameters.set("locale", language); }
    std::string communityURL() const override { return parameter("commun"); }
    Value wallParams() const override { return Value::record(); }
    std::string userEmail() const override { return userProfile ? userProfile->email : ""; }

    bool isBlockedUser(const std::string&) const override { return false; }
    std::string getName() const override { return name; }
    void setOpenGraphUrl(const std::string& address) override;
    std::string toString() const { return "[IAdapter] " + name; }

protected:
    void onMade() override;

    // Of several handlers for a class the first one counts.
    void addActionsHandlers(std::vector<SocialActionHandler> added);

    virtual void userInfo(const SocialActionWrapper& request) { reportMissing(request); }
    virtual void friendsInfo(const SocialActionWrapper& request) { reportMissing(request); }
    virtual void appFriendsInfo(const SocialActionWrapper& request) { reportMissing(request); }
    virtual void wallPost(const SocialActionWrapper& request) { reportMissing(request); }
    virtual void invite(const SocialActionWrapper& request) { reportMissing(request); }
    virtual void users(const SocialActionWrapper& request) { reportMissing(request); }
    virtual void reloadPage(const SocialActionWrapper& request);
    virtual void checkCommunityMember(const SocialActionWrapper& request);
    virtual void contactSupport(const SocialActionWrapper& request);

    std::string parameter(const char* key) const { return parameters[key].text().value_or(""); }

    Ref<Profile> userProfile;

private:
    void reportMissing(const SocialActionWrapper& request) const;
    void callPage(const char* function, const SocialActionWrapper& request);
    void addPageCallbacks();

    std::string name;
    Value parameters;
    std::vector<SocialActionHandler> handlers;
};

}
