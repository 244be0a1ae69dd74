#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class QuestsController : public Disposable {
protected:
    void onMade() override;
};

}
