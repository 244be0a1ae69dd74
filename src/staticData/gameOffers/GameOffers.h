#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The records behind time-limited offers.
class GameOffers : public Counted {
public:
    explicit GameOffers(const Value& records);
};

}
