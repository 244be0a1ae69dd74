#pragma once

#include "platform/base/Disposable.h"

#include <string>
#include <vector>

namespace quenbrook {

class UserBuff;

class BuffsController : public Disposable {
public:
    // Those that the HUD shows, in its order.
    static std::vector<UserBuff*> getActiveBuffs();
    // Those of a type of items, to be used.
    void showWindow(const std::string& type);

protected:
    void onMade() override;
};

}
