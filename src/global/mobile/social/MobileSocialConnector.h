#pragma once

#include "global/mobile/AbstractMobilePackage.h"

namespace quenbrook {

class MobileSocialConnector : public AbstractMobilePackage {
public:
    void showMobileCodeWindow();
    void showMobileChooseWindow();
};

}
