#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

class ExtensionContext;

// Tells the service that knows who led the player to the store.
class AppsFlyerAnalytics : public Disposable {
public:
    static constexpr auto LEVEL_ACHIEVED = "af_level_achieved";
    static constexpr auto TUTORIAL_COMPLETION = "af_tutorial_completion";
    static constexpr auto PURCHASE = "af_purchase";

    AppsFlyerAnalytics();

    void start();
    void trackEvent(const std::string& event, const Value& params);
    // `ref` names the window from which the player came to the bank.
    void trackPurchase(const std::string& productId, const Value& ref);

protected:
    void onMade() override;
    ~AppsFlyerAnalytics() override;

private:
    // None in builds without it.
    Ref<ExtensionContext> ane;
};

}
