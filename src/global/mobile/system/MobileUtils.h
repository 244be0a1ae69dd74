#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

// What the screen's notch takes at either side, in stage units.
struct SafeArea {
    double left = 0;
    double right = 0;
};

class MobileUtils : public Disposable {
public:
    void clickBackButton();
    bool isIPhoneXVariant() const;
    double getIphoneSafeAreaLeft() const;
    double getIphoneSafeAreaRight() const;
    double getContainerScale() const;
    // Nothing on screens without a notch.
    SafeArea getSafeArea() const;

    // Shows the splash screen while the textures of a lost context are missing.
    void addTextureRestoreListeners();
    // Of the device's calendar. A later day has a larger number.
    int getDayNumber() const;
};

}
