#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "mobile/ane/pushNotification/DeviceInfo.h"

#include <string>

namespace quenbrook {

class PushNotification;

// The device's own facilities. Where they are missing, reading gives the least and writing does nothing.
class MobileSystemUtils : public AbstractMobilePackage {
public:
    MobileSystemUtils();

    // Texts that outlive the application, by the names of `MobileSystemSettingsKeys`. What was never saved
    // is "".
    std::string getSettings(const std::string& key) const;
    void saveSettings(const std::string& key, const std::string& value);
    void saveSettingsDelta(const std::string& key, int delta);
    void clearSettings();
    // The player, for other applications of the maker.
    void saveUid();

    // The system's rating prompt, and the store's page at once
    void showRateApp();
    void rateAppForced();

    // Who led the player to the store, or "".
    std::string getReferrer() const { return referrer; }
    // Tells this device from others, or "".
    std::string getIDFAorMAC() const;
    std::string getLanguage() const;
    double getTotalMemory() const;
    // Hides Android's own bars.
    void nativeFullScreen();
    // The level of Android's interface, or -1.
    int getAndroidSDKVersion() const;
    DeviceInfo getDeviceInfo() const;
    // Whether this device can play adverts that are videos.
    bool isAvailableVideoPlayer() const;
    void printDeviceInfo() const;

    void onAppStart() override;
    void onPreloaderStarted() override { readReferrer(); }
    void onResourcesLoaded() override;
    void onGameStart() override { saveUid(); }
    void onActivate() override { saveUid(); }

protected:
    void onMade() override;
    ~MobileSystemUtils() override;

private:
    void readReferrer();

    Ref<PushNotification> ane;
    std::string referrer;
};

}
