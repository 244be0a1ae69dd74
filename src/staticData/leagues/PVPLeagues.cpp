/*
 * Makes a league from each record and keeps them by ascending id, so getAll lists the lowest id
 * first.
 */
#include "staticData/leagues/PVPLeagues.h"

#include "staticData/Records.h"

#include <algorithm>

namespace quenbrook {

PVPLeagues::PVPLeagues(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<PVPLeague>(record));
    std::ranges::stable_sort(all, {}, &PVPLeague::getId);
}

PVPLeague* PVPLeagues::getById(int id) const
{
    return firstById(all, id);
}

}
