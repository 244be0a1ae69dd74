#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class BuffsController : public Disposable {
protected:
    void onMade() override;
};

}
