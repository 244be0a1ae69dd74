/*
 * Creates the areas, then links those with consecutive ids.
 */
#include "staticData/areas/Areas.h"

#include "staticData/Records.h"

namespace quenbrook {

Areas::Areas(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<Area>(record));
    // Needs all areas to exist, so record order doesn't matter. Ids 1, 2 and 4 link 1 with 2 and
    // leave 4 alone.
    for (const Ref<Area>& area : all)
        for (const Ref<Area>& other : all)
            if (other->getId() == area->getId() + 1)
                area->setNextArea(*other);
}

Area* Areas::getById(int id) const
{
    return firstById(all, id);
}

}
