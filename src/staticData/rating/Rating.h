#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The weekly boards with their prizes.
class Rating : public Counted {
public:
    explicit Rating(const Value& records);
};

}
