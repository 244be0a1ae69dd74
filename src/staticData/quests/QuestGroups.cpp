#include "staticData/quests/QuestGroups.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

QuestGroups::QuestGroups(const Value&)
{
    notBuiltYet("QuestGroups");
}

}
