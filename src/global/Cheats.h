#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Cheats : public Disposable {
protected:
    void onMade() override;
};

}
