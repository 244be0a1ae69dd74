/*
 * Links the game with the device's extension through one shared object: requests go out as named
 * calls with positional arguments, and statuses come in through onStatus as PushNotificationEvent.
 * onMade creates the context and hands it to the settings and full screen helpers, so it must run
 * before their getters are used. Without a context, calls give an empty Value, which the methods
 * that return something turn into their own fallback. The SDK level and the device description are
 * asked for once and then kept.
 */
#include "mobile/ane/pushNotification/PushNotification.h"

#include "mobile/ane/frame/AneWrapper.h"
#include "mobile/ane/pushNotification/PushNotificationEvent.h"
#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto EXTENSION_ID = "com.korvani.libs.ane.PushNotification";
constexpr int MEMORY_OFF_PHONE = 1024;

PerRun<Ref<PushNotification>> instance;

std::optional<std::string> textIn(const Value& answer)
{
    // Other kinds of answer give none and are not converted to text.
    return answer.kind() == Value::Kind::Text ? answer.text() : std::nullopt;
}

Value orNull(const std::optional<std::string>& text)
{
    // An absent text still takes its place in an argument list, so the arguments after it keep
    // their positions.
    return text ? Value(*text) : Value();
}

// What the device calls it, and what we do
const std::map<std::string, const char*>& eventTypes()
{
    using Type = PushNotificationEvent;
    // Only status codes listed here are dispatched as events, so a new one needs its entry.
    static const std::map<std::string, const char*> types = {
        {"TOKEN_SUCCESS", Type::PERMISSION_GIVEN_WITH_TOKEN_EVENT},
        {"TOKEN_FAIL", Type::PERMISSION_REFUSED_EVENT},
        {"COMING_FROM_NOTIFICATION", Type::COMING_FROM_NOTIFICATION_EVENT},
        {"APP_STARTING_FROM_NOTIFICATION", Type::APP_STARTING_FROM_NOTIFICATION_EVENT},
        {"APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION",
         Type::APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION_EVENT},
        {"APP_STARTED_IN_BACKGROUND_FROM_NOTIFICATION",
         Type::APP_STARTED_IN_BACKGROUND_FROM_NOTIFICATION_EVENT},
        {"NOTIFICATION_RECEIVED_WHEN_IN_FOREGROUND", Type::NOTIFICATION_RECEIVED_WHEN_IN_FOREGROUND_EVENT},
        {"NOTIFICATION_SETTINGS_ENABLED", Type::NOTIFICATION_SETTINGS_ENABLED},
        {"NOTIFICATION_SETTINGS_DISABLED", Type::NOTIFICATION_SETTINGS_DISABLED},
        {"RATE_APP", Type::RATE_APP_EVENT},
    };
    return types;
}

Value readNotification(const std::optional<std::string>& text)
{
    // An absent text gives a filled optional with an empty Value. So `!read` means that there was
    // text and it didn't parse, which is why `*text` may be used in the message.
    const std::optional<Value> read = text ? Json::parse(*text) : Value();
    if (!read)
        writeToConsole("[PushNotification Error] cannot parse the other string " + *text);
    return read.value_or(Value());
}

}

Ref<PushNotification> PushNotification::getInstance()
{
    if (!*instance)
        *instance = make<PushNotification>();
    return *instance;
}

PushNotification::~PushNotification() = default;

void PushNotification::onMade()
{
    const bool isPhone = AneWrapper::isSupported();
    if (isPhone)
        context = ExtensionHost::current().createContext(EXTENSION_ID);
    // A null context is logged only on a phone, since elsewhere none was requested.
    if (context)
        context->addEventListener(StatusEvent::STATUS, Callback(this, &PushNotification::onStatus));
    else if (isPhone)
        writeToConsole("extCtx is null.");
    // Both helpers are made even when the context is null; they check it themselves, and the
    // getters can then return references.
    settings.emplace(isPhone, context);
    fullScreen = make<AndroidFullScreen>(context);
}

Value PushNotification::call(const char* function, std::vector<Value> arguments) const
{
    return context ? context->callWith(function, std::move(arguments)) : Value();
}

Value PushNotification::callAndroid(const char* function, std::vector<Value> arguments) const
{
    return AneWrapper::isAndroid() ? call(function, std::move(arguments)) : Value();
}

bool PushNotification::flag(const char* function) const
{
    return call(function).isSet();
}

void PushNotification::onStatus(const StatusEvent& status)
{
    // An absent code is looked up as "", which the table doesn't hold. Past the block below
    // `status.code` therefore has a value, and the later `status.code->find` relies on that.
    const auto type = eventTypes().find(status.code.value_or(""));
    if (type == eventTypes().end()) {
        if (status.code == "LOGGING")
            writeToConsole("[PushNotification] " + status.level.value_or(""));
        return;
    }
    PushNotificationEvent event(type->second);
    const std::string text = status.level.value_or("");
    if (event.type == PushNotificationEvent::PERMISSION_GIVEN_WITH_TOKEN_EVENT) {
        event.token = text;
    } else if (event.type == PushNotificationEvent::PERMISSION_REFUSED_EVENT) {
        event.errorCode = "NativeCodeError";
        event.errorMessage = text;
    } else if (event.type == PushNotificationEvent::RATE_APP_EVENT) {
        // The level is passed on as a whole number under `result`, not parsed as JSON.
        event.parameters = Value::record({{"result", Value(text).toInt()}});
    } else if (status.code->find("SETTINGS") == std::string::npos) {
        // Codes with "SETTINGS" in them, such as NOTIFICATION_SETTINGS_ENABLED, skip this and keep
        // their parameters unset.
        event.parameters = readNotification(status.level);
    }
    dispatchEvent(event);
}

void PushNotification::registerForPushNotification(const std::optional<std::string>& projectId)
{
    call("registerPush", {orNull(projectId)});
}

void PushNotification::sendLocalNotification(const LocalNotification& notification)
{
    // The arguments go by position and their count depends on the notification. Id 0 sends these
    // four; id 7 sends five off Android, or six with a deep link, and thirteen on Android.
    std::vector<Value> arguments = {notification.message, notification.timestamp, notification.title,
                                    notification.recurrenceType};
    if (notification.id != 0) {
        arguments.emplace_back(notification.id);
        // On Android the link's place is filled even when there is no link, because seven more
        // arguments follow it.
        if (AneWrapper::isAndroid() || notification.deepLinkPath)
            arguments.push_back(orNull(notification.deepLinkPath));
        if (AneWrapper::isAndroid())
            arguments.insert(arguments.end(),
                             {orNull(notification.largeIcon), orNull(notification.smallIcon),
                              notification.color, notification.lightColor, orNull(notification.group),
                              orNull(notification.sound), orNull(notification.background)});
    }
    call("sendLocalNotification", std::move(arguments));
}

void PushNotification::cancelLocalNotification(int id)
{
    // Id 0 is left out of the call, just as sendLocalNotification leaves it out.
    call("cancelLocalNotification", id == 0 ? std::vector<Value>() : std::vector<Value>{id});
}

void PushNotification::addListenerForStarterNotifications(const Listener& listener)
{
    if (!context)
        return;
    // The listener is added before the fetch, so it is in place when the starting notification is
    // reported.
    addEventListener(PushNotificationEvent::APP_STARTING_FROM_NOTIFICATION_EVENT, listener);
    call("fetchStarterNotification");
}

void PushNotification::rateApp(const std::string& appId, const RateTexts& texts, const std::string& store)
{
    call("rateApp",
         {appId, texts.title, texts.message, texts.rateNow, texts.rateLater, texts.rateNever, store});
}

void PushNotification::rateAppForced(const std::string& appId, const std::string& store)
{
    call("rateAppForced", {appId, store});
}

int PushNotification::getAndroidSDKVersion()
{
    if (!sdkVersion) {
        const Value answer = callAndroid("getAndroidSDKVersion");
        // Anything but a whole number, including the empty Value off Android, is kept as -1 and
        // not asked for again.
        sdkVersion = answer.kind() == Value::Kind::Whole ? answer.toInt() : -1;
    }
    return *sdkVersion;
}

const DeviceInfo& PushNotification::getDeviceInfo()
{
    if (!deviceInfo) {
        const Value answer = callAndroid("getDeviceInfo");
        // The description comes as JSON text. An answer that isn't text or can't be parsed ends as
        // an empty Value, for which ofDeviceObject gives the defaults, and these are kept too.
        deviceInfo = DeviceInfo::ofDeviceObject(Json::parse(textIn(answer).value_or("")).value_or(Value()));
    }
    return *deviceInfo;
}

std::optional<std::string> PushNotification::getIDFAorMAC() const
{
    return textIn(call("getIDFA"));
}

std::optional<std::string> PushNotification::getReferrer() const
{
    return textIn(callAndroid("getReferrer"));
}

std::string PushNotification::getLanguage() const
{
    // Off Android, or when the answer isn't text, the runtime's own language is used.
    return textIn(callAndroid("getLanguage")).value_or(Runtime::current().facts().language);
}

double PushNotification::getTotalMemory() const
{
    // The constant is returned where the device can't be asked. Where it can, an answer not above
    // zero gives 0.
    if (!context || !AneWrapper::isAndroid())
        return MEMORY_OFF_PHONE;
    const double memory = call("getTotalMemory").toReal();
    return memory > 0 ? memory : 0;
}

bool PushNotification::checkAppPermission(const std::vector<std::string>& permissions) const
{
    const Value answer = callAndroid("checkAppPermissions", {join(permissions, "|")});
    // No answer counts as granted, which covers other platforms and a missing context. The
    // permissions go as one text, so "A" and "B" are asked for as "A|B".
    return !answer.isPresent() || answer.isSet();
}

void PushNotification::getAppPermissions(const std::vector<std::string>& permissions)
{
    // Nothing is returned here; checkAppPermission tells what was granted.
    callAndroid("getAppPermissions", {join(permissions, "|")});
}

void PushNotification::systemLog(const std::string& message, LogLevel level)
{
    // The level goes out as its position in the enum, Info 0, Debug 1 and Error 2, so reordering
    // LogLevel would change what the extension receives. An empty message is sent as the word
    // "null".
    callAndroid("log", {static_cast<int>(level), message.empty() ? "null" : message});
}

}
