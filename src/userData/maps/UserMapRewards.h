#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// Which chest a won level gives.
class UserMapRewards : public Disposable {
public:
    void update(const Value& rewards);

    // -1 before the server told it.
    int getChestType() const { return chestType; }

private:
    int chestType = -1;
};

}
