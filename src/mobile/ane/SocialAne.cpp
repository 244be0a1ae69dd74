/*
 * Passes calls on to a social network's native extension. Those that await an answer go through
 * request or requestNative, which hand both handlers to ask() or, where nobody can answer, call
 * the error handler at once. They differ in their check: request goes by isConnected() as the
 * object has it, requestNative by AneWrapper's own. The analytics calls take no handlers and are
 * dropped silently without the extension.
 */
#include "mobile/ane/SocialAne.h"

#include "platform/data/Json.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto STATUS_TOKEN_EXPIRED = "TOKEN_EXPIRED";

// Their names and their values, each in the same order.
std::pair<Value, Value> listsOf(const Value& params)
{
    std::pair lists(Value::list(), Value::list());
    for (const auto& [name, value] : params.entries()) {
        // Left out of both lists together, or the later values would slip to the wrong names.
        if (name.empty() || value.toText().empty())
            continue;
        lists.first.add(name);
        lists.second.add(value.toText());
    }
    return lists;
}

}

std::string SocialAne::getAccessToken()
{
    const Value token = call("getAccessToken");
    // Any other kind counts as no token, so that its text form is not taken for one.
    return token.kind() == Value::Kind::Text ? token.toText() : "";
}

void SocialAne::checkPublishPermissions(AneHandler success, AneHandler error)
{
    request("checkPublishPermissions", {}, std::move(success), std::move(error));
}

void SocialAne::customGraphRequest(const std::string& method, const Value& params, AneHandler success,
                                   AneHandler error)
{
    // Absent parameters stay an empty Value, and no JSON is written for them.
    const Value json = params.isPresent() ? Value(Json::write(params)) : Value();
    request("customGraphRequest", {method, json}, std::move(success), std::move(error));
}

void SocialAne::invite(const std::string& message, const std::string& data, AneHandler success,
                       AneHandler error)
{
    // Calls the same native function as socialRequest. Arguments go by position, so empty values
    // hold the unused places, such as the fourth, where socialRequest puts the uid; the trace text
    // tells the two apart.
    requestNative("appRequest", {message, data, {}, {}, {}, GAME_REQUEST_FILTER_APP_NON_USERS},
                  std::move(success), std::move(error), "invite");
}

void SocialAne::socialRequest(const std::string& message, const std::string& data, const std::string& uid,
                              AneHandler success, AneHandler error)
{
    requestNative("appRequest", {message, data, {}, uid, {}, GAME_REQUEST_FILTER_NONE}, std::move(success),
                  std::move(error), "socialRequest");
}

void SocialAne::appInvite(const std::string& first, const std::string& second, AneHandler success,
                          AneHandler error)
{
    requestNative("appInvite", {first, second}, std::move(success), std::move(error), "appInvite");
}

void SocialAne::openGraph(const OpenGraphStory& story, AneHandler success, AneHandler error)
{
    // The name comes in through the constructor and serves both as the function to call and as the
    // trace text.
    requestNative(openGraphCall, {story.action, story.object, story.url, story.message, story.appNamespace},
                  std::move(success), std::move(error), openGraphCall);
}

void SocialAne::logEvent(const std::string& event, double valueToSum, const Value& params)
{
    const auto [names, values] = listsOf(params);
    if (hasExtension() && !event.empty())
        call("fbLogEvent", event, valueToSum, names, values);
}

void SocialAne::logPurchase(double price, const std::string& currency, const Value& params)
{
    const auto [names, values] = listsOf(params);
    if (hasExtension())
        call("fbLogPurchase", price, currency, names, values);
}

bool SocialAne::hasNetwork()
{
    // Only iOS asks the extension; elsewhere, or without one, the runtime's facts answer.
    if (isIOS() && hasExtension())
        return call("hasNetworkConnection").isSet();
    return Runtime::current().facts().hasNetwork();
}

void SocialAne::onNews(const std::string& code, const std::optional<std::string>&)
{
    // Other codes are ignored, and so is the level.
    if (code == STATUS_TOKEN_EXPIRED)
        dispatchEventWith(TOKEN_EXPIRED);
}

void SocialAne::request(const char* function, ExtensionArguments arguments, AneHandler success,
                        AneHandler error)
{
    if (isConnected())
        ask(function, std::move(arguments), std::move(success), std::move(error), function);
    else
        error(makeUnsupportedError());
}

void SocialAne::requestNative(const char* function, ExtensionArguments arguments, AneHandler success,
                              AneHandler error, const char* traceInfo)
{
    if (hasExtension())
        ask(function, std::move(arguments), std::move(success), std::move(error), traceInfo);
    else
        error(makeUnsupportedError());
}

}
