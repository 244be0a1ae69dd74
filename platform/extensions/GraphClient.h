#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "platform/extensions/FacebookExtension.h"

namespace quenbrook {

// What a client library for the network's Graph API gives where no extension stands: its data, and its own
// pages for logins and shares. One made-up user answers.
class GraphClient {
public:
    // None after a failure.
    using OnReply = Callback<const Value&>;

    void api(const std::string& method, const Value& params, const std::string& accessToken, OnReply onReply);
    // {access_token, expires_in}, with 0 for a token that doesn't end.
    void openLogin(const std::string& permissions, OnReply onReply);
    void openShare(const std::string& link, Callback<> onEnd);
    // A game's own server makes a token last longer. The address tells where it stands.
    static void exchangeToken(const std::string& address, const std::string& accessToken, OnReply onReply);

private:
    FacebookPeople people;
};

}
