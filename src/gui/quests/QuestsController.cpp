#include "gui/quests/QuestsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Promise<> QuestsController::autoCompleteQuests(bool needLevelUpCheck)
{
    notBuiltYet("QuestsController.autoCompleteQuests");
    return Promise<>::resolved();
}

Promise<std::vector<Ref<UserQuest>>> QuestsController::activateQuestByUserMap(UserMap& userMap)
{
    notBuiltYet("QuestsController.activateQuestByUserMap");
    return Promise<std::vector<Ref<UserQuest>>>::resolved();
}

Promise<std::vector<Ref<UserQuest>>> QuestsController::activateQuestByUserMonster(UserMonster& userMonster)
{
    notBuiltYet("QuestsController.activateQuestByUserMonster");
    return Promise<std::vector<Ref<UserQuest>>>::resolved();
}

void QuestsController::onIconClick(QuestIcon& icon)
{
    notBuiltYet("QuestsController.onIconClick");
}

}
