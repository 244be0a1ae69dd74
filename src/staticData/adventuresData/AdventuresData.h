#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// Adventures: a chest at the end of a line of quests.
class AdventuresData : public Counted {
public:
    explicit AdventuresData(const Value& records);
};

}
