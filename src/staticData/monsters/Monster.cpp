#include "staticData/monsters/Monster.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string Monster::getName() const
{
    notBuiltYet("Monster.getName");
    return "";
}

ItemCounts Monster::getCanFindItems(bool, bool) const
{
    notBuiltYet("Monster.getCanFindItems");
    return {};
}

ItemCounts Monster::getNeedItemCounts(bool) const
{
    notBuiltYet("Monster.getNeedItemCounts");
    return {};
}

int Monster::getNeedEnergy() const
{
    notBuiltYet("Monster.getNeedEnergy");
    return 0;
}

}
