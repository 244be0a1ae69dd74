/*
 * Looks the Facebook extension up anew at each call and passes the event on, or drops it without a
 * log line where the extension is missing.
 */
#include "global/mobile/analytics/FacebookAnalytics.h"

#include "core/buildSettings/BuildFlags.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "mobile/ane/SocialAne.h"

namespace quenbrook {

void FacebookAnalytics::logEvent(const std::string& event, double valueToSum, const Value& params)
{
    auto* facebook = dynamic_cast<SocialAne*>(Mobile::getAne(MobileAnesType::FACEBOOK));
    if (!facebook || BUILD_LOCAL)
        return;
    log("[FacebookAnalytics] " + event);
    facebook->logEvent(event, valueToSum, params);
}

}
