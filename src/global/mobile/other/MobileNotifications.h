#pragma once

#include "global/mobile/AbstractMobilePackage.h"

namespace quenbrook {

class MobileNotifications : public AbstractMobilePackage {
public:
    bool isRegisteredForRemoteNotifications() const;
    // Asks the player, as the system does it.
    void registerForRemoteNotification();
};

}
