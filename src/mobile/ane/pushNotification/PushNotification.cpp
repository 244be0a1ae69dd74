#include "mobile/ane/pushNotification/PushNotification.h"

#include "platform/base/Run.h"
#include "platform/data/Json.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto EXTENSION_ID = "com.korvani.libs.ane.PushNotification";
constexpr int MEMORY_OFF_PHONE = 1024;

PerRun<Ref<PushNotification>> instance;

bool isMadeBy(const char* system)
{
    return Runtime::current().facts().manufacturer.find(system) != std::string::npos;
}

bool isAndroid()
{
    return isMadeBy("Android");
}

bool isPhone()
{
    return isAndroid() || isMadeBy("iOS");
}

std::optional<std::string> textIn(const Value& answer)
{
    return answer.kind() == Value::Kind::Text ? answer.text() : std::nullopt;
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
    if (isPhone())
        context = ExtensionHost::current().createContext(EXTENSION_ID);
    if (isPhone() && !context)
        writeToConsole("extCtx is null.");
    settings.emplace(isPhone(), context);
}

void PushNotification::rateApp(const std::string& appId, const RateTexts& texts, const std::string& store)
{
    if (context)
        context->call("rateApp", appId, texts.title, texts.message, texts.rateNow, texts.rateLater,
                      texts.rateNever, store);
}

void PushNotification::rateAppForced(const std::string& appId, const std::string& store)
{
    if (context)
        context->call("rateAppForced", appId, store);
}

int PushNotification::getAndroidSDKVersion()
{
    if (!sdkVersion) {
        const Value answer = context && isAndroid() ? context->call("getAndroidSDKVersion") : Value();
        sdkVersion = answer.kind() == Value::Kind::Whole ? answer.toInt() : -1;
    }
    return *sdkVersion;
}

const DeviceInfo& PushNotification::getDeviceInfo()
{
    if (!deviceInfo) {
        const Value answer = context && isAndroid() ? context->call("getDeviceInfo") : Value();
        deviceInfo = DeviceInfo::ofDeviceObject(Json::parse(textIn(answer).value_or("")).value_or(Value()));
    }
    return *deviceInfo;
}

std::optional<std::string> PushNotification::getIDFAorMAC() const
{
    return context ? textIn(context->call("getIDFA")) : std::nullopt;
}

std::optional<std::string> PushNotification::getReferrer() const
{
    return context && isAndroid() ? textIn(context->call("getReferrer")) : std::nullopt;
}

std::string PushNotification::getLanguage() const
{
    const Value answer = context && isAndroid() ? context->call("getLanguage") : Value();
    return textIn(answer).value_or(Runtime::current().facts().language);
}

double PushNotification::getTotalMemory() const
{
    if (!context || !isAndroid())
        return MEMORY_OFF_PHONE;
    const double memory = context->call("getTotalMemory").toReal();
    return memory > 0 ? memory : 0;
}

}
