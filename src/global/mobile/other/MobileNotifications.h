#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "global/mobile/other/MobileNotification.h"
#include "platform/base/Callback.h"
#include "platform/base/Run.h"

namespace quenbrook {

class PushNotification;
struct PushNotificationEvent;

// Counts the starts of the game, registers iOS devices for messages from outside, and leaves notifications
// with the device while the player is away. Only the local mobile build leaves any.
class MobileNotifications : public AbstractMobilePackage {
public:
    // None is defined yet.
    inline static const PerRun<std::vector<MobileNotification>> allNotifications;

    // Moves them out of the night and thins them out: one in ten seconds, none sooner than that.
    static std::vector<MobileNotificationSchedule>
    createConcreteSchedules(std::vector<MobileNotificationSchedule> schedules);

    MobileNotifications();

    bool isRegisteredForRemoteNotifications() const;
    // Asks the player, as the system does it. Other systems than iOS ask nothing and call neither.
    void registerForRemoteNotification(Callback<> success = {}, Callback<> fail = {});

    void registerNotifications();
    void clearNotifications();

    // On this device, ever.
    int getStartGameCount() const;

    void onResourcesLoaded() override;
    void onGameStart() override;
    void onActivate() override { clearNotifications(); }
    void onDeactivate() override { registerNotifications(); }

protected:
    void onMade() override;
    ~MobileNotifications() override;

private:
    bool hasDeviceNotifications() const;
    void listenForOpened();
    void onOpened(const PushNotificationEvent& event);
    void countStart();

    // Of the local mobile build only.
    Ref<PushNotification> device;
};

}
