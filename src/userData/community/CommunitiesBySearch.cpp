/*
 * Turns a found list into entries sorted by their index, replacing the previous result as a whole.
 */
#include "userData/community/CommunitiesBySearch.h"

#include "localization/Localization.h"
#include "platform/base/Take.h"
#include "userData/community/Community.h"

#include <algorithm>

namespace quenbrook {

CommunityBySearch::CommunityBySearch(std::string id, const Value& record)
    : id(std::move(id)), emblem(record["img"])
{
    // The parameter of the same name has been moved from, so the member must be named through
    // this.
    if (this->id.empty())
        take(record, "id", this->id);
    take(record, "nm", name);
    take(record, "cnt", count);
    take(record, "tp", type);
    take(record, "ind", ind);
    take(record, "mLang", mLang);
    take(record, "mCountry", mCountry);
    take(record, "mLevel", mLevel);
}

std::string CommunityBySearch::getTypeString() const
{
    const std::string key = Community::typeKey(type);
    return key.empty() ? "" : $(key);
}

void CommunitiesBySearch::update(const Value& global)
{
    const Value found = global["cmmntlist"];
    // Without a list in the reply the last result stays; a list that is set but has no entries
    // clears it.
    if (!found.isSet())
        return;
    all.clear();
    for (const auto& [id, record] : found.entries())
        all.push_back(make<CommunityBySearch>(id, record));
    // Stable, so entries with equal indexes keep the order in which they came.
    std::ranges::stable_sort(all, {}, &CommunityBySearch::index);
}

CommunityBySearch* CommunitiesBySearch::getById(const std::string& id) const
{
    auto found = std::ranges::find(all, id, &CommunityBySearch::getId);
    return found == all.end() ? nullptr : found->get();
}

}
