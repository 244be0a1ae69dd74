#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class GameChecks : public Disposable {
protected:
    void onMade() override;
};

}
