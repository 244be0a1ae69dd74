#pragma once

#include "mobile/ane/frame/AneWrapper.h"

namespace quenbrook {

// Messages from outside, analytics and invitations. Without the extension nothing happens and no handler is
// called.
class Firebase : public AneWrapper {
public:
    static Ref<Firebase> getInstance();

    Firebase() : AneWrapper("Firebase", "com.korvani.libs.ane.AirFirebase", true) {}

    // Who hears of a new token, and of a message that arrives while the game runs.
    void init(AneHandler onTokenRefresh, AneHandler onMessageReceive);
    void sendAnalyticsEvent(const std::string& eventId, const Value& params);

    // {"token"}; {"advertId"}
    void fcmGetToken(AneHandler success, AneHandler error = {});
    void getAdvertId(AneHandler success, AneHandler error = {});
    // Makes the channel for notifications. Its answer holds the one that opened the game, marked by "type".
    void fcmCheckOnCreate(const std::string& channelId, const std::string& channelName, AneHandler success,
                          AneHandler error = {});
    void fcmSubscribeToTopic(const std::string& topic, AneHandler success = {}, AneHandler error = {});
    // Asks the player, as iOS does it; nothing elsewhere.
    void registerPush(AneHandler success = {}, AneHandler error = {});

    struct Invitation {
        std::string title;
        std::string message;
        std::string deepLink;
        std::string imageUrl;
        std::string actionLabel;
    };
    void invite(const Invitation& invitation, AneHandler success = {}, AneHandler error = {});
    void checkInvite(AneHandler success, AneHandler error = {});

protected:
    void onMade() override;
    void onNews(const std::string& code, const std::optional<std::string>& level) override;

private:
    void request(std::string_view function, ExtensionArguments arguments, AneHandler success,
                 AneHandler error);

    AneHandler onTokenRefreshCallback;
    AneHandler onMessageReceiveCallback;
};

}
