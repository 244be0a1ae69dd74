#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MobileSocialConnector : public Disposable {
public:
    void showMobileCodeWindow();
    void showMobileChooseWindow();
};

}
