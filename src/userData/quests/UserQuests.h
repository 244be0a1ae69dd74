#pragma once

#include "platform/base/Callback.h"

#include <vector>

namespace quenbrook {

class Item;
class Quest;
class UserMap;
class UserMonster;
class UserQuest;
class UserQuestTask;
class Value;

// The player's quest book.
class UserQuests : public Counted {
public:
    // The first quest with an unfinished task that needs the item, or none.
    Quest* hasItemInActiveTasks(const Item& item) const;

    // The first task that needs this, or none.
    UserQuestTask* getTaskByMap(const UserQuest& userQuest, const UserMap& userMap) const;
    UserQuestTask* getTaskByMonster(const UserQuest& userQuest, const UserMonster& userMonster) const;
    UserQuestTask* getTaskByType(int type) const;

    // The player's state takes the reply over only with `userDataChange`.
    void questEnd(const std::vector<int>& questGroupIds, bool userDataChange, Callback<const Value&> onReply);
};

}
