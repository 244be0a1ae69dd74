/*
 * Holds a group's id, from which its texts are named, and the land where it lives. The land is
 * looked up once on construction, so areas must be loaded before groups.
 */
#include "staticData/monsters/MonsterGroup.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"

namespace quenbrook {

MonsterGroup::MonsterGroup(const Value& record) : id(record["id"].toInt())
{
    // An unknown land leaves the list empty, and livesIn is then false for any area.
    if (Area* home = Game::getStaticData()->getAreas()->getById(record["loc_grp"].toInt()))
        areas.push_back(Ref(home));
}

MonsterGroup::~MonsterGroup() = default;

std::string MonsterGroup::getName() const
{
    return $("monstrtype" + std::to_string(id));
}

std::string MonsterGroup::getDescription() const
{
    return $("monstrtype_desc_" + std::to_string(id));
}

bool MonsterGroup::livesIn(const Area& area) const
{
    return Utils::contains(areas, &area);
}

}
