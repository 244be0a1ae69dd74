#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "mobile/ane/frame/CallbacksController.h"

namespace quenbrook {

class Firebase;

// Messages from outside, and what an analytics service hears of the player.
class MobileFirebase : public AbstractMobilePackage {
public:
    MobileFirebase();

    // "" until the device has told it.
    const std::string& advertisingId() const { return advertId; }

    // Told to the analytics
    void onLevelup(int levelId);
    void onLevelWin(int levelId, int userMapId);
    // Of levels begun, as the server counts them.
    void onChangeMapStartCount(int count);
    void sendCustomEvent(const std::string& name, const Value& data);

    // Lets the player send somebody a link to the game.
    void invite(AneHandler success = {}, AneHandler fail = {});
    // Asks the player, as iOS does it; elsewhere nothing happens and neither is called.
    void registerForPushNotification(Callback<> success = {}, Callback<> fail = {});

    void onAppStart() override;
    void onGameStart() override;
    void onActivate() override;

protected:
    ~MobileFirebase() override;

private:
    void send(const std::string& event, const Value& params = Value::record());
    void sendRetention();

    void forgetTokenOfOthers();
    void askForToken();
    void onToken(const Value& answer);
    void askForAdvertId();
    void onAdvertId(const Value& answer);

    // Whether a notification opened the game, which the server wants to know
    void checkNotification(Callback<> onChecked = {});
    void reportNotification();

    Ref<Firebase> firebase;
    std::string token;
    std::string tokenOwner;
    std::string advertId;
    Value openedNotification;
};

}
