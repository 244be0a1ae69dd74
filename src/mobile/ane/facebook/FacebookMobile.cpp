/*
 * Keeps the player's login without an extension: a session is begun from a given, stored or fresh
 * token, then checked by asking for `/me`. `init` must come first, since `login` and `share` throw
 * without an application id. Each `begin` makes a new `Session` object, and late replies are
 * recognised by comparing the object they were asked for with the current one. A fresh login is
 * stored, checked and, where an address is set, exchanged for a longer-lived token, which is then
 * stored and checked in turn.
 */
#include "mobile/ane/facebook/FacebookMobile.h"

#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/runtime/Runtime.h"

#include <stdexcept>

namespace quenbrook {

namespace {

constexpr auto SO_NAME = "fbSession";

const PerRun<Ref<FacebookMobile>> instance;

std::optional<int64_t> dateAfter(const Value& seconds)
{
    // Zero seconds stand for a login without an end.
    if (seconds.toInt() == 0)
        return std::nullopt;
    // The clock counts milliseconds, the network seconds: 1,700,000,000,000 with 3600 to go gives
    // 1,700,003,600.
    return Clock::current().wallTime() / 1000 + seconds.toInt();
}

}

FacebookMobile& FacebookMobile::getInstance()
{
    if (!*instance)
        *instance = make<FacebookMobile>();
    return **instance;
}

void FacebookMobile::init(const std::string& appId, OnSession callback, const std::string& accessToken,
                          const std::string& longLivedTokenUrl)
{
    applicationId = appId;
    longLivedToken = longLivedTokenUrl;
    initCallback = std::move(callback);
    // A token handed in wins over the stored one and comes without an end date.
    if (accessToken.empty())
        restore();
    else
        begin(accessToken, std::nullopt);
    verify();
}

void FacebookMobile::login(OnSession callback, const std::string& permissions)
{
    if (applicationId.empty())
        throw std::logic_error("FacebookMobile.init() needs to be called first.");
    loginCallback = std::move(callback);
    client.openLogin(permissions, Callback(this, &FacebookMobile::onLogin));
}

void FacebookMobile::requestExtendedPermissions(OnSession callback, const std::string& permission)
{
    if (applicationId.empty())
        throw std::logic_error("User must be logged in before asking for extended permissions.");
    // An ordinary login, so its callback takes the place of the last login's.
    login(std::move(callback), permission);
}

void FacebookMobile::onLogin(const Value& reply)
{
    // A failed login leaves an earlier session as it was.
    if (!reply.isPresent())
        return loginCallback(nullptr);
    begin(reply["access_token"].toText(), dateAfter(reply["expires_in"]));
    keep();
    verify();
    makeItLast();
}

void FacebookMobile::makeItLast()
{
    if (longLivedToken.empty())
        return;
    // Who has left meanwhile isn't brought back.
    auto onToken = [this, asked = session](const Value& reply) {
        if (session != asked || !reply["access_token"].isSet())
            return;
        begin(reply["access_token"].toText(), dateAfter(reply["expires_in"]));
        keep();
        verify();
    };
    GraphClient::exchangeToken(longLivedToken, session->accessToken, Callback(this, onToken));
}

void FacebookMobile::logout()
{
    session = nullptr;
    Runtime::current().protectedStore().remove(SO_NAME);
}

void FacebookMobile::begin(const std::string& accessToken, std::optional<int64_t> expireDate)
{
    session = make<Session>();
    session->accessToken = accessToken;
    session->expireDate = expireDate;
}

void FacebookMobile::restore()
{
    const std::optional<Bytes> kept = Runtime::current().protectedStore().read(SO_NAME);
    const Value record = kept ? Amf3::decode(*kept).value_or(Value()) : Value();
    // AMF3 integers end at 268,435,455, and a date in seconds such as 1,700,000,000 is beyond
    // that, so it is read back as a real number.
    const Value end = record["expireDate"];
    begin(record["accessToken"].text().value_or(""),
          end.isPresent() ? std::optional(static_cast<int64_t>(end.toReal())) : std::nullopt);
}

void FacebookMobile::keep() const
{
    Value record = Value::record({{"accessToken", session->accessToken}});
    if (session->expireDate)
        record.set("expireDate", *session->expireDate);
    Runtime::current().protectedStore().write(SO_NAME, Amf3::encode(record));
}

void FacebookMobile::verify()
{
    auto onUser = [this, asked = session](const Value& user) {
        // A reply for a replaced session is dropped; the check of the new one tells the handlers.
        if (session != asked)
            return;
        if (user.isPresent()) {
            session->uid = user["id"].toText();
            session->user = user;
        } else {
            session = nullptr;
        }
        loginCallback(session.get());
        // Emptied before it runs, so it hears of one check only, while `loginCallback` stays for
        // later ones.
        std::exchange(initCallback, {})(session.get());
    };
    api("/me", {}, Callback(this, onUser));
}

void FacebookMobile::api(const std::string& method, const Value& params, GraphClient::OnReply onReply)
{
    client.api(method, params, session ? session->accessToken : "", std::move(onReply));
}

void FacebookMobile::share(const std::string& href, Callback<> onEnd)
{
    if (applicationId.empty())
        throw std::logic_error("FacebookMobile.init() needs to be called first.");
    client.openShare(encodeUriComponent(href), std::move(onEnd));
}

}
