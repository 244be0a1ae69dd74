#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// How often and how well the player won each map.
class UserMapStats : public Disposable {
public:
    void update(const Value& maps);
};

}
