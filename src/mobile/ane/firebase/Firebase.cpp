/*
 * Passes messaging, analytics and invitations to the extension and sorts what comes back. Calls
 * that expect an answer go through `request`, and the answer finds its handlers by a saved name.
 * Events that no name claims end in `onNews`, which gives received messages and new tokens to the
 * two handlers that `init` has set. These two stay for further events, unlike the handlers of a
 * request, which are used once.
 */
#include "mobile/ane/firebase/Firebase.h"

#include "platform/data/Json.h"
#include "platform/runtime/Outside.h"

namespace quenbrook {

namespace {

constexpr auto EVENT_FCM_RECEIVE = "fcm_receive_event";
constexpr auto EVENT_FCM_TOKEN_REFRESH = "fcm_token_refresh";

const PerRun<Ref<Firebase>> instance;

}

Ref<Firebase> Firebase::getInstance()
{
    return instanceOf(instance);
}

void Firebase::onMade()
{
    AneWrapper::onMade();
    // The base class makes the context, so this has to follow it; where there is none, the call
    // does nothing.
    call("init");
}

void Firebase::init(AneHandler onTokenRefresh, AneHandler onMessageReceive)
{
    if (!isConnected())
        return;
    // Calling `init` again replaces both handlers.
    onTokenRefreshCallback = std::move(onTokenRefresh);
    onMessageReceiveCallback = std::move(onMessageReceive);
}

void Firebase::sendAnalyticsEvent(const std::string& eventId, const Value& params)
{
    // The parameters travel as one JSON text, the second argument.
    call("sendAnalyticsEvent", eventId, Json::write(params));
}

void Firebase::request(std::string_view function, ExtensionArguments arguments, AneHandler success,
                       AneHandler error)
{
    // Without this check `ask` would save handlers under a name that nobody ever answers.
    if (isConnected())
        ask(function, std::move(arguments), std::move(success), std::move(error));
}

void Firebase::fcmGetToken(AneHandler success, AneHandler error)
{
    request("fcmGetToken", {}, std::move(success), std::move(error));
}

void Firebase::getAdvertId(AneHandler success, AneHandler error)
{
    request("getAdvertId", {}, std::move(success), std::move(error));
}

void Firebase::fcmCheckOnCreate(const std::string& channelId, const std::string& channelName,
                                AneHandler success, AneHandler error)
{
    request("fcmCheckOnCreate", {channelId, channelName}, std::move(success), std::move(error));
}

void Firebase::fcmSubscribeToTopic(const std::string& topic, AneHandler success, AneHandler error)
{
    request("fcmSubscribeToTopic", {topic}, std::move(success), std::move(error));
}

void Firebase::registerPush(AneHandler success, AneHandler error)
{
    if (isIOS())
        request("registerPushNotif", {}, std::move(success), std::move(error));
}

void Firebase::invite(const Invitation& invitation, AneHandler success, AneHandler error)
{
    // The extension gets these five by position, with the callback's name added as the sixth.
    request("invite",
            {invitation.title, invitation.message, invitation.deepLink, invitation.imageUrl,
             invitation.actionLabel},
            std::move(success), std::move(error));
}

void Firebase::checkInvite(AneHandler success, AneHandler error)
{
    request("checkInvite", {}, std::move(success), std::move(error));
}

void Firebase::onNews(const std::string& code, const std::optional<std::string>& level)
{
    if (code != EVENT_FCM_RECEIVE && code != EVENT_FCM_TOKEN_REFRESH)
        return;
    const AneHandler& receiver =
        code == EVENT_FCM_RECEIVE ? onMessageReceiveCallback : onTokenRefreshCallback;
    // A missing level and text that isn't JSON count alike as no data.
    const std::optional<Value> data = level ? Json::parse(*level) : std::nullopt;
    if (data && receiver)
        return receiver(*data);
    // Tokens are kept out of the console.
    const std::string told = code == EVENT_FCM_RECEIVE ? " (" + level.value_or("null") + ")" : "";
    writeToConsole("Error Parse JSON from " + code + told);
}

}
