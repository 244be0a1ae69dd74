#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Friends : public Disposable {
protected:
    void onMade() override;
};

}
