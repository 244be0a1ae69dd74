#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// Lines of quests.
class QuestGroups : public Counted {
public:
    explicit QuestGroups(const Value& records);
};

}
