#include "gui/quests/TaskWays.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Area.h"
#include "staticData/items/Items.h"
#include "staticData/monsters/Monster.h"
#include "staticData/monsters/MonsterGroup.h"
#include "staticData/quests/Task.h"
#include "staticData/shop/ShopItem.h"
#include "userData/UserData.h"
#include "userData/areas/UserAreas.h"
#include "userData/items/UserItems.h"
#include "userData/monsters/UserMonsters.h"

namespace quenbrook {

namespace {

// None where the task is about something else.
Item* itemToGet(const Task& task)
{
    switch (task.getType()) {
    case TaskType::FIND_ITEM:
    case TaskType::PVP_FIND_ITEM:
    case TaskType::PVP_FIND_PVE_ITEM:
    case TaskType::FIND_ITEM_ON_MAP:
    case TaskType::COLLECT_ITEMS:
    case TaskType::MONSTER_ITEMS:
    case TaskType::COLLECT_ITEMS_ON_MAP:
        return task.getNeedItem();
    default:
        return nullptr;
    }
}

const MonsterGroup* monsterGroup(const Task& task)
{
    return task.getNeedMonster() ? task.getNeedMonster()->getGroup() : task.getNeedMonsterGroup();
}

}

Collection* TaskWays::collection(const Task& task)
{
    const Item* item = itemToGet(task);
    return item ? item->getResultOfCollection() : nullptr;
}

Item* TaskWays::itemToBuy(const Task& task)
{
    Item* item = itemToGet(task);
    if (!item || item->getResultOfCollection() || !item->canBuy())
        return nullptr;
    const ItemCount* price = item->getPrices().front()->getPrice();
    return price && price->getItem() != Game::getStaticData()->getItems()->getMoney1Item() ? item : nullptr;
}

bool TaskWays::needsMonster(const Task& task)
{
    return task.getType() == TaskType::MONSTER ||
           (task.getType() == TaskType::MONSTER_ITEMS && task.getNeedItem());
}

UserArea* TaskWays::monsterArea(const Task& task)
{
    const MonsterGroup* group = monsterGroup(task);
    if (!group)
        return nullptr;
    for (const Ref<Area>& area : group->getMonsterAreas())
        if (UserArea* userArea = Game::getUser()->getAreas()->getById(area->getId());
            userArea && userArea->isEnabled())
            return userArea;
    return nullptr;
}

UserMonster* TaskWays::monster(const Task& task)
{
    const UserArea* area = monsterArea(task);
    if (!area)
        return nullptr;
    const UserMonsters& monsters = *Game::getUser()->getMonsters();
    const int areaId = area->getArea()->getId();
    return task.getNeedMonster() ? monsters.getMonsterOnMap(areaId, task.getNeedMonster()->getId())
                                 : monsters.getMonsterOnMapByGroup(areaId, *task.getNeedMonsterGroup());
}

bool TaskWays::hasItem(const Task& task)
{
    return task.getNeedItem() && Game::getUser()->getItems()->getCount(task.getNeedItem()) > 0;
}

}
