#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The weekly tops and the player's place in them.
class UserRating : public Disposable {
public:
    void update(const Value& reply);
};

}
