#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class FortuneWheelController : public Disposable {
public:
    void showWindow();

protected:
    void onMade() override;
};

}
