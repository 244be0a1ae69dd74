#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class UserData : public Disposable {
protected:
    void onMade() override;
};

}
