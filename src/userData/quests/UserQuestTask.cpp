#include "userData/quests/UserQuestTask.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

MapMode* UserQuestTask::getNeedMode() const
{
    notBuiltYet("UserQuestTask.getNeedMode");
    return nullptr;
}

int UserQuestTask::getQuestGroupId() const
{
    notBuiltYet("UserQuestTask.getQuestGroupId");
    return 0;
}

void UserQuestTask::addToLevelStart(const Value&) const
{
    notBuiltYet("UserQuestTask.addToLevelStart");
}

}
