#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"
#include "staticData/quests/Quest.h"

namespace quenbrook {

// All quests by id, with their tasks.
class Quests : public Counted {
public:
    Quests(const Value& tasks, const Value& records);

    Quest* getById(int id) const;
};

}
