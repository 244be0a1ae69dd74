#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class InventoryController : public Disposable {
protected:
    void onMade() override;
};

}
