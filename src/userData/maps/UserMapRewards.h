#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The chest that fills as maps are won.
class UserMapRewards : public Disposable {
public:
    void update(const Value& rewards);
};

}
