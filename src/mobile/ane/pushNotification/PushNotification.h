#pragma once

#include "mobile/ane/pushNotification/ApplicationSettings.h"
#include "mobile/ane/pushNotification/DeviceInfo.h"
#include "platform/base/EventDispatcher.h"

namespace quenbrook {

// The extension with the device's own facilities. Off the phone every operation answers as a plain device
// would.
class PushNotification : public EventDispatcher {
public:
    static constexpr auto STORE_ORIGINAL = "original";

    // What the prompt asks, and its three buttons.
    struct RateTexts {
        std::string title;
        std::string message;
        std::string rateNow;
        std::string rateLater;
        std::string rateNever;
    };

    static Ref<PushNotification> getInstance();

    // The store's rating prompt, and its page at once
    void rateApp(const std::string& appId, const RateTexts& texts, const std::string& store = STORE_ORIGINAL);
    void rateAppForced(const std::string& appId, const std::string& store = STORE_ORIGINAL);

    // The level of Android's interface, or -1.
    int getAndroidSDKVersion();
    const DeviceInfo& getDeviceInfo();
    // Advertising id, and who led the player to the store; none where the device doesn't tell.
    std::optional<std::string> getIDFAorMAC() const;
    std::optional<std::string> getReferrer() const;
    std::string getLanguage() const;
    double getTotalMemory() const;

    ApplicationSettings& getApplicationSettings() { return *settings; }

protected:
    void onMade() override;
    ~PushNotification() override;

private:
    // None off the phone and where the system refused it.
    Ref<ExtensionContext> context;
    std::optional<ApplicationSettings> settings;
    std::optional<int> sdkVersion;
    std::optional<DeviceInfo> deviceInfo;
};

}
