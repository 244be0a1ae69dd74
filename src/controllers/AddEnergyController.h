#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class AddEnergyController : public Disposable {
public:
    void showWindow(int need = 0);
};

}
