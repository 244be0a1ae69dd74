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

void UserQuests::addParamsToMapStart(const UserMap*, const UserMonster*, const Value&) const
{
    notBuiltYet("UserQuests.addParamsToMapStart");
}

void UserQuests::addParamsToMapEndQuery(const UserMap&, int, const Value&) const
{
    notBuiltYet("UserQuests.addParamsToMapEndQuery");
}

void UserQuests::addParamsToAttackMonsterQuery(int, const Value&) const
{
    notBuiltYet("UserQuests.addParamsToAttackMonsterQuery");
}

void UserQuests::addParamsToPhenomenQuery(const UserMap&, const Value&) const
{
    notBuiltYet("UserQuests.addParamsToPhenomenQuery");
}

void UserQuests::addParamsToChangeMode(const Value&) const
{
    notBuiltYet("UserQuests.addParamsToChangeMode");
}

void UserQuests::addParamsToItemUseQuery(const Item&, const Value&) const
{
    notBuiltYet("UserQuests.addParamsToItemUseQuery");
}

void UserQuests::addParamsToItemBuyQuery(const Item&, const Value&) const
{
    notBuiltYet("UserQuests.addParamsToItemBuyQuery");
}

void UserQuests::addParamsToChargeCollectionQuery(int, const Value&) const
{
    notBuiltYet("UserQuests.addParamsToChargeCollectionQuery");
}

void UserQuests::addParamsToPlayLottery(const Value&) const
{
    notBuiltYet("UserQuests.addParamsToPlayLottery");
}

void UserQuests::addParamsToGetOfferChestQuery(const Value&) const
{
    notBuiltYet("UserQuests.addParamsToGetOfferChestQuery");
}

void UserQuests::update(const Value&, bool)
{
    notBuiltYet("UserQuests.update");
}

void UserQuests::updateFinished(const Value&)
{
    notBuiltYet("UserQuests.updateFinished");
}

void UserQuests::onGetItem(int, int)
{
    notBuiltYet("UserQuests.onGetItem");
}

}
