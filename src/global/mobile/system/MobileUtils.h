#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MobileUtils : public Disposable {
public:
    void clickBackButton();
};

}
