#pragma once

#include "social/actions/SocialAction.h"

namespace quenbrook {

// The platform that the game runs on: a portal's page, a store, or the game server's own accounts with a
// network behind them.
class IAdapter : public Disposable {
public:
    // Without a handler for the action's class nobody answers.
    virtual void request(Ref<SocialAction> action, SocialActionWrapper::OnComplete onComplete = {},
                         SocialActionWrapper::OnError onError = {}) = 0;
    virtual bool isLogged() const = 0;
    // The code of a second network that it is connected through.
    virtual std::string isLocalConnected() const = 0;
    virtual void changeAdapter(const std::string& network, Callback<> onComplete) = 0;

    // The player's account on the platform, and on the game server, which goes first.
    virtual std::string uid() const = 0;
    virtual std::string authKey() const = 0;
    virtual std::string krvUid() const = 0;
    virtual std::string krvAuthKey() const = 0;
    // Has installed the application on the portal.
    virtual bool appUser() const = 0;

    // The launch parameters.
    virtual const Value& flashVars() const = 0;
    virtual std::string flashVarsReferrer() const = 0;
    virtual std::string locale() const = 0;
    virtual void setLocale(const std::string& language) = 0;
    virtual std::string communityURL() const = 0;
    // Of the wall post that opened the game.
    virtual Value wallParams() const = 0;
    virtual std::string userEmail() const = 0;

    virtual bool isBlockedUser(const std::string& uid) const = 0;
    virtual std::string getName() const = 0;
    virtual void setOpenGraphUrl(const std::string& address) = 0;
};

// An adapter behind the game server's accounts.
class ISocialMobileAdapter {
public:
    // Proves the player's login to the game server.
    virtual std::string getAccessToken() const = 0;

protected:
    ~ISocialMobileAdapter() = default;
};

}
