/*
 * Builds one mode per entry, with the id taken from the entry's key and not from the record.
 */
#include "staticData/mapMods/MapMods.h"

#include "staticData/Records.h"

namespace quenbrook {

MapMods::MapMods(const Value& records)
{
    for (const auto& [id, record] : records.entries())
        all.push_back(make<MapMode>(Value(id).toInt(), record));
}

MapMode* MapMods::getById(int id) const
{
    return firstById(all, id);
}

}
