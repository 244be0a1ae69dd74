/*
 * Gathers what a mobile build needs before the game starts: parameters for its native services,
 * the language and the version. This happens while the constructor's arguments for Main are
 * evaluated, so the build settings exist, and the locale is chosen, before Main's own constructor
 * runs. After that the only work here is to reshape the stage on each resize.
 */
#include "core/MainMobile.h"

#include "global/MobileSettings.h"
#include "global/Settings.h"
#include "global/dataLoader/DataLoaderMobile.h"
#include "global/logs/Log.h"
#include "platform/base/Numbers.h"
#include "platform/runtime/Runtime.h"

#include <algorithm>

namespace quenbrook {

namespace {

// The stage is at least this large and has the screen's shape.
constexpr double designWidth = 900;
constexpr double designHeight = 650;

Ref<MobileParams> mobileParams(const Facts& facts)
{
    auto params = make<MobileParams>();
    params->set(MobileParamsType::FACEBOOK_APP_URL, MobileSettings::getFBMobileAppUrl());
    std::vector<std::string> keys = {"facebookAppId", "vkontakteAppId", "appsflyerDevKey"};
    bool isAndroid = facts.buildType == BuildType::MOBILE_ANDROID;
    // Other build types, such as MOBILE_LOCAL, get neither the item prefix nor the store and ad
    // keys.
    if (isAndroid || facts.buildType == BuildType::MOBILE_IOS) {
        params->set(MobileParamsType::BANK_ITEM_ID_PREFIX, "qdm_");
        keys.insert(keys.end(), {"storeAppId", "admobAppId", "admobRewardId"});
    }
    if (isAndroid)
        keys.insert(keys.end(),
                    {"googlePlayPublicKey", "googlePlayGamesId", "admobInterstitialId", "admobBannerAdId"});
    for (const std::string& key : keys)
        params->set(key, facts.key(key));
    return params;
}

Ref<BuildSettings> describeBuild(const Facts& facts)
{
    // Types count from 1 and the names from 0, so type 3 reads TYPES[2], "MOBILE_ANDROID".
    writeToConsole(std::string("Run in ") + BuildType::TYPES[facts.buildType - 1] + " configuration");
    writeToConsole("Run in release configuration");
    BuildExtensions extensions = {.aneTypes = {"pushnotification", "onesignal", "inapppurchase", "facebook",
                                               "appsflyer", "vkontakte", "admob"},
                                  .mobileParams = mobileParams(facts)};
    log("Device language : " + facts.language);
    bool isKnown = std::ranges::count(MobileSettings::LANG_AVAILABLE, facts.language) > 0;
    *Settings::LOCALE = isKnown ? facts.language : "en";
    Ref<BuildSettings> settings = make<BuildSettings>(facts.buildType, true, std::move(extensions));
    settings->setVersion(facts.version);
    return settings;
}

}

MainMobile::MainMobile(NativeStage& nativeStage)
    : Main(nativeStage, describeBuild(Runtime::current().facts()), {.dataLoader = make<DataLoaderMobile>()})
{
}

void MainMobile::onResize()
{
    // The base goes first, because the factor is worked out from the stage size it leaves.
    Main::onResize();
    Stage& stage = display->stage();
    // The tighter side decides. For 1800 by 975 the factors are 2 and 1.5, so 1.5 wins and the
    // stage becomes 1200 by 650.
    double factor = std::min(stage.stageWidth() / designWidth, stage.stageHeight() / designHeight);
    // A stage without width or height would lead to a division by zero below.
    if (factor <= 0)
        return;
    stage.setStageWidth(nearest(stage.stageWidth() / factor));
    stage.setStageHeight(nearest(stage.stageHeight() / factor));
}

}
