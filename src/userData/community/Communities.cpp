/*
 * Collects communities from replies: a known one is updated in place, so pointers to it stay good,
 * and a new one is added only if its record has data.
 */
#include "userData/community/Communities.h"

#include <algorithm>

namespace quenbrook {

void Communities::update(const Value& global)
{
    const Value record = global["cmmnt"];
    if (!record.isRecord())
        return;
    if (Community* known = getById(record["id"].toText()))
        known->update(record);
    else if (record["data"].isPresent())
        all.push_back(make<Community>(record));
}

Community* Communities::getById(const std::string& id) const
{
    auto found = std::ranges::find(all, id, &Community::getId);
    return found == all.end() ? nullptr : found->get();
}

}
