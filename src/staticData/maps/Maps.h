#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The places of the world map.
class Maps : public Counted {
public:
    explicit Maps(const Value& records);
};

}
