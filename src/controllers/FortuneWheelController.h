#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class FortuneWheelController : public Disposable {
protected:
    void onMade() override;
};

}
