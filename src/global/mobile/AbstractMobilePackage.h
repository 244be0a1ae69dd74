#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Profile;

// One service of the phone. `Mobile` tells it of each stage of the application's life, in no order among the
// packages.
class AbstractMobilePackage : public Disposable {
public:
    virtual void onAppStart() {}
    virtual void onPreloaderStarted() {}
    virtual void onUserInfoLoaded(const Profile&) {}
    virtual void onResourcesLoaded() {}
    virtual void onGameStart() {}
    virtual void onActivate() {}
    virtual void onDeactivate() {}
    virtual void onExiting() {}
};

}
