#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class ExternalInterfaceController : public Disposable {
protected:
    void onMade() override;
};

}
