#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// Limits and prices of communities.
class CommunitiesData : public Counted {
public:
    explicit CommunitiesData(const Value& records);
};

}
