#include "userData/quests/UserQuests.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Quest* UserQuests::hasItemInActiveTasks(const Item&) const
{
    notBuiltYet("UserQuests.hasItemInActiveTasks");
    return nullptr;
}

}
