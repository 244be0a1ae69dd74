/*
 * Spreads game events over two services: Facebook through static calls, AppsFlyer through the
 * object made in onMade(). onAppStart() first makes sure the device has an id and then starts
 * AppsFlyer. One purchase takes two ways: onOrder() tells AppsFlyer, onBuySuccess() tells
 * Facebook, and each leaves testers out by its own check.
 */
#include "global/mobile/analytics/MobileAnalytics.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/analytics/FacebookAnalytics.h"
#include "platform/base/Random.h"
#include "platform/data/Digest.h"
#include "platform/runtime/Clock.h"
#include "userData/UserData.h"

#include <limits>

namespace quenbrook {

namespace {

// Whoever reaches it has learned how to play.
constexpr int TUTORIAL_LEVEL = 3;

// Tells this device from others, for whoever evaluates the device's settings.
constexpr auto USER_ID_SETTING = "userId";

// Makes the id once and keeps it in the device's settings; later starts find it there and change
// nothing.
void ensureUserId()
{
    MobileSystemUtils& settings = *Mobile::getSystemUtils();
    if (!settings.getSettings(USER_ID_SETTING).empty())
        return;
    const int chance = Random::general().whole(0, std::numeric_limits<int>::max());
    // The two numbers are joined as text, not added, so devices that start at the same moment
    // still differ by the random part.
    const std::string id = std::to_string(Clock::current().wallTime()) + std::to_string(chance);
    settings.saveSettings(USER_ID_SETTING, Digest::md5(id));
}

}

void MobileAnalytics::onMade()
{
    AbstractMobilePackage::onMade();
    // Made here because the other methods use `appsFlyer` without a null check.
    appsFlyer = make<AppsFlyerAnalytics>();
}

void MobileAnalytics::onAppStart()
{
    ensureUserId();
    appsFlyer->start();
}

void MobileAnalytics::onLevelup(int newLevel)
{
    log("Log levelup in Analytics");
    // The sum is 0, as a level brings no money; only a purchase passes a price.
    FacebookAnalytics::logEvent(FacebookAnalytics::LEVEL_ACHIEVED, 0, Value::record({{"level", newLevel}}));
    appsFlyer->trackEvent(AppsFlyerAnalytics::LEVEL_ACHIEVED, Value::record({{"af_level", newLevel}}));
    // Tested for equality, so the tutorial is reported on reaching level 3 and not again at level
    // 4.
    if (newLevel != TUTORIAL_LEVEL)
        return;
    log("Log tutor finish");
    FacebookAnalytics::logEvent(FacebookAnalytics::TUTORIAL_COMPLETION, 0,
                                Value::record({{"fb_success", 1}}));
    appsFlyer->trackEvent(AppsFlyerAnalytics::TUTORIAL_COMPLETION, Value::record());
}

void MobileAnalytics::onOrder(const Value& purchase, const Value& params)
{
    // The tester check is inside trackPurchase(), so none is needed here.
    appsFlyer->trackPurchase(purchase["productId"].toText(), params["ref"]);
}

void MobileAnalytics::onBuySuccess(MobileInAppProduct& product)
{
    if (Game::getUser()->isTester())
        return;
    log("Log purchase in FacebookAnalytics");
    FacebookAnalytics::logEvent(FacebookAnalytics::PURCHASE, product.value(),
                                Value::record({{"fb_currency", product.priceCurrencyCode()},
                                               {"fb_content_type", "product"},
                                               {"fb_content_id", product.productId()}}));
}

void MobileAnalytics::onCustomAppsFlyerEvent(const std::string& name, const Value& data)
{
    appsFlyer->trackEvent(name, data);
}

void MobileAnalytics::onCustomFacebookEvent(const std::string& name, const Value& data)
{
    FacebookAnalytics::logEvent(name, 0, data);
}

}
