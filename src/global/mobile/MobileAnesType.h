#pragma once

#include "platform/base/EventDispatcher.h"

#include <string>

namespace quenbrook {

// The kinds of native extensions that a build may ask for.
struct MobileAnesType {
    static constexpr auto FACEBOOK = "facebook";
    static constexpr auto VK = "vkontakte";
    static constexpr auto IN_APP_PURCHASE = "inapppurchase";
    static constexpr auto NOTIFICATIONS = "pushnotification";
    static constexpr auto APPSFLYER = "appsflyer";
    static constexpr auto ADMOB = "admob";

    // What stands for the extension: its wrapper, or its bare context where it has none. None when the
    // application's descriptor doesn't list it or this device has no such thing.
    static Ref<EventDispatcher> makeRealAne(const std::string& kind);
};

}
