#include "staticData/quests/Quests.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Quests::Quests(const Value&, const Value&)
{
    notBuiltYet("Quests");
}

Quest* Quests::getById(int) const
{
    notBuiltYet("Quests.getById");
    return nullptr;
}

}
