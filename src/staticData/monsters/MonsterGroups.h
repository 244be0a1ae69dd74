#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// Kinds of monsters, each at home in one land.
class MonsterGroups : public Counted {
public:
    explicit MonsterGroups(const Value& records);
};

}
