/*
 * Builds one quest group from each record, in the order of the records, and finds groups by id.
 */
#include "staticData/quests/QuestGroups.h"

#include "staticData/Records.h"

namespace quenbrook {

QuestGroups::QuestGroups(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<QuestGroup>(record));
}

QuestGroup* QuestGroups::getById(int id) const
{
    return firstById(all, id);
}

}
