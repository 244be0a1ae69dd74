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

    // Tell the server which open tasks a request advances.
    void addParamsToMapStart(const UserMap* userMap, const UserMonster* monster,
                             const Value& arguments) const;
    void addParamsToMapEndQuery(const UserMap& userMap, int stars, const Value& arguments) const;
    void addParamsToAttackMonsterQuery(int monsterId, const Value& arguments) const;
    void addParamsToPhenomenQuery(const UserMap& userMap, const Value& arguments) const;
    void addParamsToChangeMode(const Value& arguments) const;
    void addParamsToItemUseQuery(const Item& item, const Value& arguments) const;
    void addParamsToItemBuyQuery(const Item& item, const Value& arguments) const;
    void addParamsToChargeCollectionQuery(int collectionId, const Value& arguments) const;
    void addParamsToPlayLottery(const Value& arguments) const;
    void addParamsToGetOfferChestQuery(const Value& arguments) const;

    // The player's state takes the reply over only with `userDataChange`.
    void questEnd(const std::vector<int>& questGroupIds, bool userDataChange, Callback<const Value&> onReply);

    // Replies. With force the quest book is looked through although there is no news.
    void update(const Value& quests, bool force = false);
    void updateFinished(const Value& quests);
    void onGetItem(int itemId, int count);
};

}
