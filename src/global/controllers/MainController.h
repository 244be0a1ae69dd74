#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MainController : public Disposable {
protected:
    void onMade() override;
};

}
