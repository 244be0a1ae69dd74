#pragma once

#include "gui/components/ShadeWindow.h"
#include "platform/base/Run.h"

namespace quenbrook {

class PushNotificationsWindow : public ShadeWindow {
public:
    // Once in a run is enough.
    inline static const PerRun<bool> WAS_SHOWED;

    // Its buttons don't close it.
    static Ref<PushNotificationsWindow> of(Callback<> onGrant, Callback<> onDeny = {});
};

}
