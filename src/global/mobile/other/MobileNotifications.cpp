#include "global/mobile/other/MobileNotifications.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool MobileNotifications::isRegisteredForRemoteNotifications() const
{
    notBuiltYet("MobileNotifications.isRegisteredForRemoteNotifications");
    return true;
}

void MobileNotifications::registerForRemoteNotification()
{
    notBuiltYet("MobileNotifications.registerForRemoteNotification");
}

}
