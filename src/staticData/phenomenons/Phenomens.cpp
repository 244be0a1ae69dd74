#include "staticData/phenomenons/Phenomens.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Phenomens::Phenomens(const Value&)
{
    notBuiltYet("Phenomens");
}

std::vector<Ref<Phenomen>> Phenomens::getList() const
{
    std::vector<Ref<Phenomen>> list;
    for (const auto& [id, phenomen] : all)
        list.push_back(phenomen);
    return list;
}

}
