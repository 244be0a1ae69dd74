#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class ChangeModeController : public Disposable {
protected:
    void onMade() override;
};

}
