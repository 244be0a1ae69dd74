#include "userData/quests/UserQuests.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Quest* UserQuests::hasItemInActiveTasks(const Item&) const
{
    notBuiltYet("UserQuests.hasItemInActiveTasks");
    return nullptr;
}

UserQuestTask* UserQuests::getTaskByMap(const UserQuest&, const UserMap&) const
{
    notBuiltYet("UserQuests.getTaskByMap");
    return nullptr;
}

UserQuestTask* UserQuests::getTaskByMonster(const UserQuest&, const UserMonster&) const
{
    notBuiltYet("UserQuests.getTaskByMonster");
    return nullptr;
}

UserQuestTask* UserQuests::getTaskByType(int) const
{
    notBuiltYet("UserQuests.getTaskByType");
    return nullptr;
}

void UserQuests::questEnd(const std::vector<int>&, bool, Callback<const Value&>)
{
    notBuiltYet("UserQuests.questEnd");
}

}
