#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class ShopController : public Disposable {
protected:
    void onMade() override;
};

}
