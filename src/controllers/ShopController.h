#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class ShopController : public Disposable {
public:
    void showWindow(int bookmarkId = 0);
};

}
