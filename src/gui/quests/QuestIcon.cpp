#include "gui/quests/QuestIcon.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

UserQuest* QuestIcon::getUserQuest() const
{
    notBuiltYet("QuestIcon.getUserQuest");
    return nullptr;
}

}
