#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The player's league and fights.
class UserPVPData : public Disposable {
public:
    void update(const Value& user);
    bool hasCoinsForPlay() const;
};

}
