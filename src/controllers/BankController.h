#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class BankController : public Disposable {
protected:
    void onMade() override;
};

}
