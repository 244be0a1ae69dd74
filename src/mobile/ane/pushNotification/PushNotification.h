#pragma once

#include "mobile/ane/pushNotification/AndroidFullScreen.h"
#include "mobile/ane/pushNotification/ApplicationSettings.h"
#include "mobile/ane/pushNotification/DeviceInfo.h"
#include "platform/base/EventDispatcher.h"

#include <vector>

namespace quenbrook {

struct StatusEvent;

// A notification that the device shows by itself.
struct LocalNotification {
    static constexpr int RECURRENCE_NONE = 0;
    static constexpr int RECURRENCE_DAILY = 1;
    static constexpr int RECURRENCE_WEEK = 2;
    static constexpr int RECURRENCE_MONTH = 3;
    static constexpr int RECURRENCE_YEAR = 4;

    std::string message = {};
    int64_t timestamp = 0; // in seconds
    std::string title = {};
    int recurrenceType = RECURRENCE_NONE;
    // The device has one notification with the id 0, which takes only what stands above.
    int id = 0;
    std::optional<std::string> deepLinkPath = {};
    // Names of Android's resources, and RGB colours
    std::optional<std::string> largeIcon = {};
    std::optional<std::string> smallIcon = {};
    int color = 0x7CDD2D;
    int lightColor = 0x00FF00;
    std::optional<std::string> group = {};
    std::optional<std::string> sound = {};
    std::optional<std::string> background = {};
};

// The extension with the device's own facilities. Off the phone every operation answers as a plain device
// would. What the device tells of notifications comes as `PushNotificationEvent`.
class PushNotification : public EventDispatcher {
public:
    static constexpr auto STORE_ORIGINAL = "original";
    static constexpr auto STORE_AMAZON = "amazon";

    // Of Android's system log.
    enum class LogLevel { Info, Debug, Error };

    // What the prompt asks, and its three buttons.
    struct RateTexts {
        std::string title;
        std::string message;
        std::string rateNow;
        std::string rateLater;
        std::string rateNever;
    };

    static Ref<PushNotification> getInstance();

    // Notifications: what the player allows, and those that the device shows by itself
    bool notificationsEnabled() const { return flag("getNotificationsEnabled"); }
    bool canSendUserToSettings() const { return flag("getCanSendUserToSettings"); }
    void openDeviceNotificationSettings() { call("openDeviceNotificationSettings"); }
    // The token, or the refusal, is told later.
    void registerForPushNotification(const std::optional<std::string>& projectId = {});
    void setBadgeNumberValue(int value) { call("setBadgeNb", {value}); }
    void setIsAppInForeground(bool value) { call("setIsAppInForeground", {value}); }
    void sendLocalNotification(const LocalNotification& notification);
    void cancelLocalNotification(int id = 0);
    void cancelAllLocalNotifications() { call("cancelAllLocalNotifications"); }
    // The one that started the application, if one did.
    void addListenerForStarterNotifications(const Listener& listener);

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

    // Whether Android grants them all, and asking the player for them
    bool checkAppPermission(const std::vector<std::string>& permissions) const;
    void getAppPermissions(const std::vector<std::string>& permissions);
    void systemLog(const std::string& message, LogLevel level = LogLevel::Info);

    ApplicationSettings& getApplicationSettings() { return *settings; }
    AndroidFullScreen& getAndroidFullScreen() { return *fullScreen; }

protected:
    void onMade() override;
    ~PushNotification() override;

private:
    Value call(const char* function, std::vector<Value> arguments = {}) const;
    // Does nothing elsewhere.
    Value callAndroid(const char* function, std::vector<Value> arguments = {}) const;
    bool flag(const char* function) const;
    void onStatus(const StatusEvent& event);

    // None off the phone and where the system refused it.
    Ref<ExtensionContext> context;
    std::optional<ApplicationSettings> settings;
    Ref<AndroidFullScreen> fullScreen;
    std::optional<int> sdkVersion;
    std::optional<DeviceInfo> deviceInfo;
};

}
