#include "global/mobile/analytics/MobileAnalytics.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileAnalytics::onCustomAppsFlyerEvent(const std::string& name, const Value& data)
{
    notBuiltYet("MobileAnalytics.onCustomAppsFlyerEvent");
}

void MobileAnalytics::onCustomFacebookEvent(const std::string& name, const Value& data)
{
    notBuiltYet("MobileAnalytics.onCustomFacebookEvent");
}

}
