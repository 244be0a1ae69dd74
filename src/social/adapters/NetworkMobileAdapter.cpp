/*
 * Carries a network's actions to its native extension and keeps track of whether that network may
 * still be asked. Logins go through logIn, while data calls go through api, which first consults
 * isLogged and then runs the call against a timer. Failed calls pass through onApiError, and
 * whatever ends the login ends in dropLogin, which clears the profile and notifies listeners. Two
 * flags tie this together: mayBeLogged and hasConnectionProblem can each block further data calls,
 * and a successful logIn resets both.
 */
#include "social/adapters/NetworkMobileAdapter.h"

#include "global/logs/Log.h"
#include "mobile/ane/frame/EventsHelper.h"
#include "platform/runtime/Application.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Log.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"

namespace quenbrook {

namespace {

// Seconds until nobody waits any more.
constexpr double API_TIMEOUT = 15;
constexpr auto TOKEN_ERROR = "OAuthException";
constexpr auto CONNECTION_ERROR = "NSURLErrorDomain";
constexpr auto TIMEOUT_ERROR = "NSURLErrorDomain: Timer Exeption";

// Gives an empty string where the answer holds no such text, so callers can compare and search the
// result without a check.
std::string infoOf(const Value& answer)
{
    return answer[EventsHelper::STATUSINFO].text().value_or("");
}

}

NetworkMobileAdapter::NetworkMobileAdapter(std::string name, Value flashVars, Ref<SocialAne> ane)
    : AbstractAdapter(std::move(name), std::move(flashVars)), ane(std::move(ane))
{
}

void NetworkMobileAdapter::onMade()
{
    AbstractAdapter::onMade();
    addActionsHandlers({
        SocialActionHandler::of<Login>(Callback(this, &NetworkMobileAdapter::login)),
        SocialActionHandler::of<Logout>(Callback(this, &NetworkMobileAdapter::logout)),
    });
}

// The login

bool NetworkMobileAdapter::isLogged() const
{
    // The result is stored, so a failed check lasts: later calls stop at the first operand and no
    // longer ask the extension, until logIn sets the flag again. It starts out true, so the first
    // call does ask.
    mayBeLogged = mayBeLogged && !hasConnectionProblem && ane->checkConnect();
    return mayBeLogged;
}

void NetworkMobileAdapter::login(const SocialActionWrapper& request)
{
    auto onLogged = [request = RequestRef(&request)](const Value& reply) {
        request->onComplete({.value = reply});
        Social::notify(Social::LOGGED_EVENT);
    };
    // An existing login is answered at once with its token, through the same handler as a fresh
    // one, so listeners are notified either way.
    if (isLogged()) {
        log("login : ");
        return onLogged(Value::record({{"accessToken", getAccessToken()}}));
    }
    auto onError = [request = RequestRef(&request)](const Value& reply) {
        const std::string status = reply[EventsHelper::STATUS].text().value_or("");
        request->onError({"Login Error", "Status: " + status + " statusInfo: " + infoOf(reply)});
    };
    logIn(request.actionAs<Login>().permissions, Callback(this, onLogged), Callback(this, onError));
}

void NetworkMobileAdapter::logIn(const std::vector<std::string>& permissions, AneHandler onLogged,
                                 AneHandler onError)
{
    auto onSuccess = [this, onLogged](const Value& reply) {
        log("login : ");
        // Both flags change before the caller's handler runs, because isLogged depends on both and
        // the handler notifies listeners who may ask it.
        mayBeLogged = true;
        hasConnectionProblem = false;
        onLogged(reply);
    };
    auto onFailure = [onError](const Value& reply) {
        log("error login : " + infoOf(reply));
        onError(reply);
    };
    ane->login(Callback(this, onSuccess), Callback(this, onFailure), permissions);
}

void NetworkMobileAdapter::logout(const SocialActionWrapper& request)
{
    dropLogin();
    request.onComplete();
}

void NetworkMobileAdapter::dropLogin()
{
    // After a connection problem the extension isn't told, and only the state kept here is
    // cleared.
    if (!hasConnectionProblem)
        ane->logout();
    mayBeLogged = false;
    userProfile = nullptr;
    Social::notify(Social::LOGGED_EVENT);
}

// Its data

void NetworkMobileAdapter::api(const std::string& method, const Value& params,
                               const SocialActionWrapper& request, OnReply onReply)
{
    // The handler runs before this call returns and gets an empty value, so each handler passed in
    // must cope with one.
    if (!ane->hasNetwork() || !isLogged())
        return onReply({});
    social::Log::write("Api call: " + method);
    const RequestRef asked(&request);
    // Shared by the timer and both answer handlers, so that the request is answered once. With the
    // limit of 15 seconds, an answer after 3 stops the timer and sets this itself, while one after
    // 16 finds it set and is dropped.
    auto isOver = std::make_shared<bool>(false);
    auto onTimeout = [this, asked, isOver] {
        *isOver = true;
        log(TIMEOUT_ERROR);
        dropLogin();
        asked->onError(networkError(Value::record({{EventsHelper::STATUSINFO, TIMEOUT_ERROR}})));
    };
    const TweenHandle watchdog = after(API_TIMEOUT, Callback(this, onTimeout));
    auto whenInTime = [isOver, watchdog](auto handle) {
        return [=](const Value& answer) {
            watchdog.stop();
            if (!std::exchange(*isOver, true))
                handle(answer);
        };
    };
    auto onError = [this, asked](const Value& error) {
        onApiError(error);
        asked->onError(networkError(error));
    };
    ane->customGraphRequest(method, params, Callback(this, whenInTime(std::move(onReply))),
                            Callback(this, whenInTime(onError)));
}

void NetworkMobileAdapter::onApiError(const Value& error)
{
    const std::string info = infoOf(error);
    if (info == TOKEN_ERROR) {
        log(TOKEN_ERROR);
        dropLogin();
    }
    // At the very beginning it means less.
    if (const size_t at = info.find(CONNECTION_ERROR); at != std::string::npos && at > 0) {
        log(CONNECTION_ERROR);
        // Must be set before dropLogin, which then leaves the extension alone. An info of "Error
        // NSURLErrorDomain" gets here, with the name at position 6; one that begins with the name,
        // as TIMEOUT_ERROR does, doesn't.
        hasConnectionProblem = true;
        dropLogin();
    }
}

SocialError NetworkMobileAdapter::networkError(const Value& object)
{
    return {SocialError::SOCIAL_NETWORK_ERROR, object};
}

std::vector<Ref<Profile>> NetworkMobileAdapter::profilesOf(const Value& persons) const
{
    std::vector<Ref<Profile>> profiles;
    for (const Value& person : persons.values())
        if (person["id"].isSet())
            profiles.push_back(profileOf(person));
    return profiles;
}

NetworkMobileAdapter::OnReply
NetworkMobileAdapter::tellFriends(const SocialActionWrapper& request,
                                  std::function<Value(const Value&)> personsIn) const
{
    // The reference keeps the request until the reply comes. Each caller supplies only personsIn,
    // which picks the persons out of the reply.
    return [this, request = RequestRef(&request), personsIn = std::move(personsIn)](const Value& reply) {
        request->onComplete({.profiles = {.page = profilesOf(personsIn(reply))}});
    };
}

void NetworkMobileAdapter::invite(const SocialActionWrapper& request)
{
    const auto& asked = request.actionAs<Invite>();
    auto onInvited = [request = RequestRef(&request)](const Value& reply) {
        request->onComplete({.value = reply});
        social::Log::write("Invited :" + (reply.isList() ? reply.toText() : ""));
    };
    // Goes straight to the extension, without the login check and the timer of api.
    ane->invite(asked.message, asked.params["request_key"].text().value_or(""), Callback(this, onInvited),
                Callback(this, [] { social::Log::write("Invited Failed"); }));
}

void NetworkMobileAdapter::reloadPage(const SocialActionWrapper&)
{
    Application::current().exit(0);
    log("exit mobile");
}

}
