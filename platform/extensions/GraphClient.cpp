/*
 * Answers Graph API requests for one made-up user out of the `FacebookPeople` that the client
 * holds. `openLogin` makes a token with the run's network key, and `api` looks up data for a token
 * that this key and network can read. Logins and shares are questions on a `NativeScreen`; the
 * exchange of a token is a real HTTP request. Replies come by callback, where none means a refusal
 * or a failure.
 */
#include "platform/extensions/GraphClient.h"

#include "platform/base/Text.h"
#include "platform/base/Turns.h"
#include "platform/data/Json.h"
#include "platform/data/LoginToken.h"
#include "platform/extensions/NativeScreen.h"
#include "platform/net/Http.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto NETWORK = "fb";

std::string networkKey()
{
    return Runtime::current().facts().key("networkKey");
}

}

void GraphClient::api(const std::string& method, const Value& params, const std::string& accessToken,
                      OnReply onReply)
{
    const std::string path = method.starts_with("/") ? method.substr(1) : method;
    // A token made for another network or with another key yields no user id, so the reply stays
    // none.
    const bool isKnown = LoginToken::uidIn(accessToken, NETWORK, networkKey()).has_value();
    const Value reply = isKnown ? people.find(path, params) : Value();
    // The reply waits for a later turn, so `onReply` doesn't run inside `api`.
    Turns::later(Callback([onReply, reply] { onReply(reply); }));
}

void GraphClient::openLogin(const std::string& permissions, OnReply onReply)
{
    const std::string user = people.userId();
    // Holds copies and not the client, so the answer can still come when the client is gone.
    auto onChoice = [onReply, user](int choice) {
        const Value login = Value::record(
            {{"access_token", LoginToken::make(NETWORK, user, networkKey())}, {"expires_in", 0}});
        onReply(choice == 0 ? login : Value());
    };
    NativeScreen::ask("Log in as " + people.nameOf(user) + "?\n" + permissions, {"Log in", "Cancel"},
                      Callback(onChoice));
}

void GraphClient::openShare(const std::string& link, Callback<> onEnd)
{
    NativeScreen::ask(FacebookExtension::previewOf(decodeUri(link)), {"Share", "Cancel"},
                      Callback([onEnd] { onEnd(); }));
}

void GraphClient::exchangeToken(const std::string& address, const std::string& accessToken, OnReply onReply)
{
    // An address that has a query goes on with "&": "token?app=7" becomes
    // "token?app=7&short-lived-token=...", while a plain "token" gets the "?".
    const std::string question = address.find('?') == std::string::npos ? "?" : "&";
    Http::current().send(
        {.address = address + question + "short-lived-token=" + encodeUriComponent(accessToken),
         .onComplete = Callback([onReply](const Bytes& reply) {
             onReply(Json::parse(textOf(reply)).value_or(Value())["data"]);
         }),
         .onError = Callback([onReply] { onReply({}); })});
}

}
