#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "userData/monsters/UserMonster.h"

#include <string>
#include <vector>

namespace quenbrook {

class Item;
class MonsterGroup;

// The monsters that visit the player now, and the kinds that he has met.
class UserMonsters : public Disposable {
public:
    UserMonsters();
    ~UserMonsters() override;

    // The visitors. Each answers the first, or none.
    UserMonster* getMonsterOnPlace(int areaId, int placeId) const;
    UserMonster* getMonsterOnMap(int areaId, int monsterId) const;
    UserMonster* getMonsterOnMapByGroup(int areaId, const MonsterGroup& group) const;
    std::vector<Ref<UserMonster>> getAllByAreaId(int areaId) const;

    // They leave without a word: whoever calls tells of it.
    void onKillMonster(UserMonster& userMonster);
    void clearAreaMonster(int areaId);
    // Beats it without a level, for its needs or its price. The reply's changes are left to the callback.
    void attackMonster(UserMonster& userMonster, bool isBuy, Callback<const Value&> callback = {});

    // Whom the player has met
    const std::vector<Ref<MonsterGroup>>& getWasMonsterGroups() const { return metGroups; }
    bool wasMonstersOnArea(int areaId) const;
    std::vector<Ref<Item>> getCanFindNeedItemsOnArea(const Area& area) const;
    // With "<br>" between its lines.
    std::string getPossibleMonsterHint() const;

    void update(const Value& monsters, const Value& met);
    void addParamsToAddMonstersQuery(int areaId, const Value& arguments) const;

private:
    void updateMonster(const std::string& key, int healthLeft);
    template <typename Test>
    UserMonster* first(int areaId, Test test) const;

    // In the order of arrival.
    std::vector<Ref<UserMonster>> all;
    std::vector<Ref<MonsterGroup>> metGroups;
};

}
