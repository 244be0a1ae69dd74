/*
 * Builds the adventures in record order and finds them by position.
 */
#include "staticData/adventuresData/AdventuresData.h"

namespace quenbrook {

AdventuresData::AdventuresData(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<AdventureData>(record));
}

AdventureData* AdventuresData::getById(int id) const
{
    // Id 1 is at index 0; ids outside the list give null.
    return id > 0 && id <= int(all.size()) ? all[id - 1].get() : nullptr;
}

}
