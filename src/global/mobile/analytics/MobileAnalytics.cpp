#include "global/mobile/analytics/MobileAnalytics.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileAnalytics::onOrder(const Value&, const Value&)
{
    notBuiltYet("MobileAnalytics.onOrder");
}

void MobileAnalytics::onBuySuccess(MobileInAppProduct&)
{
    notBuiltYet("MobileAnalytics.onBuySuccess");
}

void MobileAnalytics::onLevelup(int)
{
    notBuiltYet("MobileAnalytics.onLevelup");
}

void MobileAnalytics::onCustomAppsFlyerEvent(const std::string&, const Value&)
{
    notBuiltYet("MobileAnalytics.onCustomAppsFlyerEvent");
}

void MobileAnalytics::onCustomFacebookEvent(const std::string&, const Value&)
{
    notBuiltYet("MobileAnalytics.onCustomFacebookEvent");
}

}
