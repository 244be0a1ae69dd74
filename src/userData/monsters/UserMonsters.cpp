#include "userData/monsters/UserMonsters.h"

#include "core/Game.h"
#include "global/GameChecks.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"
#include "staticData/items/Item.h"
#include "staticData/monsters/MonsterGroups.h"
#include "staticData/monsters/Monsters.h"

namespace quenbrook {

namespace {

void tellUpdated(const Ref<UserMonster>& userMonster)
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::MONSTER_UPDATED, userMonster));
}

}

UserMonsters::UserMonsters() = default;
UserMonsters::~UserMonsters() = default;

template <typename Test>
UserMonster* UserMonsters::first(int areaId, Test test) const
{
    for (const Ref<UserMonster>& visitor : all)
        if (visitor->getAreaId() == areaId && test(*visitor))
            return visitor.get();
    return nullptr;
}

UserMonster* UserMonsters::getMonsterOnPlace(int areaId, int placeId) const
{
    return first(areaId, [&](const UserMonster& visitor) { return visitor.getId() == placeId; });
}

UserMonster* UserMonsters::getMonsterOnMap(int areaId, int monsterId) const
{
    return first(areaId, [&](const UserMonster& visitor) { return visitor.getMonsterId() == monsterId; });
}

UserMonster* UserMonsters::getMonsterOnMapByGroup(int areaId, const MonsterGroup& group) const
{
    return first(areaId,
                 [&](const UserMonster& visitor) { return visitor.getMonster()->getGroup() == &group; });
}

std::vector<Ref<UserMonster>> UserMonsters::getAllByAreaId(int areaId) const
{
    std::vector<Ref<UserMonster>> result;
    for (const Ref<UserMonster>& visitor : all)
        if (visitor->getAreaId() == areaId)
            result.push_back(visitor);
    return result;
}

void UserMonsters::onKillMonster(UserMonster& userMonster)
{
    userMonster.setHealth(0);
    Utils::removeFromArray(all, &userMonster);
}

void UserMonsters::clearAreaMonster(int areaId)
{
    for (const Ref<UserMonster>& visitor : getAllByAreaId(areaId))
        onKillMonster(*visitor);
}

void UserMonsters::attackMonster(UserMonster& userMonster, bool isBuy, Callback<const Value&> callback)
{
    if (isBuy && !Game::getChecks()->enaughItem(userMonster.getMonster()->getBuyItem()))
        return;
    auto onReply = [this, userMonster = Ref(&userMonster), callback](const Value& reply) {
        onKillMonster(*userMonster);
        tellUpdated(userMonster);
        callback(reply);
    };
    Queries::attackMonsterRaw(userMonster, isBuy, Callback(this, onReply));
}

bool UserMonsters::wasMonstersOnArea(int areaId) const
{
    const Area* area = Game::getStaticData()->getAreas()->getById(areaId);
    return area && std::ranges::any_of(metGroups, [&](const auto& group) { return group->livesIn(*area); });
}

std::vector<Ref<Item>> UserMonsters::getCanFindNeedItemsOnArea(const Area& area) const
{
    std::vector<Ref<Item>> items;
    for (const Ref<Monster>& monster : Game::getStaticData()->getMonsters()->getByAreaId(area, &metGroups))
        for (const Ref<ItemCount>& need : monster->getNeedItemCounts())
            if (!need->getItem()->isBase())
                Utils::addIfNotExists(items, Ref(need->getItem()));
    return items;
}

std::string UserMonsters::getPossibleMonsterHint() const
{
    return join(split(Game::getStaticData()->getMonsters()->getPossibleMonsterHint(), "\n"), "<br>");
}

void UserMonsters::update(const Value& monsters, const Value& met)
{
    if (met.isSet()) {
        metGroups.clear();
        for (const std::string& id : split(met.toText(), ","))
            if (MonsterGroup* group = Game::getStaticData()->getMonsterGroups()->getById(Value(id).toInt()))
                metGroups.push_back(Ref(group));
    }
    for (const auto& [key, healthLeft] : monsters.entries())
        updateMonster(key, healthLeft.toInt());
}

// "area:place:monster"
void UserMonsters::updateMonster(const std::string& key, int healthLeft)
{
    const std::vector<std::string> ids = split(key, ":");
    if (ids.size() < 3)
        return log("[ERROR] no monster's key: " + key);
    const int areaId = Value(ids[0]).toInt();
    const int placeId = Value(ids[1]).toInt();
    const int monsterId = Value(ids[2]).toInt();

    Ref<UserMonster> present(getMonsterOnPlace(areaId, placeId));
    const bool isSame = present && present->getMonsterId() == monsterId;
    if (isSame)
        present->setHealth(healthLeft);
    if (present && (!isSame || present->isFull())) {
        onKillMonster(*present);
        tellUpdated(present);
    }
    if (isSame)
        return;

    Monster* monster = Game::getStaticData()->getMonsters()->getById(monsterId);
    Area* area = Game::getStaticData()->getAreas()->getById(areaId);
    if (!monster || !area)
        return;
    Ref<UserMonster> visitor = make<UserMonster>(placeId, Ref(area), Ref(monster), healthLeft);
    visitor->setNew(Game::isLoaded());
    all.push_back(visitor);
    tellUpdated(visitor);
}

void UserMonsters::addParamsToAddMonstersQuery(int areaId, const Value& arguments) const
{
    std::vector<std::string> keys;
    for (const Ref<UserMonster>& visitor : getAllByAreaId(areaId))
        keys.push_back(std::to_string(areaId) + ":" + std::to_string(visitor->getId()) + ":" +
                       std::to_string(visitor->getMonsterId()));
    if (!keys.empty())
        arguments.set("mnstr", join(keys, ","));
}

}
