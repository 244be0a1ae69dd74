#include "userData/monsters/UserMonster.h"

#include "core/Game.h"
#include "staticData/areas/Area.h"
#include "staticData/monsters/Monster.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

UserMonster::UserMonster(int placeId, Ref<Area> area, Ref<Monster> monster, int healthLeft)
    : placeId(placeId), area(std::move(area)), monster(std::move(monster)), healthLeft(healthLeft)
{
}

UserMonster::~UserMonster() = default;

int UserMonster::getMonsterId() const
{
    return monster->getId();
}

int UserMonster::getAreaId() const
{
    return area->getId();
}

int UserMonster::getHealth() const
{
    return monster->getMaxHealth() - healthLeft;
}

bool UserMonster::isEnoughResources(bool isFriend) const
{
    return std::ranges::all_of(monster->getNeedItemCounts(isFriend), [](const Ref<ItemCount>& need) {
        return Game::getUser()->getItems()->getCount(need->getItem()) >= need->getCount();
    });
}

}
