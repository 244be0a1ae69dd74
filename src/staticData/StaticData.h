#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class StaticData : public Disposable {
protected:
    void onMade() override;
};

}
