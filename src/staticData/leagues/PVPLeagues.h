#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The leagues of duels.
class PVPLeagues : public Counted {
public:
    explicit PVPLeagues(const Value& records);
};

}
