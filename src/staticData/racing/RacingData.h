#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The leagues of races between communities.
class RacingData : public Counted {
public:
    explicit RacingData(const Value& records);
};

}
