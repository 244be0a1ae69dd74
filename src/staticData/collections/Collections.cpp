/*
 * Builds the map of collections under the id of each record, where a later duplicate replaces an
 * earlier one.
 */
#include "staticData/collections/Collections.h"

namespace quenbrook {

Collections::Collections(const Value& records)
{
    for (const Value& record : records.values())
        all[record["id"].toInt()] = make<Collection>(record);
}

Collection* Collections::getById(int id) const
{
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

}
