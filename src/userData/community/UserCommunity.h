#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The player's community and what waits for an answer there.
class UserCommunity : public Disposable {
public:
    void updateUserCommunity(const Value& data, bool needDispatch);
};

}
