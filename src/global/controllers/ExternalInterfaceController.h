#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

// The client's side of a web page around it. Phones and desktops have none: there nothing hears these calls.
class ExternalInterfaceController : public Disposable {
public:
    static void flashReady() {}
    void onPreloaderLoad() {}
    void onGameStart() {}
};

}
