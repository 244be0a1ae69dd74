#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class CollectionsController : public Disposable {
protected:
    void onMade() override;
};

}
