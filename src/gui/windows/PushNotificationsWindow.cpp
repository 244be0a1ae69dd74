#include "gui/windows/PushNotificationsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<PushNotificationsWindow> PushNotificationsWindow::of(Callback<>, Callback<> onDeny)
{
    notBuiltYet("PushNotificationsWindow.of", onDeny);
    return nullptr;
}

}
