#pragma once

#include "global/mobile/social/MobileSocialConnector.h"
#include "global/mobile/system/MobileSystemUtils.h"
#include "global/mobile/system/MobileUtils.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class CommonWindow;
class MobileAnalytics;
class MobileFirebase;
class Profile;
class UserMap;

// The phone's services: store, adverts, notifications, analytics.
class Mobile : public EventDispatcher {
public:
    // Made on first use.
    static Mobile* getInstance();

    static MobileUtils* getUtils() { return getInstance()->utils.get(); }
    static MobileSystemUtils* getSystemUtils() { return getInstance()->systemUtils.get(); }
    static MobileSocialConnector* getSocialConnector() { return getInstance()->socialConnector.get(); }
    static MobileAnalytics* getAnalytics();
    static MobileFirebase* getFirebase();
    // Whether the extension of this kind is there and sees a network.
    static bool isLowMemory();
    // Whether the player has signed in to the phone's games services.
    static bool isSignedToGames();
    static bool hasNetwork(const std::string& ane);
    // The help desk can be opened on this device.
    static bool isSupportAvailable();

    // Told to the games service and the analytics of the phone, where there are any
    static void onMonsterOut();
    static void onLevelWin(const UserMap& userMap, int levelId);
    static void onChargeCollection();
    static void onExpChanged();
    static void onLevelup(int level);
    static void onChangeMapStartCount(int count);
    void onUserInfoLoaded(const Profile& profile);

    // Asks whether it may notify, and then opens the next window, which may be none. Resolved when that
    // closes.
    Promise<> showPushNotificationsWindow(std::function<Ref<CommonWindow>()> next);
    Promise<> showRateUs();

    // What the start and the loading tell
    void onAppStart();
    void onPreloaderStarted();
    void onGameStart();
    void onResourcesLoaded();
    void updateAppProducts();
    void onActivate();
    void onDeactivate();
    void onExiting();

private:
    Ref<MobileUtils> utils = make<MobileUtils>();
    Ref<MobileSystemUtils> systemUtils = make<MobileSystemUtils>();
    Ref<MobileSocialConnector> socialConnector = make<MobileSocialConnector>();
};

}
