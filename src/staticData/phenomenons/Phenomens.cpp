/*
 * Builds the guests and files them under the ids in their own records.
 */
#include "staticData/phenomenons/Phenomens.h"

namespace quenbrook {

Phenomens::Phenomens(const Value& records)
{
    for (const Value& record : records.values()) {
        Ref<Phenomen> phenomen = make<Phenomen>(record);
        // Of two records with the same id the later one stays.
        all[phenomen->getId()] = phenomen;
    }
}

Phenomen* Phenomens::getById(int id) const
{
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

std::vector<Ref<Phenomen>> Phenomens::getList() const
{
    std::vector<Ref<Phenomen>> list;
    // The list comes out by ascending id, following the map.
    for (const auto& [id, phenomen] : all)
        list.push_back(phenomen);
    return list;
}

}
