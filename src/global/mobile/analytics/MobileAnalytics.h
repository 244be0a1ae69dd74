#pragma once

#include "global/mobile/AbstractMobilePackage.h"

#include <string>

namespace quenbrook {

class MobileInAppProduct;
class Value;

class MobileAnalytics : public AbstractMobilePackage {
public:
    // A purchase as the store reported it, and from where the player came.
    void onOrder(const Value& purchase, const Value& params);
    void onBuySuccess(MobileInAppProduct& product);
    void onLevelup(int newLevel);
    void onCustomAppsFlyerEvent(const std::string& name, const Value& data);
    void onCustomFacebookEvent(const std::string& name, const Value& data);
};

}
