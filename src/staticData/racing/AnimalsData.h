#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The pets that run in races.
class AnimalsData : public Counted {
public:
    explicit AnimalsData(const Value& records);
};

}
