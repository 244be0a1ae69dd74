#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MobileSystemUtils : public Disposable {
public:
    void rateAppForced();
};

}
