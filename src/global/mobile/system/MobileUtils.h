#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MobileUtils : public Disposable {
public:
    void clickBackButton();
    bool isIPhoneXVariant() const;
    double getIphoneSafeAreaLeft() const;
    double getIphoneSafeAreaRight() const;
    double getContainerScale() const;
};

}
