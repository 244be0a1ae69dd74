#include "global/mobile/MobileAnesType.h"

#include "mobile/ane/facebook/Facebook.h"
#include "mobile/ane/pushNotification/PushNotification.h"
#include "mobile/ane/vkontakte/Vkontakte.h"
#include "platform/base/Text.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

bool isListed(const std::string& kind)
{
    return lower(Runtime::current().facts().extensionsXml()).find(lower(kind)) != std::string::npos;
}

bool isPhoneSystem()
{
    const std::string& manufacturer = Runtime::current().facts().manufacturer;
    return manufacturer.find("iOS") != std::string::npos || manufacturer.find("Android") != std::string::npos;
}

Ref<EventDispatcher> context(const char* id)
{
    return ExtensionHost::current().createContext(id);
}

}

Ref<EventDispatcher> MobileAnesType::makeRealAne(const std::string& kind)
{
    if (!isListed(kind))
        return nullptr;
    if (kind == FACEBOOK)
        return Facebook::getInstance();
    if (kind == VK)
        return Vkontakte::getInstance();
    if (kind == NOTIFICATIONS)
        return PushNotification::getInstance();
    if (kind == IN_APP_PURCHASE)
        return context("com.korvani.libs.ane.InAppPurchase");
    if (kind == APPSFLYER)
        return context("com.korvani.libs.ane.AppsFlyer");
    return kind == ADMOB && isPhoneSystem() ? context("com.korvani.libs.ane.AdMob") : nullptr;
}

}
