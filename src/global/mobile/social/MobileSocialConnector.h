#pragma once

#include "global/mobile/AbstractMobilePackage.h"

#include <string>

namespace quenbrook {

class AccountLinking;
class MapPreloader;

// Links the game's account with one outside the game.
class MobileSocialConnector : public AbstractMobilePackage {
public:
    MobileSocialConnector();

    // All ways there are.
    void showMobileChooseWindow();
    // Takes the code of another device.
    void showMobileCodeDeviceWindow();
    // Shows this account's own code.
    static void showMobileCodeWindow();

    // "msvk", "msfb" or "mscode", whose code is the token of its adapter. The phone's games service brings
    // its player in place of a login.
    void connect(const std::string& network, const std::string& gamesPlayer = {});
    void loginToGooglePlayGames(const std::string& gamesPlayer);
    // The game on this device stays as it is.
    void disconnect();

protected:
    ~MobileSocialConnector() override;

private:
    Ref<AccountLinking> linking;
    Ref<MapPreloader> curtain;
};

}
