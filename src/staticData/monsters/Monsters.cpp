/*
 * Builds the monsters in record order and filters them by land or by group. The hint combines the
 * groups that the user has met with those filters' data to list monster names under their lands.
 * It needs a loaded user, while the other lookups work on the static list alone.
 */
#include "staticData/monsters/Monsters.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "staticData/Records.h"
#include "staticData/areas/Area.h"
#include "staticData/monsters/MonsterGroup.h"
#include "userData/UserData.h"
#include "userData/monsters/UserMonsters.h"

#include <map>

namespace quenbrook {

Monsters::Monsters(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<Monster>(record));
}

Monster* Monsters::getById(int id) const
{
    return firstById(all, id);
}

std::vector<Ref<Monster>> Monsters::getByAreaId(const Area& area,
                                                const std::vector<Ref<MonsterGroup>>* availableGroups) const
{
    std::vector<Ref<Monster>> result;
    // A null group list turns the filter off, whereas an empty one lets nothing through. livesIn
    // is checked first and is false without a group, so getGroup isn't null in the second test.
    for (const Ref<Monster>& monster : all)
        if (monster->livesIn(area) &&
            (!availableGroups || Utils::contains(*availableGroups, monster->getGroup())))
            result.push_back(monster);
    return result;
}

std::vector<Ref<Monster>> Monsters::getByGroupId(int group) const
{
    std::vector<Ref<Monster>> result;
    // Monsters may have no group, so it is checked before its id is read.
    for (const Ref<Monster>& monster : all)
        if (monster->getGroup() && monster->getGroup()->getId() == group)
            result.push_back(monster);
    return result;
}

std::string Monsters::getPossibleMonsterHint() const
{
    const auto& met = Game::getUser()->getMonsters()->getWasMonsterGroups();
    if (met.empty())
        return "";
    // Both maps are keyed by area id and filled together, so each area has names. Monsters of two
    // groups that share a land end up in one line.
    std::map<int, Ref<Area>> areas;
    std::map<int, std::vector<std::string>> names;
    for (const Ref<MonsterGroup>& group : met)
        for (const Ref<Area>& area : group->getMonsterAreas())
            for (const Ref<Monster>& monster : getByGroupId(group->getId())) {
                areas[area->getId()] = area;
                names[area->getId()].push_back(monster->getName());
            }
    std::string hint = "\n\n" + $("summoningHintYb") + "\n";
    // Lands appear by ascending id, whatever order the groups were met in. A group without a land
    // adds no line.
    for (const auto& [id, area] : areas)
        hint += "\n • " + area->getName() + " (" + join(names[id], ", ") + ")";
    return hint;
}

}
