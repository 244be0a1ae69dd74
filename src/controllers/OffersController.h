#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class OffersController : public Disposable {
protected:
    void onMade() override;
};

}
