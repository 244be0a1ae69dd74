#pragma once

#include "platform/base/Event.h"
#include "platform/base/Value.h"

namespace quenbrook {

// What the device tells of notifications and of its rating prompt.
struct PushNotificationEvent : Event {
    static constexpr auto PERMISSION_GIVEN_WITH_TOKEN_EVENT = "permissiongivenwithtokenevent";
    static constexpr auto PERMISSION_REFUSED_EVENT = "permissionRefusedEvent";
    // These carry the notification as parameters.
    static constexpr auto COMING_FROM_NOTIFICATION_EVENT = "comingFromNotificationEvent";
    static constexpr auto APP_STARTING_FROM_NOTIFICATION_EVENT = "startingFromNotificationEvent";
    static constexpr auto APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION_EVENT =
        "BroughtToForegroundFromNotificationEvent";
    static constexpr auto APP_STARTED_IN_BACKGROUND_FROM_NOTIFICATION_EVENT =
        "StartedInBackgroundFromNotificationEvent";
    static constexpr auto NOTIFICATION_RECEIVED_WHEN_IN_FOREGROUND_EVENT =
        "NotificationReceivedWhenInForegroundEvent";
    static constexpr auto NOTIFICATION_SETTINGS_ENABLED = "notificationSettingsEnabled";
    static constexpr auto NOTIFICATION_SETTINGS_DISABLED = "notificationSettingsDisabled";
    // {result}, one of the choices below
    static constexpr auto RATE_APP_EVENT = "RateAppEvent";

    static constexpr int RATE_APP_NOT_OPENED = 0;
    static constexpr int RATE_APP_CHOICE_RATE = 1;
    static constexpr int RATE_APP_CHOICE_LATER = 2;
    static constexpr int RATE_APP_CHOICE_NEVER = 3;

    explicit PushNotificationEvent(std::string type) : Event(std::move(type)) {}

    std::string token;
    std::string errorCode;
    std::string errorMessage;
    Value parameters;
};

}
