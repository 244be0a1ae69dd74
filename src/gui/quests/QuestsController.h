#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"
#include "userData/quests/UserQuest.h"
#include <vector>

namespace quenbrook {

class QuestIcon;

class UserMap;
class UserMonster;

class QuestsController : public Disposable {
public:
    void onIconClick(QuestIcon& icon);
    Promise<> autoCompleteQuests(bool needLevelUpCheck = true);
    Promise<std::vector<Ref<UserQuest>>> activateQuestByUserMap(UserMap& userMap);
    Promise<std::vector<Ref<UserQuest>>> activateQuestByUserMonster(UserMonster& userMonster);
};

}
