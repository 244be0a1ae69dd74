#pragma once

#include "global/mobile/AbstractMobilePackage.h"

#include <string>

namespace quenbrook {

// Links the game's account with one outside the game.
class MobileSocialConnector : public AbstractMobilePackage {
public:
    // All ways there are.
    void showMobileChooseWindow();
    // Takes the code of another device.
    void showMobileCodeDeviceWindow();
    // Shows this account's own code.
    static void showMobileCodeWindow();

    // "msvk", "msfb" or "mscode", whose code is the token of its adapter.
    void connect(const std::string& network);
    void disconnect();
};

}
