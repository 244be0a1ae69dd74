#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

// The client's side of a web page around it. Without one nothing hears these calls.
class ExternalInterfaceController : public Disposable {
public:
    // The display is there.
    static void flashReady();
    void onPreloaderLoad();
    void onGameStart() {}
    void showLikeUs();
    void hideLikeUs();

protected:
    void onMade() override;
};

}
