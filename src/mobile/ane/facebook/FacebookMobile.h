#pragma once

#include "platform/extensions/GraphClient.h"

#include <optional>

namespace quenbrook {

// Who is logged in to the network where no extension keeps it. The login is kept across starts, and each one
// is checked with the network before it counts.
class FacebookMobile : public Disposable {
public:
    struct Session : Counted {
        std::string accessToken;
        // In seconds, none for one that doesn't end.
        std::optional<int64_t> expireDate;
        std::string uid;
        // As the network describes him, once it has confirmed the login.
        Value user;
    };
    // Gets none when it failed. That of the last login hears of every later check.
    using OnSession = Callback<const Session*>;

    static FacebookMobile& getInstance();

    // `longLivedTokenUrl` is where logins are made to last.
    void init(const std::string& appId, OnSession callback, const std::string& accessToken,
              const std::string& longLivedTokenUrl);
    void login(OnSession callback, const std::string& permissions);
    void requestExtendedPermissions(OnSession callback, const std::string& permission);
    void logout();
    const Session* getSession() const { return session.get(); }

    void api(const std::string& method, const Value& params, GraphClient::OnReply onReply);
    void share(const std::string& href, Callback<> onEnd);

private:
    void begin(const std::string& accessToken, std::optional<int64_t> expireDate);
    void restore();
    void keep() const;
    void verify();
    void onLogin(const Value& reply);
    void makeItLast();

    GraphClient client;
    std::string applicationId;
    std::string longLivedToken;
    Ref<Session> session;
    OnSession initCallback;
    OnSession loginCallback;
};

}
