/*
 * Builds the places in record order and searches them one after another. The pointers handed out
 * are borrowed from the list, while the trophy list shares ownership.
 */
#include "staticData/maps/Maps.h"

#include "staticData/Records.h"
#include "staticData/items/Item.h"

namespace quenbrook {

Maps::Maps(const Value& records)
{
    for (const Value& record : records.values())
        all.push_back(make<Map>(record));
}

Map* Maps::getById(int id) const
{
    return firstById(all, id);
}

Map* Maps::getMapByLevel(int level) const
{
    // When several places open at the same level, the one whose record comes first wins.
    for (const Ref<Map>& map : all)
        if (map->getOpenLevel() == level)
            return map.get();
    return nullptr;
}

std::vector<Ref<Map>> Maps::getAllWithTrophies() const
{
    std::vector<Ref<Map>> result;
    for (const Ref<Map>& map : all)
        if (map->getTrophyItem())
            result.push_back(map);
    return result;
}

}
