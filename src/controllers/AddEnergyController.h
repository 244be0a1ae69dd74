#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class AddEnergyController : public Disposable {
protected:
    void onMade() override;
};

}
