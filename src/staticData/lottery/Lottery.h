#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The fortune wheel: its ticket, its price and its jackpot.
class Lottery : public Counted {
public:
    explicit Lottery(const Value& records);
};

}
