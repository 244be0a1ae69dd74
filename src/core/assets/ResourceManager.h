#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class ResourceManager : public Disposable {
protected:
    void onMade() override;
};

}
