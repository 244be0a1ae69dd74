#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "global/mobile/analytics/AppsFlyerAnalytics.h"

#include <string>

namespace quenbrook {

class MobileInAppProduct;

// Tells two services outside what players reach and buy. What testers buy isn't told.
class MobileAnalytics : public AbstractMobilePackage {
public:
    // A credited purchase as the store reported it, and from where the player came.
    void onOrder(const Value& purchase, const Value& params);
    void onBuySuccess(MobileInAppProduct& product);
    void onLevelup(int newLevel);
    // Events that the server wants told.
    void onCustomAppsFlyerEvent(const std::string& name, const Value& data);
    void onCustomFacebookEvent(const std::string& name, const Value& data);

    void onAppStart() override;

protected:
    void onMade() override;

private:
    Ref<AppsFlyerAnalytics> appsFlyer;
};

}
