#pragma once

#include "platform/base/Disposable.h"

#include <vector>

namespace quenbrook {

class UserBuff;

class BuffsController : public Disposable {
public:
    // Those that the HUD shows, in its order.
    static std::vector<UserBuff*> getActiveBuffs();

protected:
    void onMade() override;
};

}
