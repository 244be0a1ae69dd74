#pragma once

#include "global/mobile/MobileParams.h"
#include "global/mobile/MobileServerSettings.h"
#include "global/mobile/advertising/MobileAdvertising.h"
#include "global/mobile/billing/MobileInAppProducts.h"
#include "global/mobile/billing/MobilePurchases.h"
#include "global/mobile/social/MobileSocialConnector.h"
#include "global/mobile/system/MobileDeviceInfo.h"
#include "global/mobile/system/MobileSystemUtils.h"
#include "global/mobile/system/MobileUtils.h"
#include "platform/base/Promise.h"
#include "platform/base/Run.h"
#include "platform/tween/TweenHandle.h"

#include <functional>
#include <optional>

namespace quenbrook {

class CommonWindow;
class MobileAnalytics;
class MobileFirebase;
class MobileGooglePlayGames;
class MobileNotifications;
class SplashScreen;
class Support;

// The way to all that a phone offers, a package for each service. It passes the stages of the application's
// life on to them, and does what the device itself needs at each.
class Mobile : public EventDispatcher {
public:
    // Going to the background ends an application that stays there for long. Whoever opens a screen of the
    // system clears this before; coming back sets it again.
    inline static const PerRun<bool> NEED_EXIT_TIMER{[] { return true; }};
    // Players are asked from this level on.
    static constexpr int RATEUS_LEVEL = 5;
    static constexpr int NOTIFICATIONS_LEVEL = 5;

    // Made on first use.
    static Mobile* getInstance();

    static MobileParams* getParams() { return getInstance()->params.get(); }
    static MobileServerSettings* getServerSettings() { return &getInstance()->serverSettings; }
    static MobileUtils* getUtils() { return getInstance()->utils.get(); }
    static MobileDeviceInfo* getDeviceInfo() { return &getInstance()->deviceInfo; }

    static MobileSystemUtils* getSystemUtils() { return getInstance()->systemUtils.get(); }
    static MobileInAppProducts* getInAppProducts() { return getInstance()->inAppProducts.get(); }
    static MobilePurchases* getPurchases() { return getInstance()->purchases.get(); }
    static MobileAnalytics* getAnalytics() { return getInstance()->analytics.get(); }
    static MobileFirebase* getFirebase() { return getInstance()->firebase.get(); }
    static MobileNotifications* getNotifications() { return getInstance()->notifications.get(); }
    static MobileSocialConnector* getSocialConnector() { return getInstance()->socialConnector.get(); }
    static MobileAdvertising* getAdvertising() { return getInstance()->advertising.get(); }
    static MobileGooglePlayGames* getGooglePlayGames() { return getInstance()->googlePlayGames.get(); }
    static Support* getSupport() { return getInstance()->support.get(); }

    // The extension of a kind of `MobileAnesType`, or none where this build or device lacks it.
    static EventDispatcher* getAne(const std::string& kind);

    // The player reaches a new level.
    static void onLevelUp(int levelId);

    // Asks whether it may notify, and then opens the next window, which may be none. Resolved when that
    // closes.
    static bool needShowPushNotificationsWindow();
    Promise<> showPushNotificationsWindow(std::function<Ref<CommonWindow>()> next);
    static bool needShowRateUs();
    Promise<> showRateUs();

    // The stages of the application's life. Only the first completed load brings `onResourcesLoaded`, later
    // ones `updateAppProducts`.
    void onAppStart();
    void onPreloaderStarted();
    void onUserInfoLoaded(const Profile& profile);
    void onGameStart();
    void onResourcesLoaded();
    void updateAppProducts();
    void onActivate();
    void onDeactivate();
    void onExiting();

    // Covers the screen while there is nothing to show
    void addSplashScreen();
    void removeSplashScreen();

    void dispose() override;

protected:
    void onMade() override;
    ~Mobile() override;

private:
    template <typename... Arguments>
    void tellPackages(void (AbstractMobilePackage::*hook)(Arguments...),
                      std::type_identity_t<Arguments>... arguments);
    void pauseDisplay();
    void resumeDisplay();
    void planExit();

    Ref<MobileParams> params;
    MobileServerSettings serverSettings;
    Ref<MobileUtils> utils = make<MobileUtils>();
    MobileDeviceInfo deviceInfo;
    // By kind. They are made together, for the first that is asked for.
    std::optional<std::map<std::string, Ref<EventDispatcher>>> anes;

    Ref<MobileSystemUtils> systemUtils;
    Ref<MobileInAppProducts> inAppProducts;
    Ref<MobilePurchases> purchases;
    Ref<MobileAnalytics> analytics;
    Ref<MobileFirebase> firebase;
    Ref<MobileNotifications> notifications;
    Ref<MobileSocialConnector> socialConnector;
    Ref<MobileAdvertising> advertising;
    Ref<MobileGooglePlayGames> googlePlayGames;
    Ref<Support> support;
    std::vector<Ref<AbstractMobilePackage>> packages;

    Ref<SplashScreen> splashScreen;
    TweenHandle noActiveTween;
};

}
