#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The places that the player has reached.
class UserAreas : public Disposable {
public:
    void update(const Value& area);
};

}
