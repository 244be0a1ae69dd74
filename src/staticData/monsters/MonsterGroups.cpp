/*
 * Builds the groups in record order; an id is looked up by searching that list.
 */
#include "staticData/monsters/MonsterGroups.h"

#include "staticData/Records.h"

namespace quenbrook {

MonsterGroups::MonsterGroups(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<MonsterGroup>(record));
}

MonsterGroup* MonsterGroups::getById(int id) const
{
    return firstById(all, id);
}

}
